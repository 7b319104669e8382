namespace VeltaLibrary;

// Movements from the host. While the surface deals with a frame, what comes in waits.
public abstract partial class SurfaceBase
{
    static readonly MotionEventRecord onReceiveTouchEvent_tmp = new();

    readonly Lock OnReceiveTouchEvent_lock1 = new();
    readonly Lock OnReceiveTouchEvent_lock2 = new();
    readonly bool multiTouchEnable_ = VeltaPlugin.IsMultiTouchEnable();
    readonly MotionEventRecord start_ = new();
    readonly MotionEventRecord last_ = new();
    readonly MotionEventRecord last2_ = new();
    readonly List<MotionEventRecord> delay_ = [];
    int delayNum_;
    bool lock_;

    // x, y and id of the two fingers that count; the id -1 is none.
    readonly int[][] pinchPointer_ = [[0, 0, -1], [0, 0, -1]];
    readonly int[][] pinchStartPoint_ = [new int[2], new int[2]];
    int pinchDistance_;
    bool pinchStart_;

    public MotionEventRecord Last => last_;
    internal MotionEventRecord First => start_;

    /// <summary>Takes a movement, from any thread.</summary>
    public virtual void OnReceiveTouchEvent(MotionEvent e)
    {
        lock (OnReceiveTouchEvent_lock1)
        {
            onReceiveTouchEvent_tmp.Set(e, e.isMousePointer ? 0 : GetTouchOffset());
            OnReceiveTouchEvent(onReceiveTouchEvent_tmp);
        }
    }

    public void OnReceiveTouchEvent(MotionEventRecord record)
    {
        lock (OnReceiveTouchEvent_lock2)
        {
            if (lock_)
            {
                if (delayNum_ == delay_.Count)
                    delay_.Add(new());
                delay_[delayNum_++].Copy(record);
                return;
            }
            if (start_.IsEmpty())
                start_.Copy(record);
            last_.Copy(record);
            if (multiTouchEnable_)
                UpdatePinch(record);
        }
    }

    void UpdatePinch(MotionEventRecord record)
    {
        int previous = GetPinchDistance();
        pinchPointer_[0][2] = pinchPointer_[1][2] = -1;
        if (record.action is MotionEvent.ACTION_CANCEL or MotionEvent.ACTION_OUTSIDE)
        {
            pinchDistance_ = 0;
            return;
        }
        int offset = record.isMousePointer ? 0 : GetTouchOffset();
        for (int i = 0; i < Math.Min(record.pointerCount, 2); i++)
        {
            int id = record.pointerIds[i];
            if (id > 1 || id < 0 || IsRising(record.action, id))
                continue;
            pinchPointer_[i][0] = (int)record.pointerPos[i * 2];
            pinchPointer_[i][1] = (int)record.pointerPos[(i * 2) + 1] + offset;
            pinchPointer_[i][2] = id;
        }
        int now = GetPinchDistance();
        if (now != -1 && previous == -1)
        {
            for (int i = 0; i < 2; i++)
                (pinchStartPoint_[i][0], pinchStartPoint_[i][1]) = (pinchPointer_[i][0], pinchPointer_[i][1]);
            pinchStart_ = true;
        }
        pinchDistance_ = now != -1 && previous != -1 ? pinchDistance_ + now - previous : 0;
    }

    /// <summary>Whether the action tells that this finger goes up.</summary>
    static bool IsRising(int action, int id)
    {
        int up = MotionEvent.ACTION_POINTER_1_UP + (id * 256);
        return (action & up) == up;
    }

    int GetPinchDistance()
    {
        if (pinchPointer_[0][2] == -1 || pinchPointer_[1][2] == -1)
            return -1;
        int dx = pinchPointer_[0][0] - pinchPointer_[1][0], dy = pinchPointer_[0][1] - pinchPointer_[1][1];
        return (int)Math.Sqrt((dx * dx) + (dy * dy));
    }

    public void OnReceiveTrackballEvent(MotionEvent e) { }

    /// <summary>How far below a finger its touch counts, in pixels.</summary>
    protected int GetTouchOffset()
    {
        int offset = 0;
        if (AndroidSide.IsPresent && IApplication.GetCurrentApp() is { TouchOffset: true } app)
            offset = (int)((float)DisplayMetrics.DensityDPI * touchOffset_ / ReferenceDpi * app.GetResolutionScaleRatio() / 100);
        if (!Canvas.GetInstance().IsFullscreen() && VeltaPlugin.GetStatusBarPosition() == 0)
            offset -= VeltaPlugin.GetStatusBarHeight();
        return offset;
    }

    /// <summary>The touches of this frame end here, and those of the next one are ignored.</summary>
    public void ClearTouchEvent()
    {
        if (GetType().Name.Contains("Pad", StringComparison.Ordinal))
            return;
        invalidTouchFrames_ = 2;
        clearTouchEvent_ = true;
    }

    /// <summary>What is kept of a movement; the action -1 is none.</summary>
    public sealed class MotionEventRecord
    {
        public int action = -1;
        public float x;
        public float y;
        public float deltaX;
        public float deltaY;
        public float deltaTime;
        public int pointerCount;
        public int[] pointerIds = [];
        public float[] pointerPos = [];
        public float[] pointerDelta = [];
        public bool isMousePointer;
        public bool isRightClick;

        public bool IsEmpty() => action == -1;
        public void Clear() => action = -1;

        internal void Set(MotionEvent e, int touchOffset)
        {
            (action, isMousePointer, isRightClick) = (e.action, e.isMousePointer, e.isRightClick);
            (x, y) = (e.GetX(), e.GetY() + touchOffset);
            (deltaX, deltaY, deltaTime) = (e.GetDeltaX(), e.GetDeltaY(), e.GetDeltaTime());
            pointerCount = e.GetPointerCount();
            if (pointerIds.Length != pointerCount)
                (pointerIds, pointerPos, pointerDelta) = (new int[pointerCount], new float[pointerCount * 2], new float[pointerCount * 3]);
            e.pointerIds.CopyTo(pointerIds, 0);
            Array.Clear(pointerPos);
            Array.Copy(e.pointerPos, pointerPos, Math.Min(e.pointerPos.Length, pointerPos.Length));
            Array.Clear(pointerDelta);
            if (e.pointerDelta != null)
                Array.Copy(e.pointerDelta, pointerDelta, Math.Min(e.pointerDelta.Length, pointerDelta.Length));
        }

        public void Copy(MotionEventRecord from)
        {
            (action, isMousePointer, isRightClick, pointerCount) = (from.action, from.isMousePointer, from.isRightClick, from.pointerCount);
            (x, y, deltaX, deltaY, deltaTime) = (from.x, from.y, from.deltaX, from.deltaY, from.deltaTime);
            if (pointerIds.Length != from.pointerIds.Length)
            {
                pointerIds = new int[from.pointerIds.Length];
                pointerPos = new float[from.pointerPos.Length];
                pointerDelta = new float[from.pointerDelta.Length];
            }
            from.pointerIds.CopyTo(pointerIds, 0);
            from.pointerPos.CopyTo(pointerPos, 0);
            from.pointerDelta.CopyTo(pointerDelta, 0);
        }
    }
}
