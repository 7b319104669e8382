namespace Town;

public sealed partial class AreaGroupSystem
{
    /// <summary>For developers: all land is the player's at once, with what stands there from the beginning.</summary>
    public void debugAllOpen()
    {
        foreach (var area in Data.groupAreaData)
        {
            area.openState_ = GroupAreaData.OPEN_STATE_GET_AREA;
            area.Find(true);
        }
        entities_ = [.. subset_.entities];
        var cells = entities_.ConvertAll(static ground => CellularAutomatonMapGenerator.GetChipSetData(ground.cell.xi, ground.cell.yi));
        foreach (var ground in entities_)
            ground.RemoveInvisible();
        foreach (var cell in cells)
            LayGround(cell);
        cells.ForEach(Build);
        ReleaseLand();
        SendChangedLand();
    }
}
