namespace Town.Tests;

public sealed class BootFormTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void MissingTablesStopTheBootWhateverTheWorkerDoes()
    {
        // The test's data folder has no master tables.
        var boot = (BootForm)fixture_.Game.frmBoot_!;
        Assert.True(boot.Init());
        Assert.True(JThread.WaitUntil(() => !boot.IsWorking, 10_000));

        Assert.Equal(BootForm.STATE_ERROR, boot.State);
        var error = Assert.Throws<InvalidOperationException>(() => boot.Update());
        Assert.NotNull(error.InnerException);
    }

    [Theory]
    [InlineData(-1234567, true, "-1,234,567")]
    [InlineData(0, true, "0")]
    [InlineData(123, true, "123")]
    [InlineData(1234, false, "1234")]
    public void NumbersAreGroupedByThree(long value, bool separators, string expected) => Assert.Equal(expected, MyFormBase.Unit(value, separators));

    [Fact]
    public void MoneyHasItsUnit()
    {
        Assert.Equal("\\1,500,000", MyFormBase.YEN("\\", 1_500_000));
        Assert.Equal("25億", MyFormBase.YEN("億", 250_000));
        Assert.Equal("12,345万", MyFormBase.YEN(12_345));
    }
}
