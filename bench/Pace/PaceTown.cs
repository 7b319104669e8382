using ContentBuilder.Maps;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>A new town as players get it, without a window. Windows are answered as a player would and cost the time that reading them takes.</summary>
sealed class PaceTown : BenchTown
{
    const int ReportSeconds = 15, LastMonth = 11;

    public PaceTown(int seed) : base(seed)
    {
        Begin();
        Game.SetSysSaveI(AppData.SYSSAVEI_ANGEL_EVENT, 1); // Visitors give without a wheel.
        Wait(75);
        AnswerWindows();
    }

    public int Rank => Game.GetSaveI(AppData.SAVEI_TOWN_RANK);
    public int Months => Game.GetYear() * 12 + Game.GetMonth();

    public int Projects { get; private set; }
    public int TreasureSets { get; private set; }

    public ShopAccounts Accounts { get; } = new();

    /// <summary>What the shops took in the last month.</summary>
    public long LastIncome { get; private set; }

    protected override string BuildMap(string maps) => new MapPlan(Path.Combine(maps, "map_100_00.txt")).Build();

    /// <summary>A new day has a treasure, and somebody who carries it about.</summary>
    public void MeetBearer() => Form.ActiveForm();

    protected override void Answer(SubForm window)
    {
        switch (window.type_)
        {
            case SubForm.TYPE_TOWN_PROJECT_LIST:
                BeginProject();
                break;
            case SubForm.TYPE_HOUSE_INCOME or SubForm.TYPE_YEAR_RANKING:
                Wait(ReportSeconds);
                break;
            case SubForm.TYPE_TREASURE_COMPLETE:
                TreasureSets++;
                Wait(ReportSeconds);
                break;
            default:
                base.Answer(window);
                break;
        }
    }

    /// <summary>The dearest project that costs no more than a third of a month's income.</summary>
    void BeginProject()
    {
        foreach (var project in Data.townEventData.Where(static project => project is { isFound: true }).OrderByDescending(static project => project.GetCostMoney()))
        {
            int[] points = project.GetCostPoint();
            if (project.GetCostMoney() > Math.Min(Game.GetMoney(), LastIncome / 3) || Enumerable.Range(0, points.Length).Any(kind => !Game.CheckStudyPoint(points[kind], kind)))
                continue;
            Game.ExecuteTownProject(project.id, true);
            Projects++;
            break;
        }
        Wait(ReportSeconds);
    }

    public override void Step()
    {
        if (IsLastStepOfMonth)
        {
            LastIncome = BuildingSystem.GetBuildingList().Sum(building => (long)(building.parameter?.paramSet.Get(Param.MonthlyProfit)?.value ?? 0));
            if (Game.GetMonth() == LastMonth)
                Accounts.CloseYear();
        }
        base.Step();
    }
}
