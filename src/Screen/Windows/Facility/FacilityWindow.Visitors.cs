/*
 * Draws the window's second page: the yearly visitor figures of a placed building, the effect of a
 * visit on people and study points, what the building may find, its facility type and its upkeep.
 * DrawVisitors lays out the page and leaves the table to DrawEffects and the sentence on finds to
 * DescribeFinds. A null building drops the yearly figures, and a null record leaves the table's
 * rows empty and drops the upkeep. DrawFitted also serves the land plate of the main page.
 */
namespace Town;

// The second page: what a visit does to people, and what the building costs.
public sealed partial class FacilityWindow
{
    const int FacilityIcon = 170, LossDigits = 112, GainMark = 14, LossMark = 15, UpkeepEffect = SpecialItemSystem.SP_EFFECT_KEEP_COST;

    static readonly int statusPlate_ = Rgb(255, 235, 156), pointPlate_ = Rgb(225, 217, 186);

    readonly KeptText visits_ = new(static value => Language.LT("<0>人", value)!), sprees_ = new(static value => Language.LT("<0>回", value)!);
    readonly KeptText upkeep_ = new(static value => Language.LT("<0>/月", AppData.YEN(value))!);

    void DrawVisitors(Graphics g, Entity? building)
    {
        if (building != null)
        {
            g.DrawString(AppData.LT("年来客"), 15, 31, Left, AppData.ColorBlue);
            g.DrawString(visits_.Of(Find(building, Param.VisitYear)?.value ?? 0), 89, 31, Right, AppData.ColorBlack);
            g.DrawString(AppData.LT("大人買い"), 102, 31, Left, AppData.ColorBlue);
            g.DrawString(sprees_.Of(Find(building, Param.ShoppingSpree)?.value ?? 0), 187, 31, Right, AppData.ColorBlack);
        }
        SubForm.DrawWndBox(g, 3);
        var record = Chip.getBuildingData();
        DrawEffects(g, record);
        // DescribeFinds gives null when there is nothing to tell, and then the line stays empty.
        if (record != null && DescribeFinds(record) is { } finds)
            g.DrawString(finds, 120, 171, Centre, AppData.ColorBlack);
        if (Chip.facilityType != MapChipData.FACILITY_TYPE_OTHER)
            Game.resCom_?.DrawSebEx(g, 17, 191, FacilityIcon, Chip.facilityType, 75);
        g.DrawString(AppData.LT(MapChipData.FACILITY_TEXT[Chip.facilityType]), 45, 195, Left, AppData.ColorBlack);
        g.DrawString(AppData.LT("維持費"), 128, 195, Left, AppData.ColorBlue);
        if (record == null)
            return;
        // A placed building is asked for its own cost; a kind that isn't placed is reckoned from
        // its id and level.
        int cost = building != null ? MapChipData.GetMonthlyCost(building) : MapChipData.GetMonthlyCost(Chip.id, Chip.level_);
        // The special effect lowers the upkeep, but not below half: with a cost of 1000, an effect
        // of 300 leaves 700, while 800 would leave 200 and is held at 500.
        g.DrawString(upkeep_.Of(Math.Max(cost - SpecialItemSystem.GetSpEffect(UpkeepEffect), cost / 2)), 181, 195, Left, AppData.ColorBlack);
    }

    void DrawEffects(Graphics g, BuildingData? record)
    {
        g.DrawString(AppData.LT("お客への影響"), 66, 55, Centre, AppData.ColorBlue);
        g.DrawString(AppData.LT("獲得研究ﾎﾟｲﾝﾄ"), 172, 55, Centre, AppData.ColorBlue);
        for (int row = 0; row < AppData.STUDY_POINT_LIST.Length; row++)
        {
            // The two tables are indexed differently: addPointParam by status, which starts at 1,
            // and addPointStudy by row, which starts at 0. A table too short for the row counts as
            // 0.
            int y = 71 + 24 * row, status = row + 1;
            g.FillRect(20, y, 92, 20, statusPlate_);
            DrawFitted(g, CharaData.GetStatusName(status), 44, y + 10, 46, Middle, AppData.ColorBlue);
            int gain = record != null && status < record.addPointParam.Length ? record.addPointParam[status] : 0;
            // One mark is drawn for each point, and the sign only picks the sprite: -2 gives two
            // loss marks, at x 69 and 78.
            for (int i = 0; i < Math.Abs(gain); i++)
                Game.DrawSeb(g, 69 + 9 * i, y + 6, AppData.RSRES_COM, gain > 0 ? AppData.RESCOM_SEB_NUM_BLUE : LossDigits, gain > 0 ? GainMark : LossMark, -1, -1);

            g.FillRect(126, y, 92, 20, pointPlate_);
            int points = record != null && row < record.addPointStudy.Length ? record.addPointStudy[row] : 0;
            for (int i = 0; i < points; i++)
                Game.DrawSeb(g, 129 + 16 * i, y + 1, AppData.RSRES_COM2, AppData.RESCOM_SEB_INVEST_ICON, row, -1, -1);
        }
    }

    /// <summary>In some languages a label is wider than its place: then its letters are smaller.</summary>
    internal static void DrawFitted(Graphics g, string text, int x, int y, int width, int anchor, int color)
    {
        // The value of font also records how many fonts were pushed: 0 for none, 9 for one, and 7
        // for two, since 7 goes on top of 9. The pops below rely on that, and a wrong count would
        // leave the caller with another font.
        int font = g.StringWidth(text) <= width ? 0 : 9;
        if (font != 0)
        {
            g.PushFont(font);
            if (g.StringWidth(text) > width)
                g.PushFont(font = 7);
        }
        g.DrawString(text, x, y, anchor, color);
        if (font == 7)
            g.PopFont();
        if (font != 0)
            g.PopFont();
    }

    /// <summary>
    /// A vehicle or animal whose id leads to no entry fails its condition and falls through to
    /// null.
    /// </summary>
    static string? DescribeFinds(BuildingData record) => record.discoverType switch
    {
        BuildingData.DISCOVER_TYPE_VEHICLE when SpritePart.At(Data.vehicleData, record.discoverId) is { } vehicle => Language.LT("たまに乗り物 <0>を入手します", vehicle.name),
        BuildingData.DISCOVER_TYPE_ANIMAL when SpritePart.At(Data.animalData, record.discoverId) is { } animal => Language.LT("たまにペット <0>を入手します", animal.name),
        BuildingData.DISCOVER_TYPE_NET_TICKET => AppData.LT("たまに観光チケットを入手します"),
        BuildingData.DISCOVER_TYPE_SHOPPING when record.discoverId == BuildingData.DISCOVER_TYPE_VAL_BIG_BUY => AppData.LT("たまにお客さんが爆買いを行います"),
        _ => null,
    };
}
