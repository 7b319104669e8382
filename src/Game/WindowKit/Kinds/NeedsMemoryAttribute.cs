namespace Town;

/// <summary>What a player has won online can be looked at without a server, too.</summary>
public abstract class NeedsMemoryAttribute : NeedsAttribute
{
    public sealed override bool IsThere => !VeltaBase.OfflineMode || IsKept(AppData.GetInstance());

    protected abstract bool IsKept(AppData game);
}

public sealed class NeedsTitleAttribute : NeedsMemoryAttribute
{
    protected override bool IsKept(AppData game) => game.GetDegreePoint() > 0;
}

public sealed class NeedsStatueAttribute : NeedsMemoryAttribute
{
    protected override bool IsKept(AppData game) => game.GetSaveI(AppData.SAVEI_SPECIAL_STATUE_COUNT) > 0
        || Array.Exists(Define.SPECIAL_STATUE_LIST, static chip => SpritePart.At(Data.mapChipData, chip) is { } statue && (statue.stock_ > 0 || BuildingSystem.GetBuildNum(chip) > 0));
}

/// <summary>A place in the ranking of friends' land.</summary>
public sealed class NeedsLandPlaceAttribute : NeedsMemoryAttribute
{
    public const int Unranked = 99999;

    protected override bool IsKept(AppData game) => game.GetSaveI(AppData.SAVEI_FRIEND_LAND_PRICE_PREV_ORDER) != Unranked;
}
