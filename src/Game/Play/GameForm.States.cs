namespace Town;

// What the player is doing with the town.
public sealed partial class GameForm
{
    public const int STATE_MAIN = 0;
    public const int STATE_BUILD = 1;
    public const int STATE_BUILD_ROAD = 2;
    public const int STATE_DESTRUCT = 3;
    public const int STATE_CATCH = 4;
    public const int STATE_REPLACE = 5;
    public const int STATE_NET_PLACE_SELECT = 6;
    public const int STATE_AREA_PROC = 7;
    public const int STATE_CAPTURE = 8;
    public const int STATE_CAPTURE_EXE = 9;
    public const int STATE_CAMERA_SCROLL = 10;

    public int state_;

    /// <summary>The player's input moves the cursor, and the camera follows it.</summary>
    public bool IsCursorState => state_ is STATE_BUILD or STATE_BUILD_ROAD or STATE_DESTRUCT or STATE_REPLACE;

    public void ChangeState(int state) => state_ = state;

    public bool DestructMode() => throw new NotImplementedException();
    public bool ReplaceMode() => throw new NotImplementedException();

    /// <summary>The player chooses an area of a net town.</summary>
    public bool NetSelectAreaMode() => throw new NotImplementedException();

    /// <summary>The town stands still while the opening of an area is shown.</summary>
    public void StartAreaProductionMode() => throw new NotImplementedException();
    public void EndOpenProductionMode() => throw new NotImplementedException();

    public bool IsCaptureState() => state_ is STATE_CAPTURE or STATE_CAPTURE_EXE;
}
