namespace Town;

// The buttons, and how much waits behind them.
public sealed partial class SubMenuWindow
{
    const int ButtonSeb = 72;
    const int ButtonWidth = 92;
    const int ButtonHeight = 28;
    const int Pitch = 38;
    const int LandscapeDrop = 34;
    const int SoftKeyRoom = 46;

    const int ActionItems = 3;
    const int WorkshopGuide = 41;

    public override void Draw(Graphics g)
    {
        int left = View.GetGameWidth() - 124;
        g.PushOrigin(0, g.GetOriginY(), false);
        // The lowest button stays above the soft keys.
        int lowest = Math.Min(
            42 + (Pitch * Form.value2_) + (Game.IsPortrait() ? 0 : LandscapeDrop) - entries_.Length + 12,
            View.GetGameHeight() - SoftKeyRoom - ButtonHeight - g.GetOriginY());
        for (int i = 0; i < entries_.Length; i++)
        {
            int y = lowest - (Pitch * i);
            Game.GetResourceManager(AppData.RSRES_GAME)?.DrawSebEx(g, left, y, ButtonSeb, 0);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBoldFast(entries_[i].Label, left + (ButtonWidth / 2), y + 8, AppData.ColorBlack, Centre);
            GameView.AddTouch(g, GameView.ID_LIST, left, y, ButtonWidth, ButtonHeight, GameView.VALUE_SELECT | i, TouchOption.Create().Margin(0, 0, 0, 0));
            int waiting = CountWaiting(entries_[i]);
            if (waiting <= 0)
                continue;
            Game.DrawNumberCircle(g, left - 12, y - 12, waiting);
            if (entries_[i].Window == SubForm.TYPE_ITEM_CREATE)
                PopUpSystem.DrawComment(g, Language.LT("ｱｲﾃﾑを<0>個製造中です。", NumberTexts.Of(waiting)), WorkshopGuide, frame_, 0, "");
        }
        g.PopOrigin();
    }

    int CountWaiting(Entry entry)
    {
        int count = 0;
        switch (entry.Window)
        {
            case SubForm.TYPE_ITEM_CREATE when World.world.HasSystem(typeof(ItemCreateSystem)):
                var workshop = World.world.GetSystem<ItemCreateSystem>();
                for (int i = 0; i < Data.itemData.Length; i++)
                    count += workshop.IsCreating(i) ? 1 : 0;
                break;

            case SubForm.TYPE_MISSION when Game.GetSaveI(AppData.SAVEI_CHALLENGE_MISSION_ID) == -1:
                foreach (var mission in Data.missionData)
                    count += mission is { IsOpen: true, complete_: false } ? 1 : 0;
                break;

            case SubForm.TYPE_ITEM_LIST when entry.Mode != LegendaryItems:
                foreach (var item in Data.itemData)
                    count += item is { category: ActionItems, stock_: > 0 } ? 1 : 0;
                break;

            case SubForm.TYPE_TOWN_BATTLE_PVP:
                foreach (var town in Game.pvpTownBattleList_)
                    count += town.state == 0 ? 1 : 0;
                break;
        }
        return count;
    }
}
