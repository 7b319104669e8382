using ContentBuilder.Maps;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>A new town as players get it, without a window. Windows are answered as a player would and cost the time that reading them takes.</summary>
sealed class PaceTown : BenchTown
{
    public PaceTown(int seed) : base(seed)
    {
        Begin();
        Wait(75);
        AnswerWindows();
    }

    public int Rank => Game.GetSaveI(AppData.SAVEI_TOWN_RANK);
    public int Months => Game.GetYear() * 12 + Game.GetMonth();

    /// <summary>What the shops took in the last month.</summary>
    public long LastIncome { get; private set; }

    protected override string BuildMap(string maps) => new MapPlan(Path.Combine(maps, "map_100_00.txt")).Build();

    public override void Step()
    {
        if (IsLastStepOfMonth)
            LastIncome = BuildingSystem.GetBuildingList().Sum(building => (long)(building.parameter?.paramSet.Get(Param.MonthlyProfit)?.value ?? 0));
        base.Step();
    }
}
