namespace Town;

public partial class BuildingSystem
{
    /// <summary>The industry buildings of the town at the last update.</summary>
    public static int buildingIndustryCount;

    /// <summary>Buildings without a road to their entrance.</summary>
    public static int noWayCount_;

    static readonly HashSet<Entity> builing_ = [];
    static readonly HashSet<Entity> natures_ = [];

    /// <summary>Every finished building of the town on screen.</summary>
    public static HashSet<Entity> GetBuildingList() => builing_;

    /// <summary>Trees and other plants.</summary>
    public static HashSet<Entity> GetNatureList() => natures_;

    /// <summary>How many chips of a kind are placed.</summary>
    public static int GetBuildNum(int mapChipDataId) =>
        builing_.Count(entity => entity.mapChip.dataId == mapChipDataId) + natures_.Count(entity => entity.mapChip.dataId == mapChipDataId);

    /// <summary>Puts a character on the list of those who will move in, unless it is there or lives here.</summary>
    public static void AddMoveInReserve(int charaId, bool insert) => throw new NotImplementedException();

    /// <summary>Lets people move in now, as far as the town has room.</summary>
    public static void MovinCheck(bool eventExe) => throw new NotImplementedException();

    /// <summary>Begins the life of a resident at home, half rested.</summary>
    public static void ActiveStartHuman(Entity resident) => throw new NotImplementedException();

    /// <summary>The product price that a building earns above its table price.</summary>
    public static int CalcAddProductPrice(Entity building) => throw new NotImplementedException();
}
