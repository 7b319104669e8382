namespace VeltaLibrary;

// A pointer for what has no key: the left stick leads it, and the confirm button is its mouse button.
// It comes when the stick is bent, and goes when a direction button is pressed.
public partial class Canvas
{
    public const int CONTROLLER_TYPE_JOYSTICK = 0;
    public const int CONTROLLER_TYPE_REMOTECONTROLLER = 1;
    public const int CONTROLLER_TYPE_SCREENCURSOR = 2;
    public const int CONTROLLER_TYPE_MAX = 3;

    const int SIDE_LIMIT = 8;
    const int SCREENCURSOR_RESUME_MAX = 12;
    const int CursorSteps = 192;

    /// <summary>Within this time a fully bent stick leads the pointer over the height of the screen.</summary>
    const float CursorCrossing = 1200;

    /// <summary>A frame that took longer doesn't make the pointer jump.</summary>
    const long LongestCursorStep = 50;

    const int SteeredFrames = 5;

    /// <summary>The finger's tip in its picture.</summary>
    const int FingerTipX = 184, FingerTipY = 67;

    static readonly int[] CONTROLLER_TABLE = [CONTROLLER_TYPE_JOYSTICK, CONTROLLER_TYPE_SCREENCURSOR];

    readonly float[] screenPointer_ = new float[2];
    readonly float[] screenCursor_ = new float[2];
    int controllerIndex_;
    int screenCursorResumptionFrame_;
    int screenCursorDrawFrame_;
    long screenCursorTime_;

    /// <summary>Frames in which the mouse still shows what the controller did with it; 0 leaves it to the player's hand.</summary>
    int steeredFrames_;

    /// <summary>From the buttons to the pointer and back.</summary>
    public void ChangeControllerType()
    {
        controllerIndex_ = (controllerIndex_ + 1) % CONTROLLER_TABLE.Length;
        Array.Clear(joystickPointer_);
    }

    public void SetControllerType(int type)
    {
        // Nobody would let go the button that the pointer holds.
        if (IsScreenCursor() && type != CONTROLLER_TYPE_SCREENCURSOR)
            SteerMouse(false);
        if (Array.IndexOf(CONTROLLER_TABLE, type) is var index and >= 0)
            controllerIndex_ = index;
        Array.Clear(joystickPointer_);
    }

    public bool IsJoystick() => CONTROLLER_TABLE[controllerIndex_] == CONTROLLER_TYPE_JOYSTICK;
    public bool IsRemocon() => CONTROLLER_TABLE[controllerIndex_] == CONTROLLER_TYPE_REMOTECONTROLLER;
    public bool IsScreenCursor() => CONTROLLER_TABLE[controllerIndex_] == CONTROLLER_TYPE_SCREENCURSOR;
    public bool IsPointingMode() => !IsJoystick();

    public void SetScreenPointer(float x, float y)
    {
        (screenPointer_[0], screenPointer_[1]) = (x, y);
        SetScreenCursor(x, y);
    }

    /// <summary>Keeps it on the screen.</summary>
    public void SetScreenCursor(float x, float y)
    {
        screenCursor_[0] = Math.Min(Math.Max(x, SIDE_LIMIT), GetWidth() - SIDE_LIMIT);
        screenCursor_[1] = Math.Min(Math.Max(y, SIDE_LIMIT), GetHeight() - SIDE_LIMIT);
    }

    /// <summary>Moves the pointer to another place, where it is shown large for a moment.</summary>
    public void JumpScreenCursor(float x, float y)
    {
        SetScreenCursor(x, y);
        screenCursorResumptionFrame_ = SCREENCURSOR_RESUME_MAX;
    }

    /// <summary>Null while the buttons steer.</summary>
    public float[]? GetScreenCursor() => IsJoystick() ? null : screenCursor_;

    /// <summary>Once a frame, before the mouse is read.</summary>
    internal void MoveScreenCursor()
    {
        float x = GetJoystickAxis(JOYSTICK_INDEX_StickLLeft), y = GetJoystickAxis(JOYSTICK_INDEX_StickLUp);
        if (IsJoystick())
        {
            if (Math.Abs(x) < ButtonDepth && Math.Abs(y) < ButtonDepth)
                return;
            SetControllerType(CONTROLLER_TYPE_SCREENCURSOR);
            bool isNew = screenPointer_[0] == 0;
            JumpScreenCursor(isNew ? GetWidth() / 2f : screenPointer_[0], isNew ? GetHeight() / 2f : screenPointer_[1]);
        }
        else if (!IsJoystickEnable() || IsDirectionHeld())
        {
            SetControllerType(CONTROLLER_TYPE_JOYSTICK);
            return;
        }

        long now = JSystem.CurrentTimeMillis(), elapsed = Math.Clamp(now - screenCursorTime_, 0, LongestCursorStep);
        screenCursorTime_ = now;
        if (KInput.anyJoystick)
            steeredFrames_ = SteeredFrames;
        else if (steeredFrames_ == 0)
            return;
        else
            steeredFrames_--;
        float step = elapsed * GetHeight() / CursorCrossing;
        SetScreenPointer(screenCursor_[0] + GetCursorSpeed(x) * step, screenCursor_[1] + GetCursorSpeed(y) * step);
        SteerMouse(GetJoystickButton(GetJoystickKeyOK()));
    }

    bool IsDirectionHeld() => GetJoystickButton(JOYSTICK_INDEX_Left) || GetJoystickButton(JOYSTICK_INDEX_Up)
        || GetJoystickButton(JOYSTICK_INDEX_Right) || GetJoystickButton(JOYSTICK_INDEX_Down);

    /// <summary>Squared: a little bent, the stick aims.</summary>
    float GetCursorSpeed(float axis) => Math.Abs(axis) < joystickPointerAsobi_ ? 0 : axis * Math.Abs(axis);

    void SteerMouse(bool isPressed) =>
        GameHost.Current.Input.SteerMouse(new(screenCursor_[0], GetScreenHeight() - screenCursor_[1]), isPressed);

    public void DrawScreenCursor(Graphics g)
    {
        screenCursorDrawFrame_ = (screenCursorDrawFrame_ + 1) % CursorSteps;
        if (IsJoystick() || lastInputDevice_ != InputDevices.Joystick || Veltalib.ScreenCursor is not { } cursor)
            return;
        int x = (int)screenCursor_[0] - FingerTipX, y = (int)screenCursor_[1] - FingerTipY, frame = GetJoystickButton(GetJoystickKeyOK()) ? 1 : 0;
        cursor.Draw(g, x, y, frame, Veltalib.SCREEN_CURSOR_FINGER);
        if (screenCursorResumptionFrame_ == 0)
            return;
        float scale = Graph.Easing(1f, SCREENCURSOR_RESUME_MAX, SCREENCURSOR_RESUME_MAX, screenCursorResumptionFrame_, -80);
        int ratio = Graph.Easing(0, 160, SCREENCURSOR_RESUME_MAX, screenCursorResumptionFrame_, -80);
        screenCursorResumptionFrame_--;
        g.PushMatrix(Matrix.ScaleTemporary(scale, scale, screenCursor_[0], screenCursor_[1]));
        g.SetRenderMode(Graphics.OP_ADD, ratio, 255 - ratio);
        cursor.Draw(g, x, y, frame, Veltalib.SCREEN_CURSOR_FINGER);
        g.SetRenderMode();
        g.PopMatrix();
    }
}
