namespace Town;

// The overlays themselves, in the order of their bits. Whoever looks at them minds neither texts made anew in each frame nor a walk over all cells.
public sealed partial class DebugVisualizeSystem
{
    const int CellMarks = 0, MarkTaken = 10, MarkAllowed = 9, MarkFirst = 7;
    const int Arrows = 86, ArrowUp = 0, ArrowRight = 1, ArrowDown = 2, ArrowLeft = 3;
    const int TextSize = 8, SmallTextSize = 4;
    const int StaminaParameter = 2, StaminaGauge = 4;

    const int Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;

    static readonly int clockColor_ = Graphics.GetColorOfRGB(255, 160, 64);

    public void DrawDynamic(Graphics g)
    {
        if (CheckDebug(DEBUG_DISP_ASTAR))
            DrawSearch(g);
        if (CheckDebug(DEBUG_DISP_NODE_COST))
            DrawNodes(g, PathFindingSystem.GetVehicleNodeGraph(), DrawCost);
        if (CheckDebug(DEBUG_DISP_NODE_CONNECT))
            DrawNodes(g, PathFindingSystem.GetNodeGraph(), DrawWays);
        if (CheckDebug(DEBUG_DISP_HUMAN_INFO))
            DrawPeople(g);
        if (CheckDebug(DEBUG_DISP_SERVER_TIME))
            DrawClock(g);
        if (CheckDebug(DEBUG_DISP_CHIP_RECT))
            DrawChipCells(g);
        if (CheckDebug(DEBUG_DISP_STAMINA_GAUGE))
            DrawStamina(g);
        if (CheckDebug(DEBUG_DISP_VEHICLE_NODE_CONNECT))
            DrawNodes(g, PathFindingSystem.GetVehicleNodeGraph(), DrawWays);
        if (CheckDebug(DEBUG_DISP_MAP_CHIP))
            DrawChipNames(g);
        if (CheckDebug(DEBUG_DISP_ENTITY_INFO) && focusedEntity_ is { hasPosition: true } focused && focused.IsAlive())
            DrawEntity(g, focused);
    }

    /// <summary>Where a cell stands in the view; null out of view.</summary>
    static (int X, int Y)? FindCell(int xi, int yi)
    {
        var map = world.map!;
        var point = Coordinate.CellLocationToIsometric(xi, yi, map.stepX, map.stepZ);
        return apdat_.CheckHitRect(point.x, point.y, 48, 24) ? (point.x - apdat_.frmGame_!.camX_, point.y - apdat_.frmGame_.camY_) : null;
    }

    static (int X, int Y) FindPoint(Entity entity)
    {
        long point = apdat_.PositionComponentToScreenPos(entity.position, true);
        return ((int)point, (int)(point >> 32));
    }

