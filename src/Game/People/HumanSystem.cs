using System.Runtime.InteropServices;

namespace Town;

/// <summary>Keeps every person of the town alive: runs its commands, sends it out and home, and lets it go when its home is gone.</summary>
public partial class HumanSystem : BaseSystem, IInitSystem, IUpdateSystem, IDynamicDrawSystem, IPausable
{
    /// <summary>A building as the goal of a way: its cell and its kind.</summary>
    public record struct BuildingInfo(int Xi, int Yi, int MapChipDataId);

    const int HighScoreSteps = 200;
    const int ChatSteps = 6;
    const int OwnersCheckStep = 60;
    const int IdleMax = 100;
    const int PrimaryStatuses = 5;

    static readonly LiveSet subset_ = new(Filter
        .And(ComponentType.Human, ComponentType.Position, ComponentType.Speed, ComponentType.Parameter)
        .Nor(ComponentType.MapChip, ComponentType.AI));

    /// <summary>How far the update of a person came, for error reports.</summary>
    static int errLine_;

    readonly List<Entity> step_ = [];
    long copied_;
    readonly List<Entity> removed_ = [];
    readonly List<Entity> walkers_ = [];
    internal IReadOnlyList<Entity> Walkers => walkers_;
    readonly Dictionary<Entity, int> owners_ = [];
    MapComponent map_ = null!;
    int[]? parameterHighScore_;
    int frame_;
    bool findsWays_;

    /// <summary>This step looks after those who rest, too.</summary>
    bool wakesAll_;

    int checkingCanGoSomeWhereCount_;

    /// <summary>Where the last step had to stop letting people out. The next one goes on there, or those at the end would never leave home.</summary>
    int nextToGo_;

    public int maxCheckingCanGoSomeWhereCountPerFrame { get; set; } = 8;

    bool HasTimeForOuting => checkingCanGoSomeWhereCount_ < maxCheckingCanGoSomeWhereCountPerFrame;

    /// <summary>Residents on foot to a building.</summary>
    public List<Entity> walkers => walkers_;

    public int GetReturnReason() => RETURN_REASON_FACILITY;

    public void Init(World world)
    {
        if (!world.isLoaded)
            parameterHighScore_ = new int[PrimaryStatuses];
        map_ = world.map!;
        walkers_.Clear();
        foreach (var change in (EventType[])[EventType.PlaceMapChips, EventType.ReplaceMapChips, EventType.DestructMapChips, EventType.DestructedMapChips])
            world.AddEventHandler<object>(change, _ => ResetBuildingQueue());
    }

    public void ResetBuildingQueue()
    {
        foreach (var person in subset_.Entities)
        {
            person.human.DropGoals();
            person.human.outAreaBuild_.Clear();
        }
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        frame_++;
        checkingCanGoSomeWhereCount_ = 0;
        findsWays_ = World.world.HasSystem(typeof(PathFindingSystem));
        // What nothing tells of, such as new clothes, is seen within a second.
        wakesAll_ = !TownView.IsMainMode() || frame_ % RestSteps == 0 || frame_ % HighScoreSteps == 0 || frame_ == OwnersCheckStep;
        foreach (var person in TakePersons())
            if (person.IsAlive() && person.hasHuman && !Rests(person) && !Act(person))
                removed_.Add(person);
        foreach (var person in removed_)
            Remove(person);
        removed_.Clear();

        if (frame_ == OwnersCheckStep)
            CountOwners();
        var persons = TakePersons();
        int first = nextToGo_;
        nextToGo_ = 0;
        for (int i = 0; i < persons.Count; i++)
        {
            var person = persons[i];
            if (!person.IsAlive() || !person.hasHuman)
                continue;
            bool free = HasTimeForOuting;
            Live(person, i >= first);
            if (free && !HasTimeForOuting)
                nextToGo_ = (i + 1) % persons.Count;
        }
        owners_.Clear();
        if (TownView.IsNetMode() && subset_.Entities.Count == 0)
            ReportPoints();
        if (frame_ % ChatSteps == 0)
            SearchAndStandChatting();
    }

    /// <summary>A copy: persons come and go while they are walked.</summary>
    List<Entity> TakePersons()
    {
        if (copied_ == subset_.Stamp)
            return step_;
        copied_ = subset_.Stamp;
        step_.Clear();
        step_.AddRange(subset_.Entities);
        return step_;
    }

    static int RestSteps => Math.Max(1, apdat_.FPS);

