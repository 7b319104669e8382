namespace VeltaLibrary;

// Once a frame: the first and the latest movement become events for the areas under them.
public abstract partial class SurfaceBase
{
    const int ClickDistance = 15;

    readonly List<TouchPoint> startTouchList_ = [];
    readonly List<TouchPoint> lastTouchList_ = [];
    readonly List<TouchPoint> touchListBuffer_ = [];
    readonly List<TouchEvent> touchEvents_ = [];
    readonly List<TouchEvent> taskBuffer_ = [];
    readonly List<TouchEvent>[] touchEventBuffer_ = [[], []];
    readonly int[] touchEventBufferNum_ = new int[2];
    int touchDownComponentId_ = -1;
    bool delayEraseTouchDownComponentId_;
    TouchComponent? touchDownComponent_;
    internal bool touch_;
    int invalidTouchFrames_;
    bool clearTouchEvent_;
    int delivered_;

    public int lastTouchX;
    public int lastTouchY;

    /// <summary>An area under a touch, and where the touch was then.</summary>
    public sealed class TouchPoint
    {
        public long key;
        public int id;
        public int value;
        public float x;
        public float y;
        public float dragBaseX;
        public float dragBaseY;
        public TouchComponent component = null!;
    }

    TouchEvent CreateTouchEvent(int type, TouchComponent component)
    {
        int pool = type is TouchEvent.TYPE_PINCH_START or TouchEvent.TYPE_PINCH ? 1 : 0;
        var events = touchEventBuffer_[pool];
        if (touchEventBufferNum_[pool] == events.Count)
        {
            var added = new TouchEvent();
            if (pool == 1)
                (added.pinchPointBegin_, added.pinchPointNow_) = ([new int[2], new int[2]], [new int[2], new int[2]]);
            events.Add(added);
        }
        var e = events[touchEventBufferNum_[pool]++];
        e.Init();
        (e.type, e.component) = (type, component);
        return e;
    }

    TouchPoint CreateTouchPoint(long key, float x, float y, TouchComponent component)
    {
        TouchPoint? point = null;
        foreach (var spare in touchListBuffer_)
            if (!startTouchList_.Contains(spare) && !lastTouchList_.Contains(spare))
            {
                point = spare;
                break;
            }
        if (point == null)
            touchListBuffer_.Add(point = new());
        (point.key, point.id, point.value) = (key, TouchComponent.GetId(key), TouchComponent.GetValue(key));
        (point.x, point.y, point.dragBaseX, point.dragBaseY) = (x, y, x, y);
        point.component = component;
        return point;
    }

    (int X, int Y) ToLocal(float px, float py)
    {
        double ratio = scaleRatio_ / 100;
        return ((int)((px - x_) / ratio), (int)((py - y_) / ratio));
    }

    (int X, int Y) ToLocal(MotionEventRecord record) => ToLocal(record.x, record.y);

    static bool Contains(TouchComponent component, (int X, int Y) point) =>
        component.x <= point.X && point.X < component.x + component.width && component.y <= point.Y && point.Y < component.y + component.height;

    public virtual void DoBegin()
    {
        lock (OnReceiveTouchEvent_lock2)
            lock_ = true;
        touchEvents_.Clear();
        touchEventBufferNum_[0] = touchEventBufferNum_[1] = 0;
        CancelVanished(startTouchList_);
        CancelVanished(lastTouchList_);
        SortByPriority(components_.elementData, components_.elementCount);
        if (!last_.IsEmpty())
            (lastTouchX, lastTouchY) = ToLocal(last_);
        taskBuffer_.Clear();
    }

    /// <summary>Drops all running touches without telling anybody.</summary>
    internal void ForgetTouches()
    {
        startTouchList_.Clear();
        lastTouchList_.Clear();
    }

    void CancelVanished(List<TouchPoint> points)
    {
        for (int i = points.Count - 1; i >= 0; i--)
        {
            if (Find(points[i].key) != null)
                continue;
            touchEvents_.Add(CreateTouchEvent(TouchEvent.TYPE_CANCEL, points[i].component));
            points.RemoveAt(i);
        }
    }

