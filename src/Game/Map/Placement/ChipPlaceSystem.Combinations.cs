namespace Town;

/// <summary>Shows where a kind could make a combination that the town has never had.</summary>
public partial class ChipPlaceSystem
{
    /// <summary>A building that could be part of the combination.</summary>
    public const int COMBI_VALUE_ONE_REACH = 0;

    /// <summary>The third building already stands beside it.</summary>
    public const int COMBI_VALUE_TWO_REACH = 1;

    const int CombinationMark = 105;
    const int EventFirstMark = 113;
    const int MarkMargin = 30;

    List<(Vector2D<int> Cell, int Value)> combiNavi_ = [];

    /// <summary>The buildings that could be partners of a kind: the first cell of each and one of the COMBI_VALUE numbers.</summary>
    public static List<(Vector2D<int> Cell, int Value)> GetCombiNaviList(MapChipData? mapChipData)
    {
        var marks = new List<(Vector2D<int> Cell, int Value)>();
        if (mapChipData == null)
            return marks;

        int id = mapChipData.id;
        var combinations = Array.FindAll(Data.combinationData, data => data != null && (data.target1 == id || data.target2 == id || data.target3 == id));
        var partners = new HashSet<int>();
        foreach (var combination in combinations)
            if (combination.IsFirstOccur)
                foreach (int target in combination.targetIds)
                    if (target != id)
                        partners.Add(target);
        if (partners.Count == 0)
            return marks;

        foreach (var building in BuildingSystem.GetBuildingList())
        {
            int partner = building.mapChip.dataId;
            if (!partners.Contains(partner))
                continue;
            var cell = new Vector2D<int>(building.mapChipRect.xi, building.mapChipRect.yi);
            marks.Add((cell, COMBI_VALUE_ONE_REACH));
            var around = LandParameterSystem.GetAroundBuilding(cell.x, cell.y, building.mapChip.data);
            foreach (var combination in combinations)
            {
                int third = GetLastCombiId(combination, id, partner);
                if (third != -1 && around.Exists(found => found[2] == third))
                    marks.Add((cell, COMBI_VALUE_TWO_REACH));
            }
        }
        return marks;
    }

    /// <summary>The third kind of a combination when two of it are known, else −1.</summary>
    public static int GetLastCombiId(CombinationData data, int cmb1, int cmb2)
    {
        var (first, second, third) = (data.target1, data.target2, data.target3);
        if (cmb1 == first && cmb2 == second)
            return third;
        if (cmb1 == first && cmb2 == third)
            return second;
        if (cmb1 == second && cmb2 == third)
            return first;
        if (cmb1 == second && cmb2 == first)
            return third;
        if (cmb1 == third && cmb2 == first)
            return second;
        return cmb1 == third && cmb2 == second ? first : -1;
    }

    void DrawCombinationMarks(Graphics g, TownView form)
    {
        if (combiNavi_.Count == 0)
            return;
        g.SetRenderMode();
        int w = form.GetGameWidth() + 2 * MarkMargin;
        int h = form.GetGameHeight() + 2 * MarkMargin;
        foreach (var (cell, value) in combiNavi_)
        {
            var point = Coordinate.CellLocationToIsometric(cell.x, cell.y, map_.stepX, map_.stepZ);
            int x = point.x - form.camX_;
            int y = point.y - form.camY_;
            if (!VeltaMath.CheckHitPointRect(x, y, -MarkMargin, -MarkMargin, w, h))
                continue;
            if (value == COMBI_VALUE_TWO_REACH)
                apdat_.FirstExecuteEvent(EventFirstMark, false, -1, -1);
            apdat_.DrawSeb(g, x, y, AppData.RSRES_GAME2, CombinationMark, value, -1, -1);
        }
    }
}