    /// <summary>
    /// Whether a person is at home as in the step before and nothing has changed: all that is left is to decide whether to go out. Half the town rests
    /// at a time.
    /// </summary>
    bool Rests(Entity person) => !wakesAll_ && person.human is { state: STATE_HOME } human && human.RestsSince == StandingChips.Stamp
        && person is { hasInvisible: true, hasQueue: false, hasFollow: false };

    /// <summary>Runs the commands of a person. False when it has no home any more.</summary>
    bool Act(Entity person)
    {
        if (!HaveMyHome(person))
            return false;
        var human = person.human;
        if (human.state == STATE_VEHICLE && !human.vehicle.IsAlive() || human.state == STATE_HOME && !StayMyHome(person)
            || person.hasCell && ((uint)person.cell.xi >= (uint)map_.width || (uint)person.cell.yi >= (uint)map_.height))
            ForceReturn(person);
        if (human.state is STATE_SLLEP or STATE_FOLLOW)
            return true;
        Script(person);
        return human.myHouse != null;
    }

    void Remove(Entity person)
    {
        var human = person.human;
        int charaId = human.dataId;
        bool visitor = human.isTourism();
        ScrClear(person);
        human.animalDataId = -1;
        Destroy(ref human.animalPet);
        Destroy(ref human.auraEffect_);
        Destroy(ref human.vehicle);
        Destroy(ref human.masterEffect_);
        NetTownSystem.Current?.LoseTreasures(person);
        walkers_.Remove(person);
        person.Destroy();
        if (!visitor && TownView.IsMainMode())
            BuildingSystem.AddMoveInReserve(charaId, true);
    }

    static void Destroy(ref Entity? entity)
    {
        if (entity.IsAlive())
            entity.Destroy();
        entity = null;
    }

    void Live(Entity person, bool mayGo)
    {
        bool rests = Rests(person);
        if (!rests)
        {
            PutRight(person);
            if (person.human.state == STATE_SLLEP)
                return;
        }
        try
        {
            if (rests)
                Decide(person, mayGo);
            else
                HumanUpdate(person, mayGo);
        }
        catch (Exception error)
        {
            throw new InvalidOperationException($"{error.Message}\nHumanUpdate:{errLine_}", error);
        }
        if (!rests || !Rests(person))
            Show(person);
    }

    void PutRight(Entity person)
    {
        person.human.Disturb();
        try
        {
            PatchUpdate(person);
        }
        catch (Exception error)
        {
            Log.Info($"resident {person.human.dataId} was not put right", error);
        }
    }

    void Show(Entity person)
    {
        var human = person.human;
        CtrlSebDrawData(person);
        if (frame_ % HighScoreSteps == 0 && TownView.IsMainMode() && !human.isTourism() && parameterHighScore_ != null && HaveMyHome(person))
            RecordHighScores(person, parameterHighScore_);

        if (human.state == STATE_HOME)
            human.On(FLAG_INVISIBLE);
        if (human.Check(FLAG_INVISIBLE) == person.hasInvisible)
            return;
        if (person.hasInvisible)
            person.RemoveInvisible();
        else
            person.AddInvisible();
    }

    static void Hide(Entity person)
    {
        person.human.On(FLAG_INVISIBLE);
        if (!person.hasInvisible)
            person.AddInvisible();
    }

    /// <summary>Puts right what cannot be: people beside their homes, or too many in one.</summary>
    void PatchUpdate(Entity person)
    {
        var human = person.human;
        if (human.isTourism())
        {
            if (TownView.IsMainMode() && human is { returnQueue: 1, scripts.Count: 0, myHouse: { } lodging }
                && VeltaMath.CheckHitRect(person.cell.xi, person.cell.yi, 1, 1, lodging.x, lodging.y, 1, 1))
                human.myHouse = null;
            return;
        }
        var home = GetMyHome(person);
        if (home == null)
            return;
        if (human.state == STATE_SLLEP && home.hasParameter)
            human.state = STATE_NORMAL;
        if (human.state == STATE_HOME && person.hasInvisible)
            KeepAtHome(person, home);
        if (frame_ == OwnersCheckStep && owners_.GetValueOrDefault(home) > (human.IsMarried() ? 2 : 1))
            SettleOwners(person);
    }

    void KeepAtHome(Entity person, Entity home)
    {
        var (x, y) = CellOf(person);
        // Who stands in the very house needs no look at its measures.
        bool moved = MapSystem.GetMapChipBuild(map_, x, y) != home && home.hasMapChipRect && home.mapChipRect is var rect
            && (x < rect.xi || x > rect.xi + rect.width || y < rect.yi || y > rect.yi + rect.height);
        if (moved)
        {
            PutAtEntrance(person, home);
            (x, y) = CellOf(person);
        }
        if (findsWays_ && PathFindingSystem.GetNodeGraph() is { } graph && graph.GetNeighbors(x, y).Count == 0)
            PutAtEntrance(person, home);
        else if (!moved && person.human is { scripts.Count: 0, houseEffectList_.Count: 0 })
            person.human.RestsSince = StandingChips.Stamp; // In order: nothing more to do here until something changes.
    }

