/*
 * Paints the land price ceremony from the state that Init and Update leave behind, without moving
 * it on. WriteTexts prepares the strings that stay fixed and needs result_ to be set. Draw works
 * from back to front: stage, crowd, cards, title, building and prices, then the thanks. step_
 * decides what is visible: no cards while the price is counted, and last year's figures and the
 * verdict only once the scroll has ended.
 */
namespace Town;

public sealed partial class LandPriceWindow
{
    /// <summary>
    /// Own is the x where the town's card comes to rest, the middle of the report. FirstCard lies
    /// 224 farther right, two pitches of 112, which is why Scroll adds 2 to own_.
    /// </summary>
    const int Width = 240, Height = 234, Own = 120, FirstCard = 344, PictureWidth = 96;

    static readonly int lastYear_ = Graphics.GetColorOfRGB(0x98, 0x98, 0x98);

    readonly KeptText money_ = new(AppData.YEN);
    string building_ = "", lastPrice_ = "", lastPlace_ = "";

    void WriteTexts()
    {
        building_ = AppData.LT(Data.mapChipData[result_.Chip].name);
        lastPrice_ = result_.LastPrice == -1 ? "--" + AppData.LT("万") : AppData.YEN(result_.LastPrice);
        lastPlace_ = result_.LastPlace == LandPriceResult.Unranked ? AppData.LT("圏外") : Language.LT("<0>位", result_.LastPlace)!;
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "", 0, 4))
            return;
        Game.SetOffsetPosCenter(g, Width, Height);
        // The view's left edge in the shifted coordinates. The cards need it because they cross
        // the whole view, not just the 240 pixels of the report.
        int left = -(int)g.GetOriginX();
        CeremonyStage.Draw(g, View);
        DrawCrowd(g, Height, onLawn: false);
        if (step_ != Counts)
            for (int i = 0; i < cards_.Count; i++)
                DrawCard(g, cards_[i], FirstCard + Pitch * i - scroll_, i == own_, left);
        Plate.Draw(g, 10, 0, 222, 30, Orange);
        g.DrawString(AppData.LT("公示地価ランキング"), 120, 15, Middle, AppData.DEF_COLOR_WHITE);
        if (step_ == Shown && !IsRanked)
            DrawPlace(g, AppData.LT("圏外"), 120, AppData.DEF_COLOR_WHITE);
        Plate.Draw(g, 34, 156, 176, 30, Orange);
        g.DrawFitted(building_, 42, 171, 160, AppData.DEF_COLOR_WHITE, Centre);
        Plate.Draw(g, 34, 186, 176, 48, Plate.Cream);
        DrawPrices(g);
        if (step_ == Shown)
            DrawThanks(g, Height);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    void DrawPrices(Graphics g)
    {
        g.DrawString(AppData.LT("地価"), 42, 194, Left, AppData.DEF_COLOR_BLACK);
        if (price_ != 0)
            g.DrawString(money_.Of(price_), 151, 194, Right, AppData.DEF_COLOR_BLACK);
        if (step_ == Scrolls)
            DrawSparkle(g, frame_, 121, 200);
        if (step_ != Shown)
            return;
        g.DrawString(AppData.LT("前回"), 42, 214, Left, lastYear_);
        g.DrawString(lastPrice_, 151, 214, Right, lastYear_);
        g.DrawFitted(lastPlace_, 160, 220, 44, lastYear_);
    }

    /// <summary>The farther from the middle, the paler.</summary>
    void DrawCard(Graphics g, Card card, int x, bool isOwn, int left)
    {
        if (x <= left - Pitch || x >= left + View.GetGameWidth() + Pitch)
            return;
        // A card one pitch from the middle gets 255 - 168 = 87, and from 170 pixels on it is 0.
        // The clamp keeps farther cards from going negative.
        int alpha = Math.Clamp(255 - Math.Abs(x - Own) * 3 / 2, 0, 255);
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        Form.DrawWidthFitMapchipImage(g, x, 132, card.Chip, PictureWidth, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
        if (isOwn && step_ == Shown && IsRanked)
            DrawSparkle(g, frame_, x, 100);
        if (!isOwn)
            g.PushFont(10);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(card.Town, x, 142, AppData.ColorBlack, Centre);
        if (!isOwn)
            g.PopFont();
        if (IsRanked)
            DrawPlace(g, card.Rank, x, isOwn ? AppData.ColorYellow : AppData.ColorWhite);
        // Must test the same condition as the push above, or the render modes get out of balance.
        if (alpha < 255)
            g.PopRenderMode();
    }

    static void DrawPlace(Graphics g, string place, int x, int color)
    {
        g.PushFont(24);
        g.SetColor(color);
        g.DrawStringBold(place, x, 44, AppData.DEF_COLOR_BLACK, Centre);
        g.PopFont();
    }
}
