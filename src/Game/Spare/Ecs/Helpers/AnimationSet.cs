/*
 * Turns a behaviour into a sprite id and puts it on the entity's seb, starting from frame 0.
 * Persons also get the front and back resources that fit the behaviour. An entity without a seb,
 * or one neither human nor monster, is left alone.
 */
namespace Town;

/// <summary>The sprites that persons and pets show by what they do.</summary>
public static class AnimationSet
{
    public const int ANIMATION_TYPE_HUMAN = 0;
    public const int ANIMATION_TYPE_MONSTER = 1;

    public const int ANIMATION_BEHAVIOR_WAIT = 0;
    public const int ANIMATION_BEHAVIOR_WALK = 1;
    public const int ANIMATION_BEHAVIOR_EQUIP_WALK = 2;
    public const int ANIMATION_BEHAVIOR_EQUIP_WAIT = 3;
    public const int ANIMATION_BEHAVIOR_ATTACK = 4;
    public const int ANIMATION_BEHAVIOR_LIFT = 5;

    /// <summary>
    /// The row is the type, the column the behaviour: a human's ATTACK is [0][4], so 16. Monsters
    /// get 0 for each behaviour.
    /// </summary>
    public static readonly int[][] ANIMATION_SET = [[0, 4, 8, 12, 16, 20], [0, 0, 0, 0, 0, 0]];

    /// <summary>Starts the sprite of a behaviour, unless it is already shown.</summary>
    public static void ChangeAnimation(this Entity entity, int behavior)
    {
        if (entity.seb is not { } seb)
            return;
        var human = entity.human;
        if (human == null && !entity.hasMonster)
            return;
        int id = ANIMATION_SET[human != null ? ANIMATION_TYPE_HUMAN : ANIMATION_TYPE_MONSTER][behavior];
        // Without this, asking for the same behaviour in each step would hold the sprite at frame
        // 0.
        if (seb.id == id)
            return;
        seb.id = id;
        seb.frame = 0;
        if (human == null)
            return;
        int type = behavior == ANIMATION_BEHAVIOR_LIFT ? HumanResourceSet.TYPE_LIFT : HumanResourceSet.TYPE_NORMAL;
        human.frontResIds = HumanResourceSet.FRONT_RES_IDS[type];
        human.backResIds = HumanResourceSet.BACK_RES_IDS[type];
    }
}
