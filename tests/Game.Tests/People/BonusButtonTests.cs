namespace Town.Tests;

public sealed class BonusButtonTests : IDisposable
{
    const int Trial = BonusButtonSystem.EX_BONUS_TRIAL;

    readonly TownGround town_ = new("..");
    readonly BonusButtonSystem buttons_ = new();
    readonly bool offline_ = VeltaBase.OfflineMode;

    public BonusButtonTests()
    {
        VeltaBase.OfflineMode = false;
        buttons_.Init(World.world);
    }

    public void Dispose()
    {
        VeltaBase.OfflineMode = offline_;
        town_.Dispose();
    }

    int CountShown(int kind)
    {
        int shown = 0;
        for (int i = 0; i < 400; i++)
        {
            buttons_.LotExContents();
            if (buttons_.exContentsList[kind] == 0)
                shown++;
        }
        return shown;
    }

    [Fact]
    public void ATouchedButtonStaysAwayForAnHour()
    {
        Assert.InRange(CountShown(Trial), 120, 280);
        Assert.Equal(0, CountShown(BonusButtonSystem.EX_BONUS_MIRABOR));

        buttons_.SetLastClickDate(Trial, -1);
        Assert.Equal(0, CountShown(Trial));
        town_.State.Host.Clock.UtcMilliseconds += 3_601_000;
        Assert.NotEqual(0, CountShown(Trial));

        buttons_.SetLastClickDate(Trial, long.MaxValue);
        Assert.NotEqual(0, CountShown(Trial));
        VeltaBase.OfflineMode = true;
        Assert.Equal(0, CountShown(Trial));
    }

    [Fact]
    public void TheLastTouchesAreSaved()
    {
        buttons_.SetLastClickDate(Trial, 1234);
        var saved = new ByteArrayOutputStream();
        buttons_.Serialize(saved);
        byte[] bytes = saved.ToByteArray();
        Assert.Equal(4 + 9 * 8, bytes.Length);
        var loaded = new BonusButtonSystem();
        loaded.Deserialize(new ByteArrayInputStream(bytes));
        Assert.Equal(buttons_.lastClickDate, loaded.lastClickDate);
    }
}
