namespace Town;

/// <summary>
/// Keeps the values of every building current: land price, comfort, product price, popularity, districts. Changes of the map queue what each
/// building near them receives; once in a step the values of the queued buildings are built anew.
/// </summary>
public partial class LandParameterSystem : BaseSystem, IInitSystem, IUpdateSystem
{
    public const int TROWN_CALC_MODE_NORMAL = 0;
    public const int TROWN_CALC_MODE_NET_NORMAL_TOWN = 1;
    public const int TROWN_CALC_MODE_NET_BATTLE_TOWN = 2;
    public const int TROWN_CALC_MODE_EXPERT_ONLY = 3;
    public const int TROWN_CALC_MODE_DISABLE = 4;

    // Saves of these versions hold the count of combinations in one byte.
    const int ByteCountVersion = 112;

    Subset? builing_;

    /// <summary>How much a change of the map sets off.</summary>
    public int townCalcMode_;

    public LandParameterSystem()
    {
        // What another town has queued would reach the buildings on the same cells here.
        updateParameter_.Clear();
    }

    public bool isNormalCalc => townCalcMode_ == TROWN_CALC_MODE_NORMAL;
    public bool isNormalNetCalc => townCalcMode_ == TROWN_CALC_MODE_NET_NORMAL_TOWN;
    public bool isBattleNetCalc => townCalcMode_ == TROWN_CALC_MODE_NET_BATTLE_TOWN;
    public bool isExpertCalc => townCalcMode_ == TROWN_CALC_MODE_EXPERT_ONLY;
    public bool isDisableCalc => townCalcMode_ == TROWN_CALC_MODE_DISABLE;

    /// <summary>The buildings that have values.</summary>
    public Subset? builing => builing_;

    static LandParameterSystem? Current => World.world.HasSystem(typeof(LandParameterSystem)) ? World.world.GetSystem<LandParameterSystem>() : null;

    public void SetCalcMode(int mode) => townCalcMode_ = mode;
    public int GetCalcMode() => townCalcMode_;

    public void Init(World world)
    {
        if (!Config.DEBUG || world.isLoaded)
        {
            AddEventHandlers(world);
            Log.Info("[LandParameterSystem.Init] イベントハンドラ追加");
        }
        if (!world.isLoaded)
            combination_.Clear();
        townCalcMode_ = TROWN_CALC_MODE_NORMAL;
        builing_ = world.GetSubSet(Filter.And(ComponentType.MapChip, ComponentType.Cell, ComponentType.Position, ComponentType.Parameter));
        enableEffect_ = true;
        isFirstUpdate_ = true;
    }

    /// <summary>The first buildings of a new town come after this system.</summary>
    bool isFirstUpdate_;

    /// <summary>Nobody placed the first shops of a town, and nothing may ever be built next to them: they would sell for nothing.</summary>
    void ValueFirstBuildings()
    {
        var free = new List<Entity>();
        foreach (var chip in BuildingSystem.GetBuildingList())
            if (chip.hasParameter && chip.parameter.paramSet?.Get(Param.BuyPrice) is { value: 0 } && chip.mapChip.data is { } data && data.hasBuildingData()
                && MapChipData.GetProductPrice(data.id, LevelOf(chip, data)) != 0)
                free.Add(chip);
        if (free.Count > 0)
            CheckPlaceMapChips(free);
    }

    public override void SerializeExtra(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, combination_.Count);
        foreach (var (key, combination) in combination_)
        {
            StreamUtil.WriteString(stream, key);
            StreamUtil.WriteShort(stream, combination.dataId);
            StreamUtil.WriteByte(stream, combination.buildings.Length);
            foreach (int[] building in combination.buildings)
            {
                StreamUtil.WriteByte(stream, building.Length);
                foreach (int value in building)
                    StreamUtil.WriteShort(stream, value);
            }
        }
    }

    public override void DeserializeExtra(InputStream stream)
    {
        combination_ = [];
        int count = StreamUtil.ReadShort(stream);
        if (count is < 0 and >= sbyte.MinValue && apdat_.GetSaveI(AppData.SAVEI_SAVEDATA_APPLI_VERSION) <= ByteCountVersion)
            count += 256;
        for (; count > 0; count--)
        {
            string key = StreamUtil.ReadString(stream) ?? "";
            int dataId = StreamUtil.ReadShort(stream);
            var buildings = SaveCount.ReadArray(stream, StreamUtil.ReadByte(stream), 1,
                static s => SaveCount.ReadArray(s, StreamUtil.ReadByte(s), 2, static member => (int)StreamUtil.ReadShort(member)));
            combination_[key] = new(dataId, buildings);
        }
    }
}
