namespace Town;

/// <summary>The town's year in ten figures. Each brings points; a better year than all before in its ranking week brings money.</summary>
public sealed class YearReport
{
    /// <summary>The rows of the report, in their order.</summary>
    public enum Row { Money, Profit, Savings, Abilities, WorldBattle, TownRank, Residents, TopLandPrice, Districts, IndustryLevels }

    public const int Rows = 10;

    /// <summary>A bonus is this part of the points.</summary>
    const int BonusShare = 4;

    /// <summary>Points for a hundred of each figure.</summary>
    static readonly int[] weights_ = [5, 5, 10, 20, 50_000, 5000, 600, 300, 3000, 300];

    readonly int[] figures_ = new int[Rows], points_ = new int[Rows];

    YearReport(ReadOnlySpan<long> figures)
    {
        long total = 0;
        for (int row = 0; row < Rows; row++)
        {
            figures_[row] = Cap(figures[row]);
            points_[row] = Cap((long)figures_[row] * weights_[row] / 100);
            total += points_[row];
        }
        Total = Cap(total);

        static int Cap(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);
    }

    public int Total { get; }

    /// <summary>Whether the year has beaten the best one, once it is booked.</summary>
    public bool IsBest { get; private set; }

    /// <summary>The money that a best year has brought.</summary>
    public int Bonus { get; private set; }

    public int GetFigure(int row) => figures_[row];
    public int GetPoints(int row) => points_[row];

    /// <summary>Takes the figures of this moment: before the accounts of the year are closed.</summary>
    public static YearReport Write()
    {
        var game = AppData.GetInstance();
        Span<long> figures = stackalloc long[Rows];
        figures[(int)Row.Money] = game.GetMoney();
        figures[(int)Row.WorldBattle] = game.GetSaveI(AppData.SAVEI_PVP_TOWN_BATTLE_LEVEL) + 1L;
        figures[(int)Row.TownRank] = game.GetSaveI(AppData.SAVEI_TOWN_RANK);
        figures[(int)Row.Districts] = LandParameterSystem.GetExsitCombinationIds().Length;
        foreach (var building in BuildingSystem.GetBuildingList())
        {
            var kind = building.mapChip.GetData();
            if (kind.IsIndustry())
                figures[(int)Row.IndustryLevels] += kind.level_;
            if (!building.hasParameter)
                continue;
            var values = building.parameter.paramSet;
            figures[(int)Row.Profit] += values.Get(Param.YearlyProfit)?.value ?? 0;
            if (kind.IsBuildObject())
                figures[(int)Row.TopLandPrice] = Math.Max(figures[(int)Row.TopLandPrice], values.Get(Param.LandPrices)?.value ?? 0);
        }
        foreach (var person in HumanSystem.EnumerateHumans())
        {
            figures[(int)Row.Residents]++;
            figures[(int)Row.Savings] += person.parameter?.paramSet.Get(Param.PocketMoney)?.value ?? 0;
            for (int status = CharaData.PARAM_KEY_IQ; status <= CharaData.PARAM_KEY_TALENT; status++)
                figures[(int)Row.Abilities] += HumanSystem.GetStatus(person, status, 0, true);
        }
        return new(figures);
    }

    /// <summary>Keeps the points if they are the best so far, and pays the bonus for them.</summary>
    public void Book()
    {
        var game = AppData.GetInstance();
        IsBest = game.GetSaveI(AppData.SAVEI_WEEK_RANKING_SCORE) < Total;
        if (!IsBest)
            return;
        game.SetSaveI(AppData.SAVEI_WEEK_RANKING_SCORE, Total);
        Bonus = Total / BonusShare;
        if (Bonus > 0)
            game.AddMoney(Bonus, true);
    }
}
