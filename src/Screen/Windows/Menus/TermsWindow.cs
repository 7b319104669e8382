namespace Town;

/// <summary>Asks the player to read the terms of use and to agree to them. It stays until then.</summary>
[WindowKindOf(SubForm.TYPE_KIYAKU)]
public sealed class TermsWindow : WindowKind
{
    const int Read = 100;
    const int Agree = 101;

    const int Centre = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
    const int FadeFrames = 10;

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
        int x = (View.GetGameWidth() - TermsPanel.Width) / 2, centre = x + (TermsPanel.Width / 2);
        int y = ((View.GetGameHeight() - 240) / 2) + slide - (Game.IsPortrait() ? 35 : 10);
        g.PushOrigin(0, 0, false);
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        TermsPanel.Draw(g, x, y);
        g.SetColor(AppData.ColorWhite);
        g.DrawString("ゲームの前に…", centre, y + 15, Graphics.ANCHOR_CENTER);
        g.DrawString("利用規約を読んで同意してね。", centre, y + 35, Graphics.ANCHOR_CENTER);

        TermsPanel.DrawButton(g, x + 41, y + 58, 146, 22, Read, starts: false);
        g.SetColor(AppData.ColorWhite);
        g.DrawString("確認する", x + 41 + 73, y + 58 + 11, Centre);

        TermsPanel.DrawButton(g, centre - 52, y + 89, 105, 42, Agree, starts: true);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBoldLite("同意してスタート", centre, y + 89 + 21, TermsPanel.StartEdge, Centre);
        g.SetRenderMode();
        g.PopOrigin();
    }
}
