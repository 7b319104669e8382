/*
 * Works out what is left to do on a building site and dresses the site with child sprites.
 * GetRestTime and GetRestPoint both measure the distance to endValue, one from the game clock, the
 * other from passingValue. CreateConstructionProduction looks on the cell for each kind of sprite
 * before it adds one, so it can run again on a site that is already dressed. It and AddFence make
 * their sprites through AddSprite, which hangs them on the site entity.
 */
namespace Town;

/// <summary>The rest of the work on a building site, and its scaffolding.</summary>
public static class ConstructionComponentExtension
{
    const int SecondMarker = 106;
    const int Fence = 107;
    const int Marker = 108;
    const int None = -1;
    const int Shadow = 129; // how dark the building to come is drawn

    public static MapChipData GetData(this ConstructionComponent construction) => Data.mapChipData[construction.mapChipDataId];

    /// <summary>The seconds left; negative once the time has passed.</summary>
    public static long GetRestTime(this ConstructionComponent construction) => construction.endValue - AppData.GetInstance().GetTime();

    /// <summary>
    /// Here endValue is an amount of work, not a moment: 100 with 30 passed leaves 70.
    /// </summary>
    public static long GetRestPoint(this ConstructionComponent construction) => construction.endValue - construction.passingValue;

    /// <summary>Puts fence, markers and the dark shape of the building on a site. What is there already stays alone.</summary>
    public static void CreateConstructionProduction(this ConstructionComponent construction, Entity e)
    {
        // A site without a cell or a map rectangle gets nothing, and no error is raised.
        if (e.cell is not { } cell || e.mapChipRect is not { } rect)
            return;

        var data = construction.GetData();
        // The last cell belongs to the site, hence the 1: xi 5 and width 3 give lastX 7.
        int lastX = rect.xi + rect.width - 1;
        int lastY = rect.yi + rect.height - 1;
        if (cell.SearchChildImageIcon(AppData.RSRES_GAME, Fence) == null)
            AddFence(e, rect, data.GetSizeW(construction.dir), data.GetSizeH(construction.dir));
        if (cell.SearchChildImageIcon(AppData.RSRES_GAME, Marker) == null)
        {
            var marker = AddSprite(e, lastX, lastY, AppData.RSRES_GAME, Marker, 0, None, 4);
            marker.AddAnimation(1, 0, None, false, false);
            marker.position.SetOffset(0, 0, 8);
        }
        if (cell.SearchChildImageIcon(AppData.RSRES_GAME, SecondMarker) == null)
            AddSprite(e, rect.xi, lastY, AppData.RSRES_GAME, SecondMarker, 0, None, 4).AddInvisible().AddAnimation(1, 20, None, false, true);

        int res = AppData.GetInstance().GetResourceManagerID(data.res);
        // This return is fit only for the last step: anything added below it is skipped once the
        // dark shape stands.
        if (cell.SearchChildImageIcon(res, data.seb) != null)
            return;
        // The "or" belongs to the pattern, so this means (UP or LEFT) and four-way. A chip with
        // another rotation keeps img in each direction.
        bool mirrored = construction.dir is Direction.UP or Direction.LEFT && data.rotation == MapChipData.ROTATION_4_WAY;
        AddSprite(e, lastX, lastY, res, data.seb, MapSystem.GetDirSebLayer(construction.dir), mirrored ? data.revImage : data.img, -1)
            .AddMapChip(data.id)
            .AddMapChipRect(rect.xi, rect.yi, rect.width, rect.height)
            .AddColor(0, 0, 0, Shadow);
    }

    static void AddFence(Entity site, MapChipRectComponent rect, int width, int height)
    {
        // Only the last column and the last row get sprites, and the corner cell gets one for
        // each: 3 by 2 cells make 2 + 3 = 5.
        for (int i = 0; i < width; i++)
            for (int j = 0; j < height; j++)
            {
                if (i == width - 1)
                    AddSprite(site, rect.xi + i, rect.yi + j, AppData.RSRES_GAME, Fence, 1, None, 2);
                if (j == height - 1)
                    AddSprite(site, rect.xi + i, rect.yi + j, AppData.RSRES_GAME, Fence, 0, None, 2);
            }
    }

    static Entity AddSprite(Entity site, int xi, int yi, int res, int sebId, int layer, int texId, int addDepth)
    {
        var sprite = World.world.CreateSebImage(xi, yi, res, sebId, 0, layer, texId, addDepth, None, false, false);
        CellSystem.AddChild(site, sprite);
        return sprite;
    }
}
