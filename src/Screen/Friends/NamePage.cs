namespace Town;

/// <summary>The player chooses the name that friends see: the box opens the keyboard, the button keeps the name.</summary>
public abstract class NamePage : ChoicePage
{
    protected const int Box = 0;
    protected const int Keep = 1;

    const int LongestName = 12;
    const int InputMode = 2;

    protected static readonly int HintColor = Graphics.GetColorOfRGB(207, 245, 255);

    static readonly int boxLine_ = Graphics.GetColorOfRGB(184, 184, 184);
    static readonly int boxText_ = Graphics.GetColorOfRGB(166, 167, 179);
    static readonly int command_ = Graphics.GetColorOfRGB(70, 70, 70);

    protected string Name { get; set; } = "";

    /// <summary>What can be chosen, from top to bottom.</summary>
    protected virtual int[] Places => [Box, Keep];

    /// <summary>The first time, the player is told how long a name may be.</summary>
    protected virtual bool TellsLength => true;

    public override void Update()
    {
        MoveCursor(Places);
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            if (Form.select_ == Box)
                AskName();
            else if (Form.select_ == Keep && IsUsable())
                KeepName();
        }
        else if (Game.IsPushSoftLabel(AppData.SOFT_MODORU))
        {
            Form.Pop();
        }
    }

    /// <summary>Tells the server, then stores the name.</summary>
    protected abstract void KeepName();

    protected void DrawBox(Graphics g, int x, int y, int w, int textY)
    {
        g.FillRect(x, y, w, 24, Graphics.WHITE);
        g.DrawRect(x, y, w - 1, 23, boxLine_);
        DrawCursor(g, Box, x, y, w, 24);
        g.SetColor(boxText_);
        g.DrawString(Name.Length > 0 ? Name : "ここをタッチ", 120, textY, Graphics.ANCHOR_CENTER);
        GameView.AddTouch(g, GameView.ID_DLGSEL, x, y, w, 24, GameView.VALUE_SELECT | Box, TouchOption.Create(0).Margin(5, 5, 10, 10));
    }

    protected void DrawOk(Graphics g, int y)
    {
        g.SetColor(command_);
        int[] place = Game.DrawCommand(g, "OK", 120, y, Graphics.ANCHOR_CENTER, true, 20, Form.select_ == Keep ? 1 : 0, Form, Form.loopCounter_);
        DrawCursor(g, Keep, place[0], place[1], place[2], place[3]);
        GameView.AddTouch(g, GameView.ID_DLGSEL, place[0], place[1], place[2], place[3], GameView.VALUE_SELECT | Keep, TouchOption.Create(0).Margin(40, 40, 10, 20));
    }

    void AskName()
    {
        string label = VeltaText.LT("ﾆｯｸﾈｰﾑ") + (TellsLength && Language.Japanese() ? VeltaText.LT("(全角<0>文字)", LongestName / 2) : "");
        new InputPanel(label, Name, LongestName, InputMode, VeltaText.LT("ﾆｯｸﾈｰﾑ")).Show(Keys, name =>
        {
            if (!string.IsNullOrEmpty(name))
                Name = name;
        });
    }

    bool IsUsable()
    {
        string name = Name.TrimEnd(PlayerText.Marker);
        string? fault = name.Length == 0 ? VeltaText.LT("ﾆｯｸﾈｰﾑを入力してください")
            : string.IsNullOrWhiteSpace(name) ? VeltaText.LT("空白以外で入力してください")
            : !FriendData.IsEffectiveRegistName(name) ? VeltaText.LT(", % \" は利用できません")
            : null;
        if (fault != null)
            Form.Push(fault);
        return fault == null;
    }
}