    /// <summary>Lowest first; equal ones keep their order.</summary>
    internal static void SortByPriority(TouchComponent[] components, int count)
    {
        for (int i = 1; i < count; i++)
        {
            var component = components[i];
            int priority = component.GetPriority();
            int at = i;
            for (; at > 0 && components[at - 1].GetPriority() > priority; at--)
                components[at] = components[at - 1];
            components[at] = component;
        }
    }

    /// <summary>Presses the area that <see cref="TouchDown"/> has named.</summary>
    public void ProcessTouchDown()
    {
        if (touchDownComponent_ is not { } component)
            return;
        var from = last_.IsEmpty() ? last2_ : last_;
        var (x, y) = from.IsEmpty() ? (0, 0) : ToLocal(from);
        taskBuffer_.Add(CreateTouchEvent(TouchEvent.TYPE_ENTER, component));
        taskBuffer_.Add(CreateTouchEvent(TouchEvent.TYPE_DOWN, component));
        touchDownComponentId_ = component.id;
        startTouchList_.Add(CreateTouchPoint(component.GetKey(), x, y, component));
        touchDownComponent_ = null;
    }

    /// <summary>The next frame presses the first area with this id.</summary>
    public void TouchDown(int componentId)
    {
        if (GetComponentId(componentId) is { } component)
            touchDownComponent_ = new(component);
    }

    /// <summary>Offers the frame's movement to an area; true when it is used up.</summary>
    public virtual bool DoEvent(TouchComponent component)
    {
        if (last_.IsEmpty())
            return false;
        var at = ToLocal(last_);
        if (!Contains(component, at))
            return false;
        long key = component.GetKey();
        bool wasOver = SearchTouchKey(lastTouchList_, key) != -1;
        int pressed = SearchTouchKey(startTouchList_, key);
        var from = ToLocal(start_);
        bool wentDownHere = start_.action == MotionEvent.ACTION_DOWN && Contains(component, from);
        int mark = taskBuffer_.Count;
        int action = last_.action;
        if (action != MotionEvent.ACTION_DOWN && component.Check(TouchOption.FLAG_SAME_ID)
            && touchDownComponentId_ != -1 && touchDownComponentId_ != component.id)
        {
            return false;
        }
        switch (action)
        {
            case MotionEvent.ACTION_DOWN when !wasOver:
                Add(component, TouchEvent.TYPE_ENTER);
                if (pressed == -1)
                {
                    Add(component, TouchEvent.TYPE_DOWN);
                    Press(component, key, at);
                }
                break;
            case MotionEvent.ACTION_MOVE when !wasOver:
                Add(component, TouchEvent.TYPE_ENTER);
                if (wentDownHere)
                {
                    Add(component, TouchEvent.TYPE_DOWN);
                    var drag = Add(component, TouchEvent.TYPE_DRAG);
                    (drag.dx, drag.dy) = (at.X - from.X, at.Y - from.Y);
                    if (pressed != -1)
                        startTouchList_.RemoveAt(pressed);
                    Press(component, key, at);
                }
                break;
            case MotionEvent.ACTION_MOVE when pressed == -1:
                Add(component, TouchEvent.TYPE_MOVE);
                break;
            case MotionEvent.ACTION_MOVE:
                AddDrag(component, startTouchList_[pressed], at);
                break;
            case MotionEvent.ACTION_UP when !wasOver:
                Add(component, wentDownHere ? TouchEvent.TYPE_DOWN : TouchEvent.TYPE_ENTER);
                if (wentDownHere)
                {
                    Add(component, TouchEvent.TYPE_CLICK);
                    touchDownComponentId_ = component.id;
                }
                Add(component, TouchEvent.TYPE_UP);
                Add(component, TouchEvent.TYPE_LEAVE);
                if (wentDownHere)
                    Add(component, TouchEvent.TYPE_LOST);
                break;
            case MotionEvent.ACTION_UP:
                if (pressed != -1)
                {
                    var start = startTouchList_[pressed];
                    float dx = start.x - at.X, dy = start.y - at.Y;
                    if ((dx * dx) + (dy * dy) < ClickDistance * ClickDistance)
                        Add(component, TouchEvent.TYPE_CLICK);
                    else
                        AddDrag(component, start, at);
                }
                Add(component, TouchEvent.TYPE_UP);
                break;
        }
        if (multiTouchEnable_ && pinchDistance_ != 0)
            AddPinch(component, mark);
        return !component.Check(TouchOption.FLAG_THROUGH);
    }

