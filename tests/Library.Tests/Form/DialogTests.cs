/*
 * Checks the dialogs: which result a button gives, how lines wrap, what text a player may enter
 * and how a language is chosen. Most dialogs run on a form stage, where a key click is set and a
 * frame then handles it. The text panel is tested without frames, through Check or through a
 * subclass that presses its button. Dialog results and Config are static, so the stage and the
 * settings scope are disposed after each test.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class DialogTests : IDisposable
{
    readonly ConfigScope config_ = new();
    readonly FormStage stage_ = new();

    /// <summary>
    /// With the built-in buttons the index is translated: 0 of yes/no means no, 2 of yes/no/cancel
    /// means yes, and the unknown type 7 falls back to OK. Three labels of one's own make the index
    /// itself the answer, even for a yes/no type.
    /// </summary>
    [Theory]
    [InlineData(Dialog.DIALOG_YESNO, null, 0, Dialog.BUTTON_NO)]
    [InlineData(Dialog.DIALOG_YESNOCANCEL, null, 2, Dialog.BUTTON_YES)]
    [InlineData(Dialog.DIALOG_INFO, "a", 0, Dialog.BUTTON_OK)]
    [InlineData(7, null, 0, Dialog.BUTTON_OK)]
    [InlineData(5, "a,b,c", 2, 2)]
    [InlineData(Dialog.DIALOG_YESNO, "a,b,c", 2, 2)]
    public void A_button_answers_with_its_result(int type, string? labels, int select, int expected)
    {
        var dialog = new DialogForm(type, "title", "text", labels, false);
        stage_.Forms.Push(dialog);
        stage_.Frame();
        // The result while no button has been chosen, which no real answer may equal.
        Assert.Equal(-99, DialogForm.GetResult());
        dialog.SetTouchValue(LibraryFormBase.VALUE_SELECT, select);
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        stage_.Frame();
        Assert.Equal((expected, expected), (dialog.result_, DialogForm.GetResult()));
        // The answer is there one frame before the stack is checked for the closed form.
        stage_.Frame();
        Assert.Equal(0, stage_.Forms.Count);
    }

    /// <summary>
    /// Five full-width characters fill a line. A full stop in sixth place hangs over the edge,
    /// while any other character starts the next line and takes its full stop along. A break at a
    /// space drops the space, and a double newline keeps its empty line.
    /// </summary>
    [Theory]
    [InlineData("あいうえお。", "あいうえお。")]
    [InlineData("あいうえお。\nか", "あいうえお。|か")]
    [InlineData("あいうえおか。\n\nき", "あいうえお|か。||き")]
    [InlineData("abcd efgh ij", "abcd efgh|ij")]
    public void No_line_of_a_question_begins_with_a_full_stop(string text, string lines)
    {
        using var painter = new PlainPainter();
        Assert.Equal(lines.Split('|'), painter.Wrap(text, 10, 50));
    }

    [Fact]
    public void Going_back_cancels_a_dialog_and_tells_its_owner()
    {
        Config.GUI_DIALOG = true;
        // Null tells "not called yet" apart from the -1 of a cancelled dialog.
        int? answer = null;
        new Dialog(Dialog.DIALOG_YESNO, "title").Show(result => answer = result);
        stage_.Frame();
        Assert.False(DialogForm.IsEnd());
        stage_.Forms.ProcessBackKey();
        stage_.Frame();
        stage_.Frame();
        Assert.Equal(-1, answer);
        Assert.True(DialogForm.IsEnd());
    }

    /// <summary>
    /// With length 14 a full-width character weighs two and a half-width one weighs one: seven of
    /// the former fit, or eight kana and six letters. With length 3 characters are counted, so
    /// "あああ" fits and "abcd" doesn't. Blanks and the mark alone count as empty, and a forbidden
    /// symbol is reported before excess length.
    /// </summary>
    [Theory]
    [InlineData("あああああああ", 14, 2, MainPanel.TB_OK)]
    [InlineData("ああああああああ", 14, 2, MainPanel.TB_NG_OVER)]
    [InlineData("ｱｱｱｱｱｱｱｱabcdef", 14, 2, MainPanel.TB_OK)]
    [InlineData("abcd", 3, 2, MainPanel.TB_NG_OVER)]
    [InlineData("あああ", 3, 2, MainPanel.TB_OK)]
    [InlineData("a/b", 14, 2, MainPanel.TB_NG_SYMBOL)]
    [InlineData("  \b", 14, 2, MainPanel.TB_NG_EMPTY)]
    [InlineData("too long for it and ';", 4, 2, MainPanel.TB_NG_SYMBOL2)]
    public void A_text_is_checked(string text, int length, int mode, int expected)
    {
        Config.DEBUG = false;
        Assert.Equal(expected, new MainPanel("名前", "", length, mode, null).Check(text));
    }

    /// <summary>
    /// The mark is a trailing \b. Mode 2 keeps the player's spaces and adds it, while mode 1 trims
    /// the text and adds nothing.
    /// </summary>
    [Theory]
    [InlineData("old\b", "old", 2, "old\b")] // untouched: as it was given
    [InlineData("old", " new ", 2, " new \b")]
    [InlineData("old", " new ", 1, "new")]
    public void A_changed_text_carries_the_players_mark(string old, string entered, int mode, string expected)
    {
        string? answer = null;
        var panel = new EnteredPanel(old, mode, entered);
        panel.Answer(result => answer = result);
        Assert.Equal(expected, answer);
    }

    [Fact]
    public void Seven_languages_stand_in_two_columns_and_the_selection_wraps()
    {
        var form = new LanguageSelectForm(["1", "2", "3", "4", "5", "6", "7", "8", "हिंदी"], 8, null);
        // Moved before the form is on the stack; the selection must still hold when the key
        // confirms it after the first frame.
        form.MoveSelection(2);
        Assert.Equal(1, form.GetTouchValue(LibraryFormBase.VALUE_SELECT, 0));
        stage_.Forms.Push(form);
        stage_.Frame();
        Canvas.GetInstance().KeyClick(Canvas.KEY_SELECT);
        stage_.Frame();
        Assert.Equal(new string?[] { "1", null }, form.GetResults());
    }

    public void Dispose()
    {
        stage_.Dispose();
        config_.Dispose();
    }

    /// <summary>
    /// Stands in for a player: as a subclass it can reach the text field and the button handler
    /// directly.
    /// </summary>
    sealed class EnteredPanel(string old, int mode, string entered) : MainPanel("名前", old, 14, mode, null)
    {
        public void Answer(OnFinishMethod method)
        {
            Show(null, method);
            current_ = null;
            // The text has to be in place before the button is pressed, since the press reads it
            // and calls the finish method.
            text_!.text_ = entered;
            ComponentAction(btn1_, BUTTON_PRESSED, 0);
        }
    }
}
