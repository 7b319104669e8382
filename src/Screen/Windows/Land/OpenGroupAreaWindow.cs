namespace Town;

/// <summary>Sells a closed area, or the right to fight for it.</summary>
[WindowKindOf(SubForm.TYPE_OPEN_GROUP_AREA)]
public sealed class OpenGroupAreaWindow : LandWindow
{
    const int RedNumbers = 112;

    public override void Update()
    {
        Form.frame_++;
        if (Form.dialog_ is SubForm payment)
        {
            Form.dialog_ = null;
            if (payment.result_ == 1)
                Succeed();
            return;
        }
        if (Keys.CheckKeyPulse(Canvas.KEY_USER2) && Area is { } area && AreaGroupSystem.MeetsCondition(area) && !AreaGroupSystem.ExistChallengeArea())
            Pay(area);
    }

    void Pay(GroupAreaData area)
    {
        if (AreaGroupSystem.TryPay(area))
        {
            Succeed();
            return;
        }
        var item = Data.itemData[area.condItemId];
        if (item.category == ItemData.CATEGORY_SPECIAL)
            return;
        int cost = area.GetSubstituteAmount();
        if (cost <= 0)
        {
            // Only money has a price in diamonds.
            Form.Push(SubForm.MakeDialog(Language.LT("<0>が足りません", AppData.LT(item.name))!, "了解", 0, "メッセージ", 12, false));
            return;
        }
        var question = SubForm.MakeDaiyaRecoverDialog(SubForm.DAIA_DIALOG_TYPE_NORMAL, SubForm.CreateRecoverText(AppData.LT("挑戦"), cost, AppData.LT("ダイヤ")), cost,
            SubForm.ButtonHaiIIe, 0, "メッセージ", 0);
        Form.dialog_ = question;
        Form.Push(question);
    }

    void Succeed()
    {
        Form.result_ = 1;
        Game.ExpectGoods();
        Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("土地の取得"), 0, 4) || Area is not { } area)
            return;
        DrawHead(g, area, marks: true);
        bool canPay = AreaGroupSystem.CanPay(area), allowed = AreaGroupSystem.MeetsCondition(area), challenge = allowed && area.challengeTermType != -1;
        g.DrawString(AppData.LT("挑戦費用"), 110, 54, Graphics.ANCHOR_RIGHT, AppData.DEF_COLOR_BLACK);
        Game.DrawItemAmount(g, area.condItemId, area.condItemVal, 113, 50, Graphics.ANCHOR_LEFT, canPay ? AppData.RESCOM_SEB_NUM_BLUE : RedNumbers, false);
        if (challenge)
            DrawChallenge(g, area);
        else
            DrawFigures(g);
        if (AreaGroupSystem.ExistChallengeArea())
            g.DrawString(AppData.LT("土地取得に挑戦中です"), 120, 196, Centre, AppData.DEF_COLOR_RED);
        else if (!allowed)
            g.DrawString(AppData.LT("条件を満たしていません。"), 120, 196, Centre, AppData.DEF_COLOR_RED);
        else
            Form._DrawButton(g, AppData.LT(challenge ? "挑戦する" : "取得する"), 71, 190, AppData.RSRES_COM2, ButtonPlate, canPay ? AppData.ColorBlack : AppData.ColorRed,
                GameView.ID_KEYCLICK, GameView.VALUE_KEY | Canvas.KEYID_USER2, TouchOption.Create().Margin(10, 10, 10, 10), 0, 0, 0);
    }
}
