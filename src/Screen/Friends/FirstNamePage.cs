namespace Town;

/// <summary>The first name, asked for when the player opens the friend screen without one.</summary>
[FriendPageOf(FriendForm.TYPE_INPUT_NAME)]
public class FirstNamePage : NamePage
{
    const int Width = 216;
    const int Height = 128;

    /// <summary>Nothing leads back but a name, until the server has failed to take one: then the player may go on and is asked again next time.</summary>
    bool canLeave_;

    public override (int Left, int Right) SoftLabels => (AppData.SOFT_NONE, canLeave_ ? AppData.SOFT_MODORU : AppData.SOFT_NONE);

    protected override void KeepName()
    {
        string name = Name;
        Form.Exchange(() => Friends.CgiRegistFriend(name, Friends.friSave_.ints![FriendData.FRISAVEI_MINUTE_MY]), () =>
        {
            Friends.SetFriendName(name);
            VeltaService.GetInstance().Save();
            if (FriendPages.Exists(FriendForm.TYPE_FRIEND_LIST) && !Form.formMan_.EnumerateForms().Any(static form => form.GetId() == AppData.FORMID_BOOT))
                Form.formMan_.Push(Form, new FriendForm(FriendForm.TYPE_FRIEND_LIST));
            Form.Pop();
        }, message =>
        {
            canLeave_ = true;
            Form.formMan_.Push(Form, FriendForm.MakeErrorDialog(message));
        });
    }

    public override void Draw(Graphics g)
    {
        int x = 120 - (Width / 2), y = 120 - (Height / 2);
        DrawPanel(g, x, y, Width, Height);
        g.DrawString("ゲームの前に", 120, y + 10, Graphics.ANCHOR_CENTER, Graphics.GetColorOfRGB(164, 168, 178));
        g.DrawString("あなたのﾆｯｸﾈｰﾑを入力してね", 120, y + 28, Graphics.ANCHOR_CENTER, HintColor);
        g.DrawString("※あとで変更できます※", 120, y + 77, Graphics.ANCHOR_CENTER, HintColor);
        DrawBox(g, x + 24, y + 47, 171, y + 53);
        DrawOk(g, y + 103);
        FriendForm.Resource?.DrawSeb(g, x + 142, y + 109, FriendForm.RESFRIEND_SEB_OBJ01, 0);
    }

    internal static void DrawPanel(Graphics g, int x, int y, int w, int h)
    {
        g.FillRect(x + 1, y + 1, w - 2, h - 2, Graphics.GetColorOfRGB(204, 206, 241));
        g.DrawRect(x, y, w - 1, h - 1, Graphics.GetColorOfRGB(149, 149, 171));
        SubForm.FillGradientRect(g, x + 2, y + 2, w - 4, h - 4, Graphics.GetColorOfRGB(1, 125, 255), Graphics.GetColorOfRGB(107, 220, 255), 0);
    }
}
