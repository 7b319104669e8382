namespace Town;

// Registration of touch areas by whoever draws them.
public sealed partial class GameView
{
    const int ButtonMargin = 10;
    const int Highlight = unchecked((int)0xFFEF9A16);

    static bool isEnabledAdditionTouch_ = true;

    readonly List<DelayTouch> delayTouches_ = [];
    readonly List<(int X, int Y, int W, int H, float Scale)> delayPaintBuffer_ = [];
    bool addScrollMargin_;

    readonly record struct DelayTouch(Graphics Context, int Id, int X, int Y, Seb? Seb, int Frame, int W, int H, int Value, TouchOption? Option);

    /// <summary>Where an area goes, as its widget may change it.</summary>
    struct Area
    {
        public int X, Y, W, H;
        public TouchOption? Option;

        public TouchOption NeedOption() => Option ??= new();
    }

    public static void EnableAdditionTouch() => isEnabledAdditionTouch_ = true;
    public static void DisableAdditionTouch() => isEnabledAdditionTouch_ = false;

    /// <summary>Touching anywhere.</summary>
    public static TouchComponent? AddTouch(int id) => AddTouch(id, 0, null);
    public static TouchComponent? AddTouch(int id, int value) => AddTouch(id, value, null);
    public static TouchComponent? AddTouch(int id, TouchOption? opt) => AddTouch(id, 0, opt);

    public static TouchComponent? AddTouch(int id, int value, TouchOption? opt) =>
        AddTouch(null, id, 0, 0, GetInstance().GetGameWidth(), GetInstance().GetGameHeight(), value, opt);

    public static TouchComponent? AddTouch(Graphics? g, int id, int x, int y, int w, int h) => AddTouch(g, id, x, y, w, h, 0, null);
    public static TouchComponent? AddTouch(Graphics? g, int id, int x, int y, int w, int h, int value) => AddTouch(g, id, x, y, w, h, value, null);

    public static TouchComponent? AddTouch(Graphics? g, int id, int x, int y, int w, int h, int value, TouchOption? opt) =>
        GetInstance()._addTouch(g, id, new() { X = x, Y = y, W = w, H = h, Option = opt }, value);

    /// <summary>Draws a part of an image and makes it touchable.</summary>
    public static TouchComponent? AddTouch(
        Graphics g, int id, Image img, int x, int y, int u, int v, int w, int h, int value = 0, TouchOption? opt = null)
    {
        g.DrawImage(img, x, y, u, v, w, h);
        var component = AddTouch(g, id, x, y, w, h, value, opt);
        component?.SetPaint(x + g.GetOriginX(), y + g.GetOriginY());
        return component;
    }

    /// <summary>Makes touchable what an animation's frame covers; page arrows are drawn here.</summary>
    public static TouchComponent? AddTouch(Graphics? g, int id, int x, int y, Seb seb, int frame, int value = 0, TouchOption? opt = null)
    {
        var box = seb.GetBoundingRect(frame);
        var area = new Area { X = x + box.X, Y = y + box.Y, W = box.Width, H = box.Height, Option = opt };
        if (g != null && id is ID_DLGPAGE or ID_ARROW or ID_ARROWPRESS or ID_ARROWPRESS_L or ID_ARROWPRESS_R)
            DrawArrow(g!, id, ref x, ref y, box, frame, value, ref area);
        var component = GetInstance()._addTouch(g, id, area, value);
        component?.SetPaint(x + (g?.GetOriginX() ?? 0), y + (g?.GetOriginY() ?? 0), frame);
        return component;
    }

    public static TouchComponent? AddButton(
        Graphics? g, int button, int x, int y, int w, int h, int res, int seb, int frame, int layer, int key = -1, int[]? margin = null) =>
        AddButton(ID_BUTTON, g, button, x, y, w, h, [res, seb, frame, layer], key, margin);

    public static TouchComponent? AddButtonPress(
        Graphics? g, int button, int x, int y, int w, int h, int res, int seb, int frame, int layer, int key = -1, int[]? margin = null) =>
        AddButton(ID_BUTTON_PRESS, g, button, x, y, w, h, [res, seb, frame, layer], key, margin);

    static TouchComponent? AddButton(int id, Graphics? g, int button, int x, int y, int w, int h, int[] sprite, int key, int[]? margin)
    {
        var option = TouchOption.Create(sprite).Keys(key);
        if (margin is { Length: >= 4 })
            option.Margin(margin[0], margin[1], margin[2], margin[3]);
        else
            option.Margin(ButtonMargin, ButtonMargin, ButtonMargin, ButtonMargin);
        return AddTouch(g, id, x, y, w, h, button | VALUE_BUTTON, option);
    }

    /// <summary>For what is drawn before the windows: registered once they are.</summary>
    public static void AddTouchDelay(Graphics g, int id, int x, int y, Seb seb, int frame, int value, TouchOption? opt) =>
        GetInstance().delayTouches_.Add(new(g, id, x + g.GetOriginX(), y + g.GetOriginY(), seb, frame, 0, 0, value, opt));

