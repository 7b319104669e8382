namespace Town;

/// <summary>The building that the player has tapped, its buttons, and the way that its residents can go.</summary>
public partial class BuildingSystem
{
    const int SelectionSteps = 90;
    const int PortSprite = 156, HouseButtons = 134;
    const int AreaSprite = 0, AreaFrame = 5;

    static Entity? current_;

    /// <summary>Steps since the building was tapped.</summary>
    static int iconWait_;

    readonly HashSet<int> areaDataList_ = [];
    bool areaDisplay_;

    /// <summary>Shows the buttons of the building that the player has tapped.</summary>
    public static void SetInfometion(Entity ent)
    {
        if (ent is { hasMapChip: true } && ent.mapChip.data.type is MapChipData.TYPE_HOUSE or MapChipData.TYPE_OBSTACLE or MapChipData.TYPE_TOURISM_PORTS)
            current_ = ent;
        iconWait_ = 0;
    }

    static void AgeSelection()
    {
        if (current_.IsAlive() && ++iconWait_ > SelectionSteps)
            current_ = null;
    }

    static void DrawSelected(Graphics g, TownView form)
    {
        if (!current_.IsAlive() || !current_.hasMapChip)
            return;
        FindScreenPoint(current_, form, out int x, out int y);
        var data = current_.mapChip.data;
        switch (data.type)
        {
            case MapChipData.TYPE_OBSTACLE when data.getBuildingData() is { } building
                && (TownView.IsMainMode() || form.state_ == TownView.STATE_MAIN && NetTownSystem.IsSelfArea(current_.cell.xi, current_.cell.yi)):
                DestructSystem.DrawRemoval(g, current_, building, x, y);
                AddTouch(g, x - 40, y - 75, 80, 50, GameView.VALUE_OBSTACLE);
                break;
            case MapChipData.TYPE_TOURISM_PORTS:
                DrawIcon(g, PortSprite, 0, x, y - 10);
                g.DrawString(EventMapData.ConvEvantMapWord(AppData.LT("人気")), x, y - 50, Graphics.ANCHOR_CENTER, AppData.DEF_COLOR_BLUE);
                apdat_.DrawNumImage(g, current_.parameter?.paramSet.Get(Param.Popularity)?.value ?? 0, AppData.RESCOM_SEB_NUM_BLUE, x, y - 34,
                    Graphics.ANCHOR_CENTER, false, 100);
                break;
            case MapChipData.TYPE_HOUSE:
                DrawIcon(g, HouseButtons, 0, x, y - 5);
                AddTouch(g, x - 20, y - 35, 40, 30, Canvas.KEYID_USER1, GameView.ID_KEYCLICK);
                DrawIcon(g, HouseButtons, 1, x, y + 20);
                AddTouch(g, x - 20, y - 10, 40, 30, GameView.VALUE_AREA_DISP);
                break;
        }
    }

    /// <summary>Finds the ways on which the owner of the selected house can reach buildings.</summary>
    void CreateArea()
    {
        areaDisplay_ = true;
        areaDataList_.Clear();
        if (!current_.IsAlive() || current_.mapChip?.data.type != MapChipData.TYPE_HOUSE || PathFindingSystem.GetNodeGraph() is not { } graph)
            return;
        var home = MapSystem.GetEntrancePos(current_, false);
        if (HumanSystem.GetHouseOwner(home.x, home.y) is not { } owner)
            return;
        int range = HumanSystem.GetTotalMoveArea(owner);
        foreach (var building in GetBuildingList())
        {
            var rect = building.mapChipRect;
            if (building.mapChip.data is { type: not MapChipData.TYPE_HOUSE } data && data.getBuildingData() is { actionType: not 0 }
                && CellUtil.MeasureManhattanDistance(rect.xi, rect.yi, home.x, home.y) <= range)
            {
                var goal = MapSystem.GetEntrancePos(building, false);
                if (PathFindingSystem.FindPath(graph, home.x, home.y, goal.x, goal.y) is { Length: > 0 } path && path.Length < range)
                    foreach (var node in path)
                        areaDataList_.Add(AppData.PackXY(node.xi_, node.yi_));
            }
        }
    }

    void DrawArea(Graphics g, TownView form)
    {
        if (!areaDisplay_)
            return;
        if (!current_.IsAlive())
        {
            areaDisplay_ = false;
            return;
        }
        var map = World.world.map!;
        foreach (int cell in areaDataList_)
        {
            var point = Coordinate.CellLocationToIsometric(cell / 10_000, cell % 10_000, map.stepX, map.stepZ);
            if (apdat_.CheckHitRect(point.x, point.y, map.sizeW, map.stepZ))
                apdat_.DrawSeb(g, point.x - form.camX_, point.y - form.camY_, AppData.RSRES_GAME2, AreaSprite, AreaFrame, -1, -1);
        }
    }
}
