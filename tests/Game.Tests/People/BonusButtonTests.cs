namespace Town.Tests;

public sealed class BonusButtonTests : IDisposable
{
    const int Offers = BonusButtonSystem.EX_BONUS_OFFERWALL;

    readonly TownGround town_ = new("..");
    readonly BonusButtonSystem buttons_ = new();

    public BonusButtonTests()
    {
        DeviceServices.Offers = new OfferVendor();
        buttons_.Init(World.world);
    }

    public void Dispose()
    {
        DeviceServices.Offers = null;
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
        Assert.InRange(CountShown(Offers), 10, 90);

        buttons_.SetLastClickDate(Offers, -1);
        Assert.Equal(0, CountShown(Offers));
        town_.State.Host.Clock.UtcMilliseconds += 3_601_000;
        Assert.NotEqual(0, CountShown(Offers));

        buttons_.SetLastClickDate(Offers, long.MaxValue);
        Assert.NotEqual(0, CountShown(Offers));
        DeviceServices.Offers = null;
        Assert.Equal(0, CountShown(Offers));
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Friends_are_proposed_only_with_a_server(bool offline, bool isShown)
    {
        bool before = VeltaBase.OfflineMode;
        VeltaBase.SetOfflineMode(offline);
        int shown = CountShown(BonusButtonSystem.EX_BONUS_TRIAL);
        VeltaBase.SetOfflineMode(before);
        Assert.Equal(isShown, shown > 0);
    }

    [Fact]
    public void TheLastTouchesAreSaved()
    {
        buttons_.SetLastClickDate(Offers, 1234);
        var saved = new ByteArrayOutputStream();
        buttons_.Serialize(saved);
        byte[] bytes = saved.ToByteArray();
        Assert.Equal(4 + 9 * 8, bytes.Length);
        var loaded = new BonusButtonSystem();
        loaded.Deserialize(new ByteArrayInputStream(bytes));
        Assert.Equal(buttons_.lastClickDate, loaded.lastClickDate);
    }
}
