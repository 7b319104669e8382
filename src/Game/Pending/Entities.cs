namespace Town;

// Stands in until the real entities land: whoever lands them deletes this file.
public class Entity
{
    public bool hasMapChip, hasBuilding, hasParameter;
    public MapChipComponent mapChip = null!;
    public BuildingComponent building = null!;
    public ParameterComponent parameter = null!;
    public HumanComponent human = null!;
}

public class MapChipComponent { public int dataId; }
public class BuildingComponent { public int additionlExpenses; }
public class HumanComponent;
public class Parameter { public int value; }
public class ParameterComponent { public Parameter this[int id] => throw new NotImplementedException(); }
public static class HumanComponentExt { public static bool IsMarried(this HumanComponent human) => throw new NotImplementedException(); }

public static class Param
{
    public const int PocketMoney = 0, ActArea = 3, LandPrices = 7, CombiNum = 9, Job = 11, IQ = 12, Lean = 13, Charm = 14, Talent = 15,
        MoveSpeed = 16, VehicleKeep = 17, EnergyMax = 21;
}

public class ChipSetData { public int group; }
public static class CellularAutomatonMapGenerator { public static ChipSetData GetChipSetData(int x, int y) => throw new NotImplementedException(); }
