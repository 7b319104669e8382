namespace Town;

/// <summary>A car of a train.</summary>
public sealed class TrainComponent : IComponent
{
    public const int STATE_RUN = 0;
    public const int STATE_SPEED_DOWN = 1;
    public const int STATE_STOP = 2;
    public const int STATE_SPEED_UP = 3;

    public int index;
    public int state;
    public int frame;
}
