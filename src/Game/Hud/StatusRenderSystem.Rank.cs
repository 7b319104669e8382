namespace Town;

/// <summary>Town points flow into the rank, a part in every frame, so that its gauge is seen to fill.</summary>
public sealed partial class StatusRenderSystem
{
    public const int ADD_TOWN_PT_DEBUG = 0;
    public const int ADD_TOWN_PT_MOVIN = 1;
    public const int ADD_TOWN_PT_PLACE = 2;
    public const int ADD_TOWN_PT_SHOP_BUY = 3;
    public const int ADD_TOWN_PT_STATUDY = 4;
    public const int ADD_TOWN_PT_JOB_CHANGE = 5;

    const int FeedParts = 8;

    /// <summary>Earned points that the rank has not received yet.</summary>
    int addTownPoint_;

    bool addTownPointDisp_ = true;

    static int Rank => apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK);

    static int Points
    {
        get => apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK_POINT);
        set => apdat_.SetSaveI(AppData.SAVEI_TOWN_RANK_POINT, value);
    }

    public static void AddTownPoint(int addval, int type)
    {
        if (Current is not { } system)
            return;
        system.addTownPointDisp_ = true;
        system.addTownPoint_ += addval;
    }

    /// <summary>Feeds a part of the earned points; true when the town has risen by it.</summary>
    public bool UpdateTownPoint()
    {
        if (addTownPoint_ < 1)
        {
            addTownPointDisp_ = false;
            return false;
        }
        int step = addTownPoint_ < FeedParts ? addTownPoint_ : addTownPoint_ / FeedParts;
        addTownPoint_ -= step;
        Points = (int)Math.Min((long)Points + step, int.MaxValue);

        int need = TownRankData.GetTownData(Rank).needExp;
        if (Rank >= TownRankData.GetMaxTownRak())
        {
            Points = Math.Min(Points, need - 1);
            return false;
        }
        if (CanRankUp())
        {
            RankUp();
            return true;
        }
        if (Points < need)
            return false;
        Points = need - 1;
        if (!apdat_.CheckTownLock() && !TownRankData.GetTownData(Rank).isClear && apdat_.GetSaveI(AppData.SAVEI_RANK_UP_CHALLENGE_OPEN_FLAG) == 1)
        {
            formMan_.Push(new SubForm(SubForm.TYPE_RANK_UP_CHALLENGE_OPEN));
            apdat_.FirstExecuteEvent(AppData.EVENT_FIRST_RANKUP_CHALLENGE, false, -1, -1);
        }
        return false;
    }

    /// <summary>The next rank that the table knows, or the present one at its end.</summary>
    public static int GetNextRankLevel()
    {
        for (int i = Rank - 1; i < Data.townRankData.Length; i++)
            if (Data.townRankData[i].level > Rank)
                return Data.townRankData[i].level;
        return Rank;
    }

    public static bool CanRankUp()
    {
        var rank = TownRankData.GetTownData(Rank);
        return Rank < GetNextRankLevel() && Points >= rank.needExp && !apdat_.CheckTownLock() && rank.isClear;
    }

    public static void RankUp()
    {
        if (!CanRankUp())
            return;
        int next = GetNextRankLevel();
        // Rank and reward go into the same save: nothing is lost when the celebration is cut short.
        TownRankData.GetTownData(next - 1).Reward();
        apdat_.SetSaveI(AppData.SAVEI_TOWN_RANK, next);
        formMan_.Push(SubForm.MakeRankUp(next));
    }

    public override void Serialize(OutputStream stream) => StreamUtil.WriteInt(stream, addTownPoint_);
    public override void Deserialize(InputStream stream) => addTownPoint_ = StreamUtil.ReadInt(stream);
}
