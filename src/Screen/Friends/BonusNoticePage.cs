namespace Town;

/// <summary>A strip across the screen: the time that friends have played brings a bonus, or there are new friends.</summary>
[FriendPageOf(FriendForm.TYPE_PLAY_BONUS1, FriendForm.TYPE_NEW_FRIEND_BONUS1)]
public sealed class BonusNoticePage : ChoicePage
{
    /// <summary>Everything has come in: from here on the player can close it.</summary>
    const int PLAY_BONUS_END_FRAME = 24;

    const int CaptionFrame = 8, PanelFrame = 16, SlideFrames = 8;
    const int Close = 0, Seen = 1;

    static readonly int[] places_ = [Close, Seen];
    static readonly int[] band_ = [Graphics.GetColorOfRGB(241, 178, 50), Graphics.GetColorOfRGB(234, 215, 12), Graphics.GetColorOfRGB(246, 222, 12)];
    static readonly int[] caption_ = [Graphics.GetColorOfRGB(255, 210, 25), Graphics.GetColorOfRGB(255, 224, 72), Graphics.GetColorOfRGB(255, 250, 226)];
    static readonly int panel_ = Graphics.GetColorOfRGB(7, 56, 158), skyTop_ = Graphics.GetColorOfRGB(114, 142, 176), skyBottom_ = Graphics.GetColorOfRGB(80, 86, 155);

    int frame_;

    public override (int Left, int Right) SoftLabels => (AppData.SOFT_NONE, AppData.SOFT_NONE);
    public override bool BackGoesOn => true;

    bool IsAboutNewFriends => Form.type_ == FriendForm.TYPE_NEW_FRIEND_BONUS1;

    public override void Update()
    {
        frame_ = (frame_ + 1) % int.MaxValue;
        Form.formMan_.DrawAllForms();
        if (frame_ < PLAY_BONUS_END_FRAME)
            return;
        MoveCursor(places_, Canvas.KEY_LEFT, Canvas.KEY_RIGHT);
        if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (Form.select_ == Seen)
            Acknowledge();
        else if (IsAboutNewFriends)
            Congratulate();
        Form.Pop();
    }

    void Acknowledge()
    {
        if (IsAboutNewFriends)
            (Friends.alreadyCheckNewFriendBonus_, Friends.newFriendList_) = (true, []);
        else
            Friends.alreadyCheckPlayTimeBonus_ = true;
    }

    /// <summary>The window that is pushed last is read first.</summary>
    void Congratulate()
    {
        Form.formMan_.Push(SubForm.MakeTalkForm(0, "ちなみに<co=255,0,0>アプリは削除しないで</co>下さいね。削除するとフレンドが全部消えて戻せなくなってしまいます。", "", null, TalkData.CHARA_TYPE_TOWN));
        Form.formMan_.Push(SubForm.MakeTalkForm(0, "おめでとうございます!<br>新しい<co=60,100,200>フレンド</co>が登録されました!", "", null, TalkData.CHARA_TYPE_TOWN));
    }

    public override void Draw(Graphics g)
    {
        Dim(g);
        int width = View.GetGameWidth(), middle = 120;
        g.PushOrigin(0, g.GetOriginY(), false);
        DrawBand(g, Math.Min(width, frame_ * ((width - 60) / 4)), middle, Math.Min(13 * frame_, 66));
        if (frame_ >= CaptionFrame)
            DrawCaption(g, Slide(width, 153, CaptionFrame), middle - 39);
        if (frame_ >= PanelFrame)
            DrawPanel(g, Slide(width, 204, PanelFrame), middle - 16);
        g.PopOrigin();
    }

    int Slide(int screen, int width, int start) => Graph.Easing(-width, (screen - width) / 2, SlideFrames, frame_ - start, 80);

    static void DrawBand(Graphics g, int width, int middle, int height)
    {
        if (height > 12)
            Lib.FillBox(g, 0, middle - height / 2, width, height, band_);
    }

    void DrawCaption(Graphics g, int x, int y)
    {
        Lib.FillBox(g, x, y, 153, 19, caption_);
        string text = IsAboutNewFriends ? VeltaText.LT("ﾌﾚﾝﾄﾞ") : VeltaText.LT("ﾌﾚﾝﾄﾞﾎﾞｰﾅｽ(<0>分毎)", Friends.PLAY_BONUS_INTERVAL_MINUTE);
        DrawCentred(g, text, x + 76, y + 9, 145, AppData.ColorBlack);
    }

    void DrawPanel(Graphics g, int x, int y)
    {
        Lib.FillBox2(g, x, y, 204, 54, panel_, skyTop_);
        Lib.FillGradationRectV(g, x + 2, y + 2, 200, 50, skyTop_, skyBottom_, 4);
        var (left, right) = frame_ < PLAY_BONUS_END_FRAME
            ? (FriendForm.RESFRIEND_SEB_TALK_ASSIST00D, FriendForm.RESFRIEND_SEB_TALK_ASSIST01D)
            : (FriendForm.RESFRIEND_SEB_CLAP_ASSIST00D, FriendForm.RESFRIEND_SEB_CLAP_ASSIST01D);
        g.ClipRect(x + 2, y + 2, 200, 50, true);
        FriendForm.Resource?.DrawSeb(g, x + 18, y + 51, left, frame_);
        FriendForm.Resource?.DrawSeb(g, x + 171, y + 11, right, frame_);
        g.PopClip();
        if (IsAboutNewFriends)
            DrawCentred(g, VeltaText.LT("フレンドが<0>人増えました!", Friends.newFriendList_.Count), x + 102, y + 15, 130, AppData.ColorWhite);
        else
            DrawEarned(g, x, y);
        if (frame_ < PLAY_BONUS_END_FRAME)
            return;
        DrawCentred(g, VeltaText.LT("閉じる"), x + 102, y + 43, 60, AppData.ColorWhite);
        DrawCursor(g, Close, x + 72, y + 37, 60, 12);
        AddChoice(g, Close, x + 72, y + 33, 60, 18, 20, 10, 15);
    }

    void DrawEarned(Graphics g, int x, int y)
    {
        int minutes = Friends.friSave_.ints![FriendData.FRISAVEI_MINUTE_DIFF], tickets = Friends.GetPlayBonus();
        DrawCentred(g, VeltaText.LT("ﾌﾚﾝﾄﾞから <0>時間<1>分 取得", $"{minutes / 60}\t{minutes % 60}"), x + 102, y + 11, 130, AppData.ColorWhite);
        FriendForm.Resource?.DrawSeb(g, x + 70, y + 19, FriendForm.RESFRIEND_SEB_TICKET, 0);
        g.DrawString(VeltaText.LT(tickets >= Friends.PLAY_BONUS_MAX ? "<0> (最大)" : "<0>", tickets), x + 93, y + 20, Graphics.ANCHOR_LEFT, AppData.ColorWhite);
    }
}
