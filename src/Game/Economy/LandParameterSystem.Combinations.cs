using System.Globalization;

namespace Town;

/// <summary>Special districts: three buildings that belong together and stand next to each other.</summary>
public partial class LandParameterSystem
{
    public const int COMBI_DATA_KEY_ID = 0;
    public const int COMBI_DATA_KEY_X = 1;
    public const int COMBI_DATA_KEY_Y = 2;

    const int SEARCH_AREA_MAX = 2;
    const int KeysAlike = 9;

    static readonly Dictionary<(int, int, int), int> records_ = [];
    static CombinationData[]? recordsTable_;
    static MapChipData[]? sizesTable_;
    static int maxSize_;

    /// <summary>The districts in the order in which they came into being.</summary>
    OrderedDictionary<string, CombinationNode> combination_ = [];

    public static OrderedDictionary<string, CombinationNode> GetCombinationData() => Current?.combination_ ?? [];

    static CombinationData? RecordOf(int id) => (uint)id < (uint)Data.combinationData.Length ? Data.combinationData[id] : null;

    /// <summary>The kind of district that three kinds of buildings make, or −1.</summary>
    public int CheckCombination(int id1, int id2, int id3)
    {
        if (recordsTable_ != Data.combinationData)
        {
            records_.Clear();
            recordsTable_ = Data.combinationData;
            for (int id = 0; id < Data.combinationData.Length; id++)
                // One that names a kind twice can never come into being.
                if (Data.combinationData[id] is { } record && record.target1 != record.target2 && record.target1 != record.target3 && record.target2 != record.target3)
                    records_.TryAdd(Sorted(record.target1, record.target2, record.target3), id);
        }
        return records_.GetValueOrDefault(Sorted(id1, id2, id3), -1);
    }

    static (int, int, int) Sorted(int a, int b, int c)
    {
        if (a > b)
            (a, b) = (b, a);
        if (b > c)
            (b, c) = (c, b);
        return a > b ? (b, a, c) : (a, b, c);
    }

    /// <summary>Finds the new districts around a chip and returns how many there are; they are the last of the table.</summary>
    public int CheckCombinationHappen(Entity entity)
    {
        if (!CheckConnectedRoad(entity))
            return 0;
        var (x, y) = Anchor(entity);
        var placed = new FindNode(entity.mapChip.dataId, x, y, Math.Max(0, MapSystem.GetEntranceDir(entity)));
        if (!entity.mapChip.data.IsRoad)
            return CheckCentre(placed);

        SearchNode(placed, 1, true, 0, 0, null);
        int happened = 0;
        foreach (var touched in placed.nodes)
            if (touched.data.hasBuildingData())
                happened += CheckCentre(touched);
        return happened;
    }

    int CheckCentre(in FindNode at)
    {
        if (MapSystem.GetMapChipBuild(at.xi, at.yi) is not { } building || !CheckConnectedRoad(building))
            return 0;
        var centre = new FindNode(at.id, at.xi, at.yi, Math.Max(0, MapSystem.GetEntranceDir(building)));
        SearchNode(centre, SEARCH_AREA_MAX, false, 0, 0, null);
        int happened = 0;
        var ring = centre.nodes;
        for (int i = 0; i < ring.Count; i++)
            for (int j = i + 1; j < ring.Count; j++)
                if (TryCombine(centre, ring[i], ring[j]))
                    happened++;
        foreach (var partner in ring)
            foreach (var next in partner.nodes)
                if (TryCombine(centre, partner, next))
                    happened++;
        return happened;
    }

    bool TryCombine(in FindNode centre, in FindNode partner1, in FindNode partner2)
    {
        int record = partner1.id == partner2.id ? -1 : CheckCombination(centre.id, partner1.id, partner2.id);
        if (record < 0 || !IsReady(partner1) || !IsReady(partner2) || FreeKey(record, centre, partner1, partner2) == null)
            return false;
        AddCombinationData(record, centre, partner1, partner2);
        return true;
    }

    static bool IsReady(in FindNode partner) =>
        MapSystem.GetMapChip(partner.xi, partner.yi, false) is not { hasConstruction: true }
        && MapSystem.GetMapChipBuild(partner.xi, partner.yi) is { } building && CheckConnectedRoad(building);

