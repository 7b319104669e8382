namespace Town;

/// <summary>A couple has married: the player decides in whose house they live, and under which name.</summary>
[WindowKindOf(SubForm.TYPE_MARRIED_SETTING)]
public sealed class NewLifeWindow : WindowKind
{
    const int WeddingEvent = 44;
    const int Homes = 2, Names = 3;
    const int HomeButton = 133, NameImage = 139, Waits = 2;

    static readonly int panel_ = Graphics.GetColorOfRGB(255, 255, 255, 160);

    string[] names_ = [];
    int frame_, row_;
    bool showsCursor_;

    Entity Groom => Form.entity_!;
    Entity Bride => Form.entity2_!;

    public override void Init()
    {
        (frame_, row_, showsCursor_) = (0, 0, false);
        Form.select_ = Form.select2_ = 0;
        names_ = [Groom.human.GetChara().familyName_ ?? "", Bride.human.GetChara().familyName_ ?? "", "そのまま"];
    }

    public override void Update()
    {
        frame_++;
        if (Keys.CheckKeyPulse(Canvas.KEY_USER2) || Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            BuildingSystem.MarriageExe(Groom, Bride, houseMan: Form.select_ == 0, nameChange: Form.select2_);
            Game.ExecEvent(WeddingEvent);
            Game.SetAutoSave();
            Form.PopAtOnce();
            return;
        }
        if (Keys.CheckKeyRepeat(Canvas.KEY_UP) || Keys.CheckKeyRepeat(Canvas.KEY_DOWN))
            (row_, showsCursor_) = (1 - row_, true);
        int step = Keys.CheckKeyRepeat(Canvas.KEY_RIGHT) ? 1 : Keys.CheckKeyRepeat(Canvas.KEY_LEFT) ? -1 : 0;
        if (step == 0)
            return;
        showsCursor_ = true;
        if (row_ == 0)
            Form.select_ = (Form.select_ + step + Homes) % Homes;
        else
            Form.select2_ = (Form.select2_ + step + Names) % Names;
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "新生活", 0, 0))
            return;
        SubForm.DrawWndBox(g, 2);
        g.ClipRect(16, 30, 208, 48, true);
        Game.DrawSebAnchor(g, 16, 83, AppData.RSRES_GAME, StreetBackdrop, Graphics.ANCHOR_BOTTOM);
        Game.DrawHuman(g, 111, 73, Waits, frame_, Groom.human.GetChara(), AppData.EMOTION_TYPE_ENJOY, 100, -1, -1, -1, false);
        Game.DrawHuman(g, 131, 73, Waits, frame_, Bride.human.GetChara(), AppData.EMOTION_TYPE_ENJOY, 100, -1, -1, -1, false);
        g.PopClip();
        Plate.Draw(g, 37, 32, 172, 17, panel_);
        g.DrawFitted("どちらにしましょう", 39, 41, 168, AppData.ColorBlack, Centre);
        g.DrawFitted("住む家", 18, 96, 204, AppData.ColorBlue, Centre);
        DrawHome(g, 0, "新郎の家");
        DrawHome(g, 1, "新婦の家");
        g.DrawFitted("苗字", 18, 142, 204, AppData.ColorBlue, Centre);
        for (int i = 0; i < names_.Length; i++)
            DrawName(g, i, 43 + 67 * i);
        if (showsCursor_ && row_ == 0)
            Form.DrawCursorRect(g, 23 + 100 * Form.select_, 108, 100, 25);
        else if (showsCursor_)
            Form.DrawCursorRect(g, 23 + 67 * Form.select2_, 154, 64, 25);
        Form.DrawButton2(g, AppData.LT("決定"), 71, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER2,
            TouchOption.Create().Margin(10, 10, 0, 10));
    }

    void DrawHome(Graphics g, int index, string label)
    {
        int x = 23 + 100 * index;
        bool isChosen = index == Form.select_;
        Game.DrawSeb(g, x, 108, AppData.RSRES_GAME, HomeButton, isChosen ? 0 : 1, -1, -1);
        DrawLabel(g, AppData.LT(label), x + 24, 114, Left, isChosen);
        GameView.AddTouch(g, GameView.ID_KEYCLICK, x, 108, 100, 25, GameView.VALUE_SELECT | index);
    }

    static void DrawLabel(Graphics g, string text, int x, int y, int anchor, bool isChosen)
    {
        g.SetColor(isChosen ? AppData.ColorWhite : AppData.ColorBlack);
        if (isChosen)
            g.DrawStringBold(text, x, y, AppData.ColorBlack, anchor);
        else
            g.DrawString(text, x, y, anchor);
    }

    /// <summary>The picture's right edge lies two pixels beside the place of the name.</summary>
    void DrawName(Graphics g, int index, int x)
    {
        bool isChosen = index == Form.select2_;
        if (SpritePart.FindImage(Game.resGame_, NameImage) is { } picture)
        {
            int source = isChosen ? 0 : 25;
            g.DrawImage(picture, x - 20, 154, 0, source, 62, 25);
            g.DrawImage(picture, x + 42, 154, 62, source, 2, 25);
        }
        g.PushFont(11);
        string name = AppData.LT(names_[index]);
        g.BeginReduceFont(56, name);
        DrawLabel(g, name, x + 12, 161, Centre, isChosen);
        g.EndReduceFont();
        g.PopFont();
        GameView.AddTouch(g, GameView.ID_KEYCLICK, x - 20, 154, 64, 25, GameView.VALUE_SELECT2 | index);
    }
}
