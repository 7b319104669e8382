namespace Town;

// What the town reports at the end of its months.
public partial class SubForm
{
    public static SubForm MakeHouseIncome() => new(TYPE_HOUSE_INCOME);
    public static SubForm MakeLandPrices() => new(TYPE_LAND_PRICES);
    public static SubForm MakeFriendLandPriceRanking() => new(TYPE_FRIEND_LAND_PRICE_RANKING);

    /// <summary>A visiting angel or devil has gone.</summary>
    public static SubForm MakeReturnHappeningChara(int type) => new(TYPE_RETURN_HAPPENING_CHARA) { value5_ = type };

    public static SubForm MakeSpecialStatue(int chip) => new(TYPE_SPECIAL_STATUE) { value1_ = chip };

    /// <param name="eventid">The event that runs; −1 for none.</param>
    public static SubForm MakeBulletinBoard(int eventid, bool allOpen) => new(TYPE_BULLETIN_BOARD) { value1_ = eventid, bool1_ = allOpen && Config.DEBUG };
}