    /// <summary>Names a district. The order of its members does not matter.</summary>
    public string CreateCombiTag(int combiid, in FindNode node, in FindNode node1, in FindNode node2)
    {
        FindNode[] members = [node, node1, node2];
        Array.Sort(members, static (a, b) => AppData.PackXYZ(a.id, a.xi, a.yi).CompareTo(AppData.PackXYZ(b.id, b.xi, b.yi)));
        return string.Create(CultureInfo.InvariantCulture,
            $"{combiid}_{members[0].id}{members[0].xi}{members[0].yi}_{members[1].id}{members[1].xi}{members[1].yi}_{members[2].id}{members[2].xi}{members[2].yi}");
    }

    /// <summary>The key for a new district; none when it stands already. Cells such as 1, 23 and 12, 3 read alike, so the members are compared too.</summary>
    string? FreeKey(int combiid, in FindNode node, in FindNode node1, in FindNode node2)
    {
        string tag = CreateCombiTag(combiid, node, node1, node2);
        string? free = null;
        for (int i = 1; i <= KeysAlike; i++)
        {
            string key = i == 1 ? tag : $"{tag}_{i}";
            if (!combination_.TryGetValue(key, out var other))
                free ??= key;
            else if (HasMember(other, node) && HasMember(other, node1) && HasMember(other, node2))
                return null;
        }
        return free;
    }

    static bool HasMember(in CombinationNode combination, in FindNode node)
    {
        foreach (int[] member in combination.buildings)
            if (member[COMBI_DATA_KEY_ID] == node.id && member[COMBI_DATA_KEY_X] == node.xi && member[COMBI_DATA_KEY_Y] == node.yi)
                return true;
        return false;
    }

    public void AddCombinationData(int combiid, in FindNode node, in FindNode node1, in FindNode node2)
    {
        if (FreeKey(combiid, node, node1, node2) is not { } key)
            return;
        combination_.Add(key, new(combiid, [[node.id, node.xi, node.yi], [node1.id, node1.xi, node1.yi], [node2.id, node2.xi, node2.yi]]));
        updated_.Clear();
        if (RecordOf(combiid) is { isUnfound: true } record)
            record.Find(true);
    }

    /// <summary>Queues what a district gives to a building in or next to it.</summary>
    public void AddUpdatePramCombi(int combiId, int targetXi, int targetYi, string fromTag, bool priceEffect, bool combiEffect)
    {
        if (RecordOf(combiId) is not { } record || MapSystem.GetMapChipBuild(targetXi, targetYi) is not { hasMapChip: true } target)
            return;
        string tag = CreateTag2(target.mapChip.dataId, targetXi, targetYi);
        if (!Give(record.effectType1, record.effectValue1))
            return;
        if (combiEffect)
            AddEffectList(EFFECT_TYPE_COMBI, combiId, targetXi, targetYi, 0);
        if (target.mapChip.data.type == MapChipData.TYPE_BUILDING)
            Queue(tag, new(TYPE_COUNT_COMBINATION, 1, fromTag + "_cmb", priceEffect));
        Give(record.effectType2, record.effectValue2);

        bool Give(int type, int value)
        {
            if (type == 0)
                return false;
            if (GetUpdateParamValue(target, type, value, true) is not 0 and var given)
                Queue(tag, new(type, given, $"{fromTag}_{type}_{value}", priceEffect));
            return true;
        }
    }

    /// <summary>The districts that reach a building, of each kind the oldest.</summary>
    public static List<string> GetSelfCombinationKey(int xi, int yi)
    {
        List<string> keys = [];
        if (Current is not { combination_: { Count: > 0 } combinations } || MapSystem.GetMapChipBuild(xi, yi) is not { hasMapChip: true } building)
            return keys;
        int dir = MapSystem.GetEntranceDir(building), far = MaxSize();
        int width = building.mapChip.data.GetSizeW(dir), height = building.mapChip.data.GetSizeH(dir);
        HashSet<int>? taken = null;
        for (int i = 0; i < combinations.Count; i++)
        {
            var (key, combination) = combinations.GetAt(i);
            foreach (int[] member in combination.buildings)
            {
                int x = member[COMBI_DATA_KEY_X], y = member[COMBI_DATA_KEY_Y];
                if (x > xi + width || y > yi + height || x + far < xi || y + far < yi || !Touches(member, x, y))
                    continue;
                if ((taken ??= []).Add(combination.dataId))
                    keys.Add(key);
                break;
            }
        }
        return keys;

        bool Touches(int[] member, int x, int y)
        {
            var data = Data.mapChipData[member[COMBI_DATA_KEY_ID]];
            int memberDir = MapSystem.GetMapChipBuild(x, y) is { } standing ? MapSystem.GetEntranceDir(standing) : -1;
            return VeltaMath.CheckHitRect(x, y, data.GetSizeW(memberDir), data.GetSizeH(memberDir), xi, yi, width, height);
        }
    }

