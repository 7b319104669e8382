/*
 * Turns the host's touches into MotionEvents for the surfaces and draws ripples where touches
 * begin. Once a frame OnInputUpdate sorts each finger by its phase into one of four lists, and
 * Send packs a list into one event that OnTouchEvent hands to the surfaces. The lists serve a
 * single pass and are emptied before and after it, while onTouchPointer_ carries each finger's
 * last position over to the next frame. CancelTouches borrows the same lists, so the two must not
 * run inside each other. Host positions count y from the bottom, and events count it from the top.
 */
using System.Runtime.InteropServices;

namespace VeltaLibrary;

// Fingers become movements that the surfaces understand.
public partial class Canvas
{
    /// <summary>
    /// Frames 0 to 10 of the application send no touches.
    /// </summary>
    const int EarlyFrames = 11;
    const int CancelFingers = 3;
    const int TOUCHEFFECT_WORK_X = 0;
    const int TOUCHEFFECT_WORK_Y = 1;
    const int TOUCHEFFECT_WORK_FRAME = 2;
    const int TOUCHEFFECT_WORK_MAX = 3;

    readonly record struct Pointer(int Id, int X, int Y, float DeltaX, float DeltaY, float DeltaTime);

    /// <summary>x and y of each finger in the frame before, and its smoothed way.</summary>
    readonly Dictionary<int, float[]> onTouchPointer_ = [];

    readonly List<Pointer> downs_ = [];
    readonly List<Pointer> moves_ = [];
    readonly List<Pointer> ups_ = [];
    readonly List<Pointer> cancels_ = [];
    readonly List<int[]> touchEffects_ = [];

    /// <summary>Touches are ignored until every finger is up.</summary>
    bool invalidTouch_;

    /// <summary>Three fingers have ended all touches; they count again once all are up.</summary>
    public bool touchCancel_;

    /// <summary>The host counts the mouse as finger 0; here it goes its own way, so the screen's fingers begin at 1.</summary>
    static bool IsMouse(in HostTouch touch) => touch.FingerId == 0;

    static int CountFingers()
    {
        // Counts fingers in whatever phase the host lists them, so one that has just ended still
        // counts and its up can be sent.
        int count = 0;
        foreach (var touch in GameHost.Current.Input.Touches)
            if (!IsMouse(touch))
                count++;
        return count;
    }

    public bool IsFingerTouch() => CountFingers() > 0 || isReplayInput_;

    public bool IsAnyInput() => KInput.anyKey || KInput.anyJoystick || CountFingers() > 0 || isReplayInput_;

    /// <summary>Whether the point lies in the first surface; y counts from the top.</summary>
    public bool CheckInGameView(float x, float y) => surfaceManager_?.GetSurfaceList() is { Count: > 0 } surfaces
        && x >= surfaces[0].GetX() && x < surfaces[0].GetX() + surfaces[0].GetWidth()
        && y >= surfaces[0].GetY() && y < surfaces[0].GetY() + surfaces[0].GetHeight();

    internal void NoteTouch()
    {
        // The first finger in the host's list decides; the others are not looked at.
        foreach (var touch in GameHost.Current.Input.Touches)
            if (!IsMouse(touch))
            {
                NoteDevice(InputDevices.Touch, touch.Position);
                return;
            }
    }

    void NoteDevice(InputDevices device, Vector2 position)
    {
        // A touch outside the first surface leaves a known device as it is; only an unknown one
        // becomes the keyboard.
        if (CheckInGameView(position.X, GetScreenHeight() - position.Y))
            lastInputDeviceWork_ = device;
        else if (lastInputDeviceWork_ == InputDevices.Unknown)
            lastInputDeviceWork_ = InputDevices.Keyboard;
    }

    static int GetScreenWidth() => GameHost.Current.Window.Width;
    /// <summary>
    /// Height of the window itself, not GetHeight(), which may follow a fixed ratio. Flipping y
    /// needs this one.
    /// </summary>
    static int GetScreenHeight() => GameHost.Current.Window.Height;

