namespace Town;

// The clock of the town, and what the end of a month and of a year brings.
public sealed partial class GameForm
{
    const int SecondsPerMonth = 86_400;
    const int MonthsPerYear = 12;
    const int HouseIncomeMonth = 2;
    const int LandPriceMonth = 9;
    const int FriendLandPriceYears = 4;
    const int LargeChip = 8;

    int oldHour_;

    /// <summary>One step of the clock.</summary>
    /// <param name="frameCount">The step within the frame, from 0.</param>
    public void ProgressTime(int add, int frameCount)
    {
        if (frameCount == 0)
            apdat_.SetSysSaveL(AppData.SYSSAVEL_PLAY_TIME_FRAME, apdat_.GetPlayTimeFrame() + 1);
        errLine_ = 1000;
        int year = apdat_.GetYear(), month = apdat_.GetMonth(), hour = apdat_.GetHour();
        if (month == MonthsPerYear - 1 && hour == 23 && oldHour_ != 23)
            apdat_.SetAutoSave();
        else if (hour == 1 && oldHour_ != 1 && IsMainMode())
            ChangeSeason(year, month);
        oldHour_ = hour;
        errLine_ = 1010;
        apdat_.AddGameTime(add);
        apdat_.UpdateStamina();
        if (IsMainMode())
            CountVisit(add);
        while (apdat_.GetGameTime() >= SecondsPerMonth)
            EndMonth(year, month + 1);
        errLine_ = 1020;
    }

    /// <summary>The season changes with the first morning of its first month, unless the player keeps the pictures as they are.</summary>
    void ChangeSeason(int year, int month)
    {
        int season = SeasonSystem.GetSeasonNum(year, month), mode = apdat_.GetSysSaveI(AppData.SYSSAVEI_SEASON_IMG);
        if (mode != AppData.SEASON_IMG_FIXED && season != SeasonSystem.GetCurrentSeasonResource() && World.world.HasSystem(typeof(SeasonSystem)))
            World.world.GetSystem<SeasonSystem>().ChangeResourceManager(season, mode);
    }

    /// <summary>An angel or devil goes again when the time of the visit is over.</summary>
    void CountVisit(int add)
    {
        int visitor = apdat_.GetSaveI(AppData.SAVEI_HAPPENING_CHARA);
        if (visitor == -1)
            return;
        int rest = apdat_.GetSaveI(AppData.SAVEI_HAPPENING_CHARA_TIME) - add;
        apdat_.SetSaveI(AppData.SAVEI_HAPPENING_CHARA_TIME, rest);
        if (rest >= 0)
            return;
        if (World.world.GetEntitySafety(apdat_.GetSaveL(AppData.SAVEL_HAPPENING_CHARA_ENT_ID)) is { } entity)
        {
            if (GetCatchHuman() == entity)
                SetCatchHuman(null);
            World.world.DestroyEntity(entity);
        }
        // The visit ends here and not with the farewell: nothing can keep the visitor in the town.
        apdat_.SetSaveL(AppData.SAVEL_HAPPENING_CHARA_ENT_ID, -1);
        apdat_.SetSaveI(AppData.SAVEI_HAPPENING_CHARA, -1);
        apdat_.SetSaveI(AppData.SAVEI_HAPPENING_CHARA_TIME, 0);
        Show(SubForm.MakeReturnHappeningChara(visitor));
    }

    /// <param name="year">The year that the month belonged to.</param>
    /// <param name="month">The new month; 12 begins a year.</param>
    void EndMonth(int year, int month)
    {
        apdat_.AddGameTime(-SecondsPerMonth);
        apdat_.SetMonth(month);
        HumanSystem.ClearGoneListAll();
        if (IsNetMode())
            return;
        bool yearEnds = month >= MonthsPerYear;
        TellProfit();
        if (World.world.HasSystem(typeof(TownEventSystem)))
            World.world.GetSystem<TownEventSystem>().UpdateTownProject(true);
        if (month - 1 == HouseIncomeMonth)
            ReportHouses();
        errLine_ = 1011;
        if (month == LandPriceMonth)
            ReportLandPrices(year);
        var report = yearEnds ? EndYear() : null;
        BuildingSystem.UpdateProfit(yearEnds, true, apdat_.IsDrawingInfo());
        // The year closes with the money that the report names; its bonus belongs to the new one.
        report?.Book();
        apdat_.SetAutoSave();
    }

