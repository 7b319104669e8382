/*
 * Converts points between the screen and the surface, shrinks the drawing for views that are too
 * large, and answers questions about registered areas, touches and events. The conversions rest on
 * the surface's position and on scaleRatio_, which is in percent. BeginWindow saves the scale of a
 * Graphics and EndWindow puts it back, so the two belong in pairs. The touch and event questions
 * read the touch lists, touchDownComponent_ and touchEvents_ without changing them.
 */
namespace VeltaLibrary;

// Places on the screen and on the surface, and what drawing and handlers ask about touches.
public abstract partial class SurfaceBase
{
    const int SafeAreaSlack = 14;
    const int SafeAreaScale = 300;

    /// <summary>
    /// Both arrays are static, so a call on one surface also overwrites the answer that another
    /// surface gave.
    /// </summary>
    static readonly int[] screenTouchToLocal_result = new int[2];
    static readonly int[] localTouchToScreen_result = new int[2];

    /// <summary>The next call overwrites the answer.</summary>
    public int[] ScreenTouchToLocal(int x, int y)
    {
        (screenTouchToLocal_result[0], screenTouchToLocal_result[1]) = ToLocal(x, y + GetTouchOffset());
        return screenTouchToLocal_result;
    }

    /// <inheritdoc cref="ScreenTouchToLocal"/>
    public int[] LocalTouchToScreen(int x, int y)
    {
        double ratio = scaleRatio_ / 100;
        localTouchToScreen_result[0] = (int)((x * ratio) + x_);
        // Takes off the touch offset that ScreenTouchToLocal adds, so that a point sent there and
        // back does not drift by it.
        localTouchToScreen_result[1] = (int)((y * ratio) + y_ - GetTouchOffset());
        return localTouchToScreen_result;
    }

    public bool CheckTouchComponent(TouchComponent component, int x, int y) => Contains(component, ToLocal(x, y));

    /// <summary>
    /// The right and bottom edges lie outside: with rcx 10 and rcw 5, x hits from 10 to 14.
    /// Rectangles side by side therefore share no point, and one of zero width or height is never
    /// hit.
    /// </summary>
    public static bool CheckHitPointRect(int x, int y, int rcx, int rcy, int rcw, int rch) =>
        rcx <= x && x < rcx + rcw && rcy <= y && y < rcy + rch;

    public void BeginWindow(Graphics g)
    {
        var viewport = IApplication.GetCurrentApp()?.GetViewport();
        BeginWindow(g, viewport?[0] ?? 0, viewport?[1] ?? 0);
    }

    /// <summary>Shrinks the drawing so that a view of this size fits; never enlarges it.</summary>
    public void BeginWindow(Graphics g, int viewWidth, int viewHeight)
    {
        // The smaller of the two percentages wins, capped at 100. A game area of 400 by 300 and a
        // view of 800 by 400 give 50 and 75, so 50.
        int ratio = Math.Min(Math.Min(Numeric.Div(GetGameWidth() * 100, viewWidth), 100), Numeric.Div(GetGameHeight() * 100, viewHeight));
        if (ratio == 100)
            return;
        // The scale has to be saved before it is changed, and both lists must grow together
        // because EndWindow reads their last entries as a pair. At a ratio of 100 nothing is
        // saved.
        windowsScaleGraphics_.Add(g);
        windowsScaleBackup_.Add(g.GetScale());
        g.Scale(scaleRatio_ * ratio / 100);
    }

    public void EndWindow()
    {
        if (!IsWindowMode())
            return;
        windowsScaleGraphics_[^1].Scale(windowsScaleBackup_[^1]);
        windowsScaleGraphics_.RemoveAt(windowsScaleGraphics_.Count - 1);
        windowsScaleBackup_.RemoveAt(windowsScaleBackup_.Count - 1);
    }

    public bool IsWindowMode() => windowsScaleGraphics_.Count > 0 && windowsScaleBackup_.Count > 0;

    public bool IsBezelless()
    {
        var canvas = Canvas.GetInstance();
        // A canvas higher than it is wide counts only if the surface reaches down to its bottom
        // edge; on a wide or square one the position does not matter.
        return VeltaPlugin.IsBezelless() && (canvas.GetWidth() >= canvas.GetHeight() || y_ + height_ >= canvas.GetHeight());
    }

    /// <summary>0 none, 1 left, 2 top, 3 right.</summary>
    public int GetSensorHousing() => IsBezelless() ? VeltaPlugin.GetSensorHousing() : 0;

    /// <summary>What the rounded corners and the camera take from the surface.</summary>
    public Padding GetBezellessSafeArea()
    {
        if (!IsBezelless() || VeltaPlugin.GetSafeArea() is not { } area)
            return new(0, 0, 0, 0);
        int housing = GetSensorHousing();
        var canvas = Canvas.GetInstance();
        // Of the sides, only the one with the housing gets a value, less SafeAreaSlack but not
        // below 0. The last value counts only on a canvas wider than high. With area[0] at 20,
        // housing 1 and a scale of 200, the first value is (20 - 14) * 300 / 200 = 9.
        return new(
            housing == 1 ? Inset(Math.Max(area[0] - SafeAreaSlack, 0)) : 0, 0,
            housing == 3 ? Inset(Math.Max(area[2] - SafeAreaSlack, 0)) : 0,
            canvas.GetHeight() < canvas.GetWidth() ? Inset(area[3]) : 0);

        int Inset(int value) => (int)(value * SafeAreaScale / scaleRatio_);
    }