    static void DrawMark(Graphics g, int xi, int yi, int frame)
    {
        if (FindCell(xi, yi) is var (x, y))
            apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME2, CellMarks, frame, -1, -1);
    }

    static void DrawSearch(Graphics g)
    {
        lock (Astar.historyList)
            foreach (var node in Astar.historyList)
                DrawMark(g, node.xi_, node.yi_, MarkTaken);
        foreach (var node in Astar.lastPath)
            DrawMark(g, node.xi_, node.yi_, MarkAllowed);
    }

    static void DrawNodes(Graphics g, NodeGraph? graph, Action<Graphics, NodeGraph, Node, int, int> draw)
    {
        if (graph == null)
            return;
        g.PushFont(SmallTextSize);
        foreach (var row in graph.GetNodes())
            foreach (var node in row)
                if (FindCell(node.xi_, node.yi_) is var (x, y))
                {
                    g.PushRenderMode(Graphics.OP_ADD, 127, 128);
                    apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME2, CellMarks, MarkAllowed, -1, -1);
                    g.PopRenderMode();
                    draw(g, graph, node, x, y);
                }
        g.PopFont();
    }

    static void DrawCost(Graphics g, NodeGraph graph, Node node, int x, int y)
    {
        g.DrawString($"x:{node.xi_} y:{node.yi_}", x + 5, y - 2, Middle, AppData.ColorBlack);
        apdat_.DrawNumImage(g, node.cost_, AppData.RESCOM_SEB_NUM_S_01, x + 5, y + 8, Middle, false, 100);
    }

    static void DrawWays(Graphics g, NodeGraph graph, Node node, int x, int y)
    {
        foreach (var next in graph.GetNeighbors(node))
        {
            int arrow = next.xi_ > node.xi_ ? ArrowRight : next.xi_ < node.xi_ ? ArrowLeft : next.yi_ < node.yi_ ? ArrowUp : ArrowDown;
            apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME, Arrows, arrow, -1, -1);
        }
    }

    /// <summary>What each person does, where the way leads and to whom.</summary>
    void DrawPeople(Graphics g)
    {
        g.PushFont(TextSize);
        foreach (var person in humanSubset_.entities)
        {
            var (x, y) = FindPoint(person);
            if (!apdat_.IsInOffscreen(x, y, 1, 1))
                continue;
            var human = person.human;
            DrawRoute(g, human, x, y);
            g.DrawString(HumanSystem.STATE_NAMES[human.state] + Reserved(human.reserveRoadVehicle) + Reserved(human.reserveAnyVehicle), x, y, Middle, AppData.ColorBlack);
            if (human.scripts is { Count: > 0 } && MapSystem.GetMapChip(human.targetXi_, human.targetYi_) is { hasMapChip: true } goal)
                g.DrawString("→ " + goal.mapChip.data.name, x, y - TextSize, Middle, Graphics.RED);
            if (!person.hasParameter || !person.hasCell)
                continue;
            apdat_.DrawNumImage(g, person.cell.xi, AppData.RESCOM_SEB_NUM_S_01, x - 10, y + 10, Graphics.ANCHOR_LEFT, false, 100);
            apdat_.DrawNumImage(g, person.cell.yi, AppData.RESCOM_SEB_NUM_S_01, x + 10, y + 10, Graphics.ANCHOR_LEFT, false, 100);
        }
        foreach (var walker in World.world.GetSystem<HumanSystem>().Walkers)
        {
            var (x, y) = FindPoint(walker);
            g.DrawString(AppData.LT("歩"), x, y - 30, Middle, AppData.ColorBlack);
            g.SetColor(Graphics.RED);
            g.DrawArc(x - 20, y - 10, 40, 20, 0, 360, 1);
        }
        g.PopFont();
    }

    static string Reserved(int vehicle) => vehicle == -1 ? "" : $" ({vehicle})";

    static void DrawRoute(Graphics g, HumanComponent human, int x, int y)
    {
        if (human.scripts == null)
            return;
        g.SetColor(Graphics.RED);
        foreach (int[] step in human.scripts)
        {
            if (step is not [HumanSystem.SCR_MOVE, var mapX, var mapZ, ..])
                continue;
            long point = apdat_.TopViewToScreenPos(mapX, 0, mapZ, true);
            var (toX, toY) = ((int)point, (int)(point >> 32));
            g.DrawLine(x, y, toX, toY, 1);
            g.FillRect(toX, toY, 2, 2);
            (x, y) = (toX, toY);
        }
    }

    static void DrawClock(Graphics g)
    {
        int bottom = view_.GetGameHeight();
        g.PushRenderMode(Graphics.OP_ADD, 128, 128);
        g.FillRect(0, bottom - 24, 92, 32, AppData.ColorBlack);
        g.PopRenderMode();
        g.PushFont(TextSize);
        g.DrawString("ServerTime", 4, bottom - 21, Graphics.ANCHOR_LEFT, clockColor_);
        g.DrawString(AppData.FormatDateString(apdat_.GetTime()), 4, bottom - 10, Graphics.ANCHOR_LEFT, AppData.ColorWhite);
        g.PopFont();
    }

    static void DrawChipCells(Graphics g)
    {
        g.PushRenderMode(Graphics.OP_ADD, 191, 64);
        foreach (var chip in world.visibleEntities)
        {
            if (!chip.hasMapChipRect)
                continue;
            var area = chip.mapChipRect;
            for (int xi = 0; xi < area.width; xi++)
                for (int yi = 0; yi < area.height; yi++)
                    DrawMark(g, area.xi + xi, area.yi + yi, xi + yi == 0 ? MarkFirst : MarkTaken);
        }
        g.PopRenderMode();
    }

    void DrawStamina(Graphics g)
    {
        foreach (var person in humanSubset_.entities)
        {
            var (x, y) = FindPoint(person);
            if (person.hasParameter && apdat_.IsInOffscreen(x, y, 1, 1))
                GaugeSystem.DrawGauge(g, x - 20, y - 30, StaminaGauge, person.parameter[StaminaParameter].rate, 100, true);
        }
    }

    static void DrawChipNames(Graphics g)
    {
        g.PushFont(SmallTextSize);
        foreach (var chip in world.visibleEntities)
            if (chip is { hasMapChip: true, hasCell: true } && FindCell(chip.cell.xi, chip.cell.yi) is var (x, y))
                g.DrawString(chip.mapChip.data.name, x, y, Middle, AppData.ColorBlack);
        g.PopFont();
    }

    static void DrawEntity(Graphics g, Entity entity)
    {
        var (x, y) = FindPoint(entity);
        g.PushFont(TextSize);
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBoldFast(entity.ToString() ?? "", x, y, AppData.ColorBlack);
        g.PopFont();
    }
}
