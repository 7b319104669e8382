namespace Town;

// The mayor as he is and as he could be, above fifteen looks of a page.
public sealed partial class LooksWindow
{
    const int Columns = 5, CellWidth = 41, CellHeight = 44, GridX = 15, GridY = 47, LookWidth = 40, LookHeight = 42;
    const int WalkRight = 5, Appeal = 52, Arrow = 236, Sparkle = 192;
    const int WinX = 16, WearX = 126, ButtonY = 190, ButtonHeight = 24;
    const int HintY = 253;

    static readonly int closedEdge_ = Graphics.GetColorOfRGB(0x73, 0x73, 0x73), closed_ = Graphics.GetColorOfRGB(0x7A, 0x7A, 0x7A),
        litEdge_ = Graphics.GetColorOfRGB(0x77, 0xBE, 0x11), litFill_ = Graphics.GetColorOfRGB(0xE4, 0xFF, 0x11),
        openEdge_ = Graphics.GetColorOfRGB(0xD4, 0xD4, 0xD4), open_ = Graphics.GetColorOfRGB(0xE2, 0xE2, 0xE2),
        freeEdge_ = Graphics.GetColorOfRGB(0x7A, 0xFF, 0x6D), free_ = Graphics.GetColorOfRGB(0x07, 0x60, 0x3C), wordEdge_ = Graphics.GetColorOfRGB(0x51, 0x2D, 0xFF);

