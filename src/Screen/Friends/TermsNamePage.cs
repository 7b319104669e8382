/*
 * Offers the terms of use, a name box and a start button on one panel that slides and fades in.
 * Update deals with the terms button alone and leaves box, start button and cursor to
 * FirstNamePage. frame_ is counted there and read in Draw for the entrance.
 */
namespace Town;

/// <summary>Before the very first game with a server: the terms of use and the name, in one.</summary>
[FriendPageOf(FriendForm.TYPE_NAME_AND_KIYAKU)]
public sealed class TermsNamePage : FirstNamePage
{
    const int Read = 100;
    const int FadeFrames = 10;

    int frame_;

    /// <summary>
    /// Read has to differ from Box and Keep of the base page, as buttons are told apart by these
    /// values alone.
    /// </summary>
    protected override int[] Places => [Read, Box, Keep];

    public override void Init() => Game.SetSysSaveI(AppData.SYSSAVEI_AGREE_KIYAKU, 1);

    public override void Update()
    {
        // The remainder brings 2147483646 back to 0 in place of an overflow, so frame_ is never
        // negative.
        frame_ = (frame_ + 1) % int.MaxValue;
        if (Form.select_ == Read && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            if (!Canvas.OpenBrowser(TermsPage.Address))
                Form.Push(Language.LT("通信に失敗しました"));
            // Without this return the base page would handle the same key press as well.
            return;
        }
        base.Update();
    }

    public override void Draw(Graphics g)
    {
        // Over ten frames the panel rises from 10 pixels below its place while alpha goes from 10
        // to 255.
        int slide = Graph.Easing(10, 0, FadeFrames, frame_, 0), alpha = Graph.Easing(10, 255, FadeFrames, frame_, 80);
        int y = slide + (Game.IsPortrait() ? 13 : 38);
        // The two weights add up to 255, so the panel blends with what lies behind it. The mode
        // holds for all that follows, until the plain SetRenderMode() at the end.
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        TermsPanel.Draw(g, 6, y);
        g.DrawString("ゲームの前に…", 120, y + 6, Graphics.ANCHOR_CENTER, AppData.ColorWhite);

        DrawButton(g, y + 22, 22, Read);
        g.DrawString("利用規約を確認する", 120, y + 22 + 11, Middle, AppData.ColorWhite);

        g.DrawString("ﾆｯｸﾈｰﾑを入力", 66, y + 50, Graphics.ANCHOR_CENTER, HintColor);
        g.DrawString("※あとで変更可", 172, y + 50, Graphics.ANCHOR_CENTER, HintColor);
        DrawBox(g, 26, y + 66, 188, y + 72);

        // The middle of the start button: its top at y + 94 and half of its height of 42. The two
        // lines of text sit 10 above and 8 below it.
        int line = y + 94 + 21;
        DrawButton(g, y + 94, 42, Keep);
        g.SetColor(AppData.ColorWhite);
        g.PushFont(11);
        g.DrawStringBoldLite("規約に同意して", 120, line - 10, TermsPanel.StartEdge, Middle);
        g.PopFont();
        g.PushFont(17);
        g.DrawStringBoldLite("スタート", 120, line + 8, TermsPanel.StartEdge, Middle);
        g.PopFont();
        g.SetRenderMode();
    }

    void DrawButton(Graphics g, int y, int h, int value)
    {
        const int Left = 26, Wide = 188;
        TermsPanel.DrawButton(g, Left, y, Wide, h, value, starts: value == Keep);
        DrawCursor(g, value, Left, y, Wide, h);
    }
}
