namespace Town;

// What stands in the areas of a shared map. Both requests raise what goes wrong.
public partial class GameNetwork
{
    public const int GET_MAP_ALL = 0;
    public const int GET_MAP_OTHER = 1;

    /// <summary>Sends the player's area. 0 outside of a net town, or when there is nothing to send.</summary>
    public int SetMapBuildingData(int mapId)
    {
        if (!TownView.IsNetMode() || !connectCheck || NetTownSystem.GetPersonalMapData() is not { Length: > 0 } area)
            return 0;
        VeltaBase.Connect("town/set_map_data.php" + Own + Query("mapid", mapId) + Query("area", eventData?.personArea ?? 0), area);
        return 1;
    }

    /// <summary>Builds what the players have sent.</summary>
    /// <param name="loadType"><see cref="GET_MAP_OTHER"/> leaves the player's own area out.</param>
    /// <param name="lastGetTime">The time of the last answer: only what is newer comes.</param>
    public int GetMapBuildingData(int mapId, int loadType, long lastGetTime)
    {
        if (!TownView.IsNetMode() || !connectCheck)
            return 0;
        NetTownSystem.SetPersonalMapData(VeltaBase.Connect("town/get_map_data.php" + Own + Query("mapid", mapId)
            + (loadType == GET_MAP_OTHER ? Query("area", eventData?.personArea ?? 0) : "")
            + Query("load", loadType) + VeltaBase.MakeQuery("last_gettime", lastGetTime)));
        return 1;
    }
}
