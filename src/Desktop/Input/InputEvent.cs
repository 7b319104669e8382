using System.Numerics;

namespace Desktop;

enum InputKind
{
    KeyDown,
    KeyUp,
    MouseDown,
    MouseUp,
    MouseMove,
    Wheel,
    FingerDown,
    FingerMove,
    FingerUp,
    FingerCancel,
    Text,
    Composition,
}

/// <summary>One thing that the player did, from the system's queue or from a script.</summary>
/// <param name="Code">The key, the mouse button or the finger.</param>
/// <param name="Position">Pixels from the window's lower left corner; for the wheel the notches in Y.</param>
readonly record struct InputEvent(InputKind Kind, int Code = 0, Vector2 Position = default, string Text = "");