    readonly HoppingText drawing_ = new(AppData.LT("抽選中..."), 10, wordEdge_);
    readonly KeptText freeText_ = new(static count => Language.LT("<0>回 無料", count)!);
    readonly string winLabel_ = new string(' ', Language.English() ? 13 : 9) + AppData.LT("追加");

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, title_, 0, 0))
            return;
        if (Pages > 1)
            Form.DrawArrowLR(g, 14, 174, 18, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        SubForm.DrawWndBox(g, 3);
        var hero = Data.charaData[Game.GetHeroGender() == CharaData.GENDER_MALE ? CharaData.CHARA_ID_HERO_M : CharaData.CHARA_ID_HERO_F];
        g.DrawFitted(hero.GetPlayerCharaName(), 16, 37, 96, AppData.ColorBlack);
        if (step_ == Step.Choosing)
            DrawChange(g, hero);
        int first = Form.page_ * PageLooks;
        for (int i = first; i < looks_.Count && i < first + PageLooks; i++)
            DrawLook(g, i, GridX + (CellWidth * (i % PageLooks % Columns)), GridY + (CellHeight * (i % PageLooks / Columns)));
        if (step_ == Step.Choosing)
            DrawButtons(g);
        else if (step_ == Step.Drawing)
            DrawWord(g);
    }

    void DrawFigure(Graphics g, CharaData chara, int x, int y, int sprite, int frame, bool own) =>
        Game.DrawHuman(g, x, y, sprite, frame, chara, AppData.EMOTION_TYPE_NORMAL, 100, -1, -1, -1, own);

    /// <summary>From the look that is worn to the one that is chosen.</summary>
    void DrawChange(Graphics g, CharaData hero)
    {
        g.ClipRect(115, 26, 120, 22, true);
        DrawFigure(g, hero, 155, 52, WalkRight, Form.frame_, own: false);
        Game.DrawSeb(g, 170, 30, AppData.RSRES_COM, Arrow, Form.frame_, -1, -1);
        if (Selected is { } look)
            DrawFigure(g, look.GetCharaData(), 202, 52, WalkRight, Form.frame_, own: true);
        g.PopClip();
    }

    void DrawLook(Graphics g, int index, int x, int y)
    {
        var look = looks_[index];
        if (!look.open_ || step_ == Step.Drawing && look == prize_)
        {
            bool isLit = look == lit_;
            Lib.FillBox2(g, x + 4, y + 5, LookWidth, LookHeight, isLit ? litEdge_ : closedEdge_, isLit ? litFill_ : closed_);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold("？", x + 24, y + 21, AppData.ColorBlack, Centre);
            return;
        }
        Lib.FillBox2(g, x + 4, y + 5, LookWidth, LookHeight, openEdge_, open_);
        if (step_ == Step.Revealing && look == prize_)
        {
            DrawPrize(g, look.GetCharaData(), x, y);
            return;
        }
        DrawFigure(g, look.GetCharaData(), x + 24, y + 39, WalkRight, 0, own: true);
        GameView.AddTouch(g, GameView.ID_LIST, x + 4, y + 5, LookWidth, LookHeight, GameView.VALUE_SELECT | index, TouchOption.Create(TouchOption.FLAG_MARKER).Margin(1, 1, 1, 1));
        if (showsCursor_ && index == cursor_)
            Form.DrawCursorRect(g, x + 4, y + 5, LookWidth, LookHeight);
    }

    void DrawPrize(Graphics g, CharaData chara, int x, int y)
    {
        if (stepFrame_ >= CheerFrame)
        {
            DrawFigure(g, chara, x + 24, y + 39, Appeal, stepFrame_ - CheerFrame, own: true);
            SubForm.DrawEffectSeb(g, stepFrame_ - 25, x + 24, y + 26, Sparkle, AppData.RSRES_COM);
            return;
        }
        DrawFigure(g, chara, x + 24, y + 39, WalkRight, 0, own: true);
        int size = Graph.Easing(150, 100, CheerFrame, stepFrame_, -100), alpha = Graph.Easing(255, 0, CheerFrame, stepFrame_, -100);
        int width = LookWidth * size / 100, height = LookHeight * size / 100;
        g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        g.FillRect(x + 24 - (width / 2), y + 26 - (height / 2), width, height, AppData.ColorWhite);
        g.PopRenderMode();
    }

    void DrawWord(Graphics g)
    {
        if (stepFrame_ > 60)
            return;
        int alpha = stepFrame_ < 30 ? 255 : Math.Clamp(Graph.Easing(255, 0, 30, stepFrame_ - 30, 0), 0, 255);
        g.PushOrigin(0, g.GetOriginY(), false);
        g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        drawing_.Draw(g, (View.GetGameWidth() - drawing_.GetWidth(g)) / 2 + 10, 98, Middle, stepFrame_ % 15);
        g.PopRenderMode();
        g.PopOrigin();
    }

    void DrawButtons(Graphics g)
    {
        DrawButton(g, AppData.LT("変更する"), WearX, Canvas.KEYID_USER2);
        if (HasClosedLook)
        {
            DrawButton(g, winLabel_, WinX, Canvas.KEYID_USER1);
            Game.DrawItemAmount(g, ItemData.SPECIAL_ITEM_ID, NumberTexts.Of(Define.HERO_CHANGE_COST), AppData.IsSC() ? 18 : 22, ButtonY, 0, AppData.RESCOM_SEB_NUM_BLUE, false, 0);
            if (showsCursor_ && cursor_ == Nothing)
                Form.DrawCursorRect(g, WinX, ButtonY, SubForm.DialogButtonW, ButtonHeight);
            if (LooksLottery.FreeOpenings > 0)
                DrawFree(g);
        }
        // Only contests bring free looks.
        if (!WindowKinds.Exists(SubForm.TYPE_CONTEST_HALL))
            return;
        bool isPortrait = Game.IsPortrait();
        if (!isPortrait)
            g.PushOrigin(0, 0, false);
        PopUpSystem.DrawPopUpMessage(g, AppData.LT("コンテストをマスターすると<br>1回分　無料で開放できます"), -1, GuideImage, 0, isPortrait ? HintY : View.GetGameHeight(), -1);
        if (!isPortrait)
            g.PopOrigin();
    }

    void DrawFree(Graphics g)
    {
        Lib.FillBox2(g, 40, 178, 56, 15, freeEdge_, free_);
        g.PushFont(11);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(freeText_.Of(LooksLottery.FreeOpenings), 68, 180, AppData.ColorBlack, Centre);
        g.PopFont();
    }

    static void DrawButton(Graphics g, string label, int x, int key) =>
        SubForm.DrawButton(g, label, x, ButtonY, SubForm.DialogButtonW, GameView.ID_KEYCLICK, GameView.VALUE_KEY | key, TouchOption.Create().Margin(10, 10, 10, 10));
}
