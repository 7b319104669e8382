namespace Town;

/// <summary>A challenge against an obstacle. It is decided and saved before anything is shown.</summary>
public abstract class ObstacleWindow : WindowKind
{
    protected const int Centre = Graphics.ANCHOR_CENTER;
    protected const int CentreMiddle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;

    protected MapChipData Chip { get; private set; } = null!;

    /// <summary>The first cell of the obstacle.</summary>
    protected (int X, int Y) Cell { get; private set; }

    protected void Begin(Entity obstacle)
    {
        Chip = obstacle.mapChip.data;
        Cell = CellOf(obstacle);
    }

    public static (int X, int Y) CellOf(Entity obstacle) => obstacle.mapChipRect is { } rect ? (rect.xi, rect.yi) : (obstacle.cell.xi, obstacle.cell.yi);

    /// <summary>Takes the obstacle off the map. The area remembers it.</summary>
    protected void Remove(bool big)
    {
        int group = GroupAreaData.GetGroupNumber(Cell.X, Cell.Y);
        if (group >= 0 && !GameForm.IsNetMode())
        {
            if (big)
                AreaGroupSystem.AddDestructBigObstacleCount(group, 1);
            else
                AreaGroupSystem.AddDestructObstacleCount(group, 1);
        }
        DestructSystem.DestructChip(Cell.X, Cell.Y, Direction.DOWN, Chip, CellUtil.GetRange(Cell.X, Cell.Y, Chip.sizeWidth, Chip.sizeHeight, Direction.DOWN),
            true, false, 0, false, false, true, false, false);
    }

    protected static void PayNetBonus(int[] range, int perRank)
    {
        if (GameForm.IsNetMode())
            NetTownBonus.RewardObstacle(range, perRank);
    }

    protected static void DrawResult(Graphics g, string text, int y, int anchor)
    {
        g.SetColor(AppData.ColorWhite);
        g.DrawStringBold(AppData.LT(text), 120, y, AppData.ColorBlack, anchor);
    }
}
