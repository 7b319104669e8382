namespace Town;

/// <summary>A shop has something to celebrate: it stands on a stage, its neighbours come, and one button leads through the steps.</summary>
public abstract class ShopSceneWindow : SceneKind
{
    protected const int Centre = Graphics.ANCHOR_CENTER, Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, Left = Graphics.ANCHOR_LEFT, Right = Graphics.ANCHOR_RIGHT;
    protected const int ButtonFrame = 31;
    const int ShopX = 80, WordX = 160, WordY = 78;

    const int StageSeb = 150, WalkingSprite = 6, StandingSprite = 2, Pace = 4, EntryX = 250, EntryPitch = 18, Fanfare = 9, FanfareFrame = 15;

    readonly KeptText level_ = new(static value => $"Lv.{value}");

    protected MapChipData Chip { get; private set; } = null!;
    protected List<Guest> Guests { get; } = [];
    protected int Step { get; private set; }
    protected int Frame { get; private set; }

    protected void Begin(Entity shop)
    {
        Chip = shop.mapChip.data;
        Guests.Clear();
        Go(0);
        Form.InitConfetti();
    }

    protected void Go(int step, int frame = 0) => (Step, Frame) = (step, frame);

    /// <summary>Everyone whose home touches the shop.</summary>
    protected static List<Entity> FindNeighbours(Entity shop)
    {
        var place = shop.mapChipRect;
        return HumanSystem.GetHumanList().FindAll(person => HumanSystem.GetMyHome(person) is { hasMapChipRect: true, mapChipRect: var home }
            && VeltaMath.CheckHitRect(place.xi - 1, place.yi - 1, place.width + 2, place.height + 2, home.xi, home.yi, home.width, home.height));
    }

    public override void Update()
    {
        Frame++;
        if (Step == 0 && Frame >= 6)
            Form.UpdateConfetti();
        if (Step == 0 && Frame == FanfareFrame)
            Game.PlaySe(Fanfare);
        foreach (var guest in Guests)
            guest.Frame++;
    }

    bool IsPressed => Keys.CheckKeyPulse(Canvas.KEY_SELECT | Canvas.KEY_SOFT2);

    /// <summary>The player goes on. Before the button is there, the answer only hurries the scene: several shops may have risen since the last look.</summary>
    protected bool GoesOn(int buttonFrame)
    {
        if (!IsPressed)
            return false;
        if (Frame >= buttonFrame)
            return true;
        if (Step == 0 && Frame < FanfareFrame)
            Game.PlaySe(Fanfare);
        Frame = buttonFrame;
        return false;
    }

    /// <summary>Lets the guests come nearer; who is pressed for time finds them there.</summary>
    /// <returns>Whether all are there.</returns>
    protected bool Walk(int left, int pitch, int columns)
    {
        bool moved = false, hurries = IsPressed;
        for (int i = 0; i < Guests.Count; i++)
        {
            var guest = Guests[i];
            int goal = left + pitch * (i % columns);
            if (guest.X == goal)
                continue;
            moved = true;
            guest.X = hurries ? goal : Math.Max(goal, guest.X - Pace);
            if (guest.X == goal)
                (guest.Sprite, guest.Frame) = (StandingSprite, 0);
        }
        return !moved || hurries;
    }

    protected void Invite(Entity person, int column, int y, int gain) =>
        Guests.Add(new(person.human.GetChara()) { X = EntryX + EntryPitch * column, Y = y, Sprite = WalkingSprite, Gain = gain });

    protected bool DrawStage(Graphics g, string title, int level)
    {
        if (!Form.DrawWindow(g, title, 0, 0))
            return false;
        SubForm.DrawWndBox(g, 3);
        Game.DrawSeb(g, 17, 49, AppData.RSRES_GAME, StageSeb, 0, -1, -1);
        g.DrawString(Chip.name, 90, 31, Centre, AppData.ColorBlack);
        g.DrawString(level_.Of(level), 150, 31, Left, AppData.ColorBlack);
        return true;
    }

    /// <summary>The shop under confetti, and a word that jumps out beside it: the tallest signs reach up to the clouds.</summary>
    protected void DrawCelebration(Graphics g, string word, int color)
    {
        g.ClipRect(17, 49, 208, 92, true);
        DrawShop(g, ShopX);
        if (Frame == 10)
            g.FillRect(17, 49, 208, 92, AppData.ColorWhite);
        Form.DrawConfetti(g);
        g.PopClip();
        int scale = Frame <= 10 ? Graph.Easing(20, 120, 10, Frame, -100) : Graph.Easing(120, 100, 4, Frame - 10, 100);
        g.PushMatrix(Matrix.ScaleTemporary(scale / 100f, scale / 100f, 0, 0));
        g.PushFont(18);
        g.SetColor(color);
        g.DrawStringBold(word, WordX, WordY, AppData.ColorBlack, Middle);
        g.PopFont();
        g.PopMatrix();
    }

    protected void DrawShopAt(Graphics g, int x)
    {
        g.ClipRect(17, 49, 208, 92, true);
        DrawShop(g, x);
        g.PopClip();
    }

    void DrawShop(Graphics g, int x) => Form.DrawWidthFitMapchipImage(g, x, 132, Chip.id, 128, Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM, true, 0, 82);

    protected void DrawGuests(Graphics g, int emotion)
    {
        g.ClipRect(17, 49, 208, 92, true);
        foreach (var guest in Guests)
            Game.DrawHuman(g, guest.X, guest.Y, guest.Sprite, guest.Frame, guest.Chara, emotion, 100, -1, -1, -1, false);
        g.PopClip();
    }

    protected void DrawNext(Graphics g, string label, int frame)
    {
        if (Frame >= frame)
            Form.DrawButton3(g, AppData.LT(label), 71, 190, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_SELECT,
                TouchOption.Create().Margin(10, 10, 10, 10), 0, 0);
        else
            AddHurry();
    }

    /// <summary>Touching anywhere hurries the scene.</summary>
    protected static void AddHurry() => GameView.AddTouch(GameView.ID_DLGCMD);

    /// <summary>Somebody who has come to see the shop.</summary>
    protected sealed class Guest(CharaData chara)
    {
        public readonly CharaData Chara = chara;
        public int X, Y, Sprite, Frame, Gain;
    }
}
