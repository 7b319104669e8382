namespace Town;

/// <summary>A small celebration: the player has a new friend.</summary>
public sealed class NewFriendPage(Friend friend) : ChoicePage
{
    const int WaitFrames = 24, JumpFrame = 30, BurstEnd = 45, BurstFrames = 4;
    const int Fanfare = 17;

    static readonly int title_ = Graphics.GetColorOfRGB(0, 128, 255);

    readonly string text_ = VeltaText.LT("<co=0070FF><0>さん</co><br>を承認しました。", friend.name_ ?? "");
    int frame_;

    public override (int Left, int Right) SoftLabels => (AppData.SOFT_NONE, AppData.SOFT_NONE);
    public override bool BackGoesOn => true;

    public override void Update()
    {
        frame_ = (frame_ + 1) % int.MaxValue;
        if (frame_ == JumpFrame)
            Game.PlaySe(Fanfare);
        if (frame_ > WaitFrames && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        const int x = 9, y = 33;
        DrawDialog(g, "フレンドの承認");
        if (FriendForm.Resource is { } pictures)
        {
            pictures.DrawSeb(g, x + 4, y + 6, FriendForm.RESFRIEND_SEB_FOUNDATION, 0);
            pictures.DrawSeb(g, x + 46, y + 70, FriendForm.RESFRIEND_SEB_JUMP_ASSIST01, frame_ < JumpFrame ? 0 : frame_);
            if (frame_ is >= JumpFrame and <= BurstEnd)
                pictures.DrawSeb(g, x + 22, y + 10, FriendForm.RESFRIEND_SEB_EFFECT00, (frame_ - JumpFrame) / BurstFrames);
            pictures.DrawSeb(g, x + 94, y + 10, FriendForm.RESFRIEND_SEB_EXCLAMATION_MARK00, 0);
        }
        g.DrawString("フレンド増加", x + 120, y + 15, Graphics.ANCHOR_LEFT, title_);
        g.ClipRect(0, y + 41, 240, Math.Min(60, frame_), true);
        TextLayout.Draw(g, text_, x + 98, y + 41, 104, 34, AppData.ColorBlack, 4, Graphics.ANCHOR_CENTER, false);
        g.PopClip();
        if (frame_ > WaitFrames)
            Game.DrawSeb(g, 206, 122, AppData.RSRES_COM, Prompt, frame_, -1, -1);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }
}