    (int X, int Y) CellOf(Entity person) =>
        (Numeric.ToInt(person.position.x + 1) / map_.stepX, Numeric.ToInt(person.position.z + 1) / map_.stepZ);

    static void PutAtEntrance(Entity person, Entity home)
    {
        var map = World.world.map!;
        var entrance = MapSystem.GetEntrancePos(home, false);
        person.human.Disturb();
        person.position.x = entrance.x * map.stepX;
        person.position.z = entrance.y * map.stepZ;
    }

    /// <summary>Nearly every house has room for all who live there: only the others are looked at.</summary>
    void CountOwners()
    {
        owners_.Clear();
        foreach (var person in subset_.Entities)
            if (!person.human.isTourism() && GetMyHome(person) is { } home)
                CollectionsMarshal.GetValueRefOrAddDefault(owners_, home, out _)++;
    }

    /// <summary>A house holds one person or a couple. The best keeps it.</summary>
    static void SettleOwners(Entity person)
    {
        var owners = GetHouseOwnerList(person.human.myHouse!.x, person.human.myHouse.y);
        if (owners.Count <= (person.human.IsMarried() ? 2 : 1))
            return;
        var keeper = owners[0];
        foreach (var owner in owners)
            if ((owner.human.GetChara().charaRank_, GetTotalStatus(owner, false)).CompareTo((keeper.human.GetChara().charaRank_, GetTotalStatus(keeper, false))) > 0)
                keeper = owner;
        int spouse = keeper.human.IsMarried() ? keeper.human.engagement!.human.dataId : -1;
        foreach (var owner in owners)
            if (owner.human.dataId != keeper.human.dataId && owner.human.dataId != spouse)
                owner.human.myHouse = null;
    }

    void HumanUpdate(Entity person, bool mayGo)
    {
        errLine_ = 0;
        var under = MapSystem.GetStanding(map_, person.cell.xi, person.cell.yi);
        errLine_ = 100;
        var human = person.human;
        if (human.state == STATE_FOLLOW)
        {
            // A partner who is gone leads nobody home.
            if (human.IsMarried())
                Accompany(person, human.engagement!);
            else
                ForceReturn(person);
            return;
        }
        errLine_ = 200;
        if (!Arrive(person, under))
            return;
        errLine_ = 300;
        if (human.haveTreasureId >= 0 && !person.hasQueue)
            human.On(FLAG_CARRY);
        else
            human.Off(FLAG_CARRY);
        errLine_ = 400;
        ShowMarks(person);
        errLine_ = 500;
        if (human.state == STATE_NORMAL && !person.hasQueue && human.scripts.Count == 0 && ++human.noneRoute > IdleMax)
            ForceReturn(person);
        errLine_ = 600;
        if (frame_ % RestSteps == 0 && StayMyHome(person))
            Rest(person);
        if (human.houseEffectList_.Count > 0)
            human.houseEffectList_.RemoveWhere(static effect => !effect.IsAlive());
        errLine_ = 800;
        if (human.state == STATE_ON_OFF_VEHICLE)
        {
            person.seb.layer = 0;
            person.seb.id = person.direction.dir + 4;
            human.Off(FLAG_INVISIBLE);
        }
        errLine_ = 900;
        Decide(person, mayGo);
        errLine_ = 1200;
        if (frame_ % ContactSteps == 0 && human.state != STATE_DAMAGE)
            SearchAndCollision(person);
        if (frame_ % AreaSteps == 0)
            EventGoingArea(person);
        errLine_ = 1500;
    }

    /// <summary>What comes to a person by chance.</summary>
    void Decide(Entity person, bool mayGo)
    {
        if (AppData.Random(100) == 0 || Config.DEBUG && isNoTermUpgrade_)
            UpgradeHouse(person);
        if (mayGo)
            GoOut(person);
    }

    static void Accompany(Entity person, Entity spouse)
    {
        var human = person.human;
        person.speed.parent = spouse;
        if (spouse.human.Check(FLAG_INVISIBLE) || spouse.human.state == STATE_VEHICLE || spouse.seb.layer != 0 || spouse.hasInvisible)
            Hide(person);
        else
            human.Off(FLAG_INVISIBLE);
        if (spouse.human.state != STATE_HOME)
            return;
        human.state = STATE_HOME;
        person.position.parent = null;
        person.position.SetOffset(0, 0, 0);
        person.speed.parent = null;
        Hide(person);
        if (person.hasFollow)
            person.RemoveFollow();
    }

