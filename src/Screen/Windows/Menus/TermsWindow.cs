namespace Town;

/// <summary>Asks the player to read the terms of use and to agree to them. It stays until then.</summary>
[WindowKindOf(SubForm.TYPE_KIYAKU)]
public sealed class TermsWindow : WindowKind
{
    const int Read = 100;
    const int Agree = 101;

    const int Centre = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
    const int PanelWidth = 228;
    const int PanelHeight = 144;
    const int FadeFrames = 10;

    static readonly int panelLine_ = Graphics.GetColorOfRGB(133, 133, 209);
    static readonly int panelFill_ = Graphics.GetColorOfRGB(152, 152, 252);
    static readonly int readLine_ = Graphics.GetColorOfRGB(54, 54, 212);
    static readonly int readTop_ = Graphics.GetColorOfRGB(199, 199, 248);
    static readonly int readBottom_ = Graphics.GetColorOfRGB(143, 143, 241);
    static readonly int agreeLine_ = Graphics.GetColorOfRGB(115, 115, 115);
    static readonly int agreeTop_ = Graphics.GetColorOfRGB(178, 206, 255);
    static readonly int agreeBottom_ = Graphics.GetColorOfRGB(93, 152, 255);
    static readonly int agreeEdge_ = Graphics.GetColorOfRGB(1, 43, 113);

    int frame_;

    public override void Init() => frame_ = 0;

    public override void Update()
    {
        frame_ = (frame_ + 1) % int.MaxValue;
        if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (Form.select_ == Agree)
        {
            Game.SetSysSaveI(AppData.SYSSAVEI_AGREE_KIYAKU, 1);
            Game.SaveSystem();
            Form.Pop();
        }
        else if (Form.select_ == Read && !Canvas.OpenBrowser(TermsPage.Address))
        {
            Form.Push(Language.LT("通信に失敗しました"));
        }
    }

    public override void Draw(Graphics g)
    {
        int slide = Graph.Easing(10, 0, FadeFrames, frame_, 0), alpha = Graph.Easing(10, 255, FadeFrames, frame_, 80);
        int x = (View.GetGameWidth() - PanelWidth) / 2, centre = x + (PanelWidth / 2);
        int y = ((View.GetGameHeight() - 240) / 2) + slide - (Game.IsPortrait() ? 35 : 10);
        g.PushOrigin(0, 0, false);
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        SubForm.FillCaption4(g, x, y, PanelWidth, PanelHeight, panelLine_, panelLine_, panelFill_, panelFill_);
        g.SetColor(AppData.ColorWhite);
        g.DrawString("ゲームの前に…", centre, y + 15, Graphics.ANCHOR_CENTER);
        g.DrawString("利用規約を読んで同意してね。", centre, y + 35, Graphics.ANCHOR_CENTER);

        AddButton(g, x + 41, y + 58, 146, 22, Read, readLine_, readTop_, readBottom_);
        g.SetColor(AppData.ColorWhite);
        g.DrawString("確認する", x + 41 + 73, y + 58 + 11, Centre);

        AddButton(g, centre - 52, y + 89, 105, 42, Agree, agreeLine_, agreeTop_, agreeBottom_);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBoldLite("同意してスタート", centre, y + 89 + 21, agreeEdge_, Centre);
        g.SetRenderMode();
        g.PopOrigin();
    }

    static void AddButton(Graphics g, int x, int y, int w, int h, int value, int line, int top, int bottom)
    {
        SubForm.FillCaption(g, x, y, w, h, line);
        SubForm.FillGradientRect(g, x + 1, y + 1, w - 2, h - 2, top, bottom, 0);
        GameView.AddTouch(g, GameView.ID_DLGSEL, x, y, w, h, GameView.VALUE_SELECT | value, TouchOption.Create(TouchOption.FLAG_TOUCH_LIGHT).Margin(0, 0, 0, 0));
    }
}
