namespace VeltaLibrary;

/// <summary>Base of the library's own screens.</summary>
public partial class LibraryFormBase(int id) : FormBase(id)
{
    public const int ID_DLGCMD = 2;
    public const int ID_ARROW = 18;
    public const int ID_SWITCH = 31;

    public const int VALUE_KEY = 0x10000;
    public const int VALUE_SELECT = 0x20000;
    public const int VALUE_SELMENU = 0x30000;
    public const int VALUE_BOOL = 0x50000;

    protected IApplication? app_;
    protected Canvas? canvas_;
    protected SurfaceBase? view_;
    protected int update_;
    protected int draw_;
    protected int select_;

    /// <returns>False when the event is dealt with.</returns>
    public virtual bool OnTouchEvent(TouchEvent e) => true;
}