    /// <summary>Ends an outing at home or at the lodging. False when nothing else happens to the person.</summary>
    static bool Arrive(Entity person, StandingChip under)
    {
        var human = person.human;
        if (human.isTourism())
        {
            if (under.Chip is { hasMapChipRect: true } chip && human is { returnQueue: 1, myHouse: { } lodging } && chip.mapChipRect is var rect
                && VeltaMath.CheckHitPointRect(lodging.x, lodging.y, rect.xi - 1, rect.yi - 1, rect.width + 1, rect.height + 1))
            {
                NetTownSystem.Current?.CountCatch(person);
                human.myHouse = null;
            }
            return human.myHouse != null;
        }
        if (under.Type == MapChipData.TYPE_HOUSE && human.scripts.Count == 0)
        {
            human.state = STATE_HOME;
            human.returnQueue = 1;
            human.haveTreasureId = -1;
            human.actionCount_ = 0;
            human.noneRoute = 0;
            human.Off(FLAG_CARRY);
            ClearQueue(person);
        }
        return true;
    }

    void ShowMarks(Entity person)
    {
        var human = person.human;
        var world = World.world;
        bool seen = human.state is not (STATE_ON_OFF_VEHICLE or STATE_VEHICLE or STATE_SLLEP) && !human.Check(FLAG_INVISIBLE);
        if (!seen || person.parameter[Param.Aura].value is var aura && aura < AURA_STEP_VALUE)
            Destroy(ref human.auraEffect_);
        else
        {
            int level = Math.Clamp(aura / AURA_STEP_VALUE - 1, 0, 4);
            if (human.auraEffect_.IsAlive())
                human.auraEffect_.seb.layer = level;
            else
            {
                human.auraEffect_ = world.CreateSebImage(person.cell.xi, person.cell.yi, AppData.RSRES_COM, 191, level, 0, -1, 10, -1, false, false);
                if (!human.auraEffect_.hasAnimation)
                    human.auraEffect_.AddAnimation(1, 0, -1, false, false);
                human.auraEffect_.position.parent = person;
            }
        }

        bool master = seen && !human.isTourism() && TownView.IsMainMode() && apdat_.IsPriorityDrawing() && Data.jobData[JobOf(person)].master_;
        if (!master)
            Destroy(ref human.masterEffect_);
        else if (!human.masterEffect_.IsAlive())
        {
            human.masterEffect_ = world.CreateSebImage(person.cell.xi, person.cell.yi, AppData.RSRES_GAME, 193, 0, -1, -1, 11, -1, false, true);
            human.masterEffect_.position.parent = person;
        }
    }

    internal static int JobOf(Entity person) => person.parameter[Param.Job].value;

    /// <summary>A night's sleep: the better the house, the sooner a resident is fit again.</summary>
    static void Rest(Entity person)
    {
        var house = person.human.myHouse!;
        if (MapSystem.GetMapChipBuild(house) is not { hasMapChip: true, hasParameter: true } home || home.mapChip.GetData().type != MapChipData.TYPE_HOUSE
            || home.parameter.paramSet.Get(Param.GoodLive) is not { } goodLive)
            return;
        var energy = person.parameter[Param.Energy];
        int before = energy.value;
        int gain = apdat_.debugHouseHpRecover ? energy.maxValue : Numeric.ToInt(energy.maxValue / 100f * (goodLive.value / 10));
        energy.Add(Math.Max(1, Math.Min(gain, energy.maxValue)));
        if (energy.value != before && energy.rate == 100 && TownView.IsMainMode())
            HelpSites(house, home.mapChip.GetData());
    }

    static readonly List<Entity> helped_ = [];

    static void HelpSites(Vector2D<int> house, MapChipData data)
    {
        const int reach = 2;
        helped_.Clear();
        foreach (var site in ConstructionSystem.GetConstructionList())
            if (site.hasMapChipRect && Data.mapChipData[site.construction.mapChipDataId].constructionType == MapChipData.CONSTRUCTION_TYPE_POINT_PEOPLE
                && site.mapChipRect is var rect && VeltaMath.CheckHitRect(rect.xi - reach, rect.yi - reach, rect.width + 2 * reach, rect.height + 2 * reach,
                    house.x, house.y, data.sizeWidth, data.sizeHeight))
                helped_.Add(site);
        foreach (var site in helped_)
            World.world.CreateMoveEffectObject(house.x, house.y, site.cell.xi, site.cell.yi, AppData.RSRES_GAME, 189, 0, 40);
    }

