namespace Town;

public partial class RailPlaceSystem
{
    /// <summary>Whether a sprite shows a fence.</summary>
    public static bool CheckRailSeb(SebComponent seb) => seb.res switch
    {
        AppData.RSRES_CHIP or AppData.RSRES_CHIP_NIGHT or AppData.RSRES_CHIP_SUMMAR or AppData.RSRES_CHIP_FALL or AppData.RSRES_CHIP_WINTWER => seb.id is 6 or 8,
        >= AppData.RSRES_EV_MAP_EDO and <= AppData.RSRES_EV_MAP_PRIMITIVE => seb.id == 9,
        _ => false,
    };
}
