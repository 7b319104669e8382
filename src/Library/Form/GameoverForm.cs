namespace VeltaLibrary;

/// <summary>The last screen where a program may not close itself: the player has to start it again.</summary>
public sealed class GameoverForm() : LibraryFormBase(FORMID_GAMEOVER)
{
    const int Width = 200, Height = 110, TitleHeight = 21;

    public override bool Init()
    {
        base.Init();
        SetSoftLabel("", "", null, null);
        return true;
    }

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        g.PushOrigin(0, 0, false);
        var (width, height) = Dim(g, 192);
        int x = width / 2 - Width / 2, y = height / 2 - Height / 2;
        DrawWindow(g, x, y, Width, Height);
        g.DrawString(LT("メッセージ"), width / 2, y + 5, Graphics.ANCHOR_CENTER, titleColor_);
        TextLayout.Draw(g, LT("ゲームを再起動して下さい。"), x, y + TitleHeight, Width, Height - TitleHeight, textColor_, 6, Centre, false);
        g.PopOrigin();
    }
}
