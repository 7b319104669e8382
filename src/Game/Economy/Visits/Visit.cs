namespace Town;

/// <summary>
/// A visit of one person, or of a couple, to a building: what it costs or earns, what it brings, and where the person goes then.
/// Money and points are carried by the effects that show them. There are some in every step, so it lives on the stack.
/// </summary>
partial struct Visit
{
    const int BalloonFrames = 20;
    const int PopUpFrames = 80;

    readonly Entity person_, building_;
    readonly HumanComponent human_;
    readonly MapChipData chip_;
    readonly BuildingData data_;
    readonly int x_, y_;
    readonly bool couple_, visitor_, office_;

    int stay_;

    /// <summary>When the next gain may show.</summary>
    int delay_;

    bool student_, partTime_, cannotPay_;

    /// <summary>A dream place was reached.</summary>
    bool dream_;

    /// <summary>Something came of the visit.</summary>
    bool eventful_;

    bool foundTreasure_;

    /// <summary>The person has come to meet others, and is not served.</summary>
    bool isGathering_;

    public Visit(Entity person, Entity building)
    {
        person_ = person;
        building_ = building;
        human_ = person.human;
        chip_ = building.mapChip.GetData();
        data_ = chip_.getBuildingData()!;
        x_ = person.queue.queueXi_;
        y_ = person.queue.queueYi_;
        couple_ = human_.IsMarried() && human_.engagement!.human.state == HumanSystem.STATE_FOLLOW;
        visitor_ = human_.isTourism();
        office_ = chip_.type == MapChipData.TYPE_OFFICE;
    }

    /// <summary>Whether the person has searched a way to its next goal.</summary>
    public bool HasSearchedGoal { get; private set; }

    static AppData Game => AppData.GetInstance();

    public void Run()
    {
        bool served = data_.actionType == BuildingData.ACTION_TYPE_NORMAL;
        if (served)
        {
            Enter();
            Pay();
            if (!visitor_ && !partTime_)
                eventful_ = dream_ = FindDream(human_, chip_.id);
            delay_ = stay_ + 25;
            if (TownView.IsNetMode())
                GainInNetTown();
            else if (!visitor_ && !partTime_)
                Gain();
            if (!cannotPay_ && !isGathering_)
                Serve();
        }
        Record();
        if (served)
            MoveOn();
        if (cannotPay_)
            TurnAway();
    }

    /// <summary>Marks the dreams that end at a kind of building; the house tells of them. True when there was one.</summary>
    public static bool FindDream(HumanComponent human, int chipId)
    {
        bool found = false;
        int[] places = human.GetChara().dreamPlace;
        bool[]? finished = human.dreamFinishPlace;
        for (int i = 0; i < places.Length && i < human.dreamFinishPlaceStack.Length; i++)
        {
            if (places[i] != chipId || human.dreamFinishPlaceStack[i] || finished != null && i < finished.Length && finished[i])
                continue;
            found = human.dreamFinishPlaceStack[i] = true;
        }
        return found;
    }

    static int Value(Entity entity, int parameter) => entity.hasParameter ? entity.parameter.paramSet.Get(parameter)?.value ?? 0 : 0;

    static void Count(Entity entity, int parameter)
    {
        if (entity.hasParameter)
            entity.parameter.paramSet.Get(parameter)?.Add(1);
    }

    void Show(int type, int x, int y, int value, int value2 = 0, int kind = 0, int wait = 0) =>
        QueueSystem.CreateTownEffect(x_ + x, y_ + y, type, value, value2, kind, wait, person_, building_, couple_);

    void Say(long pattern) => human_.AddCommandFukidashi(FukidashiData.GetRandomFukidashiId(pattern), BalloonFrames, false);

    void Enter()
    {
        if (data_.productionType == BuildingData.PRODUCTION_TYPE_IN_DOOR)
            human_.AddCommandFlagOn(HumanSystem.FLAG_INVISIBLE, false);
        int level = building_.hasOwnerPlayer ? Value(building_, Param.Level) : chip_.level_;
        stay_ = office_
            ? MapChipData.GetVisitTimeOffice(chip_.id, HumanSystem.GetStatus(person_, CharaData.PARAM_KEY_LEAN, 0, true))
            : MapChipData.GetVisitTime(chip_.id, level);
        human_.AddCommandWait(stay_, 0, false);
        human_.AddCommandQueueRemove(false);
        human_.AddCommandFlagOff(HumanSystem.FLAG_INVISIBLE, false);
        human_.actionCount_++;
        if (TownView.IsNetMode() && !building_.building.isDoneNetCalc)
        {
            LandParameterSystem.OnCheckChip(building_);
            building_.building.DoneNetCalc();
        }
    }

    /// <summary>Shows the person at work, at school or at the window.</summary>
    void Serve()
    {
        if (data_.productionType == BuildingData.PRODUCTION_TYPE_IN_DOOR)
        {
            if (student_ && !visitor_ && !partTime_ && data_.Check(BuildingData.FLAG_EVOLUTION_POINT))
                Show(QueueSystem.EFFECT_STUDYING, -1, -1, human_.dataId, stay_);
            else if (!office_)
                ShowAtWindow();
            else if (!student_)
                Show(QueueSystem.EFFECT_WORKING, -1, -1, human_.dataId, stay_);
        }
        person_.direction.dir = Direction.DOWN;
        person_.queue.queueType_ = QueueSystem.QUEUETYPE_ACTION;
        if (TownView.IsMainMode() && chip_.type == MapChipData.TYPE_BUILDING && building_.hasMapChipRect)
            HelpSites(building_.mapChipRect);
    }

    void ShowAtWindow()
    {
        const int frame = 82, face = 2, faceLayer = 3;
        World.world.CreateSebImage(x_ - 1, y_ - 1, AppData.RSRES_GAME2, frame, 0, -1, -1, -1001, stay_, false, false).MakePassing();
        World.world.CreateSebImage(x_ - 1, y_ - 1, AppData.RSRES_CHARA2, face, 0, faceLayer, human_.frontImgIds[0], -1000, stay_, false, false).MakePassing();
    }

    /// <summary>Sites that grow by the trade around them get their share.</summary>
    void HelpSites(MapChipRectComponent shop)
    {
        const int reach = 2;
        foreach (var site in ConstructionSystem.GetConstructionList())
            if (site.hasMapChipRect && Data.mapChipData[site.construction.mapChipDataId].constructionType == MapChipData.CONSTRUCTION_TYPE_POINT_SHOP
                && site.mapChipRect is var rect && VeltaMath.CheckHitRect(rect.xi - reach, rect.yi - reach, rect.width + 2 * reach, rect.height + 2 * reach,
                    shop.xi, shop.yi, shop.width, shop.height))
                World.world.CreateMoveEffectObject(x_, y_, rect.xi, rect.yi, AppData.RSRES_GAME, 189, 2, 40);
    }

    void TurnAway()
    {
        if (TownView.IsNetMode())
            LeaveNetTown();
        else
            human_.AddCommandReturnQueue(true);
        human_.AddCommandFukidashi(FukidashiData.ID_OKANE, BalloonFrames, true);
    }
}
