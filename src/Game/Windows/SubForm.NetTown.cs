namespace Town;

/// <summary>Windows of the neighbour town. Whoever makes one shows it.</summary>
public partial class SubForm
{
    const int SavingsThatCount = 10;

    /// <summary>Announces an event town, or its next goal.</summary>
    /// <param name="restTime">In seconds.</param>
    /// <param name="eMapId">The row of the event's map.</param>
    /// <param name="rewardNum">Which of its goals comes; the first one prepares the event.</param>
    public static SubForm MakeNetFirstProduction(int restTime, int eMapId, int rewardNum, int eventid) =>
        new(TYPE_NET_START_PRODUCTION) { value1_ = restTime, value2_ = eMapId, value3_ = rewardNum, value4_ = eventid };

    /// <summary>The event's time is up, and the player goes home.</summary>
    public static SubForm MakeNetEndProduction(int evDataId) => new(TYPE_NET_END_PRODUCTION) { value1_ = evDataId };

    /// <param name="evDataId">The row of the event's map.</param>
    public static SubForm MakeNetTownComplete(int evDataId) => new(TYPE_NET_TOWN_COMPLATE) { value1_ = evDataId };

    /// <summary>Sells one more piece of a building for this event.</summary>
    public static SubForm MakeBuildUpNetTown(int id) => new(TYPE_NET_TOWN_PLUS_DAIA) { value1_ = id };

    /// <param name="person">How many may build there; 1 for a player alone.</param>
    /// <param name="netSetting">The settings of the town that is being played.</param>
    public static SubForm MakeSetEventMapComment(int person, bool netSetting) =>
        new(TYPE_SET_EVENT_MAP_COMMENT) { value1_ = person, bool1_ = netSetting };

    /// <summary>How much a resident is worth to a net town: whoever has most goes first.</summary>
    public static int CalcSortHuman(Entity human)
    {
        int vehicles = human.human.haveVehicle.Count;
        int skill = NetTownSystem.nowEvent is { isBattleEvent: true }
            ? 15 * HumanSystem.GetTotalStatus(human, true) + 5 * vehicles
            : 10 * HumanSystem.GetJobStatus(human, 0, 0) + 30 * vehicles;
        return skill + 10_000 * Math.Clamp(human.parameter[Param.PocketMoney].value, 0, SavingsThatCount);
    }
}
