namespace Town;

/// <summary>What visits and visitors bring to the player's notice.</summary>
public partial class SubForm
{
    /// <summary>A resident now owns every treasure that a job asks for.</summary>
    public static SubForm MakeTreasureComplete(Entity human, int getTreasureId, int deicoverJobId) =>
        new(TYPE_TREASURE_COMPLETE) { entity_ = human, value6_ = getTreasureId, value5_ = deicoverJobId };

    /// <summary>Tells who is coming to visit the town.</summary>
    public static SubForm MakeTourEvent(int town, List<int> charaIds) => new(TYPE_TOUR_EVENT) { value1_ = town, ary2_ = [.. charaIds] };
}
