namespace Town;

public enum BehaviorNodeStatus
{
    /// <summary>Not begun since the last reset.</summary>
    Ready,

    /// <summary>Goes on in the next step.</summary>
    Running,
    Success,
    Failure,
}
