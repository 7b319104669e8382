/*
 * Lets a screen lay out touch areas and turns what happens in them into selections and key
 * presses. The AddTouch overloads pass an id and a packed value to the current surface.
 * OnTouchEvent, which Init hooks to the view, picks a handler by that id, and the handler hands
 * the value to Set. Set splits it into type and number and passes them to SetTouchValue of the top
 * form, where select_ changes or a key is clicked.
 */
namespace VeltaLibrary;

// Touch areas of the library's screens, and the values that they change: a type in the high 16 bits, a signed number below.
public partial class LibraryFormBase
{
    public const int ID_DLGCMD = 2;
    public const int ID_ARROW = 18;
    public const int ID_SWITCH = 31;

    public const int VALUE_KEY = 0x10000;
    public const int VALUE_SELECT = 0x20000;
    public const int VALUE_SELMENU = 0x30000;
    public const int VALUE_BOOL = 0x50000;

    const int TypeMask = ~0xFFFF;

    public static TouchComponent? AddTouch(int id, int x, int y, int w, int h, int value, TouchOption? option)
    {
        // Only the top form has areas.
        var forms = IApplication.GetCurrentApp()?.GetFormManager();
        // Without an application or a form manager both sides are null and compare equal, so the
        // current surface alone decides.
        return forms?.GetCurrentForm() == forms?.GetTopForm()
            ? SurfaceManagerBase.CurrentSurface?.AddTouchComponent(id, x, y, w, h, value, option) : null;
    }

    public static TouchComponent? AddTouch(int id, int x, int y, int w, int h, TouchOption? option) => AddTouch(id, x, y, w, h, 0, option);
    public static TouchComponent? AddTouch(Graphics g, int id, int x, int y, int w, int h, TouchOption? option) => AddTouch(g, id, x, y, w, h, 0, option);

    /// <summary>
    /// Takes x and y relative to the origin of g and adds that origin, because the surface is given
    /// positions that don't depend on g.
    /// </summary>
    public static TouchComponent? AddTouch(Graphics g, int id, int x, int y, int w, int h, int value, TouchOption? option) =>
        AddTouch(id, x + g.GetOriginX(), y + g.GetOriginY(), w, h, value, option);

    /// <summary>The whole screen.</summary>
    public static TouchComponent? AddTouch(int id, TouchOption? option)
    {
        var (width, height) = GetScreenSize();
        return AddTouch(id, 0, 0, width, height, 0, option);
    }

    public override int GetTouchValue(int type, int index) => (type & TypeMask) == VALUE_SELECT ? select_ : 0;

    public override void SetTouchValue(int type, int value)
    {
        switch (type & TypeMask)
        {
            case VALUE_SELECT:
                select_ = value;
                break;
            case VALUE_KEY:
                // The number is the position of the key's bit, not its mask: 5 clicks 1 << 5 = 32.
                Canvas.GetInstance().KeyClick(1 << (value & 31));
                break;
        }
    }

    /// <summary>
    /// Masking keeps a negative number out of the type's bits: VALUE_SELECT with -1 gives 0x2FFFF,
    /// and Set reads the -1 back by its cast to short.
    /// </summary>
    public static int Tv(int type, int value) => type | (value & 0xFFFF);

    /// <summary>The type may be given with or without its shift.</summary>
    public static int Join(int type, int value) => (type == (short)type ? type : type >> 16) << 16 | (value & 0xFFFF);

    public static TouchValueAccessor? GetTouchValueAccessor() => IApplication.GetCurrentApp()?.GetFormManager()?.GetTopForm();

    public static void Set(int value, TouchComponent? c) => Set(GetTouchValueAccessor(), value, c);
    public static void Set(TouchValueAccessor? accessor, int value, TouchComponent? c) => Set(accessor, value & TypeMask, (short)value, c);
    public static void Set(int type, int value, TouchComponent? c) => Set(GetTouchValueAccessor(), type, value, c);

    public static void Set(TouchValueAccessor? accessor, int type, int value, TouchComponent? c)
    {
        if (accessor == null)
            return;
        // A type of 0 means that the area has no value of its own; its extended values below are
        // still applied. The unsigned comparison lets types with the top bit set through.
        if ((uint)type > 0xFFFF)
            accessor.SetTouchValue(type & TypeMask, value);
        if (c?.option?.extendValues is not { } more)
            return;
        foreach (int extended in more)
            if ((uint)(extended & TypeMask) > 0xFFFF)
                accessor.SetTouchValue(extended & TypeMask, (short)extended);
    }

    public static int Get(int type) => Get(GetTouchValueAccessor(), type);
    public static int Get(TouchValueAccessor? accessor, int type) => accessor?.GetTouchValue(type & TypeMask, 0) ?? 0;
    /// <summary>
    /// A missing or empty key list gives defaultKey; of a longer list the first key counts.
    /// </summary>
    public static int GetKey(TouchComponent? c, int defaultKey) => c?.option?.keys is [var key, ..] ? key : defaultKey;

    /// <returns>False when the event is dealt with.</returns>
    public virtual bool OnTouchEvent(TouchEvent e)
    {
        switch (e.component?.id)
        {
            case ID_ARROW:
                OnTouchArrow(e.type, e.component.value, e);
                return false;
            case ID_DLGCMD:
                OnTouchDlgCmd(e.type, e.component.value, e);
                return false;
            default:
                return true;
        }
    }

    protected static void OnTouchArrow(int type, int v, TouchEvent e)
    {
        if (type == TouchEvent.TYPE_CLICK)
            Set(v, e.component);
    }

    /// <summary>Passing over a button selects it, letting go of it presses it.</summary>
    protected static void OnTouchDlgCmd(int type, int v, TouchEvent e)
    {
        if (type is TouchEvent.TYPE_UP or TouchEvent.TYPE_ENTER)
            Set(v, e.component);
        // The selection is set above before the key is clicked, so whoever handles the key finds
        // the released button selected.
        if (type == TouchEvent.TYPE_UP)
            Canvas.GetInstance().KeyClick(GetKey(e.component, Canvas.KEY_SELECT));
    }
}
