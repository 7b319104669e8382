namespace Town;

/// <summary>A message among friends, with a smaller line below it.</summary>
[FriendPageOf(FriendForm.TYPE_ERROR_MSG)]
public sealed class ReportPage(string message, string subText) : ChoicePage
{
    static readonly int note_ = Graphics.GetColorOfRGB(130, 130, 140);

    public ReportPage() : this("", "") { }

    public override (int Left, int Right) SoftLabels => (AppData.SOFT_NONE, AppData.SOFT_NONE);
    public override bool BackGoesOn => true;

    public static FriendForm MakeErrorMsgForm(string message, string subText) => new(FriendForm.TYPE_ERROR_MSG, new ReportPage(message, subText));

    public override void Update()
    {
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        DrawDialog(g, "報告");
        FriendForm.Resource?.DrawSeb(g, 12, 38, FriendForm.RESFRIEND_SEB_EXCLAMATION_MARK00, 0);
        FriendForm.Resource?.DrawSeb(g, 197, 38, FriendForm.RESFRIEND_SEB_EXCLAMATION_MARK00, 0);
        TextLayout.Draw(g, message, 45, 40, 140, 44, AppData.ColorBlack, 4, Middle, false);
        DrawCentred(g, subText, 115, 98, 206, note_);
        Game.DrawSeb(g, 206, 122, AppData.RSRES_COM, Prompt, Form.loopCounter_, -1, -1);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }
}

/// <summary>What friends are is told by the assistant: the page with the explanation leaves at once.</summary>
[FriendPageOf(FriendForm.TYPE_ABOUT_FRIEND)]
public sealed class AboutFriendPage : FriendPage
{
    public override void Init() => Form.Pop();
}
