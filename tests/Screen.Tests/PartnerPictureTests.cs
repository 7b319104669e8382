using Desktop.Tests;
using Support;
using Town;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Screen.Tests;

/// <summary>What friends and partners bring, with partners who are there: the texts stand in their places in both languages.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class PartnerPictureTests(OffscreenHost offscreen) : IDisposable
{
    const int Told = 60;

    static readonly Friend friend_ = new() { name_ = "アオ", friendId_ = "1234567" };

    static FormManager Forms => GameScreen.Forms;

    [ShippedPicturesFact]
    public void Bonuses_and_recommendations() => offscreen.Run(() =>
    {
        using var screen = GameScreen.Open(offscreen.Host, "partners");
        DeviceServices.Offers = new OfferVendor();
        MyTapjoy.Reset();
        var friends = MyFriend.GetInstance();
        friends.newFriendList_ = [friend_];
        friends.friSave_.ints![FriendData.FRISAVEI_MINUTE_DIFF] = 200;
        (friends.PLAY_BONUS_INTERVAL_MINUTE, friends.PLAY_BONUS_MAX, friends.PLAY_NEW_FRIEND_BONUS) = (30, 5, 7);
        MyTapjoy.GetInstance().AddBalance(30);
        MyLineup.GetInstance().showLineups_ = [MakeBanner()];
        foreach (string language in new[] { Language.VELTA_JAPANESE, Language.VELTA_ENGLISH })
        {
            Assert.True(Language.SetLanguagePack(language, null, false));
            string end = language == Language.VELTA_ENGLISH ? "_en" : "_ja";
            See("offer_earned" + end, static () => TapjoyForm.AcquireBalance());
            See("offer_sale" + end, static () => TapjoyForm.ShowCurrencySale("currencysale_2 x"));
            See("offer_notice" + end, static () => Forms.Push(new SubForm(SubForm.TYPE_SHOP_TAPJOY_ANNOUNCE)));
            See("friend_time" + end, static () => Forms.Push(new FriendForm(FriendForm.TYPE_PLAY_BONUS1)));
            See("friend_new" + end, static () => Forms.Push(new FriendForm(FriendForm.TYPE_NEW_FRIEND_BONUS1)));
            See("friend_tickets" + end, static () => Forms.Push(new FriendForm(FriendForm.TYPE_PLAY_BONUS2, new BonusReportPage(5))));
            See("friend_diamonds" + end, static () => Forms.Push(new FriendForm(FriendForm.TYPE_NEW_FRIEND_BONUS2, new BonusReportPage(friend_))));
            See("lineup" + end, static () => Forms.Push(new LineupForm()));
            friends.randomFriend_ = friend_;
            See("friend_met" + end, static () => Forms.Push(new Stranger()));
            See("friend_report" + end, static () => Forms.Push(ReportPage.MakeErrorMsgForm(AppData.LT("通信に失敗しました"), AppData.LT("ﾌﾚﾝﾄﾞ"))));
        }
        var answer = new ManualResetEventSlim();
        See("waiting", () => Forms.Push(new HttpForm((_, _) => answer.Wait(), null)));
        answer.Set();
        int forms = Forms.GetFormsNum();
        Forms.Push(new FriendForm(FriendForm.TYPE_ABOUT_FRIEND)); // the assistant has told it already
        screen.Step(3);
        Assert.Equal(forms, Forms.GetFormsNum());
        var notices = Data.noticeBoardData;
        Data.noticeBoardData = [new() { type = NoticeBoardData.TYPE_LINE_UP, openEvent = -1, reward = -1, title = "オススメ", text = "ここをさわってね" }];
        MyLineup.GetInstance().showLineups_ = [MakeBanner()];
        See("lineup_notice", static () => Forms.Push(SubForm.MakeBulletinBoard(-1, false)));
        Data.noticeBoardData = notices;

        void See(string name, Action open)
        {
            int before = Forms.GetFormsNum();
            open();
            screen.Step(Told);
            Assert.Equal(before + 1, Forms.GetFormsNum());
            screen.See(name);
            Forms.Pop(Forms.GetTopForm()!);
            screen.Step(3);
        }
    });

    /// <summary>The next tests play the same game, without partners.</summary>
    public void Dispose()
    {
        DeviceServices.Offers = null;
        MyTapjoy.Reset();
        var friends = MyFriend.GetInstance();
        friends.newFriendList_ = [];
        friends.randomFriend_ = null;
        friends.friSave_.ints![FriendData.FRISAVEI_MINUTE_DIFF] = 0;
        (friends.PLAY_BONUS_INTERVAL_MINUTE, friends.PLAY_BONUS_MAX, friends.PLAY_NEW_FRIEND_BONUS) = (60, 0, 0);
        MyLineup.GetInstance().showLineups_ = [];
    }

    sealed class Stranger() : MyFormBase(0)
    {
        public override void Draw(Graphics g)
        {
            base.Draw(g);
            Assert.Equal((45, 60, 150, 53), MyFriend.GetInstance().DrawRandomFriend(g, 120, 60));
        }
    }

    LineupData MakeBanner()
    {
        var pixels = new Rgba32[60 * 60];
        Array.Fill(pixels, new(200, 90, 60, 255));
        var banner = new LineupData();
        banner.Load(7, "となり町のパズル<br>石けりよりむずかしい@https://maker.example/@_a@1@0,50");
        banner.SetImage(offscreen.Host.Images.EncodePng(60, 60, pixels));
        return banner;
    }
}
