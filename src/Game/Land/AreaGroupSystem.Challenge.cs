namespace Town;

// The challenge of an area: what is earned there before its months have passed.
public sealed partial class AreaGroupSystem
{
    const int HoursPerMonth = 24;
    const int MonthsPerYear = 12;
    const int RoadHintHour = 12;
    const int ExtensionCost = 25;
    const int GiveUp = 1;

    /// <summary>The hour of the town in which the player closed the question about a deadline without an answer. It comes again in the next hour.</summary>
    int putOffHour_ = -1;

    /// <summary>A challenge is running in the area of that cell.</summary>
    public static bool IsChallengingArea(int xi, int yi) => GroupAreaData.GetDataForGroupId(GroupAreaData.GetGroupNumber(xi, yi)) is { isChallenge: true };

    public static bool ExistChallengeArea() => GetChallengeArea() != null;

    public static GroupAreaData? GetChallengeArea()
    {
        foreach (var area in Data.groupAreaData)
            if (area is { isChallenge: true })
                return area;
        return null;
    }

    /// <summary>Takes the price of an area.</summary>
    /// <returns>False when the player is short of it.</returns>
    public static bool TryPay(GroupAreaData area)
    {
        if (!CanPay(area))
            return false;
        apdat_.SubItem(area.condItemId, area.condItemVal);
        return true;
    }

    public static void StartChallenge(int group)
    {
        if (GroupAreaData.GetDataForGroupId(group) is not { } area)
            return;
        SetDeadline(area, apdat_.GetYear(), apdat_.GetMonth() + area.challengeLimit);
        area.chLimitHour_ = apdat_.GetHour();
        area.chGetPoint_ = 0;
        area.openState_ = GroupAreaData.OPEN_STATE_CHALLENGE;
    }

    /// <summary>One month more.</summary>
    public static void RetryChallenge(int group)
    {
        if (GroupAreaData.GetDataForGroupId(group) is not { } area)
            return;
        SetDeadline(area, area.chLimitYear_, area.chLimitMonth_ + 1);
        area.openState_ = GroupAreaData.OPEN_STATE_CHALLENGE;
        area.retryCount_++;
    }

    /// <summary>A deadline at the very end of a year stays in it, as its thirteenth month.</summary>
    static void SetDeadline(GroupAreaData area, int year, int month) => (area.chLimitYear_, area.chLimitMonth_) =
        month > MonthsPerYear ? (year + month / MonthsPerYear, month % MonthsPerYear) : (year, month);

    public static void ResetChallenge(int group)
    {
        if (GroupAreaData.GetDataForGroupId(group) is not { } area)
            return;
        area.chLimitYear_ = area.chLimitMonth_ = area.chLimitHour_ = area.chGetPoint_ = area.retryCount_ = 0;
        area.openState_ = GroupAreaData.OPEN_STATE_CLOSE;
    }

    /// <summary>The area is the player's.</summary>
    public static void ComplateChallenge(int group)
    {
        if (GroupAreaData.GetDataForGroupId(group) is { } area)
            area.openState_ = GroupAreaData.OPEN_STATE_GET_AREA;
    }

    /// <summary>Reports what was earned at a cell to the challenge of its area.</summary>
    public static void CheckAndAddPoint(int xi, int yi, int type, int add) => CheckAndAddPoint(GroupAreaData.GetGroupNumber(xi, yi), type, add);

    public static void CheckAndAddPoint(int group, int type, int add)
    {
        if (group < 0 || GroupAreaData.GetDataForGroupId(group) is not { isChallenge: true } area || area.challengeTermType != type)
            return;
        area.AddChallengePoint(add);
        if (area.RestChallengePoint() <= 0)
            Current?.Win(area);
    }

    void Win(GroupAreaData area)
    {
        apdat_.ExecEvent(AppData.EVENT_OPEN_AREA_CHALLENGE_SUCCESS);
        // The question about a deadline that passed in the same step has become pointless.
        dialog_ = null;
        Celebrate(area);
    }

    /// <summary>The months and the hours that are left.</summary>
    public static (int Months, int Hours) RestChallengeTime(GroupAreaData area)
    {
        int rest = Deadline(area) - Now();
        return rest < 0 ? (0, 0) : (rest / HoursPerMonth, rest % HoursPerMonth);
    }

