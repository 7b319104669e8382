namespace Town;

// Stand-ins until the helpers of people and buildings and the map file land: whoever lands them deletes this file.
public static class BuildingComponentExt { public static void AddBounusParameter(this BuildingComponent building, int parameter, int value) => throw new NotImplementedException(); }

public static class HumanComponentExt
{
    public static bool IsMarried(this HumanComponent human) => human.engagement.IsAlive();
    public static CharaData GetChara(this HumanComponent human) => Data.charaData[human.dataId];
    public static bool DreamCompleted(this HumanComponent human) => throw new NotImplementedException();
    public static int DreamClearCount(this HumanComponent human) => throw new NotImplementedException();
}

public class ChipSetData { public int group; }
public static class CellularAutomatonMapGenerator { public static ChipSetData GetChipSetData(int x, int y) => throw new NotImplementedException(); }

// An own member of the resource folder takes its place.
public static class ResourceManagerExt { public static Seb? GetSeb(this ResourceManager resources, int id) => throw new NotImplementedException(); }
