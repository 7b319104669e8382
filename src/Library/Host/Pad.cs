namespace VeltaLibrary.Host;

/// <summary>A controller's buttons by their place, whatever its maker prints on them.</summary>
public enum PadButton
{
    South,
    East,
    West,
    North,
    Back,
    Guide,
    Start,
    LeftStick,
    RightStick,
    LeftShoulder,
    RightShoulder,
    Up,
    Down,
    Left,
    Right,
}

/// <summary>Whose letters or signs stand on the buttons.</summary>
public enum PadKind
{
    Other,
    Xbox,
    PlayStation,
    Switch,
}

/// <summary>Sticks reach from −1 (left, up) to 1, triggers from 0 to 1.</summary>
public enum PadAxis
{
    LeftX,
    LeftY,
    RightX,
    RightY,
    LeftTrigger,
    RightTrigger,
}
