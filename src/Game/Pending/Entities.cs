namespace Town;

// Stands in until the real entities land: whoever lands them deletes this file.
public class Entity
{
    public bool hasMapChip, hasBuilding, hasParameter;
    public MapChipComponent mapChip = null!;
    public BuildingComponent building = null!;
    public ParameterComponent parameter = null!;
    public HumanComponent human = null!;
    public bool hasHuman;
    public MapChipRectComponent mapChipRect = null!;
    public void Destroy() => throw new NotImplementedException();
}

public class PositionComponent { public float x, y, z; }
public class MapChipRectComponent { public int xi, yi, width, height; }
public static class EntityExtension { public static bool IsAlive(this Entity? entity) => entity != null; }

public class World
{
    public static World? world;
    public EntityManager entityManager = new();
    public void Serialize(OutputStream stream) => throw new NotImplementedException();
    public void Deserialize(InputStream stream) => throw new NotImplementedException();
    public void Send(int type, List<Entity> entities) => throw new NotImplementedException();
}

public class EntityManager { public void UpdateSerializationEntities() => throw new NotImplementedException(); }
public static class WorldEventType { public const int BuildingBonus = 26; }

public class MapChipComponent { public int dataId; public MapChipData data = null!; }
public class BuildingComponent { public int additionlExpenses; }
public static class BuildingComponentExt { public static void AddBounusParameter(this BuildingComponent building, int parameter, int value) => throw new NotImplementedException(); }
public class HumanComponent
{
    public int dataId, animalDataId, activeCause, nowJobPoint;
    public Entity? animalPet;
    public List<int> haveVehicle = [], getTreasureList = [];
    public Dictionary<string, int> dearPoint = [];
}
public class Parameter { public int value, maxValue, rate; public void Add(int amount) => throw new NotImplementedException(); }
public class ParameterComponent { public Parameter this[int id] => throw new NotImplementedException(); }
public static class HumanComponentExt
{
    public static bool IsMarried(this HumanComponent human) => throw new NotImplementedException();
    public static CharaData GetChara(this HumanComponent human) => Data.charaData[human.dataId];
    public static bool DreamCompleted(this HumanComponent human) => throw new NotImplementedException();
    public static int DreamClearCount(this HumanComponent human) => throw new NotImplementedException();
}

public static class Param
{
    public const int PocketMoney = 0, ActArea = 3, LandPrices = 7, CombiNum = 9, Job = 11, IQ = 12, Lean = 13, Charm = 14, Talent = 15,
        MoveSpeed = 16, VehicleKeep = 17, EnergyMax = 21, GoodLive = 8, BuyPrice = 10, Prime = 27, Popularity = 28;
}

public class ChipSetData { public int group; }
public static class CellularAutomatonMapGenerator { public static ChipSetData GetChipSetData(int x, int y) => throw new NotImplementedException(); }

public class OwnerPlayerComponent { public string name = "", friendId = ""; }