    static int Deadline(GroupAreaData area) => Hours(area.chLimitYear_, area.chLimitMonth_, area.chLimitHour_);
    static int Now() => Hours(apdat_.GetYear(), apdat_.GetMonth(), apdat_.GetHour());
    static int Hours(int year, int month, int hour) => (year * MonthsPerYear + month) * HoursPerMonth + hour;

    public void CheckChallengeDate()
    {
        if (TownView.IsNetMode() || !apdat_.IsTopFormGame() || apdat_.GetSysSaveI(AppData.SYSSAVEI_YEAR_STAMINA_CHECK) == 1)
            return;
        int now = Now();
        foreach (var area in Data.groupAreaData)
        {
            if (area is not { isChallenge: true })
                continue;
            int rest = Deadline(area) - now;
            if (rest <= 0)
            {
                selectGroupNum_ = area.groupId;
                if (area.retryCount_ >= GroupAreaData.RETRY_COUNT_MAX)
                    Fail();
                else if (putOffHour_ != now)
                    AskForExtension(area);
                return;
            }
            if (rest == HoursPerMonth && apdat_.GetHour() != oldHour)
                apdat_.ExecEvent(AppData.EVENT_OPEN_AREA_CHALLENGE_24_LIMIT);
            else if (apdat_.GetHour() == RoadHintHour && oldHour != RoadHintHour && area.chGetPoint_ == 0 && !IsReachedByRoad(area.groupId))
                PopUpSystem.Announce(AppData.LT("新しい土地に、町からの道が届いていません。"));
        }
    }

    /// <summary>Whether a road leads over the border of an area: without one nobody shops there, and the challenge can't be won.</summary>
    internal bool IsReachedByRoad(int group)
    {
        if (group >= rectList_.Count || rectList_[group] is not { } area)
            return true;
        for (int y = area.y; y <= area.y + area.height; y++)
            for (int x = area.x; x <= area.x + area.width; x++)
                if (GroupAreaData.GetGroupNumber(x, y) == group && IsRoad(x, y) && (LeadsOut(x + 1, y) || LeadsOut(x - 1, y) || LeadsOut(x, y + 1) || LeadsOut(x, y - 1)))
                    return true;
        return false;

        bool LeadsOut(int x, int y) => GroupAreaData.GetGroupNumber(x, y) != group && IsRoad(x, y);
        static bool IsRoad(int x, int y) => MapSystem.GetMapChipBuild(x, y) is { hasMapChip: true } chip && chip.mapChip.GetData().IsRoad;
    }

    void AskForExtension(GroupAreaData area)
    {
        string text = $"<bo=323232>{Language.LT(Define.AREA_CHALLENGE_RETRY_DIALOG_TEXT, GroupAreaData.RETRY_COUNT_MAX - area.retryCount_)}</bo>";
        string buttons = $"<pic=daia>{Lib.NumToPic(ExtensionCost)}\t{AppData.LT("あきらめる")}";
        Ask(DLGID_RETRY, SubForm.MakeDialog(text, buttons, 0, "メッセージ", 12, true));
    }

    void Answer(SubForm dialog)
    {
        if (dialog.dialogId_ == DLGID_START)
        {
            if (dialog.result_ == 1 && GroupAreaData.GetDataForGroupId(selectGroupNum_) != null)
                OpenProduction();
            return;
        }
        if (dialog.result_ == GiveUp)
            Fail();
        else if (dialog.result_ == 0)
            Extend();
        else
            putOffHour_ = Now();
        apdat_.SetAutoSave();
    }

    void Extend()
    {
        if (!apdat_.CheckCoin(ExtensionCost))
        {
            apdat_.Push(SubForm.MakeDiamondShortage());
            return;
        }
        apdat_.SubCoin(ExtensionCost, MyCoin.LOGTYPE_GAME, []);
        RetryChallenge(selectGroupNum_);
    }

    void Fail()
    {
        DestructProduction();
        apdat_.ExecEvent(AppData.EVENT_OPEN_AREA_CHALLENGE_FAILURE);
    }
}
