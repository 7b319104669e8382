namespace Town;

/// <summary>Draws the shore of water that is placed later.</summary>
public partial class ChipEdgeSystem : BaseSystem, IInitSystem
{
    const int CoverChip = 159;
    const int Sea = 31;
    const int River = 32;
    const int ShallowsSprite = 9;
    const int ShallowsImage = 40;

    MapComponent map_ = null!;

    public void Init(World world)
    {
        map_ = world.map!;
        world.AddEventHandler<List<Entity>>(EventType.PlaceMapChips, OnPlaceMapChips);
        world.AddEventHandler<List<Entity>>(EventType.ReplaceMapChips, OnPlaceMapChips);
    }

    /// <summary>The sides and corners of a cell on which land lies, a bit for each.</summary>
    public int GetWaterEdgeIndex(int xi, int yi)
    {
        int index = 0;
        for (int i = 0; i < MapSystem.DIRECT.Length; i++)
            if (MapSystem.GetMapChipBuild(map_, xi + MapSystem.DIRECT[i].x, yi + MapSystem.DIRECT[i].y)?.mapChip is { dataId: not CoverChip } chip
                && chip.data.type is not (MapChipData.TYPE_WATER or MapChipData.TYPE_HIDE))
                index = MapSystem.AddEdge(index, i);
        return index;
    }

    void OnPlaceMapChips(List<Entity>? entities)
    {
        foreach (var entity in entities ?? [])
        {
            if (entity?.mapChip is not { } chip || chip.data.type != MapChipData.TYPE_WATER || entity.image?.texId is not (Sea or River))
                continue;
            int res = chip.data.GetResource();
            MapSystem.AddShore(map_, entity, res, GetWaterEdgeIndex(entity.cell.xi, entity.cell.yi));
            if (entity.image.texId == Sea && Random.Hits(20))
                CellSystem.AddChild(entity, world.CreateMapChip(entity.cell.xi, entity.cell.yi, 0, res, ShallowsSprite, 0, 0, ShallowsImage, map_.stepX, map_.stepZ,
                    true, chip.dataId, 3));
        }
    }
}
