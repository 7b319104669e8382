/*
 * Settles what happens when a person in a net town comes near an enemy, or enters a neighbour's
 * area while no battle is on. SearchAndCollision finds the first enemy that Touches accepts and
 * leads to Strike in the fantasy town or to Lose elsewhere. Both count on the enemy's
 * collisionCount_, whose limit CollisionOver tests, and both may end in Leave, which takes the
 * person off the map by queued commands. EventGoingArea is the peaceful counterpart and works only
 * in events without battle.
 */
namespace Town;

/// <summary>What residents meet in a net town: the enemies of an event, or their first steps into a neighbour's area.</summary>
public partial class HumanSystem
{
    const int ContactSteps = 3, AreaSteps = 2;
    const int ContactDistance = 20;
    const int EnergyOfAStrike = 60, StrikeMax = 5;
    const int RangeOfAStrike = 12;
    const int HitDigits = 99, HitFrames = 20;
    const int Blast = 127;

    /// <summary>The first enemy that a person touches beats it, or in the fantasy town is struck.</summary>
    internal static void SearchAndCollision(Entity ent)
    {
        if (!TownView.IsNetMode() || NetTownSystem.nowEvent is not { isBattleEvent: true, playTown: var town } || !ent.IsAlive() || !ent.hasHuman || Flies(ent.human))
            return;
        foreach (var enemy in EventEnemySystem.GeteventEnemyListAll())
        {
            if (!enemy.IsAlive() || !Touches(ent, enemy, town))
                continue;
            if (town == EventMapData.PLAY_TOWN_FANTASY)
                Strike(ent, enemy);
            else
                Lose(ent, enemy);
            // One meeting per call, however many enemies are near; after it the person may already
            // be on the way out.
            return;
        }
    }

    /// <summary>
    /// Whoever sits in a living, visible vehicle that moves through the sky passes over enemies.
    /// </summary>
    static bool Flies(HumanComponent human) => human.vehicle is { hasInvisible: false } vehicle && vehicle.IsAlive()
        && Data.vehicleData[human.vehicleId].moveType is VehicleData.MOVE_TYPE_SKY_DIRECT or VehicleData.MOVE_TYPE_SKY_ROAD;

    static bool Touches(Entity ent, Entity enemy, int town)
    {
        var state = enemy.eventEnemy;
        // An enemy on its way home, or one whose count of actions or collisions is used up, can't
        // be met any more. In the primitive town a trapped one is harmless too.
        if (state.state == EventEnemySystem.STATE_RETURN || town == EventMapData.PLAY_TOWN_PRIMITIVE && state.state == EventEnemySystem.STATE_TRAP
            || state.ActionNumOver() || state.CollisionOver())
            return false;
        int dx = Numeric.ToInt(ent.position.x - enemy.position.x), dz = Numeric.ToInt(ent.position.z - enemy.position.z);
        // The edge counts: 20 apart on one axis touches, 15 and 14 apart (421) does not.
        return dx * dx + dz * dz <= ContactDistance * ContactDistance;
    }

    static void Strike(Entity ent, Entity enemy)
    {
        var (human, struck) = (ent.human, enemy.eventEnemy);
        var energy = ent.parameter[Param.Energy];
        // An area of 30 gives 30 / 12 + 1 = 3, with no upper limit. On foot 200 energy gives 3, 30
        // gives at least 1, and 400 stops at 5.
        int hit = human is { state: STATE_VEHICLE, vehicleId: >= 0 }
            ? Data.vehicleData[human.vehicleId].addMoveArea / RangeOfAStrike + 1
            : Math.Clamp(energy.value / EnergyOfAStrike, 1, StrikeMax);
        struck.collisionCount_ += hit;
        EventEnemySystem.ClearScript(enemy);
        // Halved only after the hit was reckoned from it, so a second strike by the same person is
        // weaker: 200 energy hits for 3, the remaining 100 for 1.
        energy.Set(energy.value / 2);
        var map = World.world.map!;
        World.world.CreateEffect(enemy.cell.xi * map.stepX, 0, enemy.cell.yi * map.stepZ, EffectComponent.TYPE_DAMAGE_NUM, hit, AppData.RSRES_COM, HitDigits,
            false, false, HitFrames, 0, 0, 0, 0, null, -1);
        // The person pays for a strike that does not finish the enemy by leaving; only the one who
        // finishes it stays and cheers.
        if (!struck.CollisionOver())
        {
            Leave(ent, 10);
            return;
        }
        human.AddCommandMotion(MOTION_TYPE_ENJOY, 20, true);
        human.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_FANTASY_DEFEAT), 10, true);
        ShowBlast(enemy.cell);
        // The enemy's script was cleared above, so the wait and the removal are not held up by
        // older commands.
        struck.AddCommandWait(5, 0, false);
        struck.AddCommandRemove(false);
        NetTownSystem.AddNetBonusCount(1);
        NetTownSystem.AddNetBonusPoint(struck.GetChara().power2);
    }

    /// <summary>The blast and smoke over a cell where something has just been beaten or caught.</summary>
    internal static void ShowBlast(CellComponent at)
    {
        foreach (var (folder, sprite, depth) in ((int, int, int)[])[(AppData.RSRES_GAME, Blast, 1), (AppData.RSRES_COM, SmokePuff, 4)])
            World.world.CreateSebImage(at.xi, at.yi, folder, sprite, 0, 0, -1, depth, 9, true, false)
                .AddAnimation(1, 0, -1, true, false).position.SetOffset(0, 0, -32);
    }

    static void Lose(Entity ent, Entity enemy)
    {
        Leave(ent, 5);
        NetTownSystem.Current?.LoseTreasures(ent);
        // Each person beaten counts as one collision, so an enemy goes home after enough
        // victories.
        enemy.eventEnemy.collisionCount_++;
        EventEnemySystem.ClearScript(enemy);
    }

    /// <summary>A beaten person says so, hangs its head and is gone.</summary>
    static void Leave(Entity ent, int sadFrames)
    {
        // Old commands and the queue must go first, or the person would carry on with them before
        // leaving.
        ClearScript(ent);
        ClearQueue(ent);
        var human = ent.human;
        // Keeps just the two tourism bits; others, such as FLAG_CARRY or FLAG_STAND_CHATTING, are
        // dropped.
        human.flag &= FLAG_TOURISM | FLAG_NET_TOURISM_APPER;
        human.state = STATE_DAMAGE;
        human.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_DEFEAT), 5, false);
        human.AddCommandMotion(MOTION_TYPE_SAD, sadFrames, false);
        human.AddCommandRemove(false);
    }

    /// <summary>The first steps into a neighbour's area give aura.</summary>
    static void EventGoingArea(Entity ent)
    {
        if (!TownView.IsNetMode() || NetTownSystem.nowEvent is not { isBattleEvent: false })
            return;
        int area = NetTownSystem.GetPersonalArea(ent.cell.xi, ent.cell.yi);
        // Add is false for an area already entered, so each one pays once per person. It stands
        // last so that the person's own area and -1 are not recorded.
        if (area == -1 || area == GameNetwork.eventData?.personArea || !ent.human.netTownGoingArea_.Add(area))
            return;
        int text = FukidashiData.GetRandomFukidashiId(FukidashiData.FLAG_AREA_PASSED);
        // Without a fitting text only the balloon is missing; the aura is given all the same.
        if (text != -1)
            World.world.CreateFukidashi(ent, FukidashiComponent.TYPE_HUMAN, text, 15, 0, -1, -1);
        ent.parameter[Param.Aura].Add(AURA_STEP_VALUE);
    }
}
