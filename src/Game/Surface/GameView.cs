namespace Town;

/// <summary>The surface that the town and all screens are drawn on. What is drawn registers in the same breath what can be touched.</summary>
public sealed partial class GameView : SurfaceBase
{
    public const int BOTTOM_BAR_HEIGHT = 12;

    const float PictureScale = 0.75f;

    static readonly string[] FILENAMES = ["buttoneffect.png", "notes.png", "touch_effect.png"];

    /// <summary>Widths that the texture table counts in.</summary>
    static readonly int[] IMAGE_WIDTH = [128, 63, 80];

    static readonly float[] GetImageRect_result = new float[4];
    static Image?[] images_ = new Image?[FILENAMES.Length];
    static GameView? instance_;

    readonly TouchEffectManager effMan_ = TouchEffectManager.GetInstance();
    readonly Font font_ = new();

    long markComponentKey_ = -1;
    int markComponentFrame_;
    int loopFrame_;

    public static GameView GetInstance() => instance_ ??= new();

    /// <summary>In pixels.</summary>
    public int width => GetWidth();
    public int height => GetHeight();

    public override bool IsGameSurface() => true;
    public override void RotateClear() => ClearMarker();
    public override void OnKeyDown(int key) => ClearMarker();
    public override int GetGameHeight() => base.GetGameHeight() - GetBottomBarHeight();

    /// <summary>A portrait window ends with a band.</summary>
    public int GetBottomBarHeight() => VeltaPlugin.GetWidth() < VeltaPlugin.GetHeight() ? BOTTOM_BAR_HEIGHT : 0;

    /// <summary>What the soft keys at the side take from the view.</summary>
    public int GetSideSoftWidth()
    {
        var pad = GamePad.GetInstance();
        return pad.GetMode() == GamePad.MODE_OVERLAP ? (int)((pad.GetScaleRatio() * GamePad.SOFT_W / GetScaleRatio()) + 0.01f) : 0;
    }

    /// <summary>Only the top form takes touches; a menu may stand below another menu.</summary>
    public override bool CanRegistComponent(FormBase? form)
    {
        var top = FormManagerBase.GetInstance()?.GetTopForm();
        return form == top || (top is SubForm { IsMenu: true } && form is SubForm { IsMenu: true });
    }

    public override bool CanRegistComponent() => CanRegistComponent(FormManagerBase.GetInstance()?.GetCurrentForm());

    public void ClearMarker()
    {
        markComponentKey_ = -1;
        markComponentFrame_ = 0;
    }

    /// <summary>Frames a row that was chosen by other means than a touch.</summary>
    public void SetMarker(int id, int value)
    {
        markComponentKey_ = TouchComponent.GetKey(id, value);
        markComponentFrame_ = 0;
    }

    public bool CheckMarker(int id, int value) => CheckMarker(TouchComponent.GetKey(id, value));
    public bool CheckMarker(long key) => markComponentKey_ == key;

    internal static void Load(JarInflater jar) => images_ = PadImages.Load(jar, FILENAMES);

    /// <summary>Offset and size of a picture; the next call overwrites the answer.</summary>
    public static float[] GetImageRect(int imgId)
    {
        int[] texture = TEXTURES[imgId];
        for (int i = 0; i < 4; i++)
            GetImageRect_result[i] = texture[i < 2 ? T_X + i : T_W + i - 2] * PictureScale;
        return GetImageRect_result;
    }

    public static void DrawImage(Graphics g, float x, float y, int imgId) =>
        DrawScaledImage(g, x, y, TEXTURES[imgId][T_W] * PictureScale, TEXTURES[imgId][T_H] * PictureScale, imgId);

    public static void DrawScaledImage(Graphics g, float x, float y, float w, float h, int imgId) =>
        PadImages.Draw(g, images_, IMAGE_WIDTH, TEXTURES[imgId], x, y, w, h, PictureScale);

    public override void Draw(Graphics g)
    {
        g.SetRenderRect(GetX(), GetY(), GetWidth(), GetHeight());
        g.Scale(GetScaleRatio());
        g.PushFont(font_);
        try
        {
            FormManagerBase.GetInstance()?.Draw(g);
            DrawBottomBar(g);
            Toast.Draw(g);
        }
        finally
        {
            g.PopFont();
            g.Scale(100);
            g.ClearRenderRect();
        }
        if (Config.DEBUG && !Config.PTW)
            DrawFrameRate(g);
    }

    void DrawBottomBar(Graphics g)
    {
        if (GetBottomBarHeight() == 0 || Veltalib.resource?.GetImage(8) is not { } bar)
            return;
        g.PushOrigin(0, 0, false);
        g.DrawScaledImage(
            bar, 0, base.GetGameHeight() - BOTTOM_BAR_HEIGHT, GetGameWidth(), BOTTOM_BAR_HEIGHT,
            0, bar.GetHeight() - BOTTOM_BAR_HEIGHT, bar.GetWidth(), BOTTOM_BAR_HEIGHT);
        g.PopOrigin();
    }

    void DrawFrameRate(Graphics g)
    {
        g.SetRenderMode(Graphics.OP_ADD, 128, 128);
        g.SetColor(Graphics.BLACK);
        g.FillRect(GetX(), GetY(), 22, 21);
        g.SetRenderMode();
        g.SetColor(Graphics.WHITE);
        g.PushFont(20);
        g.DrawString(FormManagerBase.GetInstance()?.GetFps() ?? 0, GetX() + 1, GetY() + 1);
        g.PopFont();
    }
}
