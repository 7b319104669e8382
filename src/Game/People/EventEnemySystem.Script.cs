namespace Town;

/// <summary>Runs the commands of an enemy from the front, like those of persons.</summary>
public sealed partial class EventEnemySystem
{
    const float HomeSpeed = 2.5f;

    /// <summary>False while the commands are held.</summary>
    public bool Script(Entity ent)
    {
        var enemy = ent.eventEnemy;
        while (enemy.scripts.Count > 0)
        {
            int[] command = enemy.scripts[0];
            if (enemy.Check(FLAG_NOT_EXE_SCRIPT) && command is not [SCR_FLAG_OFF, FLAG_NOT_EXE_SCRIPT, ..])
                return false;
            if (!Run(ent, command))
                break;
        }
        if (enemy.scripts.Count == 0 && !ent.hasQueue)
            StopWalking(ent);
        return true;
    }

    /// <summary>Whether the next command may run in the same step.</summary>
    bool Run(Entity ent, int[] command)
    {
        var enemy = ent.eventEnemy;
        switch (command[0])
        {
            case SCR_MOVE: return ScrMove(ent, command);
            case SCR_ROTATE: return HumanSystem.Turn(ent.direction, command) && Done(enemy);
            case SCR_WAIT: return --command[1] <= 0 && Done(enemy);
            case SCR_MOTION: return ScrMotion(ent, command);
            case SCR_CLEAR: return ScrClear(ent);
            case SCR_REMOVE:
                enemy.myHouse = null;
                return false;
            case < SCR_MOVE or > SCR_MOTION:
                return false;
        }
        Done(enemy);
        switch (command[0])
        {
            case SCR_MOVE_ROUTE:
                ScrMoveRoute(ent, command);
                break;
            case SCR_STATE:
                enemy.state = command[1];
                break;
            case SCR_FUKIDASHI:
                Say(ent, command[1], command.Length > 2 ? command[2] : BalloonFrames);
                break;
            case SCR_FLAG_ON:
                enemy.On(command[1]);
                break;
            case SCR_FLAG_OFF:
                enemy.Off(command[1]);
                break;
            case SCR_DIR:
                ent.direction.dir = command[1];
                break;
            case SCR_RETURN:
                enemy.AddCommandRemove(true);
                enemy.AddCommandFlagOff(FLAG_INVISIBLE, false);
                return false;
        }
        return true;
    }

    static bool Done(EventEnemyComponent enemy)
    {
        enemy.scripts.RemoveAt(0);
        return true;
    }

    /// <summary>Drops all that an enemy was about to do.</summary>
    public static bool ScrClear(Entity ent)
    {
        ClearScript(ent);
        ClearQueue(ent);
        ent.seb.layer = 0;
        return true;
    }

    public static void ClearScript(Entity ent) => ent.eventEnemy.RemoveAllCommands();

    public static void ClearQueue(Entity ent)
    {
        if (ent.hasQueue)
            ent.RemoveQueue();
    }

    static void StopWalking(Entity ent) => ent.speed.vx = ent.speed.vz = 0;

    static void Say(Entity ent, int text, int frames)
    {
        if (text != -1)
            World.world.CreateFukidashi(ent, FukidashiComponent.TYPE_HUMAN, text, frames, 0, -1, -1);
    }

    static bool ScrMove(Entity ent, int[] command)
    {
        var enemy = ent.eventEnemy;
        float speed = MoveSystem.GetMoveSpeed() * (enemy.state == STATE_RETURN ? HomeSpeed : 1);
        if (!MoveSystem.Move(ent, command[1], command[2], Math.Clamp(speed, 2, 99)))
            return false;
        Done(enemy);
        if (enemy.scripts is not [[SCR_MOVE, ..], ..])
            StopWalking(ent);
        return true;
    }

    static void ScrMoveRoute(Entity ent, int[] command)
    {
        var enemy = ent.eventEnemy;
        int index = Math.Max(enemy.scripts.Count - 1, 0);
        if (!MoveStart(ent, command[1], command[2], command[3], command[4]))
            return;
        enemy.AddCommandState(STATE_NORMAL);
        var map = World.world.map!;
        int x = command[1] / map.stepX, y = command[2] / map.stepZ;
        if (MapSystem.GetMapChipBuild(x, y) is not { hasMapChip: true } target || target.mapChip.GetData().category != MapChipData.CATEGORY_BUILDING)
            return;
        enemy.targetModelId_ = target.mapChip.dataId;
        enemy.targetXi_ = x;
        enemy.targetYi_ = y;
        if (!enemy.scripts.Exists(static step => step[0] == SCR_MOVE) || HumanSystem.ChooseDeparture(ent, target.mapChip.GetData().type) is not { } departure)
            return;
        enemy.InsertCommandWait(departure.Wait, 0, index);
        if (departure.Text != -1)
            enemy.InsertCommandFukidashi(departure.Text, index, BalloonFrames);
        if (departure.TurnsRound)
            enemy.InsertCommandRotate(Direction.Invert(ent.direction.dir), index);
    }

    static bool ScrMotion(Entity ent, int[] command)
    {
        var enemy = ent.eventEnemy;
        ent.speed.InitSpeed();
        if (--command[2] < 1)
        {
            enemy.Off(FLAG_ENJOY);
            return Done(enemy);
        }
        if (!enemy.Check(FLAG_ENJOY))
        {
            enemy.On(FLAG_ENJOY);
            ent.seb.ResetFrame();
        }
        return false;
    }
}
