namespace Town;

/// <summary>Tells in the shop that diamonds can be earned, too.</summary>
[WindowKindOf(SubForm.TYPE_SHOP_TAPJOY_ANNOUNCE), NeedsOffers]
public sealed class OfferNoticeWindow : WindowKind
{
    const int Picture = 253;

    static readonly int border_ = Graphics.GetColorOfRGB(255, 138, 93), paper_ = Graphics.GetColorOfRGB(255, 251, 207), band_ = Graphics.GetColorOfRGB(255, 185, 39);

    /// <summary>Each look at the offers makes the notice rarer.</summary>
    public static bool IsDue(AppData game) => WindowKinds.Exists(SubForm.TYPE_SHOP_TAPJOY_ANNOUNCE)
        && game.GetSaveI(AppData.SAVEI_TOWN_RANK) >= Define.SHOP_TAPJOY_ANNOUNCE_START_RANK
        && Lib.Hits(Math.Clamp(Define.SHOP_TAPJOY_ANNOUNCE_RATE_BASE - Define.SHOP_TAPJOY_ANNOUNCE_RATE * game.GetSysSaveI(AppData.SYSSAVEI_TAP_JOY_DISP), 0, 100));

    public override void Update()
    {
        if (Keys.CheckKeyPulse(Canvas.KEY_USER1))
        {
            Form.PopAtOnce();
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER2))
        {
            Form.PopAtOnce();
            Game.Push(SubForm.MakeTapjoy(MyTapjoy.CONTENT_TYPE_OFFERWALL));
        }
    }

    public override void Draw(Graphics g)
    {
        Lib.FillBox2(g, 12, 32, 207, 167, border_, paper_);
        g.FillRect(13, 33, 205, 22, band_);
        g.DrawString(AppData.LT("ダイヤを手に入れよう"), 120, 38, Graphics.ANCHOR_CENTER, AppData.ColorWhite);
        if (SpritePart.FindImage(Game.resCom_, Picture) is { } picture)
            g.DrawImage(picture, 13, 55);
        TextLayout.Draw(g, AppData.LT("動画を見たり…<br>アプリをインストールして<br><co=56,234,255>ダイヤ</co>を手に入れられるよ"), 13, 111, 205, 60, AppData.ColorBlack, 4,
            Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
        DrawButton(g, "閉じる", 14, Canvas.KEYID_USER1);
        DrawButton(g, "見てみる", 117, Canvas.KEYID_USER2);
    }

    static void DrawButton(Graphics g, string label, int x, int key) =>
        SubForm.DrawButton(g, AppData.LT(label), x, 172, SubForm.DialogButtonW, GameView.ID_KEYCLICK, GameView.VALUE_KEY | key, TouchOption.Create().Margin(2, 2, 10, 10));
}