    /// <summary>The length of the longest kind, beyond which no building can touch another.</summary>
    static int MaxSize()
    {
        if (sizesTable_ == Data.mapChipData)
            return maxSize_;
        maxSize_ = 0;
        sizesTable_ = Data.mapChipData;
        foreach (var data in Data.mapChipData)
            if (data != null)
                maxSize_ = Math.Max(maxSize_, Math.Max(data.sizeWidth, data.sizeHeight));
        return maxSize_;
    }

    /// <summary>The districts that have a member at exactly this cell.</summary>
    public List<string> GetMyHappenCombinationKey(int xi, int yi)
    {
        List<string> keys = [];
        foreach (var (key, combination) in combination_)
            if (Array.Exists(combination.buildings, member => member[COMBI_DATA_KEY_X] == xi && member[COMBI_DATA_KEY_Y] == yi))
                keys.Add(key);
        return keys;
    }

    /// <summary>The kinds of the districts that touch a rectangle, one for each district.</summary>
    public static int[] GetSelfCombinationId(int xi, int yi, int witdh, int height)
    {
        List<int> ids = [];
        foreach (var (_, combination) in GetCombinationData())
            if (Array.Exists(combination.buildings, Touches))
                ids.Add(combination.dataId);
        return [.. ids];

        bool Touches(int[] member)
        {
            int x = member[COMBI_DATA_KEY_X], y = member[COMBI_DATA_KEY_Y];
            var data = Data.mapChipData[member[COMBI_DATA_KEY_ID]];
            return VeltaMath.CheckHitRect(x, y, data.sizeWidth * 2, data.sizeHeight * 2, xi, yi, witdh, height)
                && MapSystem.GetMapChipBuild(x, y) is { hasMapChipRect: true } building && building.mapChipRect is var rect
                && VeltaMath.CheckHitRect(rect.xi, rect.yi, rect.width, rect.height, xi, yi, witdh, height);
        }
    }

    /// <summary>The kinds of districts that stand in the town, each once.</summary>
    public static int[] GetExsitCombinationIds()
    {
        HashSet<int> ids = [];
        foreach (var (_, combination) in GetCombinationData())
            ids.Add(combination.dataId);
        return [.. ids];
    }

    public static bool GetExsitCombination(int id)
    {
        foreach (var (_, combination) in GetCombinationData())
            if (combination.dataId == id)
                return true;
        return false;
    }

    /// <summary>Ends the districts that a change of the map breaks, and lets the buildings around them be built anew.</summary>
    /// <param name="destruct">The chips are being pulled down.</param>
    public void CombinationRemoveCheck(List<Entity> entities, int mode, bool destruct)
    {
        if (combination_.Count == 0)
            return;
        List<int[][]> removed = [];
        if (destruct)
            foreach (var entity in entities)
                if (entity is { hasMapChip: true, hasCell: true } && Anchor(entity) is var (x, y))
                    Remove(x, y);

        foreach (var entity in entities)
        {
            if (entity is not { hasMapChip: true, hasCell: true })
                continue;
            var (x, y) = Anchor(entity);
            int dir = mode == CONSTRUCTION_MODE && entity.hasConstruction ? entity.construction.dir : MapSystem.GetEntranceDir(entity);
            var node = new FindNode(entity.mapChip.dataId, x, y, dir);
            SearchNode(node, 1, false, 0, 0, null);
            foreach (var neighbour in node.nodes)
                if (neighbour.data.hasBuildingData() && MapSystem.GetMapChipBuild(neighbour.xi, neighbour.yi) is { } building && !CheckConnectedRoad(building))
                    Remove(neighbour.xi, neighbour.yi);
        }

        foreach (int[][] members in removed)
            foreach (int[] member in members)
            {
                int id = member[COMBI_DATA_KEY_ID], x = member[COMBI_DATA_KEY_X], y = member[COMBI_DATA_KEY_Y];
                var node = new FindNode(id, x, y, 0);
                SearchNode(node, 1, true, 0, 0, null);
                long[] itself = [AppData.PackXYZ(id, x, y)];
                foreach (var around in node.nodes)
                    UpdateBuildingData(SET_MODE_AROUND_CONNECT, around.xi, around.yi, 0, true, false, itself);
            }

        void Remove(int x, int y)
        {
            foreach (string key in GetMyHappenCombinationKey(x, y))
                if (combination_.Remove(key, out var combination))
                    removed.Add(combination.buildings);
            updated_.Clear();
        }
    }
}
