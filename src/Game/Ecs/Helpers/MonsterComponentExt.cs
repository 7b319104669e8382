namespace Town;

public static class MonsterComponentExt
{
    public static void ChangeState(this MonsterComponent monster, int state) => monster.state = state;

    /// <summary>Whether the pet walks with its owner.</summary>
    public static bool IsFollow(this MonsterComponent monster) => monster.state == MonsterComponent.STATE_FOLLOW;
}
