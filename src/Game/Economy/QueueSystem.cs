namespace Town;

/// <summary>Lines people up at the entrances of buildings and serves the first of each line.</summary>
public partial class QueueSystem
{
    public const int QUEUETYPE_HOME = 0;
    public const int QUEUETYPE_WAIT_TRAIN = 1;
    public const int QUEUETYPE_VISIT = 2;
    public const int QUEUETYPE_ELEVATOR = 3;
    public const int QUEUETYPE_ACTION = 4;
    public const int QUEUETYPE_CHAT = 5;

    public const int TARGETTYPE_MODEL = 0;
    public const int TARGETTYPE_POINT = 1;

    /// <summary>How many visits a member of a net town's event makes at most.</summary>
    public const int NET_TOWN_BT_ACTION_MAX = 8;

    /// <summary>The last place taken in the line at a cell, −1 for none.</summary>
    public int GetLastQueueIndex(int xi, int yi, int type) => throw new NotImplementedException();
}
