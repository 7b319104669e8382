/*
 * Picks two walkers who stand close together on a road and gives both the commands for a chat.
 * SearchAndStandChatting goes through the pairs in walkers_, CanChat decides who is free, and
 * StartStandChatting sets the flags and queues the commands. Both walkers then leave walkers_, and
 * FLAG_STAND_CHATTING keeps them out of a second chat as long as it is set.
 */
namespace Town;

/// <summary>Walkers who pass each other on the road may stop for a chat.</summary>
public partial class HumanSystem
{
    /// <summary>
    /// Compared with a squared distance, so the reach is 20 units: 12 and 16 apart still counts
    /// (144 + 256 = 400).
    /// </summary>
    const int ChatDistanceSquare = 400;

    public void SearchAndStandChatting()
    {
        for (int i = 0; i < walkers_.Count; i++)
        {
            if (!Random.Hits(2))
                continue;
            var e1 = walkers_[i];
            if (!CanChat(e1))
                continue;
            for (int j = i + 1; j < walkers_.Count; j++)
            {
                var e2 = walkers_[j];
                if (!e2.IsAlive() || DistanceSquare(e1.position, e2.position) > ChatDistanceSquare || !CheckStandChatting(e1, e2))
                    continue;
                StartStandChatting(e1, e2);
                // The later index goes first; removing i before it would shift j to another
                // walker. The return matters too, as both loops count on an unchanged list.
                walkers_.RemoveAt(j);
                walkers_.RemoveAt(i);
                return;
            }
        }
    }

    static int DistanceSquare(PositionComponent a, PositionComponent b)
    {
        int dx = Numeric.ToInt(a.x) - Numeric.ToInt(b.x);
        int dz = Numeric.ToInt(a.z) - Numeric.ToInt(b.z);
        return dx * dx + dz * dz;
    }

    public bool CheckStandChatting(Entity e1, Entity e2) => e1 != e2 && CanChat(e1) && CanChat(e2);

    /// <summary>
    /// Free means without commands, or with a move as the first one. Any other command in front, a
    /// queue or a living vehicle rules a person out.
    /// </summary>
    bool CanChat(Entity person) =>
        person.IsAlive() && person.hasHuman && !person.hasQueue && !person.human.Check(FLAG_STAND_CHATTING)
        && person.human.scripts is [] or [[SCR_MOVE, ..], ..] && !person.human.vehicle.IsAlive()
        && MapSystem.GetStanding(map_, person.cell.xi, person.cell.yi) is { Kind: { IsRoad: true } road } under
        && (!road.IsRoadWay || CheckStandChattingRoadWay(under.Chip!));

    /// <summary>
    /// These are the two frames for which StartStandChatting has a direction to step aside.
    /// </summary>
    public bool CheckStandChattingRoadWay(Entity chip) => chip.seb.frame is 0 or 1;

    public void StartStandChatting(Entity e1, Entity e2)
    {
        var (h1, h2) = (e1.human, e2.human);
        h1.On(FLAG_STAND_CHATTING);
        h2.On(FLAG_STAND_CHATTING);
        bool favourite = EnableMarriage(e1, e2);
        int charm = 0;
        // Only the less charming of the two gets the charm mark: with 30 against 50 the comparison
        // is negative and h1 has it. Equal charm, or a failed condition, leaves 0 and marks
        // nobody.
        if (Random.Hits(50) && h1.GetChara().gender == h2.GetChara().gender && h1.GetChara().age != h2.GetChara().age)
            charm = e1.parameter[Param.Charm].value.CompareTo(e2.parameter[Param.Charm].value);
        // One value, negated for the second person, so exactly one of them gets it.
        bool balloon = Random.Hits(50);
        // Commands are made of ints, so the id travels in two halves. The low half may come out
        // negative and must be joined again as an unsigned number.
        var (high1, low1) = ((int)(e1.id >> 32), (int)e1.id);
        var (high2, low2) = ((int)(e2.id >> 32), (int)e2.id);
        h1.AddCommandStandChatting(high2, low2, 0, favourite, charm < 0, balloon, true);
        h2.AddCommandStandChatting(high1, low1, 0, favourite, charm > 0, !balloon, true);
        h1.AddCommandAnimation(56, 0, true);
        h2.AddCommandAnimation(56, 0, true);

        // They step aside along the road: one coordinate stays that of the walker.
        int x = e1.cell.xi * map_.stepX;
        // Both places are reckoned from the cell of e1, even if e2 stands in the next one;
        // otherwise they would not end up 16 units apart and face to face.
        int z = e1.cell.yi * map_.stepZ;
        var road = MapSystem.GetMapChipBuild(e1.cell.xi, e1.cell.yi)!;
        if (road.mapChip.GetData().IsRoadWay)
        {
            if (road.seb.frame == 1)
            {
                z = Numeric.ToInt(e1.position.z);
                Meet(h1, high2, low2, x - 8, z, Direction.RIGHT);
                Meet(h2, high1, low1, x + 8, z, Direction.LEFT);
                return;
            }
            x = Numeric.ToInt(e1.position.x);
        }
        Meet(h1, high2, low2, x, z - 8, Direction.DOWN);
        Meet(h2, high1, low1, x, z + 8, Direction.UP);
    }

    static void Meet(HumanComponent human, int high, int low, int x, int z, int dir)
    {
        human.AddCommandRotate(dir, true);
        human.AddCommandMeet(high, low, x, z, true);
    }
}
