using System.Globalization;
using System.Runtime.InteropServices;

namespace Town;

/// <summary>Effects that buildings receive from what stands around them, and the values that follow.</summary>
public partial class LandParameterSystem
{
    const int LandPrice = 1, Comfort = 2, ProductPrice = 3, Popularity = 4;
    const int TYPE_COUNT_COMBINATION = 9;
    const int Types = 10;
    const int MarriedBonus = 50;

    /// <summary>What roads of better kinds give, in absolute numbers.</summary>
    public static readonly Dictionary<int, int[]> ROAD_EFFECT_TABLE = new()
    {
        [5] = Define.ROAD_UP_EEFCT_1,
        [6] = Define.ROAD_UP_EEFCT_2,
        [7] = Define.ROAD_UP_EEFCT_3,
        [8] = Define.ROAD_UP_EEFCT_4,
    };

    /// <summary>What a building receives from a source. The same <paramref name="Happen"/> counts once in a step.</summary>
    /// <param name="Effect">The change shows on the map.</param>
    public readonly record struct Contribution(int Type, int Value, string Happen, bool Effect);

    /// <summary>What the buildings receive in this step, by the tag of the building.</summary>
    static readonly Dictionary<string, List<Contribution>> updateParameter_ = [];

    readonly HashSet<string> seen_ = [];

    /// <summary>The name of a building: its kind and its top left cell.</summary>
    public static string CreateTag2(int id, int xi, int yi) => string.Create(CultureInfo.InvariantCulture, $"{id}_{xi}_{yi}");

