namespace Town;

/// <summary>The commands of the enemies in event towns.</summary>
public sealed partial class EventEnemySystem
{
    public const int SCR_MOVE = 0;
    public const int SCR_MOVE_ROUTE = 1;
    public const int SCR_ROTATE = 2;
    public const int SCR_STATE = 3;
    public const int SCR_REMOVE = 4;
    public const int SCR_WAIT = 5;
    public const int SCR_ACTION = 6;
    public const int SCR_FUKIDASHI = 7;
    public const int SCR_FLAG_ON = 8;
    public const int SCR_FLAG_OFF = 9;
    public const int SCR_RETURN = 10;
    public const int SCR_CLEAR = 11;
    public const int SCR_DIR = 12;
    public const int SCR_MOTION = 13;
}
