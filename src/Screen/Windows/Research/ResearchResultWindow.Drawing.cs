namespace Town;

// The stage, the find on it, and what is said about it.
public sealed partial class ResearchResultWindow
{
    const int Stage = 76, Sky = 81, RankPlate = 77, NamePlate = 78, Burst = 123, NewBadge = 177;
    const int WaitUp = 38, ClapUp = 43;
    const int StageWidth = 240, SkyHeight = 64;
    const int Shown = 21, Named = 25, Ranked = 30, PlateFrames = 8, Slide = 120, SlideFrames = 15;
    const int Bottom = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM;
    const int Flickers = 40, Unmasked = 80, Boasts = 121;

    /// <summary>Sheets of the people who look on, from the middle to the left; the same from the edge on the right.</summary>
    static readonly int[] spectators_ = [34, 37, 38, 41];

    /// <summary>By the type of the visitor. The fourth comes in disguise.</summary>
    static readonly string[] greetings_ = [Define.ANGEL_APPEAR_COMMENT, Define.MINI_ANGEL_APPEAR_COMMENT, Define.DEVIL_APPEAR_COMMENT, ""];

    string name_ = "", text_ = "", news_ = "", wonder_ = "", reveal_ = "", boast_ = "";

    bool IsDark => ShowsVisitor && result_.Visitor == HappeningSlotData.TYPE_DEVIL && frame_ >= 20;

    /// <summary>A little angel that is more than it seems.</summary>
    bool IsDisguised => ShowsVisitor && result_.Visitor == HappeningSlotData.TYPE_MINI_ANGEL2 && change_ < Unmasked;

    static string NameOf(int visitor) => AppData.LT(HappeningSlotData.NAME_LIST[visitor]);

    void WriteTexts()
    {
        if (ShowsVisitor)
        {
            name_ = NameOf(result_.Visitor);
            text_ = AppData.LT(greetings_[result_.Visitor]);
            wonder_ = Language.LT("おや・・・?<br><0>の様子が・・・", NameOf(HappeningSlotData.TYPE_MINI_ANGEL))!;
            reveal_ = Language.LT("なんと!<br><0>になった!!", name_)!;
            boast_ = AppData.LT(Define.MINI_ANGEL2_APPEAR_COMMENT);
            return;
        }
        var find = result_.Finds[shown_];
        name_ = find.Chip.name;
        text_ = Language.LT("<0>の研究が完了!!", name_)!;
        news_ = find.IsNew ? AppData.LT("新しい産業が増えました") : find.IsUnlocked ? AppData.LT("レベルが上がるようになった") : Language.LT("所持数が<0>になりました", find.Stock)!;
    }

    public override void Draw(Graphics g)
    {
        if (result_ == null || !Form.IsDrawWindowEnd())
            return;
        int centre = (View.GetGameHeight() / 2) - g.GetOriginY(), floor = centre + 25;
        DrawStage(g);
        Plate.Draw(g, 10, floor - 5, 220, 76, Plate.Cream);
        if (ShowsVisitor)
            DrawVisitor(g, floor);
        for (int i = shown_; i < result_.Finds.Count; i++)
            DrawFind(g, i, floor);
        if (IsNew)
        {
            if (frame_ is >= 10 and <= 20)
                SubForm.DrawEffectSeb(g, frame_ - 10, 120, centre + 15, Burst, AppData.RSRES_COM);
            DrawFlash(g, frame_, 15, 20, 25);
        }
        DrawCrowd(g);
        DrawPlates(g, centre, floor);
        if (frame_ >= Told)
            DrawWords(g, centre);
        DrawFlash(g, change_, 66, 80, 85);
        SceneTouch.Add(g, View);
    }

    /// <summary>White comes from one frame on and goes from another.</summary>
    void DrawFlash(Graphics g, int frame, int from, int fades, int until)
    {
        if (frame < from || frame >= until)
            return;
        int alpha = frame < fades ? Graph.Easing(0, 255, Math.Min(fades - from, 10), Math.Min(frame - from, 10), 0) : Graph.Easing(255, 0, until - fades, frame - fades, 0);
        Game.DrawScreenFilter(g, AppData.ColorWhite, alpha);
    }

    /// <summary>The scene goes on to both sides as in a mirror, so that it fills every screen.</summary>
    void DrawStage(Graphics g)
    {
        int width = View.GetGameWidth(), height = View.GetGameHeight(), middle = (width - StageWidth) / 2;
        var pictures = Game.GetResourceManager(AppData.RSRES_GAME);
        g.PushOrigin(0, 0, false);
        if (SpritePart.FindSeb(pictures, Stage)?.GetSprite(0, 0) is { } stage)
        {
            int above = height - stage[Seb.SP_H], steps = (middle + StageWidth - 1) / StageWidth;
            for (int i = -steps; i <= steps; i++)
            {
                int x = middle + (i * StageWidth);
                if (above > 0 && SpritePart.FindImage(pictures, Sky) is { } sky)
                    g.DrawScaledImage(sky, x, 0, StageWidth, above, 0, 0, StageWidth, SkyHeight);
                g.SetFlipMode(i % 2 == 0 ? Graphics.FLIP_NONE : Graphics.FLIP_HORIZONTAL);
                Game.DrawSeb(g, x, above, AppData.RSRES_GAME, Stage, 0, -1, -1);
                g.SetFlipMode(Graphics.FLIP_NONE);
            }
        }
        if (IsDark)
            Game.DrawScreenFilter(g, AppData.ColorBlack, 64);
        g.PopOrigin();
    }

