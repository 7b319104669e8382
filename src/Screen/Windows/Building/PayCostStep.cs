namespace Town;

/// <summary>Takes a cost, or offers to pay it in diamonds when the player is short of its currency. It shows nothing itself.</summary>
[WindowKindOf(SubForm.TYPE_PAY_COST)]
public sealed class PayCostStep : WindowKind
{
    public override void Update()
    {
        if (Form.dialog_ is SubForm offer)
        {
            Form.dialog_ = null;
            if (offer.result_ == 0 && Game.PayCost(offer.value1_, AppData.CURRENCY_COIN))
                Form.OnPaidCost?.Invoke(false);
            Form.Pop();
            return;
        }

        int cost = Form.value1_, currency = Form.value2_;
        if (Game.PayCost(cost, currency))
        {
            Form.OnPaidCost?.Invoke(true);
            Form.Pop();
            return;
        }
        switch (currency)
        {
            case AppData.CURRENCY_POINT:
                Offer(Game.GetPointProxyCoin(cost));
                break;
            case AppData.CURRENCY_MONEY:
                Offer(Game.GetMoneyProxyCoin(cost));
                break;
            case AppData.CURRENCY_COIN:
                Form.Pop();
                break;
            default:
                Log.Info($"Nothing can be paid in currency {currency}.");
                Form.Pop();
                break;
        }
    }

    void Offer(int diamonds)
    {
        var offer = SubForm.MakeDialog(Language.LT("コイン <0> 枚で実行しますか？", diamonds), Language.LT("[c<0>]実行", diamonds), 0, "メッセージ", 12, false);
        offer.value1_ = diamonds;
        Form.dialog_ = offer;
        Form.Push(offer);
    }
}
