namespace Town.Tests;

/// <summary>A small town in which the land has values.</summary>
sealed class LandTown : IDisposable
{
    /// <summary>A road that raises the land price by 10.</summary>
    public const int Avenue = 8;

    /// <summary>Gives a hundredth of its 150 to the buildings within two cells.</summary>
    public const int Monument = 10;

    public const int Shop = 11, Bakery = 12, Florist = 13, Cafe = 14, Port = 15;

    readonly TownGround ground_ = new([.. Enumerable.Repeat(new string('.', 30), 30)]);

    public LandTown()
    {
        var chips = new MapChipData[16];
        for (int i = 0; i < chips.Length; i++)
            chips[i] = new() { dataId = -1, sizeWidth = 1, sizeHeight = 1, level_ = 1 };
        chips[Avenue].type = MapChipData.TYPE_ROAD_WAY;
        for (int i = Monument; i <= Port; i++)
        {
            chips[i].type = i == Port ? MapChipData.TYPE_TOURISM_PORTS : MapChipData.TYPE_BUILDING;
            chips[i].category = MapChipData.CATEGORY_BUILDING;
            chips[i].dataId = i - Monument;
            chips[i].rotation = i is Shop or Port ? MapChipData.ROTATION_4_WAY : MapChipData.ROTATION_NONE;
        }
        Town.Data.mapChipData = RuleState.Rows(chips);
        Town.Data.buildingData = RuleState.Rows(
            new BuildingData { landPrice = 150, landPriceMax = 150, effectArea = 2, effectType1 = 1, effectValue1 = 1 },
            new BuildingData { landPrice = 20, landPriceMax = 20, buyPrice = 7, buyPriceMax = 7, actionType = 1 },
            Plain(), Plain(), Plain(),
            new BuildingData { popValue = 5, popValueMax = 5 });
        Town.Data.combinationData = RuleState.Rows(new CombinationData { target1 = Bakery, target2 = Florist, target3 = Cafe, effectType1 = 1, effectValue1 = 10 });
        System = new();
        World.world.AddSystem(System);
        int count = 0;
        World.world.Init(ref count);

        static BuildingData Plain() => new() { landPrice = 100, landPriceMax = 100, popValue = 3, popValueMax = 3 };
    }

    public LandParameterSystem System { get; }

    public RuleState State => ground_.State;

    /// <summary>Puts a chip on the map, its entrance down, and tells the systems.</summary>
    public Entity Place(int chip, int x, int y)
    {
        var entity = ground_.Place(chip, x, y, 1, 1).AddPosition(x * 24, 0, y * 24, null);
        if (chip >= Monument)
            entity.AddBuilding().AddParameter(Param.CreateBuildingParamSet(chip));
        World.world.Send(EventType.PlaceMapChips, new List<Entity> { entity });
        return entity;
    }

    public void Destruct(Entity entity)
    {
        World.world.Send(EventType.DestructMapChips, new List<Entity> { entity });
        CellSystem.DestroyChild(ground_.Map.mapChips[entity.cell.yi][entity.cell.xi], entity);
    }

    public int Value(Entity building, int parameter)
    {
        System.Update(0);
        return building.parameter[parameter].value;
    }

    public void Dispose() => ground_.Dispose();
}
