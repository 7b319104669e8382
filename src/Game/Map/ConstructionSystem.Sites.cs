namespace Town;

public partial class ConstructionSystem
{
    public const int STEP_MAX = 5;

    const int SiteChip = 13;
    const int FirstConstructionEvent = AppData.EVENT_INVAITE_CONSTRUCTION_FIRST;
    const long RecalcLimitTime = 1_209_600; // 14 days

    const int WorkerSprite = 106;
    const int WallSprite = 107;
    const int GreetingSprite = 108;
    const int BalloonSprite = 112;
    const int SignSprite = 113;

    static Subset? subset_;
    static World? subsetWorld_;

    readonly List<Entity> sites_ = [];
    int loopCounter_;

    static Subset Sites
    {
        get
        {
            if (subset_ == null || subsetWorld_ != World.world)
            {
                subsetWorld_ = World.world;
                subset_ = subsetWorld_.GetSubSet(Filter.And(ComponentType.Cell, ComponentType.Seb, ComponentType.Construction, ComponentType.MapChipRect));
            }
            return subset_;
        }
    }

    /// <summary>All sites of the town. Walk a copy where one may be finished.</summary>
    public static HashSet<Entity> GetConstructionList() => Sites.entities;

    /// <summary>How many buildings of a kind are under construction.</summary>
    public static int GetBuildNum(int buildId)
    {
        int count = 0;
        foreach (var site in Sites.entities)
            if (site.construction.mapChipDataId == buildId)
                count++;
        return count;
    }

    /// <summary>The chip that stands for a kind until it is built.</summary>
    public static int GetConstructionChipId(int chipid)
    {
        int type = Data.mapChipData[chipid].constructionType;
        if (type is MapChipData.CONSTRUCTION_TYPE_BUILD or MapChipData.CONSTRUCTION_TYPE_TREE)
            foreach (var data in Data.mapChipData)
                if (data is { type: MapChipData.TYPE_CONSTRUCTION } && data.constructionType == type)
                    return data.id;
        return SiteChip;
    }

    /// <summary>Whether a kind is built from what residents, nature or shops bring along, not by time.</summary>
    public static bool IsPointConstruction(MapChipData chip) =>
        chip.constructionType is MapChipData.CONSTRUCTION_TYPE_POINT_PEOPLE or MapChipData.CONSTRUCTION_TYPE_POINT_NATURE or MapChipData.CONSTRUCTION_TYPE_POINT_SHOP;

