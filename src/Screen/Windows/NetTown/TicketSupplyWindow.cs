namespace Town;

/// <summary>Once a day the player can give tickets to the others in the town. A few questions; the window itself shows nothing.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_SUPPLY_TICKET)]
public sealed class TicketSupplyWindow : OnlineWindow
{
    const int Amount = 10, PricePerRank = 20, LongLineFont = 10;

    int Cost
    {
        get
        {
            long rank = Game.GetSaveI(AppData.SAVEI_TOWN_RANK);
            return (int)Math.Min(rank * rank * PricePerRank, Game.GetMoneyMax() / 2);
        }
    }

    protected override void Step()
    {
        if (Form.dialog_ is { } question)
        {
            Form.dialog_ = null;
            if (question.result_ == SubForm.ButtonResultYes)
                Give(Cost);
            else
                Form.PopAtOnce();
        }
        else if (!GameForm.IsNetMode() || GameNetwork.evMapData is not { mapId: > 0 } map)
        {
            Form.PopAtOnce();
        }
        else if (map.maximum == 1 || map.member.Count == 0)
        {
            Replace("現在1人なのでこの機能は使用できません。", LongLineFont);
        }
        else if (Lib.ToLocalTime(Game.sendSupplyTicketDate_).Date == Lib.ToLocalTime(Game.GetTime()).Date)
        {
            Replace("チケットを配布出来るのは1日1回までです");
        }
        else
        {
            Form.Push(Language.LT("他の参加者に<pic=ticket><0>枚配ります。<br><br>費用 <1>", $"{Amount}\t{AppData.YEN(Cost)}")!, SubForm.ButtonHaiIIe);
        }
    }

    /// <summary>Money and the turn of the day are taken only when the server has the tickets.</summary>
    void Give(int cost)
    {
        if (!Game.CheckMoney(cost))
        {
            Replace("費用が足りません");
            return;
        }
        int eventId = GameNetwork.eventData?.eventId ?? 0, map = GameNetwork.eventData?.mapId ?? 0;
        Ask(() => !GameNetwork.GetInstance().SetEventSupplyTicket(eventId, map, Amount) ? Fail : () =>
        {
            Game.sendSupplyTicketDate_ = Game.GetTime();
            Game.SubMoney(cost, true);
            SavedGame.KeepSystem(Game);
            Replace("配布しました。<br>※他の参加者がｱﾌﾟﾘを<br>起動すると届きます。");
        }, Fail);
    }

    void Fail() => Replace("通信に失敗しました");
}