    TouchEvent Add(TouchComponent component, int type)
    {
        var e = CreateTouchEvent(type, component);
        taskBuffer_.Add(e);
        return e;
    }

    void Press(TouchComponent component, long key, (int X, int Y) at)
    {
        touchDownComponentId_ = component.id;
        startTouchList_.Add(CreateTouchPoint(key, at.X, at.Y, component));
    }

    void AddPinch(TouchComponent component, int mark)
    {
        foreach (var point in pinchStartPoint_)
            if (!Contains(component, ToLocal(point[0], point[1])))
                return;
        int index = mark;
        while (index < taskBuffer_.Count && taskBuffer_[index].IsPositive())
            index++;
        if (pinchStart_)
            taskBuffer_.Insert(index++, Make(TouchEvent.TYPE_PINCH_START, 0));
        taskBuffer_.Insert(index, Make(TouchEvent.TYPE_PINCH, (int)(pinchDistance_ / (scaleRatio_ / 100.0))));
        pinchDistance_ = 0;

        TouchEvent Make(int type, int pinch)
        {
            var e = CreateTouchEvent(type, component);
            e.pinch = pinch;
            for (int i = 0; i < 2; i++)
                for (int axis = 0; axis < 2; axis++)
                {
                    e.pinchPointBegin_![i][axis] = pinchStartPoint_[i][axis];
                    e.pinchPointNow_![i][axis] = pinchPointer_[i][axis];
                }
            return e;
        }
    }

    void AddDrag(TouchComponent component, TouchPoint start, (int X, int Y) at)
    {
        if (component.option is { } option)
        {
            if (option.dragGridW > 0 || option.dragGridH > 0)
            {
                LimitGrid(component, option, start);
                int stepsX = Steps(at.X, option.dragLeft, option.dragRight, start.dragBaseX, option.dragGridW);
                int stepsY = Steps(at.Y, option.dragTop, option.dragBottom, start.dragBaseY, option.dragGridH);
                if (stepsX != 0 || stepsY != 0)
                {
                    var grid = Add(component, TouchEvent.TYPE_GRID_DRAG);
                    (grid.dx, grid.dy) = (stepsX, stepsY);
                    start.dragBaseX += option.dragGridW * stepsX;
                    start.dragBaseY += option.dragGridH * stepsY;
                    return;
                }
            }
            if (option.dragCell is { } cells)
            {
                var cell = Add(component, TouchEvent.TYPE_CELL_DRAG);
                cell.dx = GetCell(at.X, cells[0], cells[2], cells[4], cells);
                cell.dy = GetCell(at.Y, cells[1], cells[3], cells[5], cells);
                return;
            }
        }
        var drag = Add(component, TouchEvent.TYPE_DRAG);
        (drag.dx, drag.dy) = ((int)(at.X - start.x), (int)(at.Y - start.y));

        static int Steps(int place, float low, float high, float origin, float grid)
        {
            if (!(grid > 0))
                return 0;
            if (!float.IsNaN(low))
                place = Math.Max(place, (int)low);
            if (!float.IsNaN(high))
                place = Math.Min(place, (int)high);
            return (int)((place - origin) / grid);
        }
    }

    /// <summary>A finger may drag a list from its first to its last row.</summary>
    static void LimitGrid(TouchComponent component, TouchOption option, TouchPoint start)
    {
        if (!float.IsNaN(option.dragTop) || !float.IsNaN(option.dragLeft) || component.value is 0 or -1)
            return;
        int current = ReadTouchValue(component, component.value & 0x7FFF0000);
        if (option.args is not { Length: >= 2 } args)
            return;
        int rest = args[0] - current - args[1];
        if (option.dragGridH > 0)
        {
            option.dragTop = (int)(start.dragBaseY - (option.dragGridH * current) - 1);
            option.dragBottom = (int)((option.dragGridH * rest) + start.dragBaseY + 1);
        }
        else
        {
            option.dragLeft = (int)(start.dragBaseX - (option.dragGridW * current) - 1);
            option.dragRight = (int)((option.dragGridW * rest) + start.dragBaseX + 1);
        }
    }