    /// <summary>Sends on what the fingers did in this frame.</summary>
    public void OnInputUpdate()
    {
        int fingers = CountFingers();
        if (fingers == 0 || invalidTouch_ || touchCancel_ || IApplication.TotalFrames < EarlyFrames)
            return;
        Clear();
        // Set in the frame that brings the third finger of a debug build. The check above stops
        // the frames after it, so the cancel goes out only once.
        bool isCancelled = touchCancel_ = Config.DEBUG && fingers >= CancelFingers, isMoving = false;
        // Must be known before sorting starts, because a resting finger may stand in the list
        // ahead of the one that moves.
        foreach (var touch in GameHost.Current.Input.Touches)
            isMoving |= !IsMouse(touch) && touch.Phase == TouchPhase.Moved;
        foreach (var touch in GameHost.Current.Input.Touches)
            if (!IsMouse(touch))
                Sort(touch, isCancelled, isMoving);
        // Downs go first and ups last, so surfaces hear of a new finger before this frame's moves
        // and lose one only after them.
        SendDowns();
        Send(MotionEvent.ACTION_MOVE, moves_, 0);
        Send(MotionEvent.ACTION_CANCEL, cancels_, 0);
        SendUps();
        Clear();
    }

    void Clear()
    {
        downs_.Clear();
        moves_.Clear();
        ups_.Clear();
        cancels_.Clear();
    }

    /// <param name="isMoving">Another finger moves: one that rests belongs to the same gesture.</param>
    void Sort(in HostTouch touch, bool isCancelled, bool isMoving)
    {
        // Makes ids start at 0 again, since the host's finger 0 is the mouse.
        int id = touch.FingerId - 1;
        float x = touch.Position.X, y = touch.Position.Y, dx = touch.Delta.X, dy = touch.Delta.Y, time = touch.DeltaTime;
        if (isCancelled)
        {
            // No down was sent for this finger, so the surfaces have nothing to cancel.
            if (touch.Phase == TouchPhase.Began)
                return;
            onTouchPointer_.Remove(id);
            cancels_.Add(MakePointer(id, x, y, dx, dy, time));
            return;
        }
        if (touch.Phase == TouchPhase.Began)
            onTouchPointer_[id] = new float[4];
        if (onTouchPointer_.TryGetValue(id, out var last))
        {
            if (dx * dx + dy * dy < 1)
                (dx, dy) = ((x - last[0]) * time, (y - last[1]) * time);
            (last[0], last[1], last[2], last[3]) = (x, y, dx, dy);
        }
        // A resting finger is listed only while another moves; if all rest, nothing is sent for
        // them. SendDowns and SendUps read an empty moves_ as a sign that no gesture is under way.
        var list = touch.Phase switch
        {
            TouchPhase.Began => downs_,
            TouchPhase.Moved => moves_,
            TouchPhase.Stationary when isMoving => moves_,
            TouchPhase.Ended => ups_,
            TouchPhase.Canceled => cancels_,
            _ => null,
        };
        list?.Add(MakePointer(id, x, y, dx, dy, time));
        if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
            onTouchPointer_.Remove(id);
    }

    /// <summary>
    /// In a window 720 high, a host y of 700 becomes 20. Only the position is flipped; the deltas
    /// keep the host's direction.
    /// </summary>
    static Pointer MakePointer(int id, float x, float y, float dx, float dy, float time) =>
        new(id, Numeric.ToInt(x), GetScreenHeight() - Numeric.ToInt(y), dx, dy, time);

    void SendDowns()
    {
        if (downs_.Count == 0)
            return;
        int sent = 0;
        // With no moves in this frame, the first new finger opens the touch as ACTION_DOWN and
        // gets the ripple. Two fingers landing together thus give ACTION_DOWN for the first and
        // ACTION_POINTER_DOWN for the second.
        if (moves_.Count == 0)
        {
            Send(MotionEvent.ACTION_DOWN, downs_, 0, 1);
            AddTouchEffect(downs_[0].X, downs_[0].Y);
            sent = 1;
        }
        Send(MotionEvent.ACTION_POINTER_DOWN, downs_, sent);
    }

    void SendUps()
    {
        if (ups_.Count == 0)
            return;
        // Mirrors SendDowns: the first listed finger is held back and ends the touch as ACTION_UP,
        // after the others have left as ACTION_POINTER_UP.
        bool isLast = moves_.Count == 0;
        Send(MotionEvent.ACTION_POINTER_UP, ups_, isLast ? 1 : 0);
        if (isLast)
            Send(MotionEvent.ACTION_UP, ups_, 0, 1);
    }

