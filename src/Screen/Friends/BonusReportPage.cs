namespace Town;

/// <summary>Hands out the bonus for the time that friends have played, or for a new friend.</summary>
public sealed class BonusReportPage : ChoicePage
{
    /// <summary>Everything has been told; until then a tap only skips to its end.</summary>
    const int PLAY_BONUS2_END_FRAME = 50;

    const int JumpFrame = 30, BurstEnd = 45, BurstFrames = 4;
    const int Fanfare = 17, DiamondItem = 1, AmountSeb = 26;

    static readonly int title_ = Graphics.GetColorOfRGB(0, 128, 255);

    readonly Friend? friend_;
    readonly int value1_;
    readonly string text_;
    int frame_;

    /// <param name="tickets">What the play time has earned.</param>
    public BonusReportPage(int tickets)
    {
        value1_ = tickets;
        text_ = VeltaText.LT("<co=0070FF>チケット<0>枚</co><br>入手できました。", tickets);
    }

    public BonusReportPage(Friend friend)
    {
        (friend_, value1_) = (friend, Friends.PLAY_NEW_FRIEND_BONUS);
        text_ = VeltaText.LT("<co=0,128,255><0></co>さんが<br>ﾌﾚﾝﾄﾞになりました!", friend.name_ ?? "");
    }

    public override (int Left, int Right) SoftLabels => (AppData.SOFT_NONE, AppData.SOFT_NONE);
    public override bool BackGoesOn => true;

    public override void Update()
    {
        frame_ = (frame_ + 1) % int.MaxValue;
        if (frame_ == JumpFrame)
            Game.PlaySe(Fanfare);
        Form.formMan_.DrawAllForms();
        if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (frame_ < PLAY_BONUS2_END_FRAME)
            frame_ = PLAY_BONUS2_END_FRAME;
        else
            HandOut();
    }

    void HandOut()
    {
        Friends.PlayBonus(value1_);
        if (friend_ != null)
            Friends.newFriendList_ = [.. Friends.newFriendList_.Where(other => other != friend_)];
        SavedGame.Keep(Game);
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        Dim(g);
        int[] places = Form.DrawWindow(g, 214, 118, VeltaText.LT("報告"), 6, 4, 7, flag: MyFormBase.WNDFLAG_BOX);
        int x = places[MyFormBase.WNDRET_BOX_LEFT], y = places[MyFormBase.WNDRET_BOX_TOP];
        if (FriendForm.Resource is { } pictures)
        {
            pictures.DrawSeb(g, x + 4, y + 6, FriendForm.RESFRIEND_SEB_FOUNDATION, 0);
            pictures.DrawSeb(g, x + 46, y + 70, FriendForm.RESFRIEND_SEB_JUMP_ASSIST01, frame_ < JumpFrame ? 0 : frame_);
            pictures.DrawSeb(g, x + 53, y + 18, FriendForm.RESFRIEND_SEB_GET, 0);
            if (frame_ is >= JumpFrame and <= BurstEnd)
                pictures.DrawSeb(g, x + 22, y + 23, FriendForm.RESFRIEND_SEB_EFFECT00, (frame_ - JumpFrame) / BurstFrames);
            pictures.DrawSeb(g, x + 94, y + 13, FriendForm.RESFRIEND_SEB_EXCLAMATION_MARK00, 0);
            if (friend_ == null)
                pictures.DrawSeb(g, x + 14, y + 15, FriendForm.RESFRIEND_SEB_TICKET, 0);
        }
        if (friend_ == null)
            g.DrawString(MyFormBase.Comma(value1_), x + 42, y + 18, Graphics.ANCHOR_CENTER, AppData.ColorBlack);
        else
            Game.DrawItemAmount(g, DiamondItem, value1_, x + 24, y + 12, Graphics.ANCHOR_CENTER, AmountSeb, false);
        g.DrawFitted(VeltaText.LT("ﾌﾚﾝﾄﾞﾎﾞｰﾅｽGET"), x + 118, y + 24, 78, title_, Graphics.ANCHOR_LEFT);
        g.ClipRect(0, y + 41, 240, Math.Min(199 - y, frame_), true);
        g.PushFont(10);
        TextLayout.Draw(g, text_, x + 90, y + 43, 108, 34, AppData.ColorBlack, 4, Graphics.ANCHOR_CENTER, false);
        g.PopFont();
        g.PopClip();
        if (frame_ >= PLAY_BONUS2_END_FRAME)
            Game.DrawSeb(g, places[MyFormBase.WNDRET_RIGHT] - 17, places[MyFormBase.WNDRET_BOTTOM] - 14, AppData.RSRES_COM, Prompt, frame_, -1, -1);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }
}