    /// <summary>A family that has come far enough rebuilds its house.</summary>
    static void UpgradeHouse(Entity person)
    {
        var human = person.human;
        bool married = human.IsMarried();
        if (human.state != STATE_HOME || married && human.engagement!.human.state != STATE_HOME
            || GetMyHome(person) is not { hasMapChipRect: true, hasParameter: true } home)
            return;
        if (FindUpgrade(person, home) is not { } upgrade)
            return;
        var old = home.mapChip.GetData();
        int x = home.mapChipRect.xi;
        int y = home.mapChipRect.yi;
        int dir = MapSystem.GetEntranceDir(home);
        var cells = CellUtil.GetRange(x, y, old.sizeWidth, old.sizeHeight, dir);
        DestructSystem.DestructChip(x, y, dir, old, cells, true, false, 0, false, false, true, true, false);
        ChipPlaceSystem.PlaceChip(x, y, dir, Data.mapChipData[upgrade.afterBuilding], cells, true, false, true, -1, -1, true, ChipPlaceSystem.CONSUME_TYPE_NONE);
        human.state = STATE_SLLEP;
        if (married)
            human.engagement!.human.state = STATE_SLLEP;
        apdat_.FirstExecuteEvent(AppData.EVENT_FIRST_HOME_GROWN, true, x, y);
    }

    static UpgradeBuildingData? FindUpgrade(Entity person, Entity home)
    {
        foreach (var data in Data.upgradeBuildingData)
            if (data != null && data.beforBuilding == home.mapChip.dataId && MayUpgrade(person, home, data))
                return data;
        return null;
    }

    /// <summary>The developer's switch that lets every house grow at once.</summary>
    public static bool isNoTermUpgrade_;

    static bool MayUpgrade(Entity person, Entity home, UpgradeBuildingData data)
    {
        if (Config.DEBUG && isNoTermUpgrade_)
            return true;
        var human = person.human;
        int[] least = data.condParam;
        return person.parameter[Param.PocketMoney].value > least[UpgradeBuildingData.COND_PARAM_SAVING]
            && home.parameter[Param.GoodLive].value > least[UpgradeBuildingData.COND_PARAM_GOOD_LIVE]
            && home.parameter[Param.LandPrices].value > least[UpgradeBuildingData.COND_PARAM_LAND_PRICE]
            && (data.termJob == -1 || JobOf(person) == data.termJob)
            && (data.termAnimal == -1 || !human.animalPet.IsAlive() || human.animalPet.monster.dataId == data.termAnimal)
            && (data.termVehicle == -1 || human.haveVehicle.Contains(data.termVehicle))
            && (!data.Check(UpgradeBuildingData.FLAG_MARRIAGE) || human.IsMarried())
            && (data.termScr.Length == 0 || apdat_.CheckTerm(data.termScr, true));
    }

    void GoOut(Entity person)
    {
        if (!HouseStartEnable(person))
            return;
        var human = person.human;
        if (human.IsMarried() && human.GetChara().gender == CharaData.GENDER_FEMALE && Lib.Hits(20))
            return;
        int rate = human.isTourism() ? 100
            : apdat_.IsNight() ? 0
            : 5 + Math.Clamp(GetStatus(person, CharaData.PARAM_KEY_LEAN, 0, true) / 50, 0, 100);
        if (!Lib.Hits(rate) || !HasTimeForOuting)
            return;
        if (human.BuildingQueue.Count == 0)
            UpdateBuildingQueue(person);
        StartFromHouseIfCanGo(person);
        checkingCanGoSomeWhereCount_++;
    }

    /// <summary>Tells the town of a status that nobody had before.</summary>
    static void RecordHighScores(Entity person, int[] best)
    {
        for (int key = 0; key < PrimaryStatuses; key++)
        {
            int value = GetStatus(person, key, 0, true);
            if (value <= best[key])
                continue;
            int news = 0;
            foreach (int step in Define.PARAMETER_NEWS_VALUE)
                if (step <= value)
                    news = step;
            if (news > best[key])
                apdat_.Push(SubForm.MakeNewsEvent(person.human.GetChara(), null, SubForm.NEWS_EVENT_TYPE_HIGH_PARAM, key, news, null, null));
            best[key] = value;
        }
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil2.WriteIntArray(stream, parameterHighScore_, 4);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        parameterHighScore_ = StreamUtil2.ReadIntArray(stream, 4);
    }
}
