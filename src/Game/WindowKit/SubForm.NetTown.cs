namespace Town;

/// <summary>Windows of the neighbour town. Whoever makes one shows it.</summary>
public partial class SubForm
{
    const int SavingsThatCount = 10;

    /// <summary>To host a town or to join one, for a player who takes part in none.</summary>
    public static SubForm MakeNetFirstSelect() => new(TYPE_NET_FIRST_SELECT);

    /// <summary>The same choice anew, from within the net town; then its two halves.</summary>
    public static SubForm MakeNetFirstReselect() => new(TYPE_NET_FIRST_RESELECT);
    public static SubForm MakeNetFirstSelectOwner() => new(TYPE_NET_FIRST_SELECT_OWNER);
    public static SubForm MakeNetFirstSelectRecruit() => new(TYPE_NET_FIRST_SELECT_RECRUIT);

    /// <param name="moveTown">The player goes to the net town from here.</param>
    /// <param name="getSupplyTicket">Tickets from fellow players wait there.</param>
    public static SubForm MakeNetResident(bool moveTown, bool getSupplyTicket) => new(TYPE_NET_RESIDENT) { bool1_ = moveTown, bool2_ = getSupplyTicket };

    public static SubForm MakeNetResidentSelect() => new(TYPE_NET_RESIDENT_SELECT);
    public static SubForm MakeNetTownMemberPoint() => new(TYPE_NET_TOWN_MEMBER_POINT);

    /// <summary>Announces an event town, or its next goal.</summary>
    /// <param name="restTime">In seconds.</param>
    /// <param name="eMapId">The row of the event's map.</param>
    /// <param name="rewardNum">Which of its goals comes; the first one prepares the event.</param>
    public static SubForm MakeNetFirstProduction(int restTime, int eMapId, int rewardNum, int eventid) =>
        new(TYPE_NET_START_PRODUCTION) { value1_ = restTime, value2_ = eMapId, value3_ = rewardNum, value4_ = eventid };

    /// <summary>The same for the event that is on now.</summary>
    public static SubForm MakeNetFirstProduction(int rewardNum)
    {
        var schedule = GameNetwork.eventSchedleData;
        return MakeNetFirstProduction((int)(schedule.endDate - AppData.GetInstance().GetTime()), schedule.dataId ?? -1, rewardNum, schedule.eventId);
    }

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
