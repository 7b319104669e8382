using System.Globalization;

namespace Town;

/// <summary>Points that a net town gets beside those of its buildings, and what the player gets for passing enough of them.</summary>
public static class NetTownBonus
{
    static AppData Game => AppData.GetInstance();

    /// <summary>An ordinary event, or one with battles.</summary>
    static int Kind => NetTownSystem.nowEvent is { isBattleEvent: true } ? 1 : 0;

    /// <summary>Everybody who plays at the same time makes points worth more.</summary>
    public static int PartnerPercent => 100 + Define.NET_TOWN_CHAIN_BONUS_RATE * Game.netTownChainList_.Count;

    /// <summary>For an obstacle that was removed: the higher the player's rank, the more.</summary>
    /// <param name="range">The fewest and the most.</param>
    public static void RewardObstacle(int[] range, int perRank)
    {
        int points = Math.Clamp(range[0] + Game.GetSaveI(AppData.SAVEI_TOWN_RANK) * perRank, range[0], range[1]);
        string text = Language.LT("街ポイントを<0>", points)!;
        if (PartnerPercent is not 100 and var percent)
        {
            points = points * percent / 100;
            text = Language.LT("<0>街ﾎﾟｲﾝﾄ(ﾎﾞｰﾅｽ×<1>)", string.Create(CultureInfo.InvariantCulture, $"{points}\t{percent / 100f}"))!;
        }
        Give(points, text);
        TownView.StartConnect();
    }

    /// <summary>For points won in battles.</summary>
    /// <param name="percent">More than 100 while others play, too.</param>
    public static void RewardBattles(int points, out int percent)
    {
        percent = PartnerPercent;
        NetTownSystem.AddNetPoint((int)Math.Min((long)points * percent / 100, int.MaxValue));
    }

    /// <summary>For the day's picture of the town.</summary>
    public static void RewardPicture()
    {
        Game.SetSysSaveL(AppData.SYSSAVEL_NET_TOWN_CAPTURE_BONUS, Game.GetTime());
        int points = Define.NET_TOWN_CAPTURE_BONUS_VALUE[Kind];
        Give(points, Language.LT("シェアボーナス<br>街ポイントを<0>", points)!);
        SavedGame.Keep(Game);
    }

    /// <summary>When nothing more can happen in a fantasy town, the beaten enemies count for it before the player leaves.</summary>
    /// <returns>Whether there was anything to count.</returns>
    public static bool RewardDefeats()
    {
        int points = NetTownSystem.GetNetBonusPoint();
        if (points <= 0 || NetTownSystem.nowEvent is not { playTown: EventMapData.PLAY_TOWN_FANTASY } town || NetTownSystem.GetNetBuilPoint() != 0
            || HumanSystem.GetHumanCount() != 0 || Game.GetNetTicket() >= town.GetEventSetting()!.GetUseAmount(-1))
            return false;
        NetTownSystem.ResetNetBonusPoint();
        NetTownSystem.ResetNetBonusCount();
        Give(points, Language.LT("撃破ﾎﾞｰﾅｽ <0>ﾎﾟｲﾝﾄを", points)!);
        TownView.StartConnect();
        return true;
    }

    static void Give(int points, string text)
    {
        Game.ExecEvent(AppData.EVEN_GENERAL_GET, [-1], text, null);
        NetTownSystem.AddNetPoint(points);
    }

    /// <summary>There are marks that the player has not passed yet.</summary>
    public static bool HasMilestones => Game.lastGetBonusVeltaPoint_ < Define.NET_TOWN_POINT_VELTA_BONUS_LIMIT[Kind];

    /// <summary>Gives Velta points for the marks that the player has passed since the last time.</summary>
    public static void RewardMilestones()
    {
        var game = Game;
        int step = Define.NET_TOWN_POINT_VELTA_BONUS_STEP[Kind], award = 0;
        long points = GameNetwork.eventData?.point ?? 0;
        while (HasMilestones && points - game.lastGetBonusVeltaPoint_ >= step)
        {
            game.lastGetBonusVeltaPoint_ += step;
            award += Define.NET_TOWN_POINT_VELTA_BONUS_VALUE[Kind];
        }
        if (award == 0)
            return;
        game.AddVeltaPoint(award);
        game.ExecEvent(AppData.EVEN_GENERAL_GET, [ItemData.VELTA_POINT_ITEM_ID, 1],
            Language.LT("<0>ﾎﾟｲﾝﾄ突破!<br><1>", $"{game.lastGetBonusVeltaPoint_}\t{game.CreateItemText(ItemData.VELTA_POINT_ITEM_ID, award, false)}")!, null);
        SavedGame.Keep(game);
    }
}
