namespace Town;

public sealed partial class LandCeremonyWindow
{
    const int Width = 240, Height = 234, Sparkle = 192, PictureWidth = 96, GuideHeight = 48;

    static readonly int blue_ = Graphics.GetColorOfRGB(80, 150, 250), last_ = Graphics.GetColorOfRGB(0x98, 0x98, 0x98);

    /// <summary>Where a good place glitters, one after the other.</summary>
    static readonly (int X, int Y)[] glitter_ =
        [(0, 0), (15, 15), (30, 30), (45, 45), (30, 60), (15, 75), (0, 90), (-15, 75), (-30, 60), (-45, 45), (-30, 30), (-15, 15), (0, 0)];

    readonly KeptText money_ = new(AppData.YEN);
    readonly KeptText placeText_ = new(static place => place > Last ? AppData.LT("圏外") : Language.LT("世界 <0>位", AppData.Comma(place))!);

    string circle_ = "", lastTotal_ = "", lastPlace_ = "", ownName_ = "";

    void WriteTexts()
    {
        circle_ = Language.LT("フレンド <0>人の合計", cards_.Count - 1)!;
        int total = Game.GetSaveI(AppData.SAVEI_FRIEND_LAND_PRICE_PREV_MONEY), place = Game.GetSaveI(AppData.SAVEI_FRIEND_LAND_PRICE_PREV_ORDER);
        lastTotal_ = total == -1 ? "--" + AppData.LT("万") : AppData.YEN(total);
        lastPlace_ = place == -1 ? "" : place >= Last ? AppData.LT("圏外") : Language.LT("<0>位", AppData.Comma(place))!;
        ownName_ = MyFriend.GetInstance().GetFriendName() ?? "";
    }

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, "", 0, 5) || step_ == Waits)
            return;
        Game.SetOffsetPosCenter(g, Width, Height);
        int left = -(int)g.GetOriginX(), right = left + View.GetGameWidth();
        CeremonyStage.Draw(g, View);
        if (step_ == Reveals)
        {
            for (int i = 0; i < cards_.Count; i++)
                DrawCard(g, i, 232 + Pitch * (i - current_) - slide_, left, right);
        }
        else
        {
            DrawOwn(g);
        }
        Plate.Draw(g, 10, 0, 222, 30, blue_);
        g.DrawFitted("フレンド集結 世界地価ランキング", 16, 15, 210, AppData.ColorWhite, Centre);
        DrawCircle(g);
        DrawTotals(g);
        DrawGuide(g);
        GameView.AddTouch(GameView.ID_DLGCMD);
    }

    /// <summary>The farther from the middle, the paler.</summary>
    void DrawCard(Graphics g, int index, int x, int left, int right)
    {
        if (x <= left - Pitch || x >= right + Pitch)
            return;
        var card = cards_[index];
        bool isRevealed = index == current_ && card.Price > 0;
        int alpha = Math.Clamp(255 - Math.Abs(x - 120) * 9 / 5, 0, 255);
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        DrawTown(g, card, x, isRevealed && frame_ >= SkipFrame);
        if (isRevealed)
            SubForm.DrawEffectSeb(g, frame_ - SlideFrames, x, 100, Sparkle, AppData.RSRES_COM);
        DrawBold(g, card.Name, x, 142, 12, AppData.ColorWhite);
        DrawBold(g, card.PriceText, x, 44, 18, AppData.ColorWhite);
        if (alpha < 255)
            g.PopRenderMode();
    }

    void DrawTown(Graphics g, Card card, int x, bool isHappy)
    {
        if (card.Chip > 0)
            Form.DrawWidthFitMapchipImage(g, x, 132, card.Chip, PictureWidth, Centre | Graphics.ANCHOR_BOTTOM, false, 0);
        Game.DrawHuman(g, x - 38, 136, 2, frame_, card.Leader, isHappy ? AppData.EMOTION_TYPE_ENJOY : AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, true);
    }

    void DrawOwn(Graphics g)
    {
        DrawTown(g, cards_[^1], 120, step_ == Shown && IsRanked);
        DrawBold(g, ownName_, 120, 142, 12, AppData.ColorWhite);
        int place = step_ == Shown ? place_ : Graph.Easing(Last, place_, RollFrames, rollFrame_ - RollStart, 100);
        DrawBold(g, placeText_.Of(place), 120, 44, 24, step_ == Shown ? AppData.ColorYellow : AppData.ColorOrange);
        if (step_ != Shown || !IsRanked)
            return;
        int count = place_ <= GoodPlace ? glitter_.Length : 1;
        for (int i = 0; i < count; i++)
            SubForm.DrawEffectSeb(g, frame_ - 5 - i, 120 + glitter_[i].X, 44 + glitter_[i].Y, Sparkle, AppData.RSRES_COM);
    }

    /// <summary>Whose land has been counted stands above the title.</summary>
    void DrawCircle(Graphics g)
    {
        int counted = step_ == Reveals && frame_ <= RollStart ? current_ - 1 : current_;
        bool isHappy = step_ == Shown && IsRanked;
        for (int i = 0; i < Math.Min(counted, cards_.Count - 1); i++)
        {
            int way = (i / 2 * 15) + 15;
            bool isRight = i % 2 == 0;
            Game.DrawHuman(g, isRight ? 120 + way : 120 - way, 1, isHappy ? isRight ? 29 : 28 : isRight ? 2 : 1, frame_, cards_[i].Leader, 0, 100, -1, -1, -1, true);
        }
    }

    void DrawTotals(Graphics g)
    {
        Plate.Draw(g, 34, 156, 176, 30, blue_);
        g.DrawFitted(circle_, 42, 171, 160, AppData.ColorWhite, Centre);
        Plate.Draw(g, 34, 186, 176, 48, Plate.Cream);
        g.DrawFitted("地価", 42, 200, 40, AppData.ColorBlack);
        g.DrawFitted(money_.Of(shown_), 151, 200, -66, AppData.ColorBlack, Right);
        g.DrawFitted("前回", 42, 220, 40, last_);
        g.DrawFitted(lastTotal_, 151, 220, -66, last_, Right);
        g.DrawFitted(lastPlace_, 160, 220, 44, last_);
    }

    /// <summary>At the lower edge of the view, if there is room.</summary>
    void DrawGuide(Graphics g)
    {
        int bottom = View.GetGameHeight() - (int)g.GetOriginY();
        if (bottom - GuideHeight < Height)
            return;
        string text = AppData.LT(step_ switch { Reveals => "フレンドの地価を集計中です。", Rolls => "さて、今回は何位でしょうか…", _ => "今年もお疲れ様でした。" });
        Game.DrawFukidashi(g, text, AppData.DEF_COLOR_BLACK, 8, bottom - GuideHeight, 226, 25, 185, Middle, false, 0, 4);
        g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
        Game.DrawChara(g, 211, bottom, GuideSeb, Form.loopCounter_, GuideImage, 100);
        g.SetFlipMode(Graphics.FLIP_NONE);
    }

    static void DrawBold(Graphics g, string text, int x, int y, int size, int color)
    {
        g.PushFont(size);
        g.SetColor(color);
        g.DrawStringBold(text, x, y, AppData.ColorBlack, Centre);
        g.PopFont();
    }
}
