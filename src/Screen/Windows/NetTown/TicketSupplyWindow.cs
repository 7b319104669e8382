namespace Town;

/// <summary>Once a day the player can give tickets to the others in the town. A few questions; the window itself shows nothing.</summary>
[NeedsServer]
[WindowKindOf(SubForm.TYPE_SUPPLY_TICKET)]
public sealed class TicketSupplyWindow : OnlineWindow
{
    const int LongLineFont = 10;

    protected override void Step()
    {
        if (Form.dialog_ is { } question)
        {
            Form.dialog_ = null;
            if (question.result_ == SubForm.ButtonResultYes)
                Give(TicketSupply.Cost);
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
        else if (TicketSupply.IsDoneToday)
        {
            Replace("チケットを配布出来るのは1日1回までです");
        }
        else
        {
            Form.Push(Language.LT("他の参加者に<pic=ticket><0>枚配ります。<br><br>費用 <1>", $"{TicketSupply.Amount}\t{AppData.YEN(TicketSupply.Cost)}")!, SubForm.ButtonHaiIIe);
        }
    }

    void Give(int cost)
    {
        if (!Game.CheckMoney(cost))
        {
            Replace("費用が足りません");
            return;
        }
        int eventId = GameNetwork.eventData?.eventId ?? 0, map = GameNetwork.eventData?.mapId ?? 0;
        Ask(() => !GameNetwork.GetInstance().SetEventSupplyTicket(eventId, map, TicketSupply.Amount) ? Fail : () =>
        {
            TicketSupply.Book(cost);
            Replace("配布しました。<br>※他の参加者がｱﾌﾟﾘを<br>起動すると届きます。");
        }, Fail);
    }

    void Fail() => Replace("通信に失敗しました");
}
