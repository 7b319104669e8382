namespace Town;

/// <summary>The play screen: the town itself.</summary>
public partial class GameForm : MyFormBase
{
    public const int GAME_MODE_NET = 1;
    public const int STATE_CAMERA_SCROLL = 10;

    /// <summary>1 while the town on screen is a net town.</summary>
    public static int gameMode_;

    /// <summary>Blurs the off-screen image of the town.</summary>
    public static bool Blur;

    public static int VIEW_X;
    public static int VIEW_Y;

    public int camX;
    public int camY;
    public int scale_ = 100;
    public bool switchToMainGame;
    public bool switchToNetGame;
    public int state_;

    /// <summary>For how many frames the still part of the town is drawn anew.</summary>
    public int updateStaticRenderCount_;

    /// <summary>Events that wait for the main state: an id, or an id with the cell that the camera goes to first.</summary>
    public readonly List<int[]> stackEvents_ = [];

    public GameForm(int arg1, int arg2) : base(AppData.FORMID_GAME) { }

    public static bool IsNetMode() => gameMode_ == GAME_MODE_NET;
    public static bool IsMainMode() => !IsNetMode();

    public void ChangeState(int state) => state_ = state;

    /// <summary>Prepares the next exchange with the server; true in a net town.</summary>
    public bool StartConnect() => IsNetMode();

    public void AddStackEvent(int id) => AddStackEvent([id]);
    public void AddStackEvent(int id, int x, int y) => AddStackEvent([id, x, y]);

    void AddStackEvent(int[] entry)
    {
        if (!stackEvents_.Exists(other => other[0] == entry[0]))
            stackEvents_.Add(entry);
    }

    public override bool Init()
    {
        base.Init();
        SetSoftLabel(0, AppData.SOFT_MODORU, -1, -1);
        return true;
    }

    public override bool Update()
    {
        base.Update();
        if (apdat_.IsPushSoftLabel(AppData.SOFT_MODORU) || canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            formMan_.ChangeCurrentForm(apdat_.frmTitle_!, false);
        return true;
    }

    /// <summary>A meadow with the way back, until the town is drawn here.</summary>
    public override void Draw(Graphics g)
    {
        base.Draw(g);
        int w = view_.GetGameWidth(), h = view_.GetGameHeight();
        g.FillRect(0, 0, w, h, Graphics.GetColorOfRGB(112, 178, 96));
        g.SetColor(Graphics.WHITE);
        const int centre = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
        g.DrawStringBoldLite(LT("準備中"), w / 2, h / 2, Graphics.BLACK, centre);
        g.DrawStringBoldLite(LT("戻る"), w / 2, h - 30, Graphics.BLACK, centre);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }
}