    public Point GetMouseCursor()
    {
        var cursor = IApplication.GetCurrentApp()?.GetMouseCursor() ?? Point.Null;
        if (cursor.IsEmpty)
            return cursor;
        cursor.X = (int)((cursor.X - x_) * 100 / scaleRatio_);
        cursor.Y = (int)((cursor.Y - y_) * 100 / scaleRatio_);
        return cursor;
    }

    /// <summary>The mouse in the coordinates of a camera; none while its button is held.</summary>
    public Point GetMouseCursor(int viewX, int viewY, int cursorX, int cursorY, int camX, int camY, int zoom)
    {
        if (GameHost.Current.Input.GetMouseButton(0))
            return Point.Null;
        var cursor = GetMouseCursor();
        // Without a mouse position the cursorX and cursorY passed in are the answer. Otherwise the
        // distance from the view's corner is divided by the zoom in percent: cursor.X 120, viewX
        // 20, zoom 200 and camX 5 give 5 + 50 = 55.
        if (!cursor.IsEmpty)
            (cursorX, cursorY) = (camX + Numeric.Div((cursor.X - viewX) * 100, zoom), camY + Numeric.Div((cursor.Y - viewY) * 100, zoom));
        return new(cursorX, cursorY, 0);
    }

    public int GetComponentLength() => components_.elementCount;
    public TouchComponent GetComponent(int index) => components_.elementData[index];
    public TouchComponent? GetComponent(int id, int value) => Find(TouchComponent.GetKey(id, value));

    public TouchComponent? GetComponentId(int id)
    {
        for (int i = 0; i < components_.elementCount; i++)
            if (components_.elementData[i].id == id)
                return components_.elementData[i];
        return null;
    }

    public static int SearchTouchKey(List<TouchPoint> list, long key)
    {
        for (int i = 0; i < list.Count; i++)
            if (list[i].key == key)
                return i;
        return -1;
    }

    public static bool CheckTouchKey(List<TouchPoint> list, long key) => SearchTouchKey(list, key) != -1;

    /// <summary>Counts only what the part of the user interface that asks has registered.</summary>
    public static int SearchTouchId(List<TouchPoint> list, int id)
    {
        for (int i = 0; i < list.Count; i++)
            if (list[i].id == id && list[i].component.component == UIComponent.Current)
                return i;
        return -1;
    }

    public static bool CheckTouchId(List<TouchPoint> list, int id) => SearchTouchId(list, id) != -1;

    /// <summary>Whether the touch is over the area.</summary>
    public bool CheckTouch(int id, int value) => IsQueued(id, value) || CheckTouchKey(lastTouchList_, TouchComponent.GetKey(id, value));
    /// <summary>
    /// The id of touchDownComponent_ is enough here, whichever part registered it, whereas the list
    /// search also compares UIComponent.Current.
    /// </summary>
    public bool CheckTouch(int id) => touchDownComponent_?.id == id || CheckTouchId(lastTouchList_, id);

    /// <summary>Whether the touch went down on the area and is still there.</summary>
    public bool CheckFirstTouch(int id, int value) => IsQueued(id, value) || CheckTouchKey(startTouchList_, TouchComponent.GetKey(id, value));
    public bool CheckFirstTouch(int id) => touchDownComponent_?.id == id || CheckTouchId(startTouchList_, id);

    bool IsQueued(int id, int value) => touchDownComponent_ is { } queued && queued.id == id && queued.value == value;

    public FastVector<TouchEvent> GetTouchEventsId(int id, int type = -1) => GetAll(e => e.component.id == id, type);
    public FastVector<TouchEvent> GetTouchEventsKey(long key, int type = -1) => GetAll(e => e.component.GetKey() == key, type);
    public FastVector<TouchEvent> GetTouchEventsFlag(int flag, int type = -1) => GetAll(e => e.component.Check(flag), type);
    public TouchEvent? GetTouchEventId(int id, int type = -1) => GetFirst(e => e.component.id == id, type);
    public TouchEvent? GetTouchEventKey(long key, int type = -1) => GetFirst(e => e.component.GetKey() == key, type);
    public TouchEvent? GetTouchEventFlag(int flag, int type = -1) => GetFirst(e => e.component.Check(flag), type);

    /// <summary>
    /// Events before delivered_ are passed over, and a type of -1 lets any type through. The answer
    /// is a new vector in the order of the list, empty when nothing matches.
    /// </summary>
    FastVector<TouchEvent> GetAll(Func<TouchEvent, bool> matches, int type)
    {
        var found = new FastVector<TouchEvent>();
        for (int i = delivered_; i < touchEvents_.Count; i++)
            if ((type == -1 || touchEvents_[i].type == type) && matches(touchEvents_[i]))
                found.Add(touchEvents_[i]);
        return found;
    }

    TouchEvent? GetFirst(Func<TouchEvent, bool> matches, int type)
    {
        for (int i = delivered_; i < touchEvents_.Count; i++)
            if ((type == -1 || touchEvents_[i].type == type) && matches(touchEvents_[i]))
                return touchEvents_[i];
        return null;
    }
}