    void TellProfit()
    {
        long income = 0;
        foreach (var building in BuildingSystem.GetBuildingList())
            if (building.hasParameter)
                income += building.parameter.paramSet.Get(Param.MonthlyProfit)?.value ?? 0;
        int expenses = World.world.GetSystem<BuildingSystem>().GetSumExpenses();
        long profit = income - expenses;
        PopUpSystem.Announce(LT("今月の利益は<0><1>でした。", $"{(profit < 1 ? "<co=f02020>" : "<co=2020f0>+")}\t{YEN(profit)}</co>"));
        // What else was earned is lost: the player should know why, and what helps.
        bool isFull = apdat_.GetMoney() >= apdat_.GetMoneyMax();
        apdat_.SubMoney(expenses, true);
        PopUpSystem.Announce(LT("維持費として<co=f02020><0></co>引かれました。", YEN(expenses)));
        if (isFull)
            PopUpSystem.Announce(LT("お金が満杯です。ランクが上がると増やせます。"));
        else if (Enumerable.Range(0, AppData.STUDY_POINT_LIST.Length).All(kind => apdat_.GetStudyPoint(kind) >= apdat_.GetStudyPointMax(kind)))
            PopUpSystem.Announce(LT("ポイントが満杯です。研究や製造に使えます。"));
    }

    void ReportHouses()
    {
        ExecuteFirstOr(6, 8);
        foreach (var building in BuildingSystem.GetBuildingList())
        {
            if (building.mapChip.GetData()?.type != MapChipData.TYPE_HOUSE)
                continue;
            var rent = RentStatement.Write();
            rent.Collect();
            Show(SubForm.MakeHouseIncome(rent));
            ExecuteFirstOr(7, 9);
            return;
        }
        apdat_.ExecEvent(10);
    }

    void ExecuteFirstOr(int first, int later, string arg = "") =>
        apdat_.ExecEvent(apdat_.IsFirstExecEvent(first) ? first : later, null, arg, null);

    void ReportLandPrices(int year)
    {
        ValueLargeBuildings();
        if (SubForm.GetTopLandPriceBuild() is not { } dearest)
        {
            apdat_.ExecEvent(15);
            return;
        }
        // Friends are compared by the server: without it the town enters its usual ranking.
        if ((year + 1) % FriendLandPriceYears == 0 && GameNetwork.IsLoggedIn && WindowKinds.Exists(SubForm.TYPE_FRIEND_LAND_PRICE_RANKING))
        {
            apdat_.ExecEvent(123);
            Show(SubForm.MakeFriendLandPriceRanking());
            apdat_.ExecEvent(124);
            return;
        }
        var result = LandPriceResult.Enter(dearest);
        ExecuteFirstOr(11, 13, $"{dearest.mapChip.GetData().name}\t{result.Price}");
        Show(SubForm.MakeLandPrices(result));
        ExecuteFirstOr(12, 14);
    }

    /// <summary>So that they are compared by what their land is worth now.</summary>
    static void ValueLargeBuildings()
    {
        var large = new List<Entity>();
        foreach (var building in BuildingSystem.GetBuildingList())
            if (building.mapChip.GetData() is { } data && (data.sizeWidth >= LargeChip || data.sizeHeight >= LargeChip))
                large.Add(building);
        var land = World.world.GetSystem<LandParameterSystem>();
        land.CheckPlaceMapChips(large);
        land.Update(0);
    }

    /// <summary>Shows the reports of the year, one below the other: the first is seen first.</summary>
    /// <returns>The year's report. It is booked when the accounts are closed.</returns>
    YearReport EndYear()
    {
        apdat_.SetMonth(0);
        apdat_.AddYear(1);
        int week = GameNetwork.GetWeekNumber();
        CheckWeekRanking();
        apdat_.ExecEvent(27);
        var report = YearReport.Write();
        Show(SubForm.MakeYearRanking(report));
        Show(SubForm.MakeWeekFriendRanking(1, week));
        apdat_.ExecEvent(28);
        Show(SubForm.MakeGraphChart());
        apdat_.SetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK, 1);
        apdat_.SetSaveI(AppData.SAVEI_GIVE_UP_PRODUCTION, 0);
        return report;
    }
}