    public static void AddTouchDelay(Graphics g, int id, int x, int y, int w, int h, int value, TouchOption? opt) =>
        GetInstance().delayTouches_.Add(new(g, id, x + g.GetOriginX(), y + g.GetOriginY(), null, 0, w, h, value, opt));

    public static void AddDelayTouches(Graphics g)
    {
        var view = GetInstance();
        int factor = (int)view.GetScaleRatio() * (AppData.GetInstance().frmGame_?.scale_ ?? 100) / 100;
        foreach (var touch in view.delayTouches_)
        {
            var box = touch.Seb?.GetBoundingRect(touch.Frame) ?? new VeltaLibrary.Rect(0, 0, touch.W, touch.H);
            AddTouch(
                touch.Context ?? g, touch.Id, touch.X + box.X, touch.Y + box.Y, box.Width * factor / 100, box.Height * factor / 100,
                touch.Value, touch.Option);
        }
        view.delayTouches_.Clear();
    }

    /// <summary>The map has been drawn already: what its areas carry must not be lent to others in this frame.</summary>
    public override void BeginTouchRegist(Graphics? g)
    {
        base.BeginTouchRegist(g);
        foreach (var touch in delayTouches_)
            if (touch.Option is { } option)
                option.Lock = true;
    }

    /// <summary>A panel over the map: what is touched there stays there, but its own buttons come first.</summary>
    public static void AddPanel(Graphics? g, int x, int y, int w, int h) => AddTouch(g, ID_NOTES, x, y, w, h, 0, TouchOption.Create(TouchOption.FLAG_MIN_PRIORITY));

    TouchComponent? _addTouch(Graphics? g, int id, Area area, int value)
    {
        if (!isEnabledAdditionTouch_ || !registTouch)
            return null;
        if (id == ID_DLGCMD)
        {
            area.Option ??= TouchOption.Create();
            area.Option.flag |= TouchOption.FLAG_SAME_ID | TouchOption.FLAG_TOUCH_LIGHT;
        }
        if (g != null)
            DrawWidget(g, id, ref area, value);
        if (!CanRegistComponent() || (area.Option != null && area.Option.Check(TouchOption.FLAG_CANCEL_COMPONENT)))
            return null;
        if (value < 0 && Config.PRINT)
            throw new ArgumentOutOfRangeException(nameof(value), Language.LT("valueの値が不正です(value=<0>)", value.ToString()));
        if (g == null)
            return Register(null, id, area, value, 0, 0);

        int originX = g.GetOriginX(), originY = g.GetOriginY();
        area.X += originX;
        area.Y += originY;
        g.PushOrigin(0, 0, false);
        try
        {
            if (area.Option != null)
                DrawHighlights(g, id, area, value, originX, originY);
            return Register(g, id, area, value, originX, originY);
        }
        finally
        {
            g.PopOrigin();
        }
    }

    void DrawHighlights(Graphics g, int id, in Area area, int value, int originX, int originY)
    {
        var option = area.Option!;
        if (option.Check(TouchOption.FLAG_MARKER) && CheckMarker(id, value) && !IsTouch())
            AddMarkerFrame(g, area.X, area.Y, area.W, area.H);
        if (!option.Check(TouchOption.FLAG_TOUCH_F_RECT | TouchOption.FLAG_TOUCH_RECT | TouchOption.FLAG_TOUCH_LIGHT))
            return;
        int color = g.GetColor();
        var (x, y, w, h) = option.args is { Length: >= 4 } args
            ? (originX + args[0], originY + args[1], args[2], args[3])
            : (area.X, area.Y, area.W, area.H);
        if (option.Check(TouchOption.FLAG_TOUCH_F_RECT) && (value == 0 || Get(value) != (value & 0xFFFF)))
        {
            int ratio = (int)(Math.Sin(loopFrame_ % 45 * 4 * Math.PI / 180) * 96);
            g.SetRenderMode(Graphics.OP_ADD, ratio, 255 - ratio);
            g.SetColor(Highlight);
            g.FillRect(x, y, w, h);
            g.SetRenderMode();
        }
        if (option.Check(TouchOption.FLAG_TOUCH_RECT))
        {
            int inset = loopFrame_ / 12 % 2;
            g.SetColor(Highlight);
            g.DrawRect(area.X + inset, area.Y + inset, area.W - (2 * inset), area.H - (2 * inset));
        }
        if (option.Check(TouchOption.FLAG_TOUCH_LIGHT) && CheckTouch(id, value))
        {
            g.PushRenderMode(Graphics.OP_ADD, 64, 255);
            g.SetColor(Graphics.WHITE);
            g.FillRect(x, y, w, h);
            g.PopRenderMode();
        }
        g.SetColor(color);
    }

