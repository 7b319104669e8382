/*
 * Checks when ReviewManager puts its form on the stage's stack, and that it does so once.
 * FramesUntilAsked plays the frames by calling Update, and ResetForTests stands for a new run: it
 * forgets the run but not a finished state.
 */
using VeltaLibrary;

namespace Library.Tests;

/// <summary>A player is asked once.</summary>
public sealed class ReviewManagerTests : IDisposable
{
    readonly FormStage stage_ = new();

    public ReviewManagerTests() => ReviewManager.ResetForTests();

    public void Dispose()
    {
        ReviewManager.ResetForTests();
        stage_.Dispose();
    }

    static int FramesUntilAsked()
    {
        // Counts from 1 and gives up after 999 updates, so -1 means that no question came in that
        // time.
        for (int frame = 1; frame < 1000; frame++)
            if (ReviewManager.Update())
                return frame;
        return -1;
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(120, 120)]
    public void The_question_comes_after_its_time(int wait, int frame)
    {
        ReviewManager.Start(wait);
        Assert.Equal(frame, FramesUntilAsked());
        Assert.IsType<ReviewForm>(stage_.Forms.GetTopForm());
        Assert.Equal(-1, FramesUntilAsked());

        // Not answered in this run: asked again in the next one.
        ReviewManager.ResetForTests();
        Assert.Equal(1, FramesUntilAsked());
        // A finished state outlives ResetForTests, and Start alone does not revive the question;
        // Reset has to come first.
        ReviewManager.ChangeState(ReviewManager.STATE_FINISH, 0);
        ReviewManager.ResetForTests();
        Assert.Equal(-1, FramesUntilAsked());
        ReviewManager.Start(0);
        Assert.Equal(-1, FramesUntilAsked());
        ReviewManager.Reset();
        ReviewManager.Start(0);
        Assert.Equal(1, FramesUntilAsked());
    }

    [Fact]
    public void It_may_come_at_once()
    {
        // A negative wait finishes inside Start, without any Update. The stage began with an empty
        // stack, so the one form on it was pushed there.
        ReviewManager.Start(-1);
        Assert.True(ReviewManager.IsFinish());
        Assert.Equal(1, stage_.Forms.GetFormsNum());
    }
}
