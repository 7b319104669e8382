namespace VeltaLibrary;

/// <summary>How an area answers to touches. Options come from a pool: they hold for one frame unless somebody keeps them.</summary>
public partial class TouchOption
{
    public const int FLAG_THROUGH = 1; // areas below are touched too
    public const int FLAG_MIN_PRIORITY = 2;
    public const int FLAG_MAX_PRIORITY = 4;
    public const int FLAG_TOP_PRIORITY = 8;
    public const int FLAG_MARKER = 16;
    public const int FLAG_CANCEL_SCREEN_LIMIT = 32;

    static readonly List<TouchOption> buffer = [];

    public int flag;
    public float dragGridW;
    public float dragGridH;
    public int[]? args;
    public int[]? margin;

    /// <summary>Taken in this frame.</summary>
    public bool Lock;

    /// <summary>How many keep it beyond the frame.</summary>
    public int hasCount;

    public void Init()
    {
        flag = hasCount = 0;
        dragGridW = dragGridH = 0;
        args = margin = null;
        Lock = false;
    }

    public static TouchOption Create()
    {
        var option = buffer.Find(static one => !one.Lock);
        if (option == null)
            buffer.Add(option = new());
        option.Init();
        option.Lock = true;
        return option;
    }

    public static TouchOption Create(int flag) => Create().Flag(flag);

    /// <summary>Drags are told in steps of a grid.</summary>
    public static TouchOption Drag(float gridX, float gridY)
    {
        var option = Create();
        option.dragGridW = gridX;
        option.dragGridH = gridY;
        return option;
    }

    /// <summary>At the start of a frame.</summary>
    public static void ReleaseUnused()
    {
        foreach (var option in buffer)
            if (option.hasCount < 1)
                option.Lock = false;
    }

    public TouchOption Flag(int flag)
    {
        this.flag = flag;
        return this;
    }

    public TouchOption Margin(int left, int right, int top, int bottom)
    {
        margin = [left, right, top, bottom];
        return this;
    }
}
