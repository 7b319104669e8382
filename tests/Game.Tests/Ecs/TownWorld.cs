/*
 * Builds a fixed town with values in many kinds of component, for code that needs a populated
 * world. Tables fills the static Town.Data, and Build then fills the static World.world; Build
 * writes to the first two charaData rows, so they must exist before it is called. The constants
 * Land to Tree are row numbers in the mapChipData that Tables sets, so they must keep the order of
 * those rows.
 */
namespace Town.Tests;

/// <summary>A small town of every kind of thing that lasts, over tables of a few rows.</summary>
static class TownWorld
{
    const int Size = 8;
    const int Land = 0, Road = 1, House = 2, Tree = 3;

    public static void Tables()
    {
        Town.Data.mapChipData = RuleState.Rows(
            new MapChipData { type = MapChipData.TYPE_LAND, flag_ = MapChipData.FLAG_SYNC_ANIMATION },
            new MapChipData { type = MapChipData.TYPE_ROAD_WAY },
            new MapChipData { type = MapChipData.TYPE_HOUSE, rotation = MapChipData.ROTATION_4_WAY, img = 5, revImage = 6 },
            new MapChipData { type = MapChipData.TYPE_PLANT, img = 8 });
        Town.Data.buildingData = RuleState.Rows(new BuildingData { landPrice = 30, goodLive = 4, popValue = 7, visitMax = 3 });
        Town.Data.charaRankData = RuleState.Rows(new CharaRankData { parameter = [99, 99, 99, 99, 99, 99, 99, 99, 8] });
        Town.Data.jobData = RuleState.Rows(new JobData());
        Town.Data.charaData = RuleState.Rows(Person(), Person());
        Town.Data.animalData = RuleState.Rows(new AnimalData { img = 3 });
        Town.Data.vehicleData = RuleState.Rows(new VehicleData { seb = 1, img = 2 });

        // Called twice for two separate rows, so a change to one person leaves the other alone.
        static CharaData Person() => new() { param = [10, 11, 12, 13, 14, 15, 16, 17, 2], evolution_ = -1 };
    }

    /// <summary>Lays the ground with a road, and puts houses, people, a pet, a car, a building site and effects on it.</summary>
    public static void Build()
    {
        Town.Data.charaData[0].evolution_ = Town.Data.charaData[1].evolution_ = -1;
        var world = World.world;
        var map = world.CreateMap(Size, Size, 48, 23, 24, 24, null).map;
        for (int yi = 0; yi < Size; yi++)
            for (int xi = 0; xi < Size; xi++)
                map.mapChips[yi][xi] = world.CreateMapChip(xi, yi, 0, 4, 1, 0, 0, 7, 24, 24, true, yi == 3 ? Road : Land, -1);

        var house = world.CreateBuilding(2, 2, 0, 5, 1, -1, 5, 24, 24, true, House, Direction.DOWN, false).AddMapChipRect(2, 2, 1, 1);
        var ground = map.mapChips[2][2]!;
        // Ground and house are linked by hand in both directions; with one of these two lines
        // missing, they would disagree about who stands where.
        house.cell.parent = ground;
        ground.cell.children.Add(house);
        house.building.equipItem.Add(3);
        house.building.inviteList.Add(1);
        house.building.addBonusParam.Add([1, 30]);
        // 1L << 40 is 1,099,511,627,776, too large for an int, so storing this time in 32 bits
        // would lose it.
        house.building.repairFinishTimeSeconds = 1L << 40;
        house.building.levelUpFinishTimeSeconds = 77;
        house.parameter[Param.MonthlyProfit].Sub(2500);
        world.CreateBuilding(5, 2, 0, 5, 1, -1, 5, 24, 24, false, Tree, Direction.UP, false);
        // The site covers two cells, (6, 6) and (7, 6), the second in the last column, with one
        // ground id listed for each.
        map.mapChips[6][6]!.AddConstruction(House, Direction.LEFT, [new(6, 6), new(7, 6)], [Land, Land], ConstructionComponent.CONSTRUCTION_BUILD_TYPE_TIME,
            1000, 600, 0, 0, 0, -1, 1, 2, true, 5);

        var anna = world.CreateHuman(0, 50, 0, 73.5f, Direction.RIGHT, true, false, -1).AddResident(map.mapChips[0][0], ground);
        var ben = world.CreateHuman(1, 60, 0, 72, Direction.LEFT, true, false, 9).AddQueue(2, 1, 2, 3, 15, -1, -1, true);
        // Both people must exist before they can point at each other, which gives the town a cycle
        // of references.
        anna.human.engagement = ben;
        ben.human.engagement = anna;
        anna.human.myHouse = new Vector2D<int>(2, 2);
        anna.human.goneBuldingList.Add(2);
        anna.human.scripts.Add([7, 30, 1]);
        anna.human.dreamFinishPlaceStack[1] = true;
        anna.human.animalPet = world.CreateAnimal(0, 50, 0, 73.5f, 0, anna);
        ben.human.vehicle = world.CreateVehicle([[0, 4, 3]], 0, ben);
        ben.human.haveVehicle.Add(0);

        var effect = world.CreateEffect(48, -20, 48, EffectComponent.TYPE_YEN_NUMBER, 120, 6, 3, true, false, 40, 0, 0, 0, 5, house, -1);
        // The point refers to anna and the house, so it can only be added once both are made.
        effect.effect.townEffectPoint.Add(new TownEffectPoint(TownEffectPoint.POINT_TYPE_BUY_MONEY, 120, anna, house));
        world.CreateFukidashi(anna, FukidashiComponent.TYPE_HUMAN, "やあ", 30, 15, -1, -1);
        world.CreateTrain(0, 0, 0, Direction.DOWN, 2, 0);
    }
}
