/*
 * Walks the account deletion form through its pages as a player would, over a real record store.
 * The constructor writes a record and puts the form above a title form; Choose and Open then play
 * the key and the touches. Deletion needs a yes, four open locks and two more yeses. The tests
 * look at the page, the stored record and the stack to see that nothing goes too early.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class AccountDeleteTests : IDisposable
{
    readonly ConfigScope config_ = new();
    readonly FormStage stage_ = new();
    readonly AccountDeleteForm form_;
    /// <summary>
    /// Counts the calls of the callback given to the form, which must come exactly once for a
    /// deletion.
    /// </summary>
    int told_;

    public AccountDeleteTests()
    {
        // The record comes first, so that there is something to lose.
        RecordStore.WriteRecord(0, 1, [1, 2, 3]);
        form_ = new(() => told_++);
        stage_.Forms.Push(stage_.Add("title"));
        stage_.Forms.Push(form_);
        stage_.Frame();
    }

    [Fact]
    public void Everything_goes_once_all_locks_are_open_and_the_last_question_is_answered()
    {
        Choose(AccountDeleteForm.SELECT_YES);
        Assert.Equal(AccountDeleteForm.PAGE_1_FOURCORNERS, form_.Page);
        for (int i = 0; i < 4; i++)
            Open(i);
        Choose(AccountDeleteForm.SELECT_YES);
        Assert.Equal(AccountDeleteForm.PAGE_2_FINALANSWER, form_.Page);
        // The last question is on screen but unanswered, so the data must still be whole.
        Assert.Equal([1, 2, 3], RecordStore.ReadRecord(0, 1));

        Choose(AccountDeleteForm.SELECT_YES);
        // The deletion takes an unknown number of frames, so the condition itself runs one before
        // each look at the page.
        Assert.True(JThread.WaitUntil(() => { stage_.Frame(); return form_.Page == AccountDeleteForm.PAGE_4_EXIT; }, 10_000));
        using (var store = RecordStore.OpenRecordStore(0))
            Assert.Equal((0, 1), (store.GetNumRecords(), told_));
        Choose(AccountDeleteForm.SELECT_YES);
        stage_.Frame();
        // Leaving after a deletion clears the whole stack, the title form included.
        Assert.Equal(0, stage_.Forms.Count);
    }

    [Fact]
    public void A_closed_lock_or_a_no_deletes_nothing()
    {
        Choose(AccountDeleteForm.SELECT_YES);
        // One lock short: the yes that follows leads back to the first page instead of the last
        // question.
        for (int i = 0; i < 3; i++)
            Open(i);
        Choose(AccountDeleteForm.SELECT_YES);
        Assert.Equal(AccountDeleteForm.PAGE_0_SELECT, form_.Page);
        Choose(AccountDeleteForm.SELECT_NO);
        stage_.Frame();
        // A no closes this form alone and leaves the title below it.
        Assert.Equal(1, stage_.Forms.Count);
        Assert.Equal([1, 2, 3], RecordStore.ReadRecord(0, 1));
    }

    /// <summary>
    /// Sets the selection first, because the key confirms whatever is selected when the frame
    /// handles it.
    /// </summary>
    void Choose(int select)
    {
        form_.SetTouchValue(LibraryFormBase.VALUE_SELECT, select);
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        stage_.Frame();
        stage_.Frame(); // the key is let go
    }

    /// <summary>
    /// The corner, 0 to 3, travels in the low bits beside the flag that marks a switch value.
    /// </summary>
    void Open(int corner) => form_.OnTouchEvent(new(TouchEvent.TYPE_UP, new TouchComponent { id = LibraryFormBase.ID_SWITCH, value = LibraryFormBase.VALUE_BOOL | corner }));

    public void Dispose()
    {
        stage_.Dispose();
        config_.Dispose();
    }
}
