namespace Town;

/// <summary>Before the very first game with a server: the terms of use and the name, in one.</summary>
[FriendPageOf(FriendForm.TYPE_NAME_AND_KIYAKU)]
public sealed class TermsNamePage : FirstNamePage
{
    const int Read = 100;
    const int FadeFrames = 10;
    const int Width = 228;
    const int Height = 144;

    static readonly int panelLine_ = Graphics.GetColorOfRGB(133, 133, 209);
    static readonly int panelFill_ = Graphics.GetColorOfRGB(152, 152, 252);
    static readonly int readLine_ = Graphics.GetColorOfRGB(54, 54, 212);
    static readonly int readTop_ = Graphics.GetColorOfRGB(199, 199, 248);
    static readonly int readBottom_ = Graphics.GetColorOfRGB(143, 143, 241);
    static readonly int startLine_ = Graphics.GetColorOfRGB(115, 115, 115);
    static readonly int startTop_ = Graphics.GetColorOfRGB(178, 206, 255);
    static readonly int startBottom_ = Graphics.GetColorOfRGB(93, 152, 255);
    static readonly int startEdge_ = Graphics.GetColorOfRGB(1, 43, 113);

    int frame_;

    protected override int[] Places => [Read, Box, Keep];

    public override void Init() => Game.SetSysSaveI(AppData.SYSSAVEI_AGREE_KIYAKU, 1);

    public override void Update()
    {
        frame_ = (frame_ + 1) % int.MaxValue;
        if (Form.select_ == Read && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            if (!Canvas.OpenBrowser(TermsPage.Address))
                Form.Push(Language.LT("通信に失敗しました"));
            return;
        }
        base.Update();
    }

    public override void Draw(Graphics g)
    {
        int slide = Graph.Easing(10, 0, FadeFrames, frame_, 0), alpha = Graph.Easing(10, 255, FadeFrames, frame_, 80);
        int y = slide + (Game.IsPortrait() ? 13 : 38);
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        SubForm.FillCaption4(g, 6, y, Width, Height, panelLine_, panelLine_, panelFill_, panelFill_);
        g.DrawString("ゲームの前に…", 120, y + 6, Graphics.ANCHOR_CENTER, AppData.ColorWhite);

        DrawButton(g, y + 22, 22, Read, readLine_, readTop_, readBottom_);
        g.DrawString("利用規約を確認する", 120, y + 22 + 11, Middle, AppData.ColorWhite);

        g.DrawString("ﾆｯｸﾈｰﾑを入力", 66, y + 50, Graphics.ANCHOR_CENTER, HintColor);
        g.DrawString("※あとで変更可", 172, y + 50, Graphics.ANCHOR_CENTER, HintColor);
        DrawBox(g, 26, y + 66, 188, y + 72);

        int line = y + 94 + 21;
        DrawButton(g, y + 94, 42, Keep, startLine_, startTop_, startBottom_);
        g.SetColor(AppData.ColorWhite);
        g.PushFont(11);
        g.DrawStringBoldLite("規約に同意して", 120, line - 10, startEdge_, Middle);
        g.PopFont();
        g.PushFont(17);
        g.DrawStringBoldLite("スタート", 120, line + 8, startEdge_, Middle);
        g.PopFont();
        g.SetRenderMode();
    }

    void DrawButton(Graphics g, int y, int h, int value, int line, int top, int bottom)
    {
        const int Left = 26, Wide = 188;
        SubForm.FillCaption(g, Left, y, Wide, h, line);
        SubForm.FillGradientRect(g, Left + 1, y + 1, Wide - 2, h - 2, top, bottom, 0);
        DrawCursor(g, value, Left, y, Wide, h);
        GameView.AddTouch(g, GameView.ID_DLGSEL, Left, y, Wide, h, GameView.VALUE_SELECT | value, TouchOption.Create(TouchOption.FLAG_TOUCH_LIGHT).Margin(0, 0, 0, 0));
    }
}
