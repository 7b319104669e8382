namespace Town;

public sealed class MyLineup : LineupManager
{
    MyLineup() { }

    public static new MyLineup GetInstance() => (MyLineup)(instance_ ??= new MyLineup());

    internal static void Reset() => instance_ = null;

    /// <summary>The game shows one banner at a time.</summary>
    public void Start() => Start(1);
}
