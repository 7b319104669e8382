namespace Town;

/// <summary>Called with a form's answer when it leaves the stack.</summary>
public delegate void OnPopMethod(int result);

/// <summary>Base of every screen and window of the game.</summary>
public partial class MyFormBase : FormBase
{
    public IApplication? app_;
    public AppData? apdat_;
    public Canvas? canvas_;
    public FormManager? formMan_;
    public GameView? view_;

    public int update_;
    public int draw_;

    /// <summary>The window that this form opened and whose answer it waits for.</summary>
    public SubForm? dialog_;

    /// <summary>The answer to the parent; −1 for none.</summary>
    public int result_;

    public MyFormBase? parent_;
    public bool shouldDraw_;
    public OnPopMethod? OnPop;

    public MyFormBase(int id) : base(id) { }

    /// <returns>False keeps the surface from handling the touch itself.</returns>
    public virtual bool OnTouchEvent(TouchEvent e) => true;

    /// <summary>The form has become the top one.</summary>
    public virtual void OnTopForm() { }

    /// <summary>The height of the game's surface has changed.</summary>
    public virtual void OnOrientationChange() { }

    /// <summary>The form has something on screen.</summary>
    public virtual bool CheckDraw() => true;
}
