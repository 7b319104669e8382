namespace Town;

// In a net town, the event decides what can be built, and how many of it.
public sealed partial class BuildWindow
{
    const int EventNetTownBuilding = 65;
    const int ConditionPitch = 14;
    const int WideFrameSeb = 227;
    const int PointBaseSeb = 225;
    const int AllowanceButtonSeb = 201;

    static readonly (int Chip, int Need)[] conditions_ = new (int, int)[4];

    /// <summary>The event brings its own buildings, which have conditions.</summary>
    static bool IsPlayTown => GameForm.IsNetMode() && NetTownSystem.nowEvent?.IsBattleEvent() == true;

    static int[] CountOwnArea()
    {
        int[] counts = new int[Data.mapChipData.Length];
        CountOwn(BuildingSystem.GetNatureList(), true);
        CountOwn(BuildingSystem.GetBuildingList(), false);
        return counts;

        void CountOwn(HashSet<Entity> entities, bool plants)
        {
            foreach (var entity in entities)
                if (entity is { hasMapChip: true, hasCell: true } && entity.mapChip.data.type == MapChipData.TYPE_PLANT == plants
                    && NetTownSystem.IsSelfArea(entity.cell.xi, entity.cell.yi))
                {
                    counts[entity.mapChip.dataId]++;
                }
        }
    }

    bool IsOfferedInNetTown(MapChipData chip) =>
        NetTownSystem.nowEvent?.EnableChip(chip) == true && (!chip.Check(MapChipData.FLAG_GOLD_PASS) || Game.IsEnabledGoldPass());

    /// <summary>Friends get to each other by subway, also before the player's own town knows it.</summary>
    static void AddSubway(List<int> tab)
    {
        if (!IsPlayTown && !Data.mapChipData[MapChipData.ID_SUBWAY].isFound)
            tab.Add(MapChipData.ID_SUBWAY);
    }

    /// <summary>What the player has, in the corner of the screen.</summary>
    internal static void DrawVeltaPoints(Graphics g)
    {
        var game = AppData.GetInstance();
        g.PushOrigin(0, 0, false);
        game.DrawSeb(g, 0, 0, AppData.RSRES_COM, PointBaseSeb, 0, -1, -1);
        game.DrawNumImage(g, game.GetVeltaPoint(), AppData.RESCOM_SEB_NUM_BLUE, 80, 6, Graphics.ANCHOR_RIGHT, false, 100);
        g.PopOrigin();
    }

    /// <summary>Sells one more piece of the selected building.</summary>
    void DrawAllowanceButton(Graphics g, MapChipData chip)
    {
        if (!chip.hasBuildingData() || chip.Check(MapChipData.FLAG_HAVE_NO_LIMIT) || NetTownSystem.nowEvent?.GetEventSetting() is not { } setting)
            return;
        bool english = AppData.IsLanguageEnglish();
        var (x, y) = Game.IsPortrait() ? (54, View.GetGameHeight() - 38) : (0, 8);
        Form._DrawButton(g, AppData.LT("所持数 +1"), x, y, AppData.RSRES_COM2, AllowanceButtonSeb, AppData.ColorBlack, GameView.ID_KEYCLICK,
            GameView.VALUE_KEY | Canvas.KEYID_USER1, TouchOption.Create().Margin(10, 10, 10, 10), 0, english ? 36 : 20, english ? 10 : 12);
        Game.DrawItemAmount(g, setting.GetAddBuildingItemID(), NetTownSystem.GetNetTownAddBuildingPrice(chip.id), x + 5, y + 4, Graphics.ANCHOR_LEFT,
            AppData.RESCOM_SEB_NUM_BLUE, false);
    }

    void DrawNetTownLine(Graphics g, MapChipData chip, int x, int y)
    {
        if (Form.select_ != MapChipData.LISTGROUP_BUILDING_L || !chip.hasEventMapBuilData())
        {
            g.PushFont(9);
            g.SetColor(AppData.ColorWhite);
            g.DrawStringBold(AppData.LT("無料"), x + 51, y + 68, AppData.ColorBlack, CentreMiddle);
            g.PopFont();
        }
        if (GetAvailable(chip) < 1 && !chip.Check(MapChipData.FLAG_HAVE_NO_LIMIT))
            Lib.FillAlpha(g, AppData.ColorBlack, x, y, BoxWidth, chip.netExDataId != -1 && chip.category == MapChipData.CATEGORY_BUILDING ? 64 : RowHeight, Shade);
    }

    /// <summary>Beside the box: what must stand in the player's home town, and below it a word about the building.</summary>
    void DrawConditions(Graphics g, MapChipData chip, int x, int y)
    {
        Game.DrawSeb(g, x + 102, y, AppData.RSRES_COM, WideFrameSeb, 0, -1, -1);
        if (chip.getEventMapBuilData() is not { } building)
            return;
        conditions_[0] = (building.condChip1, building.condVal1);
        conditions_[1] = (building.condChip2, building.condVal2);
        conditions_[2] = (building.condChip3, building.condVal3);
        conditions_[3] = (building.condChip4, building.condVal4);
        int lines = 0;
        foreach (var (id, _) in conditions_)
            lines += id == -1 ? 0 : 1;

        g.PushFont(10);
        int top = y + 37 - (7 * lines);
        foreach (var (id, need) in conditions_)
        {
            if (SpritePart.At(Data.mapChipData, id) is { } needed)
            {
                int have = id < NetTownSystem.haveBuilding.Length ? NetTownSystem.haveBuilding[id] : 0;
                g.SetColor(have < need ? AppData.DEF_COLOR_RED : AppData.ColorWhite);
                g.DrawStringBold(needed.name, x + 112, top, AppData.ColorBlack);
                g.DrawStringBold($"{have} / {need}", x + 198, top, AppData.ColorBlack, Graphics.ANCHOR_RIGHT);
            }
            top += ConditionPitch;
        }
        g.DrawFitted(chip.text, x + 106, y + 64, 101, AppData.ColorBlack, Graphics.ANCHOR_CENTER);
        g.PopFont();
    }
}
