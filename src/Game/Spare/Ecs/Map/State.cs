/*
 * Names what a person is doing and gives each state its text for display.
 */
namespace Town;

/// <summary>What a person of the behaviour trees is doing.</summary>
public enum State
{
    None,
    GatherInTown,
    MoveToDispatchArea,
    Explore,
    MoveToBattle,
    Battle,
    LiftMaterial,
    GoHome,
    GoToBed,
    CraftBed,
    WanderHome,
}

public static class StateExtension
{
    /// <summary>
    /// Indexed by the enum's value, from None at 0 to WanderHome at 10, so both lists must keep the
    /// same order.
    /// </summary>
    public static readonly string[] Names =
    [
        "何もしてない", "採集中", "街の外に派遣中", "街の外に派遣中", "戦闘中", "戦闘中", "運搬中", "帰宅中", "ベッドへ行く", "ベッドを作る", "家の中をうろつき中",
    ];

    public static string ToName(this State state) => Names[(int)state];
}