    public static int[] ParseTag2(string tag) =>
        Array.ConvertAll(tag.Split('_'), static part => int.TryParse(part, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : 0);

    static void Queue(string target, Contribution contribution) =>
        (CollectionsMarshal.GetValueRefOrAddDefault(updateParameter_, target, out _) ??= []).Add(contribution);

    static (int x, int y) Anchor(Entity entity) =>
        entity.hasMapChipRect ? (entity.mapChipRect.xi, entity.mapChipRect.yi) : (entity.cell.xi, entity.cell.yi);

    static bool HasValues(MapChipData data) =>
        data.category == MapChipData.CATEGORY_BUILDING || data.type is MapChipData.TYPE_PLANT or MapChipData.TYPE_FLOOR or MapChipData.TYPE_ROAD_WAY;

    static bool IsSource(MapChipData data) => data.IsRoad || data.getBuildingData()?.EnableEffect() == true;

    /// <summary>The effects on others: two pairs of type and strength.</summary>
    static (int Type1, int Value1, int Type2, int Value2) EffectsOf(MapChipData data)
    {
        if (data.getBuildingData() is { } building && building.EnableEffect())
            return (building.effectType1, building.effectValue1, building.effectType2, building.effectValue2);
        return data.IsRoad && ROAD_EFFECT_TABLE.TryGetValue(data.id, out int[]? road) ? (road[0], road[1], 0, 0) : default;
    }

    /// <summary>The buildings of other players have their own level.</summary>
    static int LevelOf(Entity entity, MapChipData data) =>
        entity.hasOwnerPlayer && entity.hasParameter && entity.parameter.paramSet?.Get(Param.Level) is { } level ? level.value : data.level_;

    /// <summary>Whether customers can come in. Most buildings need no road.</summary>
    public static bool CheckConnectedRoad(Entity buil)
    {
        if (!buil.hasMapChip || buil.mapChip.data is not { category: MapChipData.CATEGORY_BUILDING } data || data.rotation == MapChipData.ROTATION_NONE
            || data.getBuildingData() is not { } building || building.actionType == 0 && data.type != MapChipData.TYPE_TOURISM_PORTS)
            return true;

        int dir = MapSystem.GetEntranceDir(buil);
        if (dir == -1)
            return false;
        var (x, y) = Anchor(buil);
        int width = buil.hasMapChipRect ? buil.mapChipRect.width : data.GetSizeW(dir);
        int height = buil.hasMapChipRect ? buil.mapChipRect.height : data.GetSizeH(dir);
        return dir switch
        {
            Direction.UP => HasRoad(x, y - 1, width, 1),
            Direction.RIGHT => HasRoad(x + width, y, 1, height),
            Direction.DOWN => HasRoad(x, y + height, width, 1),
            _ => HasRoad(x - 1, y, 1, height),
        };
    }

    static bool HasRoad(int x, int y, int width, int height)
    {
        for (int yi = y; yi < y + height; yi++)
            for (int xi = x; xi < x + width; xi++)
                if (MapSystem.GetMapChipBuild(xi, yi) is { hasMapChip: true } chip && chip.mapChip.data.IsRoad)
                    return true;
        return false;
    }

    /// <summary>What an effect is worth: a share of the own value of <paramref name="ent"/>, at least 1. Roads give fixed amounts.</summary>
    public int GetUpdateParamValue(Entity? ent, int effect, int value, bool connectedRoad)
    {
        if (ent is not { hasMapChip: true } || value == 0)
            return 0;
        var data = ent.mapChip.data;
        if (data.IsRoad)
            return effect is >= LandPrice and <= Popularity ? value : 0;

        int share;
        switch (effect)
        {
            case LandPrice:
                int price = MapChipData.GetLandPrice(data.id, LevelOf(ent, data));
                share = (connectedRoad ? price : Math.Min(price, 1)) * value;
                break;
            case Comfort:
                share = (data.getBuildingData()?.goodLive ?? 0) * value;
                break;
            case ProductPrice:
                share = data.hasBuildingData() ? MapChipData.GetProductPrice(data.id, LevelOf(ent, data)) * value : 0;
                break;
            case Popularity:
                return value + Extra(ent, ItemData.EFFECT_TYPE_EQP_POP_UP, Popularity);
            default:
                return 0;
        }
        return share is >= 100 or <= -100 ? share / 100 : Math.Sign(value);
    }

    static int Extra(Entity entity, int itemEffect, int bonus) =>
        entity.hasBuilding ? entity.building.GetEquipValue(itemEffect, true) + entity.building.GetBonusValue(bonus) : 0;

    /// <summary>Queues what a source gives to a building.</summary>
    public void AddUpdatePram(int effectChipId, int targetXi, int targetYi, string fromTag, bool effect)
    {
        if (MapSystem.GetMapChipBuild(targetXi, targetYi) is not { hasMapChip: true } target)
            return;
        var effects = EffectsOf(Data.mapChipData[effectChipId]);
        if (effects == default)
            return;
        int[] from = ParseTag2(fromTag);
        if (MapSystem.GetMapChipBuild(from[1], from[2]) is not { hasMapChip: true } source || !HasValues(source.mapChip.data))
            return;

        string key = CreateTag2(target.mapChip.dataId, targetXi, targetYi);
        bool connected = CheckConnectedRoad(source);
        Give(effects.Type1, effects.Value1);
        Give(effects.Type2, effects.Value2);

        void Give(int type, int value)
        {
            if (type != 0 && GetUpdateParamValue(source, type, value, connected) is not 0 and var given)
                Queue(key, new(type, given, $"{fromTag}_{type}_{value}", effect));
        }
    }

    /// <summary>Lets a building without sources be built anew from its own values.</summary>
    public void AddDefaultPram(int effectChipId, int targetXi, int targetYi, string fromTag, bool effect)
    {
        string key = CreateTag2(effectChipId, targetXi, targetYi);
        foreach (int type in (ReadOnlySpan<int>)[ProductPrice, Comfort, LandPrice, Popularity])
            Queue(key, new(type, 0, $"{fromTag}_{type}_init", effect));
    }

    public int UpdatePram(int targetXi, int targetYi, int type, int value) => _UpdateParam(MapSystem.GetMapChipBuild(targetXi, targetYi), type, value);

    /// <summary>Builds one value of a building anew and returns by how much it changes.</summary>
    public int _UpdateParam(Entity? chip, int type, int value)
    {
        int id = type switch
        {
            LandPrice => Param.LandPrices,
            Comfort => Param.GoodLive,
            ProductPrice => Param.BuyPrice,
            Popularity => Param.Popularity,
            TYPE_COUNT_COMBINATION => Param.CombiNum,
            _ => -1,
        };
        if (id == -1 || chip is not { hasMapChip: true, hasParameter: true } || chip.mapChip.data is not { } data
            || data.getBuildingData() is not { } building || chip.parameter.paramSet?.Get(id) is not { } parameter)
            return 0;

        int level = LevelOf(chip, data);
        switch (type)
        {
            case LandPrice when !CheckConnectedRoad(chip):
                value = 1;
                break;
            case LandPrice:
                value += MapChipData.GetLandPrice(data.id, level) + Extra(chip, ItemData.EFFECT_TYPE_EQP_LAND_UP, LandPrice);
                if (data.type == MapChipData.TYPE_HOUSE && HouseOwner(chip) is { } owner && owner.human.IsMarried())
                    value += MarriedBonus;
                break;
            case Comfort:
                value += building.goodLive + Extra(chip, ItemData.EFFECT_TYPE_EQP_LIVE_UP, Comfort);
                break;
            case ProductPrice:
                if (MapChipData.GetProductPrice(data.id, level) is not 0 and var price)
                    value += price + Extra(chip, ItemData.EFFECT_TYPE_EQP_PRICE_UP, ProductPrice);
                break;
            case Popularity:
                value += MapChipData.GetPopularity(data.id, level) + Extra(chip, ItemData.EFFECT_TYPE_EQP_POP_UP, Popularity);
                break;
        }
        int old = parameter.value;
        parameter.Set(value);
        return value - old;
    }

    static Entity? HouseOwner(Entity house) => Anchor(house) is var (x, y) ? HumanSystem.GetHouseOwner(x, y) : null;

    /// <summary>Puts a building back to its own values.</summary>
    public void ResetParameter(Entity ent)
    {
        foreach (int type in (ReadOnlySpan<int>)[LandPrice, Comfort, ProductPrice, Popularity, TYPE_COUNT_COMBINATION])
            _UpdateParam(ent, type, 0);
    }

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        if (isFirstUpdate_)
        {
            isFirstUpdate_ = false;
            ValueFirstBuildings();
        }
        UpdateBereft();
        if (updateParameter_.Count > 0)
        {
            foreach (var (key, contributions) in updateParameter_)
                Apply(key, contributions);
            BuildingSystem.CheckCombiFlag();
            updateParameter_.Clear();
        }
        AdvanceEffects();
    }

