namespace Town;

/// <summary>What each kind of condition measures or tests. A kind without an entry never holds.</summary>
static class EventConditions
{
    public delegate bool Test(AppData game, ScriptLine line, long[] progress);

    const int KindEnd = 87;

    static readonly Test?[] Tests = Make();

    public static Test? Find(int kind) => (uint)kind < KindEnd ? Tests[kind] : null;

    static Test?[] Make()
    {
        var tests = new Test?[KindEnd];

        // Time.
        tests[0] = Value(g => g.GetYear() + 1);
        tests[1] = Value(g => g.GetMonth() + 1);
        tests[2] = Value(g => g.GetGameTime() / 3600);
        tests[3] = Value(g => g.GetRealYear());
        tests[4] = Value(g => g.GetRealMonth());
        tests[5] = Value(g => g.GetRealDay());
        tests[6] = (g, line, _) => line[1] == AppData.EVERYDAY || line[1] == g.GetRealDayOfWeek();
        tests[7] = Value(g => g.GetPlayTimeSecond() / 60);
        tests[82] = Value(g => (g.GetTimeMillis() - g.GetSysSaveL(AppData.SYSSAVEL_FIRST_BOOT_TIME_MILLIS)) / 1000);

        // What the player has.
        tests[8] = Value(g => g.GetMoney());
        tests[9] = Value(g => g.GetCoin());
        tests[10] = ValueOf((g, line) => g.GetStudyPoint(StudyKind(line)));
        tests[35] = Value(_ => Found(Data.itemData));
        tests[36] = ValueOf((_, line) => line.Row(1, Data.itemData).stock_);
        tests[69] = Value(g => g.GetNetTicket());
        tests[75] = Value(g => g.GetVeltaPoint());
        tests[84] = Value(g => g.GetDegreeRank());

        // The town.
        tests[15] = Value(_ => BuildingSystem.noWayCount_);
        tests[16] = InTown((g, line, progress) => AppData.Compare(CountChips(g, line), line[2], line[3], progress));
        tests[17] = InTown(Value(g => g.Census.CountTypes(MapChipData.TYPE_BUILDING, MapChipData.TYPE_HOUSE, MapChipData.TYPE_OFFICE)));
        tests[18] = SaveValue(AppData.SAVEI_TOWN_RANK);
        tests[19] = InTown(Value(_ => Count(Data.groupAreaData, area => area.isComplate && !area.Check(GroupAreaData.FLAG_FIRST_OPEN))));
        tests[20] = InTown((_, line, _) => line.Row(1, Data.groupAreaData).isComplate);
        tests[29] = Value(_ => Found(Data.combinationData));
        tests[30] = Value(_ => LandParameterSystem.GetExsitCombinationIds().Length);
        tests[31] = InTown((_, line, _) => LandParameterSystem.GetExsitCombination(line[1]));
        tests[39] = InTown((g, line, _) => StandSideBySide(g.buildingList_!, line[1], line[2]));
        tests[41] = Value(g => Highest(g.buildingList_, entity => Param(entity, Town.Param.LandPrices)));
        tests[42] = Value(g => Highest(g.buildingList_, MapChipData.TYPE_TOURISM_PORTS, Town.Param.Popularity));
        tests[43] = Value(g => Highest(g.buildingList_, MapChipData.TYPE_HOUSE, Town.Param.GoodLive));
        tests[44] = Value(g => Highest(g.buildingList_, entity => Param(entity, Town.Param.BuyPrice) + BuildingSystem.CalcAddProductPrice(entity)));
        tests[56] = InTown(Value(_ => AreaGroupSystem.GetDestructObstacleTotalCount() + AreaGroupSystem.GetDestructBigObstacleTotalCount()));
        tests[57] = InTown(Value(_ => Highest(Data.mapChipData,
            chip => chip.type is MapChipData.TYPE_BUILDING or MapChipData.TYPE_HOUSE or MapChipData.TYPE_OFFICE ? chip.level_ : 0)));

        // Residents.
        tests[12] = Value(_ => HumanSystem.CountResidents());
        tests[13] = InTown((g, line, _) => g.Census.HasCharacter(line[1]));
        tests[33] = InTown((g, line, _) => g.Census.HasJob(line[1]));
        tests[40] = Value(_ => Highest(HumanSystem.GetHumanList(), human => Param(human, Town.Param.PocketMoney)));
        tests[61] = OfResidents(static human => human.human.getTreasureList.Count);
        tests[62] = OfResidents(static human => human.human.DreamCompleted() ? 1 : 0);
        tests[63] = OfResidents(static human => human.human.DreamClearCount());
        tests[80] = SaveValue(AppData.SAVEI_MARRIAGE_COUNT);
        tests[81] = SaveValue(AppData.SAVEI_EVOLUTION_COUNT);
        tests[86] = InTown((_, line, _) => line[1] is var evolution && HumanSystem.EnumerateHumans().Any(human => human.human.GetChara().evolution_ == evolution));

        // What was found and done.
        tests[11] = (_, line, _) => line[1] is var id && (uint)id < (uint)Data.eventData.Length && line.Row(1, Data.eventData).isExecuted;
        tests[21] = Value(_ => Count(Data.trophyData, trophy => trophy.complate_));
        tests[22] = (_, line, _) => line.Row(1, Data.trophyData).complate_;
        tests[23] = SaveValue(AppData.SAVEI_MISSION_CLEAR_COUNT);
        tests[24] = Value(_ => Sum(Data.townEventData, project => project.exeNum_));
        tests[25] = Value(_ => Found(Data.vehicleData));
        tests[26] = (_, line, _) => line.Row(1, Data.vehicleData).isFound;
        tests[27] = Value(_ => Found(Data.animalData));
        tests[28] = (_, line, _) => line.Row(1, Data.animalData).isFound;
        tests[32] = Value(_ => Found(Data.jobData));
        tests[58] = Value(_ => Highest(Data.jobData, job => job.level_));
        tests[60] = Value(_ => Sum(Data.jobData, job => job.jobChengeCount_));
        tests[71] = (_, line, _) => line.Row(1, Data.contestData).IsClearContest;
        tests[72] = Value(_ => Count(Data.contestData, contest => contest.IsClearContest));

        // Other players.
        tests[34] = SaveValue(AppData.SAVEI_LAND_PRICE_RANKING);
        tests[37] = (g, line, progress) => FriendData.GetInstance()?.friendList_ is { } friends
            && AppData.Compare(friends.Count, line[1], line[2], progress);
        tests[38] = Value(g => g.GetSysSaveI(AppData.SYSSAVEI_NET_TOWN_CLEAR));
        tests[65] = InNetTown(() => GameNetwork.eventData?.point);
        tests[66] = InNetTown(() => GameNetwork.evMapData?.point);
        tests[74] = SaveValue(AppData.SAVEI_TOWN_BATTLE_DEFEATED_COUNT);
        tests[83] = SaveValue(AppData.SAVEI_FRIEND_LAND_PRICE_PREV_ORDER);
        tests[85] = SaveValue(AppData.SAVEI_PVP_ATK_WIN_COUNT);
        return tests;
    }