    /// <summary>One event for the pointers from the first on; none when there are none.</summary>
    void Send(int action, List<Pointer> list, int first, int count = int.MaxValue)
    {
        // The slice throws if first exceeds the list's length. Callers that pass 1 have checked
        // that the list isn't empty. The span views the list's own storage, so the list must not
        // change while it is read.
        var pointers = CollectionsMarshal.AsSpan(list)[first..];
        pointers = pointers[..Math.Min(count, pointers.Length)];
        if (pointers.IsEmpty)
            return;
        var (ids, positions, deltas) = (new int[pointers.Length], new float[pointers.Length * 2], new float[pointers.Length * 3]);
        // Decided before the loop, because the loop changes action and the comparison would fail
        // from the second pointer on.
        bool isMarked = action is MotionEvent.ACTION_POINTER_DOWN or MotionEvent.ACTION_POINTER_UP;
        for (int i = 0; i < pointers.Length; i++)
        {
            var pointer = pointers[i];
            ids[i] = pointer.Id;
            (positions[i * 2], positions[i * 2 + 1]) = (pointer.X, pointer.Y);
            (deltas[i * 3], deltas[i * 3 + 1], deltas[i * 3 + 2]) = (pointer.DeltaX, pointer.DeltaY, pointer.DeltaTime);
            // One bit for each pointer id, not for its place in the list: ids 0 and 2 add 0x100
            // and 0x400, together 0x500.
            if (isMarked)
                action |= 0x100 << pointer.Id;
        }
        OnTouchEvent(new MotionEvent(action, ids, positions, deltas, false));
    }

    /// <summary>Fingers that the host has taken away are told to the surfaces.</summary>
    void CancelTouches()
    {
        // Runs without the checks of OnInputUpdate, so cancelled fingers are reported even while
        // touches are being ignored.
        Clear();
        foreach (var touch in GameHost.Current.Input.Touches)
            if (!IsMouse(touch) && touch.Phase == TouchPhase.Canceled)
            {
                onTouchPointer_.Remove(touch.FingerId - 1);
                cancels_.Add(MakePointer(touch.FingerId - 1, touch.Position.X, touch.Position.Y, touch.Delta.X, touch.Delta.Y, touch.DeltaTime));
            }
        Send(MotionEvent.ACTION_CANCEL, cancels_, 0);
        Clear();
    }

    /// <summary>Hands a movement to the surfaces, the topmost first.</summary>
    public bool OnTouchEvent(MotionEvent evt)
    {
        // Every surface gets the event; none can keep it from those below.
        if (surfaceManager_?.GetSurfaceList() is { } surfaces)
            for (int i = surfaces.Count - 1; i >= 0; i--)
                surfaces[i].OnReceiveTouchEvent(evt);
        return true;
    }

    /// <summary>A ripple where a finger went down.</summary>
    public void AddTouchEffect(float x, float y)
    {
        if (Config.TOUCH_EFFECT_FPS <= 0)
            return;
        // The frame counter starts at 0, as a new array is zeroed.
        var effect = new int[TOUCHEFFECT_WORK_MAX];
        (effect[TOUCHEFFECT_WORK_X], effect[TOUCHEFFECT_WORK_Y]) = (Numeric.ToInt(x), Numeric.ToInt(y));
        touchEffects_.Add(effect);
    }

    public void DrawTouchEffect(Graphics g)
    {
        // Half a second's worth of frames: at 30 an effect is drawn with frames 1 to 14 and
        // removed on the 15th call. Each call ages the effects, so a second call in one frame
        // would shorten them.
        int life = Config.TOUCH_EFFECT_FPS / 2;
        if (Config.TOUCH_EFFECT_FPS < 1)
            return;
        // Runs backwards so that RemoveAt doesn't shift effects still to be visited.
        for (int i = touchEffects_.Count - 1; i >= 0; i--)
        {
            var effect = touchEffects_[i];
            if (++effect[TOUCHEFFECT_WORK_FRAME] < life)
                Veltalib.DrawTouchEffect(g, effect[TOUCHEFFECT_WORK_X], effect[TOUCHEFFECT_WORK_Y], effect[TOUCHEFFECT_WORK_FRAME], life);
            else
                touchEffects_.RemoveAt(i);
        }
    }
}
