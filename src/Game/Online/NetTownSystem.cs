namespace Town;

public partial class NetTownSystem
{
    /// <summary>The event on the server's schedule, or none while the schedule is unknown.</summary>
    public static EventMapData? nowEvent { get; internal set; }

    static readonly List<GameNetwork.activeChara_t> activeCharacters_ = [];

    static int netPoint_;

    /// <summary>Points earned in this stay and not sent yet.</summary>
    public static int GetNetPoint() => netPoint_;
    public static void AddNetPoint(int points) => netPoint_ += points;

    static int netBuilPoint_;

    /// <summary>The power that has gathered for the next battle.</summary>
    public static int GetNetBuilPoint() => netBuilPoint_;
    public static void AddNetBuilPoint(int points) => netBuilPoint_ += points;
    public static void ResetNetBuilPoint() => netBuilPoint_ = 0;

    static int netAddBonusPoint_, netAddBonusCount_;

    /// <summary>What beaten or caught enemies are worth in the next battle, and how many they were.</summary>
    public static int GetNetBonusPoint() => netAddBonusPoint_;
    public static void AddNetBonusPoint(int points) => netAddBonusPoint_ += points;
    public static void ResetNetBonusPoint() => netAddBonusPoint_ = 0;
    public static int GetNetBonusCount() => netAddBonusCount_;
    public static void AddNetBonusCount(int count) => netAddBonusCount_ += count;
    public static void ResetNetBonusCount() => netAddBonusCount_ = 0;

    static int useTicket_;

    /// <summary>Tickets spent in this stay and not reported yet.</summary>
    public static int GetUseTicket() => useTicket_;
    public static void AddUseTicket(int tickets) => useTicket_ += tickets;

    /// <summary>What stands in the player's area, as it travels.</summary>
    public static byte[]? GetPersonalMapData() => throw new NotImplementedException();

    /// <summary>Builds what fellow players have sent.</summary>
    public static void SetPersonalMapData(byte[]? datas) => throw new NotImplementedException();

    /// <summary>The player's residents who are in the net town.</summary>
    public static List<Entity> GetHumanList() => HumanSystem.GetHumanList().FindAll(static person => !person.hasOwnerPlayer);

    /// <summary>Residents of other players, as the server has sent them.</summary>
    public static List<GameNetwork.activeChara_t> GetActiveCharacterList() => activeCharacters_;

    /// <summary>How many of each kind stand in the player's home town.</summary>
    public static int[] haveBuilding { get; internal set; } = [];

    /// <summary>How many pieces of a kind the player can still place in a net town.</summary>
    public static int GetNetTownBuildingNum(int mapChipDataId, int defaultNum) => throw new NotImplementedException();

    /// <summary>The price of one more piece, in the currency of the event.</summary>
    public static int GetNetTownAddBuildingPrice(int id)
    {
        int least = TownView.IsNetMode() && nowEvent?.GetEventSetting() is { } setting ? setting.addBuildTicket : 1;
        var chip = Data.mapChipData[id];
        long price = Math.Max((long)chip.level_ * chip.GetProductPrice() / 200, least);
        bool dear = chip.getEventMapBuilData()?.effectCategory is EventMapBuildingData.EFFECT_CATEGORY_PORT or EventMapBuildingData.EFFECT_CATEGORY_RENDEZVOUS;
        return (int)Math.Min(dear ? price * 2 : price, int.MaxValue);
    }

    /// <summary>What work on the map costs here: demolishing and moving are dearer in a net town.</summary>
    public static int GetNetTownBuildingCost(int id, int price) =>
        TownView.IsNetMode() && Data.mapChipData[id].type is MapChipData.TYPE_DESTRUCT or MapChipData.TYPE_REPLACE ? (int)Math.Min(price * 3L, int.MaxValue) : price;
}