    static int ReadTouchValue(TouchComponent component, int key)
    {
        if (component.component?.DoGetTouchValue(key, 0) is { Active: true } own)
            return own.Value;
        return GetTopAccessor()?.GetTouchValue(key, 0) ?? 0;
    }

    static void WriteTouchValue(TouchComponent component, int key, int value)
    {
        if (component.component?.DoSetTouchValue(key, value) != true)
            GetTopAccessor()?.SetTouchValue(key, value);
    }

    static TouchValueAccessor? GetTopAccessor() => FormManagerBase.GetInstance()?.GetTopForm() as object as TouchValueAccessor;

    internal static int GetCell(int place, int origin, int length, int count, int[] cells)
    {
        int cell = count >= 2 ? Numeric.ToInt((place - origin) / ((float)length / count)) : 0;
        if (cells.Length >= 8)
        {
            int gap = cells[6], size = cells[7];
            cell = cell > gap && cell < gap + size ? gap : cell >= gap + size ? cell - size + 1 : cell;
        }
        return Math.Max(0, Math.Min(cell, count - 1));
    }

    /// <summary>Orders the frame's events and delivers them.</summary>
    public virtual void DoEnd()
    {
        if (clearTouchEvent_)
        {
            AddLeaves();
            lastTouchList_.Clear();
            startTouchList_.Clear();
            touchEvents_.Clear();
            touchEvents_.AddRange(taskBuffer_);
        }
        if (invalidTouchFrames_ > 0)
        {
            last_.Clear();
            if (!clearTouchEvent_)
                touchEvents_.Clear();
            invalidTouchFrames_--;
        }
        int first = touchEvents_.Count;
        if (!last_.IsEmpty() && !clearTouchEvent_)
            TakeEvents();
        AddHeld(first);
        SetPositions();
        Deliver(FindHook());
        EndFrame();
    }

    void TakeEvents()
    {
        AddLeaves();
        lastTouchList_.Clear();
        var at = ToLocal(last_);
        for (int i = 0; i < components_.elementCount; i++)
        {
            var component = components_.elementData[i];
            foreach (var e in taskBuffer_)
                if (e.component == component && e.IsPositive())
                {
                    lastTouchList_.Add(CreateTouchPoint(component.GetKey(), at.X, at.Y, component));
                    break;
                }
        }
        for (int i = startTouchList_.Count - 1; i >= 0; i--)
            if (SearchTouchKey(lastTouchList_, startTouchList_[i].key) == -1)
                startTouchList_.RemoveAt(i);
        pinchStart_ = false;

        bool isPinch = false;
        foreach (var e in taskBuffer_)
            isPinch |= e.type is TouchEvent.TYPE_PINCH_START or TouchEvent.TYPE_PINCH;
        foreach (var e in taskBuffer_)
            if (!isPinch || e.type is TouchEvent.TYPE_LEAVE or TouchEvent.TYPE_LOST or TouchEvent.TYPE_CANCEL
                or TouchEvent.TYPE_PINCH_START or TouchEvent.TYPE_PINCH)
            {
                touchEvents_.Add(e);
            }
        touch_ = last_.action is MotionEvent.ACTION_DOWN or MotionEvent.ACTION_MOVE;
        if (touch_)
            return;
        lastTouchList_.Clear();
        startTouchList_.Clear();
    }

    /// <summary>Tells the areas that the touch has left.</summary>
    void AddLeaves()
    {
        for (int i = lastTouchList_.Count - 1; i >= 0; i--)
        {
            var point = lastTouchList_[i];
            int at = taskBuffer_.Count;
            for (int j = 0; j < taskBuffer_.Count; j++)
                if (taskBuffer_[j].component.GetKey() == point.key)
                    at = taskBuffer_[j].IsPositive() ? -1 : j + 1;
            if (at == -1 || GetComponent(point.id, point.value) is not { } component)
                continue;
            taskBuffer_.Insert(at, CreateTouchEvent(TouchEvent.TYPE_LEAVE, component));
            if (SearchTouchKey(startTouchList_, point.key) != -1)
                taskBuffer_.Insert(at + 1, CreateTouchEvent(TouchEvent.TYPE_LOST, component));
        }
    }

