// Stand-ins until the surfaces land; then this file goes.
namespace VeltaLibrary;

public sealed class MotionEvent(int action, int[] pointerIds, float[] pointerPos, float[]? pointerDelta, bool isMousePointer)
{
    public const int ACTION_DOWN = 0;
    public const int ACTION_UP = 1;
    public const int ACTION_MOVE = 2;
    public const int ACTION_CANCEL = 3;
    public const int ACTION_POINTER_DOWN = 5;
    public const int ACTION_POINTER_UP = 6;
    public const int ACTION_POINTER_2_DOWN = 261;
    public const int ACTION_POINTER_2_UP = 262;

    public readonly int action = action;
    public readonly int[] pointerIds = pointerIds;
    public readonly float[] pointerPos = pointerPos;
    public readonly float[]? pointerDelta = pointerDelta;
    public readonly bool isMousePointer = isMousePointer;
    public bool isRightClick;
}

public partial class SurfaceBase
{
    internal bool touch_;
    public virtual void OnReceiveTouchEvent(MotionEvent e) { }
    public void ClearTouchEvent() { }
    public virtual int GetMouseWheelMode() => 0;
    public virtual int GetMouseWheelOrientation() => 0;
    public int GetX() => 0;
    public int GetY() => 0;
    public int GetWidth() => 0;
    public int GetHeight() => 0;
}

public abstract class SurfaceManagerBase
{
    protected readonly List<SurfaceBase> surfaceList_ = [];
    public List<SurfaceBase> GetSurfaceList() => surfaceList_;
    public void DoAdjustSurfaceLayout() { }
    public void OnKeyDown(int key) { }
    public void OnKeyDown(int keyCode, object? keyEvent) { }
    public void OnKeyUp(int key) { }
    public bool CheckTouchRightComponent(int x, int y) => false;
}
