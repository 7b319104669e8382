namespace Town;

/// <summary>How a building is doing.</summary>
public sealed class BuildingComponent : IComponent
{
    public const int STATE_NONE = 0;
    public const int STATE_CHAR_ATTRACT = 1;
    public const int STATE_REPAIRING = 2;
    public const int STATE_LEVELING = 3;

    /// <summary>Places in an element of <see cref="addBonusParam"/>.</summary>
    public const int BONUS_KEY_EFFECT_ID = 0;
    public const int BONUS_KEY_EFFECT_VAL = 1;

    // The first application version whose saves hold the end of a level-up.
    const int LevelUpVersion = 125;

    public int facilityState
    {
        get;
        set
        {
            bool wasUnUse = isUnUse;
            field = value;
            if (isUnUse || wasUnUse)
                WaitChanges++;
        }
    }

    /// <summary>How often any building was closed for a time or opened again. While it stays the same, nobody has to look for such buildings.</summary>
    internal static int WaitChanges { get; private set; }

    public List<int> equipItem = null!;
    public List<int> inviteList = null!;
    public List<int[]> addBonusParam = null!;
    public long repairFinishTimeSeconds;
    public long levelUpFinishTimeSeconds;

    /// <summary>The last search for people to move in found too few.</summary>
    public bool inviteMovinLower;

    // Few of a town's thousands of buildings ever need these.
    public List<long> effectList { get => field ??= []; set; } = null!;

    /// <summary>What visitors of a net town have left: character, power, name of the member, mark.</summary>
    public List<object?[]> netTownPoint { get => field ??= []; set; } = null!;

    public List<Entity> enemy { get => field ??= []; set; } = null!;
    public int additionlExpenses;
    public bool netTownCalcFlag_;

    public bool isRepairing => facilityState == STATE_REPAIRING;
    public bool isLeveling => facilityState == STATE_LEVELING;
    public bool isUnUse => isRepairing || isLeveling;
    public bool isDoneNetCalc => netTownCalcFlag_;
    public long remainingRepairSeconds => repairFinishTimeSeconds - AppData.GetInstance().GetTime();
    public long remainingLevelUpSeconds => levelUpFinishTimeSeconds - AppData.GetInstance().GetTime();

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, facilityState);
        StreamUtil2.WriteIntList(stream, equipItem);
        StreamUtil2.WriteIntList(stream, inviteList);
        StreamUtil2.WriteList(stream, addBonusParam!);
        StreamUtil.WriteLong(stream, repairFinishTimeSeconds);
        StreamUtil.WriteInt(stream, additionlExpenses);
    }

    public override void Deserialize(InputStream stream)
    {
        facilityState = StreamUtil.ReadByte(stream);
        equipItem = StreamUtil2.ReadIntList(stream)!;
        inviteList = StreamUtil2.ReadIntList(stream)!;
        addBonusParam = StreamUtil2.ReadIntArrayList(stream)!;
        repairFinishTimeSeconds = StreamUtil.ReadLong(stream);
        additionlExpenses = StreamUtil.ReadInt(stream);
    }

    public override void SerializeExtra(OutputStream stream) => StreamUtil.WriteLong(stream, levelUpFinishTimeSeconds);

    public override void DeserializeExtra(InputStream stream)
    {
        levelUpFinishTimeSeconds = 0;
        if (Config.DEBUG || AppData.GetInstance().IsSavedSince(LevelUpVersion))
            levelUpFinishTimeSeconds = StreamUtil.ReadLong(stream);
    }
}
