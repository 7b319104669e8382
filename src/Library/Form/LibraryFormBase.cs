/*
 * Gives a screen its life cycle and the helpers for size, text and soft keys. Init fetches the
 * application, canvas and form manager and hooks the form's touch handler to the game's view.
 * Update and Draw advance one counter each, and Finish removes the hook, so it has to follow Init.
 */
namespace VeltaLibrary;

/// <summary>Base of the library's own screens: bound to the application, the canvas and the game's surface.</summary>
public partial class LibraryFormBase(int id) : FormBase(id)
{
    protected IApplication? app_;
    protected Canvas? canvas_;
    protected SurfaceBase? view_;
    protected int update_;
    protected int draw_;
    protected int select_;

    public override bool Init()
    {
        app_ = IApplication.GetCurrentApp();
        canvas_ = Canvas.GetInstance();
        update_ = draw_ = 0;
        formManager_ = FormManagerBase.GetInstance();
        canvas_.DecideKeyState();
        // The view is found by a part of its type's name. If no surface matches, view_ keeps its
        // value, and while that is null the hook is skipped.
        if (canvas_.GetSurfaceManager()?.GetSurfaceList().Find(surface => surface.GetType().Name.Contains("GameView", StringComparison.Ordinal)) is { } view)
            view_ = view;
        view_?.RegistTouchEventHook(this, OnTouchEvent);
        return true;
    }

    public override bool Update()
    {
        // The remainder takes the counter from int.MaxValue - 1 back to 0, so it doesn't overflow
        // into negative numbers.
        update_ = (update_ + 1) % int.MaxValue;
        return true;
    }

    public override void Draw(Graphics g) => draw_ = (draw_ + 1) % int.MaxValue;

    public override bool Finish()
    {
        view_?.UnregistTouchEventHook(this);
        return true;
    }

    /// <summary>The screen in the units that forms draw in.</summary>
    protected static (int Width, int Height) GetScreenSize()
    {
        if (SurfaceManagerBase.CurrentSurface is { } surface)
            return (surface.GetGameWidth(), surface.GetGameHeight());
        if (IApplication.GetCurrentApp() is not { } app)
            return (0, 0);
        // The scale is a percentage: a width of 800 at 200 gives 800 / 200 * 100 = 400 units. A
        // scale of 0 or less would make the division useless and gives an empty size.
        float scale = app.GetScaleRatio(false);
        return scale > 0 ? ((int)(app.GetWidth() / scale * 100), (int)(app.GetHeight() / scale * 100)) : (0, 0);
    }

    protected static string LT(string text) => Language.TranslateText(text, true) ?? "";
    protected static string LT(string text, string arg) => StringUtil.Replace(LT(text), arg) ?? "";
    protected static string LT(string text, long number) => LT(text, number.ToString(System.Globalization.CultureInfo.InvariantCulture));
    protected static string Replace(string text, string arg) => StringUtil.Replace(text, arg) ?? "";
    protected static string Replace(string text, string oldStr, string newStr) => StringUtil.Replace(text, oldStr, newStr) ?? "";

    /// <summary>The soft key with this label was pressed, wherever it stands, or the key itself.</summary>
    protected bool IsPushSoftLabel(string softlabel, int key)
    {
        var canvas = Canvas.GetInstance();
        // A soft key counts only while its current label equals softlabel, so the same label works
        // on whichever side it is shown.
        return canvas.CheckKeyPulse(key)
            || canvas.GetSoftLabelL() == softlabel && canvas.CheckKeyPulse(Canvas.KEY_SOFT1)
            || canvas.GetSoftLabelR() == softlabel && canvas.CheckKeyPulse(Canvas.KEY_SOFT2)
            || canvas.GetSoftLabel(Canvas.SOFT_KEY_3) == softlabel && canvas.CheckKeyPulse(Canvas.KEY_SOFT3);
    }
}
