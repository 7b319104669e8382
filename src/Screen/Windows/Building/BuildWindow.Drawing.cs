namespace Town;

// The tabs, and what stands around the list.
public sealed partial class BuildWindow
{
    const int CentreMiddle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
    const int TabPitch = 48;
    const int TabSeb = 17;

    static readonly int infoBox_ = Lib.GetColorOfRGB(76, 55, 84);

    public override void Draw(Graphics g)
    {
        if (!Form.DrawWindow(g, AppData.LT("設置"), 0, 0))
            return;
        if (Game.IsTopForm(Form))
        {
            g.PushOrigin(0, g.GetOriginY(), false);
            Game.frmGame_?.DrawStatus(g);
            g.PopOrigin();
        }
        if (GameForm.IsNetMode())
            DrawVeltaPoints(g);
        DrawBuildTabs(g, 80);
        if (Tab.Count == 0)
        {
            DrawAssistFukidashi(g, AppData.LT("まだ発見されていません…"), 40, 113 + (Form.loopCounter_ / 10 % 2), 164, 24, CentreMiddle);
            g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
            Game.DrawChara(g, 204, 169, GuideSeb, Form.loopCounter_, GuideImage, 100);
            g.SetFlipMode(Graphics.FLIP_NONE);
            return;
        }

        Form.DrawScrollList(g, 12 - (Math.Max(Form.scrollList_?.GetWidth() ?? 2, 2) - 2) * (BoxWidth + ColumnSpace) / 2, 102, false);
        if (Selected is not { } chip)
            return;
        if (GameForm.IsNetMode())
            DrawAllowanceButton(g, chip);
        else if (chip.getBuildingData() is { } building)
            DrawUpkeep(g, chip, building);
    }

    void DrawBuildTabs(Graphics g, int y)
    {
        int count = IsPlayTown ? MapChipData.LISTGROUP_ETC : MapChipData.LISTGROUP_END;
        int x = 120 - (count * TabPitch / 2);
        g.PushFont(10);
        for (int i = 0; i < count; i++, x += TabPitch)
        {
            bool isShown = i == Form.select_;
            Game.resCom_?.DrawSebEx(g, x, y, TabSeb, isShown ? 0 : 1);
            g.DrawString(AppData.LT(Define.BUILDING_CATEGORY_TAG[i]), x + 22, y + 10, CentreMiddle, isShown ? AppData.ColorBlack : AppData.ColorWhite);
            if (newTabs_[i])
                Game.resCom_?.DrawSebEx(g, x, y - 5, NewMark, -1);
            GameView.AddTouch(g, GameView.ID_DLGSEL, x, y, 44, 19, GameView.VALUE_SELECT | i, TouchOption.Create().Margin(0, 0, 0, 0));
        }
        g.PopFont();
    }

    void DrawAssistFukidashi(Graphics g, string text, int x, int y, int w, int h, int anchor) =>
        Game.DrawFukidashi(g, text, AppData.ColorBlack, x, y, w, h, w - 18, anchor, false, 0, 4);

    /// <summary>How many the next one makes, and what it costs each month.</summary>
    void DrawUpkeep(Graphics g, MapChipData chip, BuildingData building)
    {
        int placed = placed_[chip.id], upkeep = MapChipData.GetMonthlyCost(chip.id, chip.level_);
        if (building.expenses != 0 && building.expensesMax != 0)
            upkeep += placed * Define.ADDITIONAL_EXPENSES_EACH_TIME_BUILD[building.rank];
        upkeep = Math.Max(upkeep - SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_KEEP_COST), upkeep / 2);

        Plate.Draw(g, 0, 8, 95, 34, infoBox_);
        g.PushFont(11);
        g.SetColor(AppData.ColorWhite);
        g.DrawString(AppData.LT("建築"), 6, 12, Graphics.ANCHOR_LEFT);
        g.DrawString(Language.LT("<0>軒目", NumberTexts.Of(placed + 1)), 90, 12, Graphics.ANCHOR_RIGHT);
        if (upkeep > 0)
        {
            g.DrawString(AppData.LT("維持費"), 6, 26, Graphics.ANCHOR_LEFT);
            g.DrawString(upkeepText_.Of(upkeep), 90, 26, Graphics.ANCHOR_RIGHT);
        }
        g.PopFont();
    }

    /// <summary>The digits of a price: red when the player can't pay it.</summary>
    int GetPriceSeb(long price, int currency) => currency switch
    {
        AppData.CURRENCY_POINT => Digits(Game.CheckPoint(price)),
        AppData.CURRENCY_MONEY => Digits(Game.CheckMoney(price)),
        AppData.CURRENCY_COIN => Digits(Game.CheckCoin((int)Math.Min(price, int.MaxValue))),
        _ => AppData.RESCOM_SEB_NUM_BLUE,
    };

    static int Digits(bool canPay) => canPay ? AppData.RESCOM_SEB_NUM_BLUE : RedNumbers;
}