    void AddHeld(int first)
    {
        foreach (var point in lastTouchList_)
        {
            int at = first;
            while (at < touchEvents_.Count && !touchEvents_[at].IsPositive())
                at++;
            at = Math.Min(at + 1, touchEvents_.Count);
            touchEvents_.Insert(at, CreateTouchEvent(TouchEvent.TYPE_ON, GetComponent(point.id, point.value) ?? point.component));
        }
    }

    void SetPositions()
    {
        var record = last_.IsEmpty() ? last2_ : last_;
        if (record.IsEmpty())
            return;
        var (x, y) = ToLocal(record);
        bool moves = record.deltaTime > 0;
        foreach (var e in touchEvents_)
        {
            if (e.type == TouchEvent.TYPE_CANCEL)
                continue;
            (e.x, e.y) = (x, y);
            (e.speedX, e.speedY) = moves ? (record.deltaX / record.deltaTime, record.deltaY / record.deltaTime) : (0, 0);
        }
    }

    OnTouchEventDelegate? FindHook()
    {
        var top = FormManagerBase.GetInstance()?.GetTopForm();
        for (int i = touchEventHooks_.Count - 1; i >= 0; i--)
        {
            if (touchEventHooks_[i].Form.formProcMode_ == FormManagerBase.MODE_FINISH)
                touchEventHooks_.RemoveAt(i);
            else if (touchEventHooks_[i].Form == top)
                return touchEventHooks_[i].Method;
        }
        return null;
    }

    void Deliver(OnTouchEventDelegate? hook)
    {
        // Handlers may look at the events that are still to come.
        for (delivered_ = 0; delivered_ < touchEvents_.Count;)
        {
            var e = touchEvents_[delivered_++];
            if (e.component.option is { } option)
            {
                if (option.Check(TouchOption.FLAG_CANCEL_TOUCH))
                    continue;
                if (option.onTouchEvent != null)
                {
                    option.onTouchEvent(e);
                    continue;
                }
            }
            if (hook != null && !hook(e))
                continue;
            if (e.component.id == scrollBgComponent_ && scrollBgComponent_ != -1)
                OnScrollBg(e);
            else
                OnTouchEvent(e);
        }
        touchEvents_.Clear();
        delivered_ = 0;
    }

    void EndFrame()
    {
        if (!last_.IsEmpty())
            last2_.Copy(last_);
        lock (OnReceiveTouchEvent_lock2)
        {
            start_.Clear();
            last_.Clear();
            lock_ = clearTouchEvent_ = false;
            for (int i = 0; i < delayNum_; i++)
                OnReceiveTouchEvent(delay_[i]);
            delayNum_ = 0;
        }
        if (delayEraseTouchDownComponentId_)
        {
            touchDownComponentId_ = -1;
            delayEraseTouchDownComponentId_ = false;
        }
        else if (touchDownComponentId_ != -1 && IsReleased())
        {
            delayEraseTouchDownComponentId_ = true;
        }
    }

    static bool IsReleased() => GameHost.Current.Input.Touches.IsEmpty && !GameHost.Current.Input.GetMouseButton(0);

    /// <summary>A press on a scroll bar's track brings the bar there, and holds it.</summary>
    void OnScrollBg(TouchEvent e)
    {
        if (e.type != TouchEvent.TYPE_DOWN || e.component.option?.args is not { Length: >= 2 } track
            || GetScrollBarComponent() is not { option.args: { Length: >= 3 } args } bar)
        {
            return;
        }
        int total = args[0], visible = args[1], listKey = args[2], step = track[0];
        if (visible >= total)
            return;
        bool horizontal = track[1] != 0;
        int place = horizontal ? e.x - e.component.x : e.y - e.component.y;
        int length = horizontal ? e.component.width : e.component.height;
        int first = Math.Clamp(Numeric.Div(place * total, length) - (visible / 2), 0, total - visible);
        if (listKey != -1)
        {
            int key = listKey & ~0xFFFF;
            int current = ReadTouchValue(bar, key);
            if (current < step * first || current >= step * (visible + first))
            {
                int last = (step * total) - 1;
                WriteTouchValue(bar, key, Math.Min(Math.Min(step * first, last) + Numeric.Mod(current, step), last));
            }
        }
        WriteTouchValue(bar, bar.value & ~0xFFFF, first);
        TouchDown(bar.id);
    }
}
