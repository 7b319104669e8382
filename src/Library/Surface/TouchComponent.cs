namespace VeltaLibrary;

/// <summary>An area of a surface that answers to touches in this frame.</summary>
public sealed class TouchComponent
{
    public SurfaceBase? surface_;
    public int id = -1;
    public int x;
    public int y;
    public int width;
    public int height;

    /// <summary>Bits 16 to 30 name a touch value of the form, the low 16 an index.</summary>
    public int value;

    public TouchOption? option;
    public int paintX = int.MaxValue;
    public int paintY = int.MaxValue;
    public int paintFrame;
    public bool isLock;

    /// <summary>Holders that need it beyond the frame.</summary>
    public int hasCount;

    /// <summary>The part of the user interface that was drawing when it was registered.</summary>
    public UIComponent? component;

    public TouchComponent() { }

    public TouchComponent(TouchComponent from)
    {
        (surface_, id, value, component) = (from.surface_, from.id, from.value, from.component);
        (x, y, width, height) = (from.x, from.y, from.width, from.height);
        (paintX, paintY, paintFrame) = (from.paintX, from.paintY, from.paintFrame);
        option = from.option == null ? null : new(from.option);
        isLock = true;
    }

    public void Init()
    {
        surface_ = null;
        option = null;
        component = null;
        id = -1;
        x = y = width = height = value = paintFrame = hasCount = 0;
        paintX = paintY = int.MaxValue;
        isLock = false;
    }

    public void SetPaint(int x, int y) => (paintX, paintY) = (x, y);
    public void SetPaint(int x, int y, int frame) => (paintX, paintY, paintFrame) = (x, y, frame);

    public long GetKey() => GetKey(id, value);
    public static long GetKey(int id, int value) => ((long)id << 32) | (uint)value;
    public static int GetId(long key) => (int)(key >> 32);
    public static int GetValue(long key) => (int)key;

    public bool Check(int bit) => option != null && option.Check(bit);

    /// <summary>Higher ones are offered a touch first.</summary>
    public int GetPriority()
    {
        int flag = option?.flag ?? 0;
        return (flag & TouchOption.FLAG_TOP_PRIORITY) != 0 ? 3
            : (flag & TouchOption.FLAG_MAX_PRIORITY) != 0 ? 2
            : (flag & TouchOption.FLAG_MIN_PRIORITY) != 0 ? 0
            : hasCount < 1 ? 1 : -10;
    }
}
