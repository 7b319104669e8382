namespace Town.Tests;

public sealed class TalkPagesTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void A_click_in_the_last_letters_leaves_them_to_be_read()
    {
        var talk = new TalkPages(["あいうえお"], 1000, new TextLayout());
        while (!talk.IsWritten)
            talk.Update();
        Assert.True(talk.GoOn());
        for (int i = 0; i < 10; i++)
            talk.Update();
        Assert.False(talk.GoOn());
    }

    [Fact]
    public void Who_had_the_page_written_may_turn_it_at_once()
    {
        var talk = new TalkPages(["あいうえお"], 1000, new TextLayout());
        talk.Update();
        Assert.True(talk.GoOn());
        talk.Update();
        Assert.False(talk.GoOn());
    }
}
