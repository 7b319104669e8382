/*
 * Holds the settings of a touch area and hands the objects out from a shared pool. Create takes an
 * option that is not locked, resets and locks it, and the chained setters fill it and return it.
 * The lock stays until SurfaceManagerBase.BeginTouchRegist lifts it from options without a counted
 * holder; the surfaces then lock those still in use again. An option made with new stands outside
 * the pool.
 */
namespace VeltaLibrary;

/// <summary>What a touch area carries besides its place. Options come from a pool and last for the frame, or while something holds the area.</summary>
public sealed class TouchOption
{
    public delegate void OnTouchEventDelegate(TouchEvent e);

    /// <summary>Areas below are offered the same touch.</summary>
    public const int FLAG_THROUGH = 1;

    public const int FLAG_MIN_PRIORITY = 2;
    public const int FLAG_MAX_PRIORITY = 4;
    public const int FLAG_TOP_PRIORITY = 8;
    public const int FLAG_MARKER = 16;
    public const int FLAG_CANCEL_SCREEN_LIMIT = 32;
    public const int FLAG_CANCEL_COMPONENT = 64;
    public const int FLAG_TOUCH_RECT = 128;
    public const int FLAG_TOUCH_F_RECT = 256;
    public const int FLAG_SCROLL_BAR_ADD_MARGIN = 512;

    /// <summary>A touch that went down on another id is ignored.</summary>
    public const int FLAG_SAME_ID = 1024;

    public const int FLAG_TOUCH_LIGHT = 2048;
    public const int FLAG_RIGHT_CLICK = 4096;
    public const int FLAG_CANCEL_TOUCH = 8192;

    public static readonly FastVector<TouchOption> buffer = new();

    /// <summary>
    /// These belong to the object and are reused with it, so an array obtained from margin, keys or
    /// button may change once the option is handed out again.
    /// </summary>
    readonly int[] keysBuf_ = new int[1];
    readonly int[] marginBuf_ = new int[4];
    readonly int[] buttonBuf_ = new int[5];

    public int flag;
    public int denyFlag;
    public float dragGridW;
    public float dragGridH;
    /// <summary>
    /// NaN marks a limit as unset, as 0 would be a real one. It equals nothing, itself included, so
    /// test with float.IsNaN.
    /// </summary>
    public float dragTop = float.NaN;
    public float dragBottom = float.NaN;
    public float dragLeft = float.NaN;
    public float dragRight = float.NaN;

    /// <summary>x, y, width, height, columns, rows; then, if wished, where a gap begins and how long it is.</summary>
    public int[]? dragCell;

    public int[]? args;

    /// <summary>Left, right, top, bottom.</summary>
    public int[]? margin;

    public int collisionBits;
    public int[]? extendValues;
    public int[]? keys;

    /// <summary>Controller button, x, y, anchor, scale.</summary>
    public int[]? button;

    public bool Lock;

    /// <summary>Holders that need it beyond the frame.</summary>
    public int hasCount;

    public OnTouchEventDelegate? onTouchEvent;

    public TouchOption() { }

    public TouchOption(TouchOption from)
    {
        (flag, denyFlag, dragGridW, dragGridH) = (from.flag, from.denyFlag, from.dragGridW, from.dragGridH);
        (dragTop, dragBottom, dragLeft, dragRight) = (from.dragTop, from.dragBottom, from.dragLeft, from.dragRight);
        (collisionBits, onTouchEvent) = (from.collisionBits, from.onTouchEvent);
        // The arrays are copied because margin, keys and button may point into buffers that the
        // source fills anew when it is reused. The copy shares the method, starts with a hasCount
        // of 0 and is not in the pool.
        button = Copy(from.button);
        dragCell = Copy(from.dragCell);
        args = Copy(from.args);
        margin = Copy(from.margin);
        extendValues = Copy(from.extendValues);
        keys = Copy(from.keys);
        Lock = true;

        static int[]? Copy(int[]? array) => array?.AsSpan().ToArray();
    }

