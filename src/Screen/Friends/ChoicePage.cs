namespace Town;

/// <summary>A page with things to choose from. Who uses the arrow keys sees what is chosen.</summary>
public abstract class ChoicePage : FriendPage
{
    protected const int Centre = Graphics.ANCHOR_CENTER;
    protected const int Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;

    static readonly int cursor_ = Graphics.GetColorOfRGB(255, 200, 60);

    protected bool ShowsCursor { get; private set; }

    /// <param name="places">What can be chosen, in the order of the keys.</param>
    protected void MoveCursor(ReadOnlySpan<int> places, int back = Canvas.KEY_UP, int forth = Canvas.KEY_DOWN)
    {
        int step = Keys.CheckKeyPulse(back) ? places.Length - 1 : Keys.CheckKeyPulse(forth) ? 1 : 0;
        if (step == 0)
            return;
        Form.select_ = places[(Math.Max(places.IndexOf(Form.select_), 0) + step) % places.Length];
        ShowsCursor = true;
    }

    protected void DrawCursor(Graphics g, int place, int x, int y, int w, int h)
    {
        if (ShowsCursor && Form.select_ == place)
            g.DrawRect2(x - 2, y - 2, w + 4, h + 4, cursor_);
    }

    /// <summary>A line that shrinks to its place.</summary>
    protected static void DrawCentred(Graphics g, string text, int centre, int middle, int width, int color) =>
        g.DrawFitted(text, centre - width / 2, middle, width, color, Centre);

    /// <summary>Darkens everything behind the page.</summary>
    protected void Dim(Graphics g)
    {
        g.PushOrigin(0, 0, false);
        Lib.FillRectAlpha(g, 0, 0, View.GetGameWidth(), View.GetGameHeight(), Lib.BLACK, 128);
        g.PopOrigin();
    }

    protected void DrawFrame(Graphics g, string title) => Game.DrawWindow(g, AppData.WINDOW_BASE, title, 0, 255, 0, 100, 0, Middle);

    /// <summary>A button of the usual size.</summary>
    protected void DrawButton(Graphics g, string label, int place, int x, int y)
    {
        SubForm.DrawButton(g, VeltaText.LT(label), x, y, SubForm.DialogButtonW, 0, 0, null);
        DrawCursor(g, place, x, y, SubForm.DialogButtonW, SubForm.DialogButtonH);
        AddChoice(g, place, x, y, SubForm.DialogButtonW, SubForm.DialogButtonH, 10, 4, 10);
    }

    /// <summary>A small window, 230 wide, with a light box from (5, 31) to (225, 111).</summary>
    protected void DrawDialog(Graphics g, string title)
    {
        Game.DrawWindow(g, AppData.WINDOW_DIALOG, title, 0, 255, 0, 100, 0, Middle);
        SubForm._DrawWndBox(g, 5, 31, 220, 80);
    }

    /// <summary>Something that is chosen by a touch.</summary>
    protected static void AddChoice(Graphics g, int place, int x, int y, int w, int h, int sides = 0, int above = 0, int below = 0) =>
        GameView.AddTouch(g, GameView.ID_DLGSEL, x, y, w, h, GameView.VALUE_SELECT | place, TouchOption.Create(0).Margin(sides, sides, above, below));

    protected static string NameOf(Friend player) => VeltaText.LT("<0>さん", player.name_ ?? "");
    protected static string PlayTimeOf(Friend player) => VeltaText.LT("<0>時間<1>分", $"{player.minute_ / 60}\t{player.minute_ % 60}");

    /// <summary>An id is easier to read out in groups of three.</summary>
    protected static string GroupDigits(string id) => long.TryParse(id, out long number) ? MyFormBase.Comma(number) : "";

    protected void Open(FriendForm page) => Form.formMan_.Push(Form, page);

    /// <summary>Invites somebody in the player's mail program.</summary>
    protected void Invite() => WriteMail(FriendData.INTRODUCTION_SUBJECT, MyFormBase.Replace(FriendData.INTRODUCTION_TEXT, Friends.GetFriendID()));

    /// <summary>Without a mail program the player reads the text, and may pass it on.</summary>
    protected void WriteMail(string subject, string text)
    {
        if (!FriendData.ActionSendMail(subject, text))
            Form.Push(text.Replace("\n", "<br>", StringComparison.Ordinal));
    }
}