    TouchComponent? Register(Graphics? g, int id, Area area, int value, int originX, int originY)
    {
        int[] row = TOUCHPARAMS[id];
        int[] margin = area.Option?.margin ?? row;
        int left = area.X - margin[TPARAM_LEFT], right = area.X + area.W + margin[TPARAM_RIGHT];
        int top = area.Y - margin[TPARAM_TOP], bottom = area.Y + area.H + margin[TPARAM_BOTTOM];
        switch (id)
        {
            case ID_MAINMENU when FormManagerBase.GetInstance() is { } forms && forms.GetCurrentForm() != forms.GetTopForm():
                right = area.X + area.W;
                break;
            case ID_SUBMENU when GetComponentId(ID_MAINMENU) != null:
                left = area.X;
                break;
            case ID_SLIST when addScrollMargin_:
                right += 120;
                break;
            case ID_VSCROLLBAR or ID_VSCROLLBAR2 or ID_VSCROLLBAR3 or ID_VSCROLLBAR4:
                if (CheckFirstTouch(id, value))
                    area.NeedOption().flag |= TouchOption.FLAG_TOP_PRIORITY;
                else
                    (top, bottom) = (top - 20, bottom + 20);
                break;
            case ID_VSCROLLBTN:
                KeepClearOfCommands(value, left, right, ref top, ref bottom);
                break;
            case ID_TRACKBAR when CheckFirstTouch(id, value):
                area.NeedOption().flag |= TouchOption.FLAG_TOP_PRIORITY;
                (left, top, right, bottom) = (0, 0, GetGameWidth(), GetGameHeight());
                break;
        }
        float scale = g?.GetScale() ?? GetScaleRatio(), own = GetScaleRatio();
        if (row[TPARAM_SCREEN] == 1 && area.Option?.Check(TouchOption.FLAG_CANCEL_SCREEN_LIMIT) != true)
        {
            right = Math.Min(right, (int)((GetWidth() * 100 / scale) + 0.01f));
            bottom = Math.Min(bottom, (int)((GetHeight() * 100 / scale) + 0.01f));
            left = Math.Max(left, 0);
            top = Math.Max(top, 0);
        }
        int width = right - left, height = bottom - top;
        if (scale != own)
        {
            double ratio = (double)scale / own;
            left = (int)(originX * 100 / (own * 100 / scale)) + (int)(ratio * (left - originX));
            top = (int)(originY * 100 / (own * 100 / scale)) + (int)(ratio * (top - originY));
            width = (int)(ratio * width);
            height = (int)(ratio * height);
        }
        var component = AddTouchComponent(id, left, top, width, height, value, area.Option);
        if (component == null)
            return null;
        component.SetPaint(area.X, area.Y);
        SplitCollisions(component);
        return component;
    }

    void KeepClearOfCommands(int value, int left, int right, ref int top, ref int bottom)
    {
        for (int i = 0; i < GetComponentLength(); i++)
        {
            var other = GetComponent(i);
            if (other.id is not (ID_DLGCMD or ID_DLGSEL) || other.y + other.height < top || other.x + other.width < left
                || right < other.x || bottom < other.y)
            {
                continue;
            }
            if ((value & 0xFFFF) == 0)
                top = other.y + other.height;
            else if ((value & 0xFFFF) == 1)
                bottom = other.y;
        }
    }

    /// <summary>Neighbours that overlap share the overlap.</summary>
    void SplitCollisions(TouchComponent added)
    {
        long bits = CollisionBits(added);
        int priority = added.GetPriority();
        for (int i = 0; i < GetComponentLength(); i++)
        {
            var other = GetComponent(i);
            if (other == added || ((bits & (1L << other.id)) == 0 && (CollisionBits(other) & (1L << added.id)) == 0) || other.GetPriority() != priority
                || !CheckHitRect(added.x, added.y, added.width, added.height, other.x, other.y, other.width, other.height))
            {
                continue;
            }
            var (first, second) = added.x <= other.x ? (added, other) : (other, added);
            var (upper, lower) = added.y <= other.y ? (added, other) : (other, added);
            int across = first.x + first.width - second.x, down = upper.y + upper.height - lower.y;
            if ((across < down && (added.x != other.x || added.width != other.width)) || (added.y == other.y && added.height == other.height))
            {
                first.width -= across / 2;
                second.x += across - (across / 2);
                second.width -= across - (across / 2);
            }
            else
            {
                upper.height -= down / 2;
                lower.y += down - (down / 2);
                lower.height -= down - (down / 2);
            }
        }

        static long CollisionBits(TouchComponent component) =>
            (TOUCHPARAMS[component.id][TPARAM_COLLISION] == 1 ? 1L << component.id : 0) | (uint)(component.option?.collisionBits ?? 0);
    }

    public static bool CheckHitRect(int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2) =>
        x1 + w1 >= x2 && x2 + w2 >= x1 && y2 + h2 >= y1 && y1 + h1 >= y2;
}
