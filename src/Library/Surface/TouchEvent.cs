using System.Runtime.CompilerServices;

namespace VeltaLibrary;

/// <summary>What a touch area is told. Valid until the next frame.</summary>
public sealed class TouchEvent
{
    public const int TYPE_DOWN = 0;
    public const int TYPE_UP = 1;
    public const int TYPE_ENTER = 2;
    public const int TYPE_LEAVE = 3;
    public const int TYPE_MOVE = 4;
    public const int TYPE_CLICK = 5;

    /// <summary>The touch that went down here has left.</summary>
    public const int TYPE_LOST = 6;

    public const int TYPE_DRAG = 7;
    public const int TYPE_GRID_DRAG = 8;
    public const int TYPE_CELL_DRAG = 9;

    /// <summary>The held area is not there any more.</summary>
    public const int TYPE_CANCEL = 10;

    public const int TYPE_PINCH_START = 11;
    public const int TYPE_PINCH = 12;

    /// <summary>In every frame while the touch is over the area.</summary>
    public const int TYPE_ON = 13;

    static readonly string[] names_ =
    [
        "TYPE_DOWN", "TYPE_UP", "TYPE_ENTER", "TYPE_LEAVE", "TYPE_MOVE", "TYPE_CLICK", "TYPE_LOST", "TYPE_DRAG", "TYPE_GRID_DRAG",
        "TYPE_CELL_DRAG", "TYPE_CANCEL", "", "", "TYPE_ON",
    ];

    public int type;
    public int x;
    public int y;
    public int dx;
    public int dy;
    public float speedX;
    public float speedY;

    /// <summary>By how much two fingers have moved apart.</summary>
    public int pinch;

    public int[][]? pinchPointBegin_;
    public int[][]? pinchPointNow_;
    public TouchComponent component = null!;

    public TouchEvent() { }

    public TouchEvent(int type, TouchComponent? component) => (this.type, this.component) = (type, component!);

    /// <summary>Whether the touch is over the area after such an event.</summary>
    public static bool IsPositive(int type) => type is TYPE_DOWN or TYPE_ENTER or TYPE_MOVE or TYPE_DRAG or TYPE_GRID_DRAG or TYPE_CELL_DRAG;

    public bool IsPositive() => IsPositive(type);

    public void Init()
    {
        type = x = y = dx = dy = pinch = 0;
        speedX = speedY = 0;
        component = null!;
        Clear(pinchPointBegin_);
        Clear(pinchPointNow_);

        static void Clear(int[][]? points)
        {
            foreach (var point in points ?? [])
                Array.Clear(point);
        }
    }

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString()
    {
        if (component == null)
            return base.ToString() + ":component=";
        string name = (uint)type < (uint)names_.Length && names_[type].Length > 0 ? names_[type] : $"NONE[{type}]";
        return $"TouchEvent:{name} ({component.id},{component.value})";
    }
}
