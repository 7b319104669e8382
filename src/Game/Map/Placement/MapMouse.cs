namespace Town;

/// <summary>Lets what the player places follow the mouse. Once it moves, it leads, until a finger or the direction keys take over.</summary>
sealed class MapMouse
{
    const int DirectionKeys = Canvas.KEY_UP | Canvas.KEY_DOWN | Canvas.KEY_LEFT | Canvas.KEY_RIGHT;

    System.Numerics.Vector2? last_;

    /// <summary>The button went down on the map: what is drawn with it goes on under buttons and panels.</summary>
    bool isDrawing_;

    public bool IsLeading { get; private set; }

    /// <summary>Its button is down.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>The mouse points at the map, not at a button over it.</summary>
    public bool IsOverMap { get; private set; }

    /// <summary>The map pixel under the mouse. While the mouse is over a button, the last one before that.</summary>
    public (int X, int Y) Point { get; private set; }

    public void Reset()
    {
        last_ = null;
        IsLeading = IsPressed = IsOverMap = false;
    }

    /// <summary>Once in each step.</summary>
    public void Follow(TownView form)
    {
        var input = GameHost.Current.Input;
        var position = input.MousePosition;
        bool moved = last_ is { } last && last != position;
        last_ = position;
        bool held = IsPressed;
        IsPressed = input.GetMouseButton(0);
        if (HasFinger(input.Touches) || Canvas.GetInstance().CheckKeyState(DirectionKeys))
            IsLeading = false;
        if (!IsLeading && !moved)
            return;

        var view = GameView.GetInstance();
        int x = Numeric.ToInt(position.X);
        int y = Numeric.ToInt(GameHost.Current.Window.Height - position.Y);
        IsOverMap = !HasButtonAt(view, x, y) && !HasButtonAt(GamePad.GetInstance(), x, y);
        if (!held)
            isDrawing_ = IsPressed && IsOverMap;
        // A drag that began before the mouse led moves the map. A pen is nowhere before it touches.
        if (!IsLeading && (!IsOverMap || held && IsPressed))
            return;
        IsLeading = true;
        if (!IsOverMap && !(IsPressed && isDrawing_))
            return;
        int[] local = view.ScreenTouchToLocal(x, y);
        Point = form.ToMapPoint(local[0], local[1]);
    }

    /// <summary>The mouse itself is finger 0.</summary>
    static bool HasFinger(ReadOnlySpan<HostTouch> touches)
    {
        foreach (var touch in touches)
            if (touch.FingerId != 0)
                return true;
        return false;
    }

    static bool HasButtonAt(SurfaceBase surface, int x, int y)
    {
        for (int i = 0; i < surface.GetComponentLength(); i++)
            if (surface.GetComponent(i) is { id: not GameView.ID_CAMERA } area && !area.Check(TouchOption.FLAG_THROUGH) && surface.CheckTouchComponent(area, x, y))
                return true;
        return false;
    }
}