    void Apply(string key, List<Contribution> contributions)
    {
        int[] tag = ParseTag2(key);
        int x = tag[1], y = tag[2];
        var target = MapSystem.GetMapChipBuild(x, y);
        bool livedIn = target is not { hasMapChip: true } || target.mapChip.data.type is MapChipData.TYPE_HOUSE or MapChipData.TYPE_INVITE;
        bool effect = false;
        Span<int> sums = stackalloc int[Types];
        sums.Clear();
        seen_.Clear();
        foreach (var contribution in contributions)
        {
            effect |= contribution.Effect;
            if ((contribution.Type != Comfort || livedIn) && seen_.Add(contribution.Happen))
                sums[contribution.Type] += contribution.Value;
        }

        if (sums[Popularity] != 0 && sums.Count(0) == Types - 1)
        {
            UpdatePram(x, y, Popularity, sums[Popularity]);
            return;
        }
        for (int type = 0; type < Types; type++)
        {
            int change = UpdatePram(x, y, type, sums[type]);
            if (change == 0)
                continue;
            if (type == LandPrice)
                UpdatePrime(target!, x, y, effect);
            if (effect && type is LandPrice or Comfort)
                AddEffectList(type == LandPrice ? EFFECT_TYPE_LAND_PRICE_CHNGE : EFFECT_TYPE_GOOD_LIVE_CHNGE, 0, x, y, change);
        }
    }

    /// <summary>Grades the land by its price.</summary>
    void UpdatePrime(Entity target, int x, int y, bool effect)
    {
        if (target.parameter.paramSet.Get(Param.Prime) is not { } prime)
            return;
        int price = target.parameter[Param.LandPrices].value, old = prime.value;
        int grade = Define.PRIME_LIST.Length;
        while (grade > 0 && price < Define.PRIME_LIST[grade - 1])
            grade--;
        prime.Set(grade);
        if (grade >= 1 && effect && grade != old)
            AddEffectList(EFFECT_TYPE_PRIME, 0, x, y, grade);
    }
}