    /// <summary>The seconds, or the points, that a building takes.</summary>
    public static long GetDuration(MapChipData chip)
    {
        long term = chip.getBuildingData()?.GetBuildTerm(chip.level_) ?? 0;
        term = Math.Max(1, term - term * SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_BUILDING_TIME) / 100);
        return apdat_.IsEnabledGoldPass() ? Math.Max(1, term - term * 50 / 100) : term;
    }

    /// <summary>For developers: what takes time is finished in 15 seconds.</summary>
    public static void debugConstructionTime()
    {
        foreach (var site in GetConstructionList())
            if (site.construction.buildType == ConstructionComponent.CONSTRUCTION_BUILD_TYPE_TIME)
                site.construction.endValue = apdat_.GetTime() + 15;
    }

    /// <summary>Lets a site be finished in the next step. False when there is none, or nothing is left to do.</summary>
    public static bool ConstructionTimeDone(int x, int y)
    {
        if (MapSystem.GetMapChip(x, y, false)?.construction is not { } site)
            return false;
        if (site.buildType == ConstructionComponent.CONSTRUCTION_BUILD_TYPE_TIME && site.GetRestTime() >= 1)
            site.endValue = apdat_.GetTime();
        else if (site.buildType == ConstructionComponent.CONSTRUCTION_BUILD_TYPE_POINT && site.GetRestPoint() >= 1)
            site.passingValue = site.endValue;
        else
            return false;
        return true;
    }

    public void Init(World world) => world.AddEventHandler<TouchEvent>(EventType.ButtonTouch, OnButtonTouch);

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public void Update(int frameCount)
    {
        if (dialog_ is { } dialog)
        {
            if (frameCount > 0)
                return;
            dialog_ = null;
            Answer(dialog);
            return;
        }
        loopCounter_ = (loopCounter_ + 1) % int.MaxValue;
        if (loopCounter_ < 2)
            return;
        crrent_ = null;
        // A finished building may start events that change the sites.
        sites_.AddRange(Sites.entities);
        foreach (var site in sites_)
            if (site.IsAlive() && site.construction is { } construction && Run(site, construction))
            {
                Finish(site, construction);
                // At once: what is finished in the same step makes a district only with neighbours that are no sites any more.
                site.RemoveConstruction();
            }
        sites_.Clear();
    }

    /// <summary>A step of a site; true when the building is ready.</summary>
    static bool Run(Entity site, ConstructionComponent construction)
    {
        construction.prodctionFrame++;
        long now = apdat_.GetTime();
        int stage = Stage(construction, now);
        int before = Stage(construction, now - 1);
        var data = construction.GetData();
        if (construction.endValue - now > RecalcLimitTime && !IsPointConstruction(data))
        {
            // The clock has been set back.
            construction.startValue = now;
            construction.endValue = now + GetDuration(data);
        }
        Show(site, data, stage, before);
        return construction.buildType switch
        {
            ConstructionComponent.CONSTRUCTION_BUILD_TYPE_TIME => now >= construction.endValue,
            ConstructionComponent.CONSTRUCTION_BUILD_TYPE_POINT => construction.passingValue >= construction.endValue,
            _ => false,
        };
    }

    static int Stage(ConstructionComponent construction, long now)
    {
        long percent = Math.Clamp(Numeric.Div((now - construction.startValue) * 100, construction.endValue - construction.startValue), 0, 100);
        return Math.Min((int)percent / 20, STEP_MAX - 1);
    }

    static void Show(Entity site, MapChipData data, int stage, int before)
    {
        var cell = site.cell;
        for (int i = 0; i < cell.children.Count; i++)
            if (cell.children[i] is var child && child.IsAlive() && child.seb is { res: AppData.RSRES_GAME, id: WallSprite } wall)
                wall.frame = stage;
        if (cell.SearchChildImageIcon(apdat_.GetResourceManagerID(data.res), data.seb) is { hasColor: true } shape)
            shape.color.a = apdat_.IsPriorityDrawing() ? 128 : 255;

        if (cell.SearchChildImageIcon(AppData.RSRES_GAME, GreetingSprite) is { } greeting)
        {
            if (greeting.seb.totalFrame >= (SpritePart.FindSeb(apdat_.GetResourceManager(AppData.RSRES_GAME), GreetingSprite)?.GetMaxFrame() ?? 0))
                CellSystem.DestroyChild(site, greeting);
            return;
        }
        if (cell.SearchChildImageIcon(AppData.RSRES_GAME, WorkerSprite) is not { } worker)
            return;
        if (worker.hasInvisible)
        {
            worker.RemoveInvisible();
            worker.animation.AnimationPlay();
        }
        if (stage != before)
            worker.seb.ResetFrame();
        worker.animation.startSebFrame = worker.seb.totalFrame < 20 ? 0 : 20;
        var map = World.world.map!;
        worker.position.SetOffset(-map.sizeW / 4, 0, -map.sizeH / 2 - 7 * stage - 4);
    }

    static void Finish(Entity site, ConstructionComponent construction)
    {
        var data = construction.GetData();
        int xi = site.mapChipRect.xi;
        int yi = site.mapChipRect.yi;
        int w = site.mapChipRect.width;
        int h = site.mapChipRect.height;
        for (int i = 0; i < (construction.oldMapChipDataIds?.Count ?? 0) && i < construction.range.Count; i++)
        {
            var cell = construction.range[i];
            Place(cell.x, cell.y, Data.mapChipData[BUILD_BASE_GROUND_ID], [cell]);
        }
        Place(xi, yi, data, construction.range);
        Celebrate(data, xi, yi, w, h);

        var building = MapSystem.GetMapChipBuild(xi, yi);
        if (!TownView.IsNetMode() && data.getBuildingData() is { } record)
        {
            if (!record.newOpen_ && data.type == MapChipData.TYPE_BUILDING && building != null && record.buyPriceMax != 0)
                apdat_.Push(SubForm.MakeShopNewOpen(building));
            record.newOpen_ = true;
        }
        if (apdat_.IsFirstExecEvent(FirstConstructionEvent))
            apdat_.ExecEvent(FirstConstructionEvent);
        if (apdat_.GetAutoSaveLevel() == 0)
            apdat_.SetAutoSave();
        // A new building joins its kind in a running rise of the level.
        if (building != null && LevelingSystem.LevelingChipTagetTime(data.id) is >= 1 and var finish)
            LevelingSystem.SetLeveling(building, finish);

        void Place(int x, int y, MapChipData chip, List<Vector2D<int>> range) => ChipPlaceSystem.PlaceChip(x, y, construction.dir, chip, range, false, true, true,
            construction.overrideUnitWidth, construction.overrideUnitHeight, false, ChipPlaceSystem.CONSUME_TYPE_NONE);
    }

    /// <summary>Balloons rise and a sign tells of the opening.</summary>
    static void Celebrate(MapChipData data, int xi, int yi, int w, int h)
    {
        var world = World.world;
        var map = world.map!;
        for (int count = AppData.Random(8) + 5; count > 0; count--)
        {
            int speed = AppData.Random(2) + 1;
            var balloon = world.CreateSebImage(xi, yi, AppData.RSRES_GAME, BalloonSprite, 0, AppData.Random(4), -1, 10, speed * 19 - 1, true, false);
            balloon.AddAnimation(speed, 0, -1, false, false);
            balloon.position.SetOffset(-AppData.Random(map.sizeW / 2 * w), 0, -AppData.Random(map.sizeH * h));
        }
        var sign = world.CreateSebImage(xi - 1, yi - 1, AppData.RSRES_GAME, SignSprite, data.type == MapChipData.TYPE_BUILDING ? 0 : 1, -1, -1, 9, -1, true, false)
            .AddModifyAnimation(ModifyAnimationComponent.Type.FadeShift, 0, 0, 0, 1, 1, 0, 0, 41, 0, true);
        if (data.type == MapChipData.TYPE_HOUSE && HumanSystem.GetHouseOwner(xi, yi) is { } owner)
            owner.human.AddHouseEffect(sign);
    }
}
