namespace Town;

public sealed partial class ItemListWindow
{
    const int TabSeb = 194, FrontFigure = 127, SoftKeyRoom = 24;

    static readonly string[] tabs_ = ["全体用", "住民用", "装備用"];

    bool HasTwoParts => Form.mode_ is Town or Look;

    public override void Draw(Graphics g)
    {
        FitView();
        if (!Form.DrawWindow(g, GetTitle(), 0, 0))
            return;
        Form.DrawGrownBox(g, 3);
        if (HasTwoParts)
            Form.DrawArrowLR(g, 14, 184, 10, Graphics.ANCHOR_TOP, Canvas.KEYID_LEFT, Canvas.KEYID_RIGHT, 0, 1);
        if (Form.page_ == LegendPage)
            DrawLegendHead(g);
        else
            DrawTabs(g);
        if (items_.Count == 0)
        {
            g.SetColor(AppData.ColorRed);
            g.DrawStringBoldLite(AppData.LT("アイテムはありません。"), Form.winW_ / 2, 78, AppData.ColorWhite, Centre);
        }
        else
            Form.DrawScrollList(g, 19, 52, false);
        string comment = Selected is { } item ? DrawSelected(g, item)
            : Form.page_ == LegendPage ? AppData.LT("ﾍﾞﾙﾀﾎﾟｲﾝﾄで伝説の品を集めよう")
            : Language.LT(Form.mode_ != Town || Form.page_ == TownPage ? "タップでアイテムを選択出来ます<br>最大<0>個ずつ持てます"
                : Form.page_ == ResidentPage ? "住民をたずねて使いましょう<br>最大<0>個ずつ持てます" : "お店をえらんで装備しましょう<br>最大<0>個ずつ持てます", ItemData.GetMaxHaveCount())!;
        PopUpSystem.DrawComment(g, comment, EventCommands.COM_CHARA_ASSIST, Form.frame_, Game.IsPortrait() ? -SoftKeyRoom : 0, "");
    }

    /// <summary>The window has room for the longest of its pages; a wide one has larger tiles.</summary>
    void FitView()
    {
        bool isWide = Form.IsWideView;
        Form.scrollList_?.SetElementSize(isWide ? ItemTile.WideWidth : ItemTile.Width, ItemTile.Height);
        Form.GrowForList(isWide ? WideColumns : Columns, Rows, longestPage_);
    }

    string GetTitle()
    {
        if (Form.page_ == LegendPage)
            return AppData.LT("伝説の品 2/2");
        if (Form.page_ == ResidentPage && Form.mode_ == Resident)
            return AppData.LT("住民にアイテムを使う");
        return HasTwoParts ? AppData.LT("アイテム") + " 1/2" : AppData.LT("アイテム");
    }

    void DrawLegendHead(Graphics g)
    {
        g.DrawString(AppData.LT("持っているだけで効果を発揮"), Form.winW_ / 2, 32, Centre, AppData.ColorBlack);
        g.ClipRect(10, 27, Form.winW_ - 20, 20, true);
        Game.DrawChara(g, 25, 52, FrontFigure, Form.loopCounter_, 28, 100);
        Game.DrawChara(g, Form.winW_ - 30, 52, FrontFigure, Form.loopCounter_, 37, 100);
        g.PopClip();
    }

    void DrawTabs(Graphics g)
    {
        for (int i = 0; i < tabs_.Length; i++)
        {
            int x = (Form.GrownWidth / 2) + 52 + 70 * i;
            Game.DrawSeb(g, x - 35, 28, AppData.RSRES_COM, TabSeb, i == Form.page_ ? 0 : 1, -1, -1);
            g.DrawString(AppData.LT(tabs_[i]), x, 32, Centre, AppData.ColorBlack);
            GameView.AddTouch(g, GameView.ID_DLGSEL, x - 35, 31, 70, 20, GameView.VALUE_PAGE | i, TouchOption.Create().Margin(0, 0, 0, 0));
        }
    }

    /// <summary>The button that uses the selected item.</summary>
    /// <returns>What the item is.</returns>
    string DrawSelected(Graphics g, ItemData item)
    {
        string text = item.GetItemText();
        if (Form.mode_ == Town && item.effectType == ItemData.EFFECT_TYPE_BUILDING_LVUP)
            text += "<br>" + AppData.LT("建物をえらんで使いましょう");
        if (Form.mode_ == Resident && Target is { hasHuman: true } person)
        {
            if (Game.IsPortrait() && Form.page_ == ResidentPage)
                DrawResident(g, person);
            if (item.GetParamUpCharaStatusKey() is >= 0 and var status)
                text += Language.LT("<br>現在 <0>", HumanSystem.GetStatus(person, status, 0, true)) + (ItemUse.IsFull(person, status) ? " <pic=max>" : "");
        }
        if (item.stock_ > 0 && CanUse(item))
            Form.DrawButton2(g, AppData.LT(Form.mode_ == Equip ? "装備する" : "ｱｲﾃﾑを使う"), (Form.GrownWidth / 2) + (Form.mode_ == Resident ? 125 : 71), Form.winH_ - 26, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK,
                GameView.VALUE_KEY | Canvas.KEYID_USER1, TouchOption.Create().Margin(10, 10, 0, 10));
        return text;
    }

    void DrawResident(Graphics g, Entity person)
    {
        // An upright window has its usual size.
        g.ClipRect(16, 190, 24, 24, true);
        Game.DrawHuman(g, 28, 218, 1, Form.loopCounter_, person.human.GetChara(), 0, 100, -1, -1, -1, false);
        g.PopClip();
        g.PushFont(10);
        g.DrawString(person.human.GetName(), 45, 197, Graphics.ANCHOR_LEFT, AppData.ColorBlack);
        g.PopFont();
    }

    void DrawItem(Graphics g, int index, int x, int y)
    {
        if ((uint)index >= (uint)items_.Count)
            return;
        var item = items_[index];
        ItemTile.Draw(g, x, y, Form.scrollList_!.elementWidth, item, index == Form.select_, CanUse(item) || Form.mode_ == Look, item.stock_ < 1);
    }
}
