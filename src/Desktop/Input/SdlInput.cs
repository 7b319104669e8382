using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Keyboard, mouse, touch screen, controller and clipboard of the machine.</summary>
sealed unsafe class SdlInput(SdlWindow window) : InputState
{
    // The mouse is finger 0, and the system's own finger numbers may be any 64 bits: they are handed out anew.
    readonly Dictionary<(SDL_TouchID, SDL_FingerID), int> fingers_ = [];
    readonly bool[] taken_ = new bool[16];
    SDL_Gamepad* controller_;

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override bool HasController => controller_ != null || base.HasController;

    public override PadKind ControllerKind => controller_ == null ? base.ControllerKind : SDL_GetGamepadType(controller_) switch
    {
        SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOX360 or SDL_GamepadType.SDL_GAMEPAD_TYPE_XBOXONE => PadKind.Xbox,
        SDL_GamepadType.SDL_GAMEPAD_TYPE_PS3 or SDL_GamepadType.SDL_GAMEPAD_TYPE_PS4 or SDL_GamepadType.SDL_GAMEPAD_TYPE_PS5 => PadKind.PlayStation,
        >= SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_PRO and <= SDL_GamepadType.SDL_GAMEPAD_TYPE_NINTENDO_SWITCH_JOYCON_PAIR => PadKind.Switch,
        _ => PadKind.Other,
    };

    public override bool GetControllerButton(PadButton button) =>
        base.GetControllerButton(button) || controller_ != null && SDL_GetGamepadButton(controller_, (SDL_GamepadButton)button);

    public override float GetControllerAxis(PadAxis axis) =>
        controller_ == null ? base.GetControllerAxis(axis) : Math.Max(SDL_GetGamepadAxis(controller_, (SDL_GamepadAxis)axis) / 32767f, -1);

    /// <summary>The game draws the pointer that a controller leads; the system's shows again when the mouse itself moves.</summary>
    public override void SteerMouse(Vector2 position, bool isPressed)
    {
        base.SteerMouse(position, isPressed);
        SDL_HideCursor();
    }

    public override void SetTextInput(bool enabled, int x = 0, int y = 0, int width = 0, int height = 0)
    {
        if (!enabled)
        {
            SDL_StopTextInput(window.Handle);
            return;
        }
        var area = window.ToPoints(x, y, width, height);
        SDL_SetTextInputArea(window.Handle, &area, 0);
        SDL_StartTextInput(window.Handle);
    }

    public void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !e.key.repeat:
                Add(new(InputKind.KeyDown, (int)KeyTable.ToHost(e.key.key)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Add(new(InputKind.KeyUp, (int)KeyTable.ToHost(e.key.key)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Add(new(InputKind.Text, Text: e.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Add(new(InputKind.Composition, Text: e.edit.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                SDL_ShowCursor();
                Add(new(InputKind.MouseMove, 0, window.ToPixels(e.motion.x, e.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button is >= 1 and <= 3:
                var kind = e.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN ? InputKind.MouseDown : InputKind.MouseUp;
                Add(new(kind, e.button.button switch { 1 => 0, 3 => 1, _ => 2 }, window.ToPixels(e.button.x, e.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                float notches = e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -e.wheel.y : e.wheel.y;
                Add(new(InputKind.Wheel, 0, new(0, notches)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                HandleFinger(e.tfinger, InputKind.FingerDown);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                HandleFinger(e.tfinger, InputKind.FingerMove);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                HandleFinger(e.tfinger, InputKind.FingerUp);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                HandleFinger(e.tfinger, InputKind.FingerCancel);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED when controller_ == null:
                controller_ = SDL_OpenGamepad(e.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED when controller_ != null && SDL_GetGamepadID(controller_) == e.gdevice.which:
                SDL_CloseGamepad(controller_);
                controller_ = OpenAnother();
                break;
        }
    }

    /// <summary>After one controller is unplugged, another one takes over.</summary>
    static SDL_Gamepad* OpenAnother()
    {
        using var gamepads = SDL_GetGamepads();
        return gamepads is { Count: > 0 } ? SDL_OpenGamepad(gamepads[0]) : null;
    }

    void HandleFinger(in SDL_TouchFingerEvent e, InputKind kind)
    {
        var key = (e.touchID, e.fingerID);
        if (!fingers_.TryGetValue(key, out int finger))
        {
            finger = Array.IndexOf(taken_, false) + 1;
            if (kind != InputKind.FingerDown || finger == 0)
                return;
            fingers_[key] = finger;
            taken_[finger - 1] = true;
        }
        Add(new(kind, finger, new Vector2(e.x * window.Width, (1 - e.y) * window.Height)));
        if (kind is InputKind.FingerUp or InputKind.FingerCancel)
        {
            fingers_.Remove(key);
            taken_[finger - 1] = false;
        }
    }
}