    public void Init()
    {
        flag = denyFlag = collisionBits = hasCount = 0;
        dragGridW = dragGridH = 0;
        extendValues = keys = null;
        Lock = false;
        Dispose();
    }

    /// <summary>
    /// Lets go of the method, four of the arrays and the drag limits; flag, keys, extendValues and
    /// Lock stay as they are until Init.
    /// </summary>
    public void Dispose()
    {
        onTouchEvent = null;
        args = margin = dragCell = button = null;
        dragTop = dragBottom = dragLeft = dragRight = float.NaN;
    }

    public static TouchOption Create()
    {
        for (int i = 0; i < buffer.elementCount; i++)
        {
            var option = buffer.elementData[i];
            if (option.Lock)
                continue;
            option.Init();
            // Has to follow Init, which clears Lock; left unlocked, the same object would go to
            // the next caller too.
            option.Lock = true;
            return option;
        }
        var added = new TouchOption { Lock = true };
        buffer.Add(added);
        return added;
    }

    public static TouchOption Create(int[] args) => Create().Arg(args);
    public static TouchOption Create(int[] args, int flag) => Create().Arg(args).Flag(flag);
    public static TouchOption Create(int flag) => Create().Flag(flag);
    public static TouchOption Drag(float gridX, float gridY) => Drag(gridX, gridY, 0);

    public static TouchOption Drag(float gridX, float gridY, int flag)
    {
        var option = Create(flag);
        (option.dragGridW, option.dragGridH) = (gridX, gridY);
        return option;
    }

    public static TouchOption Drag(int x, int y, int w, int h, int xcells, int ycells) => Drag(x, y, w, h, xcells, ycells, 0);

    public static TouchOption Drag(int x, int y, int w, int h, int xcells, int ycells, int flag)
    {
        var option = Create(flag);
        option.dragCell = [x, y, w, h, xcells, ycells];
        return option;
    }

    /// <summary>
    /// Keeps the caller's array, not a copy, so later changes to it show here.
    /// </summary>
    public TouchOption Arg(params int[]? args) { this.args = args; return this; }
    /// <summary>
    /// Replaces what was set before; combine several flags with | in one call.
    /// </summary>
    public TouchOption Flag(int flag) { this.flag = flag; return this; }
    public TouchOption DenyFlag(int flag) { denyFlag = flag; return this; }

    public TouchOption Margin(int left, int right, int top, int bottom)
    {
        (marginBuf_[0], marginBuf_[1], marginBuf_[2], marginBuf_[3]) = (left, right, top, bottom);
        margin = marginBuf_;
        return this;
    }

    /// <summary>
    /// Adds to the bits already there, unlike Flag: 1 and then 4 give 5.
    /// </summary>
    public TouchOption Collision(int bits) { collisionBits |= bits; return this; }
    public TouchOption ExtendValues(params int[]? values) { extendValues = values; return this; }
    public TouchOption Keys(int[]? keys) { this.keys = keys; return this; }

    public TouchOption Keys(int key)
    {
        keysBuf_[0] = key;
        keys = keysBuf_;
        return this;
    }

    public TouchOption OnTouchEvent(OnTouchEventDelegate? method) { onTouchEvent = method; return this; }

    public TouchOption Button(int btn, int x, int y, int anchor, int scale)
    {
        (buttonBuf_[0], buttonBuf_[1], buttonBuf_[2], buttonBuf_[3], buttonBuf_[4]) = (btn, x, y, anchor, scale);
        // With -1 the option has no button, and PressButton in SurfaceManagerBase passes the area
        // over.
        button = btn == -1 ? null : buttonBuf_;
        return this;
    }

    /// <summary>
    /// One bit that is set and not denied is enough. With flag 5 and denyFlag 4, Check(4) is false
    /// while Check(1) and Check(5) are true.
    /// </summary>
    public bool Check(int bit) => (bit & flag & ~denyFlag) != 0;
}
