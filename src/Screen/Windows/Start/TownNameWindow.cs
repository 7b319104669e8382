namespace Town;

/// <summary>A new town gets its name.</summary>
[WindowKindOf(SubForm.TYPE_INPUT_TOWN_NAME)]
public sealed class TownNameWindow : WindowKind
{
    const int BackdropSeb = 178;
    const int NameWidth = 126;

    static readonly int field_ = Graphics.GetColorOfRGB(220, 255, 255);

    public override void Init()
    {
        if (Game.GetSaveS(AppData.SAVES_NAME) == "")
            Game.SetSaveS(AppData.SAVES_NAME, DefaultNameData.GetRandomDefaultName());
    }

    public override void Update()
    {
        if (Keys.CheckKeyPulse(Canvas.KEY_USER2))
            Game.ChangeTownName();
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER1 | Canvas.KEY_SELECT))
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("街の登録"), 0, 0))
            return;
        Game.DrawSeb(g, 4, 28, AppData.RSRES_COM, BackdropSeb, 0, -1, -1);
        DrawName(g);
        Game.DrawFukidashi(g, AppData.LT("一度決定すると変更できないよ"), AppData.ColorBlack, 15, 152, 210, 24, 190, Middle, false, 0, 4);
        g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
        Game.DrawChara(g, 220, 192, GuideSeb, Form.loopCounter_, GuideImage, 100);
        g.SetFlipMode(Graphics.FLIP_NONE);
        DrawDecision(Form, g, 71, TouchOption.Create().Margin(10, 10, 10, 10));
    }

    void DrawName(Graphics g)
    {
        Plate.Draw(g, 20, 66, 199, 26, field_);
        g.DrawString(AppData.LT("街の名前"), 26, 73, ResourceManagerExtension.TopLeft, AppData.ColorBlack);
        string name = Game.GetSaveS(AppData.SAVES_NAME);
        g.DrawFitted(name == "" ? "なまえを入力" : name, 152 - NameWidth / 2, 79, NameWidth, name == "" ? AppData.ColorRed : AppData.ColorBlack, Centre);
        GameView.AddTouch(g, GameView.ID_KEYCLICK, 20, 66, 199, 26, GameView.VALUE_KEY | Canvas.KEYID_USER2, TouchOption.Create().Margin(10, 10, 10, 10));
    }

    internal static void DrawDecision(SubForm form, Graphics g, int x, TouchOption touch) =>
        form._DrawButton(g, AppData.LT("決定"), x, 190, AppData.RSRES_COM2, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK,
            GameView.VALUE_KEY | Canvas.KEYID_USER1, touch, 0, 0, 0);
}
