namespace Desktop.Tests;

public sealed class HelpersTests
{
    [Fact]
    public void Every_part_is_done_once_and_a_failure_reaches_the_caller()
    {
        const int Runs = 500, Parts = 20;
        using var helpers = new Helpers();
        int[] done = new int[Parts];
        for (int i = 0; i < Runs; i++)
        {
            helpers.Run(Parts, part => Interlocked.Increment(ref done[part]));
            Assert.All(done, times => Assert.Equal(i + 1, times));
        }
        var failure = Assert.Throws<InvalidOperationException>(() => helpers.Run(Parts, part => done[part + 1]++));
        Assert.IsType<IndexOutOfRangeException>(failure.InnerException);
        helpers.Run(1, part => done[part] = 0);
        Assert.Equal(0, done[0]);
    }
}
