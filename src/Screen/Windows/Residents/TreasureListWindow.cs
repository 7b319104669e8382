namespace Town;

/// <summary>All treasures that the buildings hide, and which of them a resident has found.</summary>
[WindowKindOf(SubForm.TYPE_TREASURE_LIST)]
public sealed class TreasureListWindow : WindowKind
{
    const int Columns = 5, Rows = 5, Width = 40, Height = 29, ListHeight = 138;
    const int WideColumns = 3, WideWidth = 67, SmallName = 6, LargeName = 9;
    const int Stand = 1;
    const int Close = GameView.VALUE_KEY | Canvas.KEYID_USER1;

    readonly List<(TreasureData Treasure, bool IsFound)> treasures_ = [];
    string name_ = "", count_ = "";

    public override void Init()
    {
        var human = Form.entity_!.human;
        name_ = human.GetName();
        count_ = Language.LT("<0>種獲得", human.getTreasureList.Count)!;
        treasures_.Clear();
        foreach (var building in Data.buildingData)
            if (building?.GetTreasureId() is >= 0 and var id)
                treasures_.Add((Data.treasureData[id], human.getTreasureList.Contains(id)));
        Form.scrollList_ = new ScrollList(Columns, Rows, treasures_.Count, treasures_.Count, Height, 2, GameView.VALUE_SELECT, 1)
            .SetElementSize(Width, Height);
        Form.ScrollListElementRender = DrawTreasure;
    }

    public override void Update()
    {
        Form.scrollList_?.Update(treasures_.Count > 0);
        if (Keys.CheckKeyPulse(Canvas.KEY_USER1) || Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            Form.Pop();
    }

    public override void Draw(Graphics g)
    {
        // A wide window has room to write the names larger.
        bool isWide = Form.IsWideView;
        Form.scrollList_?.SetElementSize(isWide ? WideWidth : Width, Height);
        Form.GrowForList(isWide ? WideColumns : Columns, Rows, treasures_.Count);
        Form.scrollList_?.SetListAreaHeightMax(ListHeight + Form.GrownHeight);
        if (!Form.DrawWindow(g, "獲得したお宝", 0, 0))
            return;
        Form.DrawGrownBox(g, 3);
        g.DrawFitted(name_, 48, 37, 90, AppData.ColorBlack);
        g.ClipRect(13, 31, 32, 16, true);
        Game.DrawHuman(g, 29, 53, Stand, 0, Form.entity_!.human.GetChara(), 0, 100, -1, -1, -1, false);
        g.PopClip();
        g.DrawString(count_, Form.winW_ - 19, 31, Graphics.ANCHOR_RIGHT, AppData.ColorBlack);
        Form.DrawScrollList(g, 18, 50, false);
        Form.DrawButton2(g, AppData.LT("閉じる"), (Form.GrownWidth / 2) + 71, Form.winH_ - 26, ButtonPlate, AppData.ColorBlack, GameView.ID_KEYCLICK, Close, TouchOption.Create().Margin(10, 10, 0, 10));
    }

    void DrawTreasure(Graphics g, int index, int x, int y)
    {
        var (treasure, isFound) = treasures_[index];
        int width = Form.scrollList_!.elementWidth, middle = x + width / 2;
        Plate.Draw(g, x, y, width, Height, AppData.ColorWhite);
        g.PushFont(width < WideWidth ? SmallName : LargeName);
        if (isFound)
            Game.DrawTreasureIcon(g, treasure.id, middle, y + 10, Middle);
        else
        {
            Lib.FillAlpha(g, true, AppData.ColorBlack, x + 4, y + 4, width - 8, 14, 192);
            g.DrawString("? ? ?", middle, y + 11, Middle, AppData.ColorWhite);
        }
        g.DrawFitted(treasure.name, x + 4, y + 22, width - 8, AppData.ColorBlack, Centre);
        g.PopFont();
    }
}
