namespace Town;

// How the cursor moves by itself: held keys, screen edges, a glide after a drag, something to follow.
public sealed partial class GameForm
{
    const int GlideToChip = 6;
    const int GlideToChipEnd = 7;

    /// <summary>The map's distance from the screen edges at which a dragged cursor pushes the view; the HUD takes more below.</summary>
    const int Edge = 24;
    const int LowerEdge = 46;

    /// <summary>The cursor must go back to the centre of the view before it moves.</summary>
    public bool touchCursorRevision_;

    int cursorPressCnt_;
    Entity? catchHuman_;
    bool catchHumanEnable_;
    Entity? catchMapChip_;
    int catchFrame_;
    int catchStartCursorX_;
    int catchStartCursorY_;

    /// <summary>How fast the view glides on after a drag, in map pixels a step.</summary>
    public Vector3 touchCameraSpeed_;

    Vector3 touchCameraDecimal_;

    /// <summary>The camera follows somebody.</summary>
    public void SetCatchHuman(Entity? human) => (catchHuman_, catchHumanEnable_) = (human, human != null);

    public override Entity? GetCatchHuman() => catchHumanEnable_ ? catchHuman_ : null;

    /// <summary>The camera glides to something.</summary>
    public void SetCatchMapChip(Entity? chip)
    {
        catchMapChip_ = chip;
        catchFrame_ = 0;
        catchStartCursorX_ = apdat_.GetSaveI(AppData.SAVEI_CURSOR_X);
        catchStartCursorY_ = apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y);
    }

    public override bool IsCatchingMapChip() => catchMapChip_ != null;

    /// <summary>One step of the cursor and the camera.</summary>
    /// <param name="keys">The direction keys count.</param>
    /// <returns>True when the cursor has moved.</returns>
    public bool MoveCursor(bool keys)
    {
        int oldX = apdat_.GetSaveI(AppData.SAVEI_CURSOR_X), oldY = apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y);
        int direction = keys ? ReadKeys() : 0;
        bool edge = direction == 0 && (direction = ReadEdges()) != 0;
        var (dx, dy) = ToMovement(direction);
        if (dx != 0 || dy != 0)
        {
            cursorPressCnt_++;
            if (edge)
                PushView(dx, dy);
            else
                StepCursor(dx, dy);
            touchCameraSpeed_ = Vector3.zero;
            RefreshMoved();
        }
        else
        {
            cursorPressCnt_ = 0;
            if (touchCameraSpeed_.x != 0 || touchCameraSpeed_.z != 0)
            {
                Glide();
                return true;
            }
        }
        Follow();
        return apdat_.GetSaveI(AppData.SAVEI_CURSOR_X) != oldX || apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y) != oldY;
    }

    int ReadKeys()
    {
        int held = 0;
        foreach (int key in (ReadOnlySpan<int>)[Canvas.KEY_UP, Canvas.KEY_DOWN, Canvas.KEY_LEFT, Canvas.KEY_RIGHT])
            if (canvas_.CheckKeyState(key))
                held |= key;
        return held;
    }

    /// <summary>A cursor that is dragged to the edge of the screen takes the view along.</summary>
    int ReadEdges()
    {
        if (!IsCursorState || !touchBuildDrag_ || !view_.CheckFirstTouch(GameView.ID_CAMERA))
            return 0;
        int x = view_.lastTouchX, y = view_.lastTouchY;
        return (y < VIEW_Y + Edge ? Canvas.KEY_UP : 0) | (y > VIEW_Y + VIEW_H - LowerEdge ? Canvas.KEY_DOWN : 0)
            | (x < VIEW_X + Edge ? Canvas.KEY_LEFT : 0) | (x > VIEW_X + VIEW_W - Edge ? Canvas.KEY_RIGHT : 0);
    }

    /// <summary>Longer presses move faster; two directions at once go along the rows of cells.</summary>
    (int X, int Y) ToMovement(int direction)
    {
        var (diagonal, straight) = cursorPressCnt_ switch { <= 3 => (4, 3), <= 20 => (8, 6), _ => (10, 12) };
        int x = (direction & Canvas.KEY_RIGHT) != 0 ? 1 : (direction & Canvas.KEY_LEFT) != 0 ? -1 : 0;
        int y = (direction & Canvas.KEY_UP) != 0 ? -1 : (direction & Canvas.KEY_DOWN) != 0 ? 1 : 0;
        return x != 0 && y != 0 ? (x * diagonal, y * diagonal / 2) : (x * straight, y * straight);
    }

    void PushView(int dx, int dy)
    {
        apdat_.SetSaveI(AppData.SAVEI_CURSOR_X, apdat_.GetSaveI(AppData.SAVEI_CURSOR_X) + dx);
        apdat_.SetSaveI(AppData.SAVEI_CURSOR_Y, apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y) + dy);
        camX_ += dx;
        camY_ += dy;
        World.world.Send(EventType.CameraTouchMove, dx, dy);
    }

    void StepCursor(int dx, int dy)
    {
        ReviseCursor();
        MoveCursorBy(dx, dy);
    }

    void ReviseCursor()
    {
        if (!touchCursorRevision_)
            return;
        SetCursorToCentre();
        touchCursorRevision_ = false;
    }

    void RefreshMoved()
    {
        UpdateStaticRender(1);
        RefreshLight(1);
    }

    /// <summary>A released drag runs out. Only whole pixels move the view; the rest waits for the next step.</summary>
    void Glide()
    {
        const float FastFriction = 1.2f, SlowFriction = 100;

        touchCameraDecimal_ -= glidedAhead_ - touchCameraSpeed_;
        glidedAhead_ = Vector3.zero;
        float friction = touchCameraSpeed_.magnitude > 3 ? FastFriction : SlowFriction;
        touchCameraSpeed_ = new(Slow(touchCameraSpeed_.x), 0, Slow(touchCameraSpeed_.z));
        MoveWholePixels();

        float Slow(float speed) => Math.Abs(speed / friction) < 0.5f ? 0 : speed / friction;
    }

    void MoveWholePixels()
    {
        int dx = Numeric.ToInt(touchCameraDecimal_.x), dy = Numeric.ToInt(touchCameraDecimal_.z);
        touchCameraDecimal_.x -= dx;
        touchCameraDecimal_.z -= dy;
        MoveView(dx, dy);
        UpdateStaticRender(1);
    }

    /// <summary>While the player builds, the cursor moves and the camera follows it.</summary>
    void MoveView(int dx, int dy)
    {
        if (IsCursorState)
            MoveCursorBy(dx, dy);
        else
            SetCameraPosition(camX_ + dx, camY_ + dy);
    }

    void Follow()
    {
        if (catchHumanEnable_ && catchHuman_.IsAlive())
        {
            var position = catchHuman_.position;
            SetCursor(Numeric.ToInt(AppData.TransormIsometricViewX(position.x, position.z)), Numeric.ToInt(AppData.TransormIsometricViewY(position.x, position.z)));
            RefreshMoved();
        }
        else if (catchMapChip_.IsAlive())
        {
            var map = World.world.map!;
            var goal = Coordinate.CellLocationToIsometric(catchMapChip_.cell.xi, catchMapChip_.cell.yi, map.stepX, map.stepZ);
            SetCursor(
                Numeric.ToInt(Easing.CubicInOut(catchStartCursorX_, goal.x, GlideToChip, catchFrame_)),
                Numeric.ToInt(Easing.CubicInOut(catchStartCursorY_, goal.y, GlideToChip, catchFrame_)));
            RefreshMoved();
            if (catchFrame_++ >= GlideToChipEnd)
                catchMapChip_ = null;
        }
    }
}
