namespace Town;

/// <summary>The running projects of the home town: promotions that raise values everywhere for some months.</summary>
public partial class TownEventSystem : BaseSystem, IInitSystem
{
    public const int TOWN_STACK_KEY_ID = 0;
    public const int TOWN_STACK_KEY_PERIOD = 1;
    public const int TOWN_STACK_KEY_EFF_VAL1 = 2;
    public const int TOWN_STACK_KEY_EFF_VAL2 = 3;
    public const int TOWN_STACK_KEY_EFF_VAL3 = 4;

    const int EntryLength = 5;

    /// <summary>The strengths of the running projects, summed by effect.</summary>
    static int[] townProject_ = new int[TownEventData.TOWN_EV_EFF_END];

    List<int[]> townProjectStack_ = [];

    public void Init(World world) => UpdateTownProjectStatus();

    /// <summary>Sums the strengths anew.</summary>
    public void UpdateTownProjectStatus()
    {
        var sums = new int[TownEventData.TOWN_EV_EFF_END];
        foreach (int[] project in townProjectStack_)
        {
            var data = Data.townEventData[project[TOWN_STACK_KEY_ID]];
            Add(data.effectType1, project[TOWN_STACK_KEY_EFF_VAL1]);
            Add(data.effectType2, project[TOWN_STACK_KEY_EFF_VAL2]);
            Add(data.effectType3, project[TOWN_STACK_KEY_EFF_VAL3]);
        }
        townProject_ = sums;

        void Add(int effect, int value)
        {
            if ((uint)effect < (uint)sums.Length)
                sums[effect] += value;
        }
    }

    public bool CheckOpenTownProject(int dataId) => GetTownProjectData(dataId) != null;

    public int GetOpenTownProjectCount() => townProjectStack_.Count;

    public int[]? GetTownProjectData(int dataId) => townProjectStack_.Find(project => project[TOWN_STACK_KEY_ID] == dataId);

    /// <summary>Starts a project. One that runs already goes on as it is.</summary>
    public bool HappenTownProject(int dataId)
    {
        if (CheckOpenTownProject(dataId))
            return false;
        var data = Data.townEventData[dataId];
        townProjectStack_.Add(
        [
            dataId, data.period,
            Lib.Random(data.effectValue1, data.effectValue1RandMax),
            Lib.Random(data.effectValue2, data.effectValue2RandMax),
            Lib.Random(data.effectValue3, data.effectValue3RandMax),
        ]);
        data.exeNum_++;
        UpdateTownProjectStatus();
        return true;
    }

    /// <summary>Ends the projects whose months are over.</summary>
    public void UpdateTownProject(bool changeMonth)
    {
        if (changeMonth)
            foreach (int[] project in townProjectStack_)
                project[TOWN_STACK_KEY_PERIOD]--;
        townProjectStack_.RemoveAll(static project => project[TOWN_STACK_KEY_PERIOD] < 1);
        UpdateTownProjectStatus();
    }

    /// <summary>What the running projects of the home town give; nothing in a net town.</summary>
    public static int GetTownEventEffect(int effect) =>
        TownView.IsNetMode() || (uint)effect >= (uint)townProject_.Length ? 0 : townProject_[effect];

    public static bool IsOpenTownProject() =>
        !TownView.IsNetMode() && World.world.HasSystem(typeof(TownEventSystem)) && World.world.GetSystem<TownEventSystem>().GetOpenTownProjectCount() > 0;

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil2.WriteList(stream, townProjectStack_!);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        townProjectStack_ = [];
        foreach (int[]? project in StreamUtil2.ReadIntArrayList(stream) ?? [])
            if (project is { Length: EntryLength } && Lib.CheckLength(Data.townEventData, project[TOWN_STACK_KEY_ID]))
                townProjectStack_.Add(Limit(project));
    }

    /// <summary>A project that was started before its row of the table changed is no stronger than a new one.</summary>
    static int[] Limit(int[] project)
    {
        var data = Data.townEventData[project[TOWN_STACK_KEY_ID]];
        project[TOWN_STACK_KEY_EFF_VAL1] = Math.Min(project[TOWN_STACK_KEY_EFF_VAL1], data.effectValue1RandMax);
        project[TOWN_STACK_KEY_EFF_VAL2] = Math.Min(project[TOWN_STACK_KEY_EFF_VAL2], data.effectValue2RandMax);
        project[TOWN_STACK_KEY_EFF_VAL3] = Math.Min(project[TOWN_STACK_KEY_EFF_VAL3], data.effectValue3RandMax);
        return project;
    }
}