    void DrawFind(Graphics g, int index, int floor)
    {
        var find = result_.Finds[index];
        int x = 240 + ((index - shown_) * Slide) + Graph.Easing(0, -Slide, SlideFrames, Math.Clamp(frame_, 0, SlideFrames), 80);
        bool isHidden = find.IsNew && (index != shown_ || frame_ < Shown);
        if (isHidden)
            g.PushRenderMode(Graphics.OP_REPL, 16, 255);
        Form.DrawWidthFitMapchipImage(g, x, floor, find.Chip.id, 144, Bottom, false, 0);
        if (isHidden)
            g.PopRenderMode();
    }

    void DrawVisitor(Graphics g, int floor)
    {
        if (frame_ < 0)
        {
            g.PushFont(20);
            g.DrawFitted("さらに!!", 0, floor, 240, AppData.ColorBlack, Centre);
            g.PopFont();
            return;
        }
        int x = 360 + Graph.Easing(0, -2 * Slide, SlideFrames, Math.Min(frame_, SlideFrames), 80);
        if (result_.Visitor != HappeningSlotData.TYPE_MINI_ANGEL2)
            DrawFigure(result_.Visitor, 255);
        else if (change_ >= Unmasked)
            DrawFigure(HappeningSlotData.TYPE_MINI_ANGEL2, 255);
        else if (change_ >= 0 && (change_ & (change_ < Flickers ? 4 : 2)) != 0)
        {
            int light = change_ < Flickers ? 63 : 159;
            DrawFigure(HappeningSlotData.TYPE_MINI_ANGEL, 255 - light);
            DrawFigure(HappeningSlotData.TYPE_MINI_ANGEL2, light);
        }
        else
            DrawFigure(HappeningSlotData.TYPE_MINI_ANGEL, 255);

        void DrawFigure(int type, int light)
        {
            bool isHidden = frame_ < Shown;
            if (isHidden)
                g.PushRenderMode(Graphics.OP_REPL, 16, 255);
            else if (light < 255)
                g.PushRenderMode(Graphics.OP_ADD, light, 255 - light);
            VisitorFigure.Draw(g, type, x, floor, VisitorFigure.Turns, Form.loopCounter_, 0, 300);
            if (isHidden || light < 255)
                g.PopRenderMode();
        }
    }

    void DrawCrowd(Graphics g)
    {
        int width = View.GetGameWidth(), height = View.GetGameHeight(), distance = Game.IsPortrait() ? 110 : 250;
        bool claps = frame_ >= Told && !IsDark;
        g.PushOrigin(0, 0, false);
        for (int pair = 0; pair < spectators_.Length; pair++)
            Form.DrawSideCharas(g, width / 2, height - 30, distance + (30 * pair), claps ? ClapUp : WaitUp, claps ? frame_ - 30 : Math.Max(frame_, 0), spectators_[pair], spectators_[^(pair + 1)]);
        g.PopOrigin();
        if (IsNew && !IsDark)
            Form.DrawConfetti(g);
    }

    void DrawPlates(Graphics g, int centre, int floor)
    {
        if (frame_ >= Named)
        {
            int x = Graph.Easing(260, 22, PlateFrames, Math.Min(frame_ - Named, PlateFrames), 0), y = Math.Max(centre - 170, -g.GetOriginY() + 4);
            Game.DrawSeb(g, x, y, AppData.RSRES_GAME, NamePlate, 0, -1, -1);
            g.PushFont(15);
            g.DrawFitted(IsDisguised ? HappeningSlotData.NAME_LIST[HappeningSlotData.TYPE_MINI_ANGEL] : name_, x + 10, y + 22, 176, AppData.ColorBlack, Centre);
            g.PopFont();
        }
        if (ShowsVisitor || frame_ < Ranked || result_.Finds[shown_].Chip.getBuildingData() is not { } building)
            return;
        int left = Graph.Easing(-110, 92, PlateFrames, Math.Min(frame_ - Ranked, PlateFrames), 0);
        Game.DrawSeb(g, left, floor + 6, AppData.RSRES_GAME, RankPlate, 0, -1, -1);
        g.DrawFitted("ﾗﾝｸ", left + 4, floor + 18, 24, AppData.ColorBlack, Centre);
        Game.resCom_?.DrawSebEx(g, left + 31, floor + 8, RankBadge, building.rank, 75);
    }

    void DrawWords(Graphics g, int centre)
    {
        if (ShowsVisitor)
        {
            string words = change_ switch { -1 => result_.Visitor == HappeningSlotData.TYPE_MINI_ANGEL2 ? "" : text_, < 70 => wonder_, <= Unmasked => "", < Boasts => reveal_, _ => boast_ };
            TextLayout.Draw(g, words, 20, centre + 38, 200, 44, AppData.ColorBlue, 2, Middle, false);
            return;
        }
        var find = result_.Finds[shown_];
        g.DrawFitted(text_, 16, centre + 67, 208, AppData.ColorBlue, Centre);
        g.DrawFitted(news_, 16, centre + 83, 208, AppData.ColorBlue, Centre);
        if (find.IsNew)
        {
            Game.DrawSeb(g, 40, centre - 20, AppData.RSRES_COM, NewBadge, frame_, -1, -1);
        }
        else if (find.IsUnlocked)
        {
            Game.resGame_?.DrawSebEx(g, 100, centre - 47, LevelLock, 0, 200);
            DrawShout(g, "レベルロック解除!!", centre - 7);
        }
        if (find.Chip.id == result_.Offer?.secret && frame_ % 20 <= 10)
            DrawShout(g, "シークレットGet!!", centre - 35);
    }

    static void DrawShout(Graphics g, string text, int y)
    {
        g.SetColor(AppData.ColorYellow);
        g.DrawStringBold(AppData.LT(text), 120, y, AppData.ColorBlack, Centre);
    }
}
