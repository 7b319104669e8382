namespace Town.Tests;

/// <summary>Diamonds for offers and videos, where a vendor pays for them. Here nobody does.</summary>
public sealed class OfferTests : IDisposable
{
    readonly WindowFixture fixture_ = new();
    readonly OfferVendor vendor_ = new();

    public OfferTests()
    {
        MyTapjoy.Reset();
        DeviceServices.Offers = vendor_;
    }

    AppData Game => fixture_.Game;

    public void Dispose()
    {
        MyTapjoy.Reset();
        DeviceServices.Offers = null;
        fixture_.Dispose();
    }

    [Fact]
    public void Without_a_vendor_no_door_leads_there()
    {
        int[] doors = [SubForm.TYPE_TAPJOY, SubForm.TYPE_SHOP_TAPJOY_ANNOUNCE];
        Assert.All(doors, static door => Assert.True(WindowKinds.Exists(door)));
        DeviceServices.Offers = null;
        Assert.All(doors, static door => Assert.False(WindowKinds.Exists(door)));
        Assert.False(TapjoyForm.AcquireBalance());
    }

    [Fact]
    public void What_the_player_earns_is_handed_out_once()
    {
        TapjoyForm.ShowOfferwall();
        fixture_.Run(2);
        TapjoyForm.ShowOfferwall(); // one at a time
        Assert.Equal(2, fixture_.Forms.GetFormsNum());
        Assert.Equal([MyTapjoy.OFFEREALL_NAME], vendor_.Shown);
        vendor_.Earn();
        fixture_.Run(4);
        Assert.Same(fixture_.Town, fixture_.Top);

        // The game is closed before the report: the balance waits.
        MyTapjoy.Reset();
        int before = Game.GetCoin();
        Assert.True(TapjoyForm.AcquireBalance());
        Assert.False(TapjoyForm.AcquireBalance());
        fixture_.Run(5);
        fixture_.Press(Canvas.KEY_SELECT); // skips
        Assert.Equal(before, Game.GetCoin());
        fixture_.Press(Canvas.KEY_SELECT);
        Assert.Equal((before + OfferVendor.Pay, 0), (Game.GetCoin(), MyTapjoy.GetInstance().balance));
        Assert.False(TapjoyForm.AcquireBalance());
    }

    [Fact]
    public void Units_that_the_vendor_still_holds_are_not_paid_yet()
    {
        vendor_.LosesAnswers = true;
        var offers = MyTapjoy.GetInstance();
        vendor_.Earn();
        Assert.Equal(0, offers.balance);
        vendor_.LosesAnswers = false;
        offers.CallBalance();
        offers.CallBalance();
        Assert.Equal(OfferVendor.Pay, offers.balance);
    }

    [Fact]
    public void Nobody_has_to_wait_for_a_vendor()
    {
        TapjoyForm.ShowOfferwall();
        fixture_.Run(3);
        Assert.True(fixture_.Top.ProcessBackKey());
        Assert.Same(fixture_.Town, fixture_.Top);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_video_that_does_not_come_is_told(bool isConnected, bool hasContent)
    {
        MyTapjoy.GetInstance();
        (vendor_.IsConnected, vendor_.HasContent) = (isConnected, hasContent);
        TapjoyForm.ShowFreeMovie();
        fixture_.Run(4);
        Assert.IsType<SubForm>(fixture_.Top);
        Assert.Empty(vendor_.Shown);
    }
}