    /// <summary>Compares a value with the first argument by the operator in the second.</summary>
    static Test Value(Func<AppData, long> measure) =>
        (game, line, progress) => AppData.Compare(measure(game), line[1], line[2], progress);

    static Test SaveValue(int slot) => Value(game => game.GetSaveI(slot));

    /// <summary>The first argument names what is measured; target and operator follow it.</summary>
    static Test ValueOf(Func<AppData, ScriptLine, long> measure) =>
        (game, line, progress) => AppData.Compare(measure(game, line), line[2], line[3], progress);

    /// <summary>Does not hold while the town is not looked at, or has no buildings.</summary>
    static Test InTown(Test test) => (game, line, progress) => game.buildingList_ != null && test(game, line, progress);

    /// <summary>A sum over all residents. Does not hold while there are none.</summary>
    static Test OfResidents(Func<Entity, int> measure) => (_, line, progress) =>
    {
        long sum = 0;
        bool any = false;
        foreach (var human in HumanSystem.GetHumanListAll())
            if (!human.human.isTourism())
            {
                any = true;
                sum += measure(human);
            }
        return any && AppData.Compare(sum, line[1], line[2], progress);
    };

    static Test InNetTown(Func<int?> point) => (_, line, progress) =>
        TownView.IsNetMode() && AppData.Compare((point() ?? 0) + (long)NetTownSystem.GetNetPoint(), line[1], line[2], progress);

    static int StudyKind(ScriptLine line) => (uint)line[1] < (uint)AppData.STUDY_POINT_LIST.Length
        ? line[1]
        : throw new ScriptDataException($"{line[1]} is no kind of study point");

    /// <summary>Plants are counted among the nature of the town, all else among its buildings.</summary>
    static long CountChips(AppData game, ScriptLine line)
    {
        if (line.Row(1, Data.mapChipData).type != MapChipData.TYPE_PLANT)
            return game.Census.CountChips(line[1]);
        game.buildingList_ = BuildingSystem.GetNatureList();
        return game.Census.CountPlants(line[1]);
    }

    static bool StandSideBySide(HashSet<Entity> buildings, int chipA, int chipB)
    {
        var a = new List<int[]>();
        var b = new List<int[]>();
        foreach (var entity in buildings)
        {
            int chip = entity.mapChip.dataId;
            if (chip != chipA && chip != chipB)
                continue;
            var place = entity.mapChipRect;
            (chip == chipA ? a : b).Add([place.xi, place.yi, place.width, place.height]);
        }
        // Edges and corners that meet count too.
        return a.Exists(one => b.Exists(other => VeltaMath.CheckHitRect(one, other)));
    }

    static int Param(Entity entity, int id) => entity.hasParameter ? entity.parameter[id].value : 0;

    static long Highest(HashSet<Entity>? entities, int type, int param) =>
        Highest(entities, entity => entity.mapChip.data.type == type ? Param(entity, param) : 0);

    /// <summary>The highest value above 0.</summary>
    static long Highest<T>(IEnumerable<T?>? list, Func<T, int> value) where T : class
    {
        int highest = 0;
        foreach (T? element in list ?? [])
            if (element != null)
                highest = Math.Max(highest, value(element));
        return highest;
    }

    static long Found(BaseData?[]? table) => Count(table, record => record.isFound);

    static long Count<T>(T?[]? table, Func<T, bool> test) where T : class
    {
        int count = 0;
        foreach (T? record in table ?? [])
            if (record != null && test(record))
                count++;
        return count;
    }

    static long Sum<T>(T?[]? table, Func<T, int> value) where T : class
    {
        long sum = 0;
        foreach (T? record in table ?? [])
            if (record != null)
                sum += value(record);
        return sum;
    }
}
