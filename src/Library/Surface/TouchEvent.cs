namespace VeltaLibrary;

/// <summary>What an area of a surface is told about a touch, in the surface's own units.</summary>
public class TouchEvent
{
    public const int TYPE_DOWN = 0;
    public const int TYPE_UP = 1;
    public const int TYPE_ENTER = 2;
    public const int TYPE_LEAVE = 3;
    public const int TYPE_MOVE = 4;
    public const int TYPE_CLICK = 5;
    public const int TYPE_GRID_DRAG = 8;

    public int type;
    public int x;
    public int y;
    public int dx;
    public int dy;
    public TouchComponent? component;

    public TouchEvent() { }

    public TouchEvent(int type, TouchComponent? component)
    {
        this.type = type;
        this.component = component;
    }
}
