/*
 * Holds the state of an event enemy in plain fields, with the bits of flag changed and tested
 * through On, Off and Check.
 */
namespace Town;

/// <summary>An enemy in the town of an online event.</summary>
public sealed class EventEnemyComponent : IComponent
{
    public const int ACTION_COUNT_MAX = 11;

    public int dataId;
    public int state;
    public int flag;
    public List<int[]> scripts = null!;
    public int targetType_, targetXi_, targetYi_, targetModelId_;
    public Vector2D<int>? myHouse;
    public int actionCount_;
    public int collisionCount_;
    public int noneRoute;

    public void On(int bit) => flag |= bit;
    public void Off(int bit) => flag &= ~bit;
    /// <summary>
    /// One shared bit is enough: with flag 4, Check(6) is true.
    /// </summary>
    public bool Check(int bit) => (flag & bit) != 0;
}
