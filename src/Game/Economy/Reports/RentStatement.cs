namespace Town;

/// <summary>What the owners of the town's homes pay at the end of March.</summary>
public sealed class RentStatement
{
    /// <param name="LandPrice">Of the home's land.</param>
    /// <param name="Chip">The kind of home.</param>
    public readonly record struct Payment(CharaData Owner, int LandPrice, int Chip)
    {
        public int Rent => (int)((long)LandPrice * Define.GET_HOUSE_INCOME_RATE / 100);
    }

    /// <summary>The better homes pay first.</summary>
    public IReadOnlyList<Payment> Payments { get; }

    public int Total { get; }

    RentStatement(List<Payment> payments)
    {
        Payments = payments;
        Total = (int)Math.Min(payments.Sum(static payment => (long)payment.Rent), int.MaxValue);
    }

    /// <summary>Counts what is due now. Homes without an owner pay nothing.</summary>
    public static RentStatement Write()
    {
        var owners = new Dictionary<Entity, Entity>();
        foreach (var person in HumanSystem.GetHumanListAll())
            if (person.human.myHouse is { } house && MapSystem.GetMapChipBuild(house) is { } home)
                owners.TryAdd(home, person);

        var homes = new List<(int Rank, Payment Payment)>();
        foreach (var building in BuildingSystem.GetBuildingList())
            if (building.hasBuilding && building.mapChip.GetData() is { type: MapChipData.TYPE_HOUSE } && owners.TryGetValue(building, out var owner) && owner.IsAlive())
                homes.Add((building.mapChip.getBuildingData()?.rank ?? 0, new(owner.human.GetChara(), building.parameter?.paramSet.Get(Param.LandPrices)?.value ?? 0, building.mapChip.dataId)));
        return new([.. homes.OrderByDescending(static home => home.Rank).Select(static home => home.Payment)]);
    }

    public void Collect()
    {
        if (Total > 0)
            AppData.GetInstance().AddMoney(Total, true);
    }
}
