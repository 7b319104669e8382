namespace Town;

/// <summary>
/// Runs the enemies of an event town: they leave their den, wander or look for bait, get caught in traps,
/// and go home when they have done enough or met too many residents.
/// </summary>
public sealed partial class EventEnemySystem : BaseSystem, IInitSystem, IUpdateSystem, IDynamicDrawSystem, IPausable
{
    public const int STATE_NORMAL = 0;
    public const int STATE_WAIT = 1;
    public const int STATE_RETURN = 2;
    public const int STATE_GO_FIRST = 3;
    public const int STATE_TRAP = 4;

    public const int FLAG_INVISIBLE = 1;
    public const int FLAG_NOT_EXE_SCRIPT = 2;
    public const int FLAG_ENJOY = 4;
    public const int FLAG_STAND_CHATTING = 8;

    /// <summary>An enemy that waits decides anew every so many steps.</summary>
    const int IdleSteps = 70;

    const int TrapSteps = 40, TrapStepsMax = 50;
    const int JerkRate = 5;

    const int GaugeImage = 172, GaugeWidthMin = 4, GaugeWidthMax = 48;
    const int TrappedMark = 130, MarkSize = 24;

    static readonly LiveSet subset_ = new(Filter
        .And(ComponentType.EventEnemy, ComponentType.Position, ComponentType.Speed)
        .Nor(ComponentType.MapChip, ComponentType.AI));

    readonly List<Entity> step_ = [];
    MapComponent map_ = null!;
    int frame_;

    public static int GeteventEnemyCount() => subset_.Entities.Count;

    /// <summary>The live set: take a copy where enemies may come or go meanwhile.</summary>
    public static HashSet<Entity> GeteventEnemyListAll() => subset_.Entities;

    public void Init(World world)
    {
        map_ = world.map!;
        // Enemies are in no table of the world: a set that is made after them would never hold them.
        _ = subset_.Entities;
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    /// <summary>Sends all enemies off the map.</summary>
    public void Reset()
    {
        foreach (var enemy in TakeEnemies())
            Remove(enemy);
    }

    public void Update(int frameCount)
    {
        frame_++;
        foreach (var enemy in TakeEnemies())
        {
            bool lives = enemy.eventEnemy.HaveMyHome();
            if (lives)
            {
                Script(enemy);
                lives = enemy.eventEnemy.myHouse != null;
            }
            if (!lives)
                Remove(enemy);
        }
        foreach (var enemy in TakeEnemies())
        {
            eventEnemyUpdate(enemy);
            CtrlSebDrawData(enemy);
        }
    }

    List<Entity> TakeEnemies()
    {
        step_.Clear();
        step_.AddRange(subset_.Entities);
        return step_;
    }

    static void Remove(Entity enemy)
    {
        ScrClear(enemy);
        enemy.Destroy();
    }

    void eventEnemyUpdate(Entity ent)
    {
        if (MapSystem.GetMapChipBuild(ent.cell.xi, ent.cell.yi) is not { hasMapChip: true } chip)
            return;
        var enemy = ent.eventEnemy;
        if (enemy.state == STATE_WAIT && IsTrap(chip))
        {
            enemy.state = STATE_TRAP;
            enemy.actionCount_ = 1;
        }
        switch (enemy.state)
        {
            case STATE_WAIT when AppData.Random(IdleSteps) == 0:
                tryMove(ent);
                break;
            case STATE_TRAP when enemy.scripts.Count == 0:
                int steps = Math.Clamp(TrapSteps - Math.Clamp(GetAddedLandPrice(chip) / Define.NET_TOWN_PRIMITIVE_TRAP_TIME_UPRATE, 0, TrapSteps), 1, TrapStepsMax);
                if (AppData.Random(steps) == 0)
                    enemy.actionCount_++;
                break;
            case STATE_NORMAL when enemy.scripts.Count == 0:
                enemy.state = STATE_WAIT;
                break;
        }
        if (enemy.state != STATE_RETURN && (enemy.ActionNumOver() || enemy.CollisionOver()))
            GiveUp(ent);
    }

    void GiveUp(Entity ent)
    {
        var enemy = ent.eventEnemy;
        enemy.state = STATE_RETURN;
        enemy.AddCommandMove(enemy.myHouse!.x * map_.stepX, enemy.myHouse.y * map_.stepZ, 0, false);
        enemy.AddCommandRemove(false);
        if (NetTownSystem.nowEvent is { playTown: EventMapData.PLAY_TOWN_SCHOOL } && NetTownSystem.Current is { } town)
            town.LeaveTreasure(ent);
    }

    static bool IsTrap(Entity chip) => chip.mapChip.GetData().getEventMapBuilData() is { effectType: EventMapBuildingData.EFFECT_TYPE_BEAST_TRAP };

    /// <summary>How much more a building's land is worth than that of a new one of its kind.</summary>
    static int GetAddedLandPrice(Entity building) =>
        building.hasParameter && building.parameter.paramSet.Get(Param.LandPrices) is { } price
            ? price.value - (building.mapChip.getBuildingData()?.landPrice ?? 0)
            : 0;

    /// <summary>A trapped enemy stands still and jerks round now and then.</summary>
    static void CtrlSebDrawData(Entity ent)
    {
        if (ent.eventEnemy.state != STATE_TRAP)
        {
            ent.animation.AnimationPlay();
            return;
        }
        ent.animation.AnimationStop();
        if (!Lib.Hits(JerkRate))
            return;
        ent.animation.AnimationPlay();
        ent.direction.dir = AppData.Random(Direction.END);
    }

    public bool NeedsDrawDynamic() => enabled;

    /// <summary>How much strength the enemies of the fantasy town have left, and which beasts are caught.</summary>
    public void DrawDynamic(Graphics g)
    {
        if (apdat_.frmGame_ is not { } form || NetTownSystem.nowEvent is not { playTown: EventMapData.PLAY_TOWN_FANTASY or EventMapData.PLAY_TOWN_PRIMITIVE } town)
            return;
        var folder = apdat_.GetResourceManager(AppData.RSRES_GAME);
        foreach (var ent in subset_.Entities)
        {
            var (x, y) = form.ToView(ent.position);
            if (town.playTown == EventMapData.PLAY_TOWN_FANTASY)
            {
                if (SpritePart.FindImage(folder, GaugeImage) is not { } image)
                    continue;
                int power = ent.eventEnemy.GetChara().power1;
                int rate = power < 1 ? 0 : Math.Max(power - ent.eventEnemy.collisionCount_, 0) * 100 / power;
                HumanSystem.DrawBar(g, image, x, y + 2, Math.Clamp(power * 4, GaugeWidthMin, GaugeWidthMax), rate, 0);
            }
            else if (ent.eventEnemy.state == STATE_TRAP && apdat_.IsInOffscreen(x, y, MarkSize, MarkSize))
                apdat_.DrawSeb(g, x - 16, y - 45, AppData.RSRES_GAME, TrappedMark, frame_, -1, -1);
        }
    }
}
