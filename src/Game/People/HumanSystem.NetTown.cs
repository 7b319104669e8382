namespace Town;

// What visitors have earned for a net town is sent once the last of them has gone.
public partial class HumanSystem
{
    const int NothingSeen = -1;

    /// <summary>The points when the town was empty last.</summary>
    int getPointConnect_ = NothingSeen;

    void ReportPoints()
    {
        bool counts = NetTownSystem.nowEvent is { playTown: EventMapData.PLAY_TOWN_PRIMITIVE };
        int points = counts ? NetTownSystem.GetNetBonusPoint() : NetTownSystem.GetNetPoint();
        if (getPointConnect_ != NothingSeen && points > 0 && points != getPointConnect_)
        {
            if (counts)
                TakeCatch(points);
            getPointConnect_ = NothingSeen;
            TownView.StartConnect();
            return;
        }
        getPointConnect_ = points;
    }

    static void TakeCatch(int points)
    {
        apdat_.ExecEvent(AppData.EVEN_GENERAL_GET, [-1], Language.LT("獲物を捕獲して<br>街ポイントを<0>", points)!, null);
        NetTownSystem.AddNetPoint(points);
        NetTownSystem.ResetNetBonusPoint();
        NetTownSystem.ResetNetBonusCount();
    }
}
