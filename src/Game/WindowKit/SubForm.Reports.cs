namespace Town;

// What the town reports at the end of its months.
public partial class SubForm
{
    /// <summary>Shows how a rent that is already paid comes in.</summary>
    public static SubForm MakeHouseIncome(RentStatement rent) => new(TYPE_HOUSE_INCOME) { arg_ = rent };

    public static SubForm MakeLandPrices(LandPriceResult result) => new(TYPE_LAND_PRICES) { arg_ = result };

    /// <summary>The building on the dearest land, of those that the player can place and nobody lives in.</summary>
    public static Entity? GetTopLandPriceBuild()
    {
        Entity? top = null;
        int price = 0;
        foreach (var building in BuildingSystem.GetBuildingList())
        {
            if (!building.hasParameter || building.mapChip.GetData() is not { type: not MapChipData.TYPE_HOUSE } kind || !kind.IsBuildObject()
                || !kind.Check(MapChipData.FLAG_PLACABLE) || building.parameter.paramSet.Get(Param.LandPrices) is not { } land || land.value <= price)
            {
                continue;
            }
            (top, price) = (building, land.value);
        }
        return top;
    }

    public static SubForm MakeFriendLandPriceRanking() => new(TYPE_FRIEND_LAND_PRICE_RANKING);

    /// <summary>A visiting angel or devil has gone.</summary>
    public static SubForm MakeReturnHappeningChara(int type) => new(TYPE_RETURN_HAPPENING_CHARA) { value5_ = type };

    public static SubForm MakeSpecialStatue(int chip) => new(TYPE_SPECIAL_STATUE) { value1_ = chip };

    /// <param name="eventid">The event that runs; −1 for none.</param>
    public static SubForm MakeBulletinBoard(int eventid, bool allOpen) => new(TYPE_BULLETIN_BOARD) { value1_ = eventid, bool1_ = allOpen && Config.DEBUG };
}
