namespace Town;

// What may stand in a shared town, and what it costs.
public partial class NetTownSystem
{
    /// <summary>Stands for a number that is to be counted.</summary>
    const int Unknown = -99;

    /// <summary>As many pieces as there are at home.</summary>
    const int Less = -1;

    /// <summary>One airport is everybody's.</summary>
    const int FreePortChip = 160;

    /// <summary>How many of each kind stand in the player's home town.</summary>
    public static int[] haveBuilding { get; internal set; } = [];

    /// <summary>How many more pieces of a kind the player can place here.</summary>
    /// <param name="netBuils">How many stand already; −99 when nobody has counted them.</param>
    public static int GetNetTownBuildingNum(int id, int netBuils)
    {
        if (!TownView.IsNetMode())
            return 0;
        var chip = Data.mapChipData[id];
        long count = GameNetwork.eventData != null && Lib.CheckLength(apdat_.netEventAddBuilding_, id) ? apdat_.netEventAddBuilding_[id] : 0;
        if (chip.type != MapChipData.TYPE_PLANT || chip.netExDataId != -1)
            count += SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_NET_TOWN_BUILD);
        if (SpritePart.At(Data.eventMapBuildingData, chip.netExDataId) is { } building)
            count += (building.Check(EventMapBuildingData.FLAG_INIT_HAVE) ? 1 : 0)
                + Earned(building.condChip1, building.condVal1) + Earned(building.condChip2, building.condVal2)
                + Earned(building.condChip3, building.condVal3) + Earned(building.condChip4, building.condVal4);
        else if (chip.type == MapChipData.TYPE_PLANT)
            count += Math.Max(0, (long)AtHome(id) * (nowEvent?.GetEventSetting()?.plantRate ?? 0) / 100);
        else
            count += AtHome(id) + (id == FreePortChip && chip.type == MapChipData.TYPE_TOURISM_PORTS ? 1 : 0);
        return (int)Math.Clamp(count - (netBuils == Unknown ? CountOwn(chip) : netBuils), 0, int.MaxValue);
    }

    static int AtHome(int chip) => Lib.CheckLength(haveBuilding, chip) ? haveBuilding[chip] : 0;

    /// <summary>What the home town's pieces of another kind bring.</summary>
    static int Earned(int chip, int each) => chip == -1 || each == 0 ? 0 : each == Less ? -AtHome(chip) : AtHome(chip) / each;

    static int CountOwn(MapChipData chip)
    {
        int count = 0;
        foreach (var entity in chip.type == MapChipData.TYPE_PLANT ? BuildingSystem.GetNatureList() : BuildingSystem.GetBuildingList())
            if (entity is { hasMapChip: true, hasCell: true } && entity.mapChip.dataId == chip.id && IsSelfArea(entity.cell.xi, entity.cell.yi))
                count++;
        return count;
    }

    /// <summary>One more piece may stand in the event's towns, for a price in its currency.</summary>
    public static void BuyNetTownBuilding(int id, int eventId, int currency, int price)
    {
        apdat_.AddNetTownBuildingPlus(id, eventId, 1);
        apdat_.SubItem(currency, price);
        SavedGame.Keep(apdat_);
    }

    /// <summary>The price of one more piece, in the currency of the event.</summary>
    public static int GetNetTownAddBuildingPrice(int id)
    {
        int least = TownView.IsNetMode() && nowEvent?.GetEventSetting() is { } setting ? setting.addBuildTicket : 1;
        var chip = Data.mapChipData[id];
        long price = Math.Max((long)chip.level_ * chip.GetProductPrice() / 200, least);
        bool dear = chip.getEventMapBuilData()?.effectCategory is EventMapBuildingData.EFFECT_CATEGORY_PORT or EventMapBuildingData.EFFECT_CATEGORY_RENDEZVOUS;
        return (int)Math.Min(dear ? price * 2 : price, int.MaxValue);
    }

    /// <summary>A big obstacle endures more when the fellow players' residents help.</summary>
    public static int RaiseBorder(int border) => !TownView.IsNetMode()
        ? border
        : (int)Math.Min(border + (long)border * (activeCharacterList_.Count / PartySize) * Define.NET_TOWN_BIG_DESTRUCT_PEOLE_RATE / 100, int.MaxValue);

    /// <summary>What work on the map costs here: demolishing and moving are dearer in a net town.</summary>
    public static int GetNetTownBuildingCost(int id, int price) =>
        TownView.IsNetMode() && Data.mapChipData[id].type is MapChipData.TYPE_DESTRUCT or MapChipData.TYPE_REPLACE
            ? (int)Math.Min((long)price * Define.NET_TOWN_DESTRUCT_REPLACE_RATE / 100, int.MaxValue)
            : price;
}
