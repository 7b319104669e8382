/*
 * Finds a place in the atlas for an image and copies its pixels there. Pack tries the saved layout
 * first, then a freed space that wastes little, then the skyline, and last a freed space that
 * wastes more; Place writes the pixels and RegistBSP enters the region in the grid. The skyline
 * only proposes places, and IsBlocked checks them against the grid. So heightMap_ must stay
 * sorted, and each free space must be both in spaces_ and in bspMap_.
 */
namespace VeltaLibrary;

// Places are found along a skyline of column heights; a grid tells what lies near a place.
public sealed partial class ImageAtlas
{
    const int BSP_WIDTH = 32;
    const int BSP_HEIGHT = 32;

    /// <summary>Pixels kept free between two images, so that neither shows at the other's edge.</summary>
    const int MARGIN = 1;

    /// <summary>A free place that wastes less is taken before the skyline is searched.</summary>
    const int SmallWaste = 5000;

    readonly int width_;
    readonly int height_;
    /// <summary>
    /// One point for each pixel column. Sorting moves the points, so the column is the point's X
    /// and not its index.
    /// </summary>
    readonly HeightPoint[] heightMap_;
    readonly List<AtlasRegion> spaces_ = [];
    /// <summary>
    /// Indexed by row, then column. A region is listed in each cell that GetBspRect gives for it.
    /// </summary>
    readonly List<AtlasRegion>[][] bspMap_;
    readonly Rectangle GetBspRect_Result = new();

    /// <param name="width">0 for the image's own.</param>
    /// <param name="height">0 for the image's own.</param>
    public AtlasRegion Pack(Image image, int width, int height)
    {
        var region = new AtlasRegion
        {
            Atlas = this,
            Image = image,
            Width = width == 0 ? image.GetWidth() : width,
            Height = height == 0 ? image.GetHeight() : height,

            // Found out while the image still has its own texture.
            AlphaType = image.GetAlphaType(),
        };
        // Entered before a place is sought, so that an image that finds none still belongs to the
        // atlas and Compaction can try it again.
        regions_[image] = region;
        image.atlasRegion_ = region;
        Pack(region);
        return region;
    }

    public void Pack(AtlasRegion region) => Pack(region, true);

    /// <summary>The cells around a rectangle, all edges inclusive. Shared: valid until the next call.</summary>
    public Rectangle GetBspRect(int x, int y, int width, int height)
    {
        int columns = bspMap_.Length == 0 ? 0 : bspMap_[0].Length;
        // Reaches into neighbouring cells, so that a region just across a cell border is found as
        // well. For x = 32 and width = 20 the columns are 31 / 32 = 0 to 84 / 32 = 2. With no
        // cells the last index is -1 and loops over the result do nothing.
        GetBspRect_Result.Set(
            Math.Max((x - 1) / BSP_WIDTH, 0), Math.Max((y - 1) / BSP_HEIGHT, 0),
            Math.Min((x + width + BSP_WIDTH) / BSP_WIDTH, columns - 1), Math.Min((y + height + BSP_HEIGHT) / BSP_HEIGHT, bspMap_.Length - 1));
        return GetBspRect_Result;
    }

    public void RegistBSP(AtlasRegion region)
    {
        var cells = GetBspRect(region.X, region.Y, region.Width, region.Height);
        for (int row = cells.top; row <= cells.bottom; row++)
            for (int column = cells.left; column <= cells.right; column++)
                bspMap_[row][column].Add(region);
    }

    /// <summary>
    /// Place and size must be the same as at RegistBSP, because the cells are worked out from them
    /// again.
    /// </summary>
    public void UnregistBSP(AtlasRegion region)
    {
        var cells = GetBspRect(region.X, region.Y, region.Width, region.Height);
        for (int row = cells.top; row <= cells.bottom; row++)
            for (int column = cells.left; column <= cells.right; column++)
                bspMap_[row][column].Remove(region);
    }

    /// <summary>Levels the skyline: what follows is placed below everything.</summary>
    public void RaiseHeightMap()
    {
        // Compaction does this before its second try, giving up the gaps higher up in the atlas.
        int bottom = heightMap_.Max(p => p.Y);
        foreach (var point in heightMap_)
            point.Set(bottom);
        SortHeightMap();
    }

    /// <summary>Whether two rectangles share a pixel.</summary>
    public static bool CheckHitRect(int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2) =>
        x2 + w2 - 1 >= x1 && y2 + h2 - 1 >= y1 && x1 + w1 - 1 >= x2 && y1 + h1 - 1 >= y2;

    void Pack(AtlasRegion region, bool isLast)
    {
        region.Valid = false;
        if (FindHint(region) is { } hint)
        {
            region.Hint = true;
            (region.X, region.Y) = (hint.X, hint.Y);
            // At -1 the layout had no place for the image, so it stays out of the atlas. A saved
            // place is not entered in the grid here, as ApplyHint has done that.
            if (hint.X != -1)
                Place(region);
            return;
        }
        var (space, waste) = FindSpace(region);
        if ((space == null || waste >= SmallWaste) && FindOnSkyline(region))
        {
            // The first free row below the image and its margin: Y = 0 and height 32 give 33.
            int bottom = region.Y + region.Height + MARGIN;
            foreach (var point in heightMap_)
                if (point.X >= region.X && point.X < region.X + region.Width)
                    point.Set(bottom);
            SortHeightMap();
        }
        else if (space != null)
        {
            (region.X, region.Y) = (space.X, space.Y);
            // The space goes as a whole; what a smaller image leaves over is not listed again.
            UnregistBSP(space);
            spaces_.Remove(space);
        }
        else
        {
            // On Compaction's first pass the pixels are kept in the region for the second one.
            if (isLast)
                KeepPixels(region);
            change_ = true;
            return;
        }
        // Without pixels or a texture the region stays invalid and must not enter the grid.
        if (!Place(region))
            return;
        RegistBSP(region);
        change_ = true;
    }

    (AtlasRegion? Space, long Waste) FindSpace(AtlasRegion region)
    {
        AtlasRegion? best = null;
        long least = long.MaxValue;
        foreach (var space in spaces_)
        {
            if (space.Width < region.Width || space.Height < region.Height)
                continue;
            // Spare width times spare height, so a space that fits exactly in one direction counts
            // as 0. With 2 by 2 pixels to spare it is 4004, under SmallWaste; with 2 by 3 it is
            // 6006, and the skyline is tried first.
            long waste = (long)(space.Width - region.Width) * (space.Height - region.Height) * 1001;
            if (waste < least)
                (best, least) = (space, waste);
        }
        return (best, least);
    }

    bool FindOnSkyline(AtlasRegion region)
    {
        foreach (var point in heightMap_)
        {
            // The last pixel must lie inside: in a width of 256, x = 192 and width 64 end at 255
            // and fit.
            if (point.X + region.Width - 1 >= width_ || point.Y + region.Height - 1 >= height_
                || IsBlocked(point.X, point.Y, region.Width, region.Height))
            {
                continue;
            }
            (region.X, region.Y) = (point.X, point.Y);
            return true;
        }
        return false;
    }

    bool IsBlocked(int x, int y, int width, int height)
    {
        var cells = GetBspRect(x, y, width, height);
        for (int row = cells.top; row <= cells.bottom; row++)
        {
            for (int column = cells.left; column <= cells.right; column++)
            {
                foreach (var other in bspMap_[row][column])
                {
                    // Widened by the margin, an image at x = 11 is checked from 10 on, so a
                    // neighbour may end at 9 but not at 10. Free spaces are Valid too and block
                    // the skyline; only FindSpace gives them out.
                    if ((other.Valid || other.Hint)
                        && CheckHitRect(
                            x - MARGIN, y - MARGIN, width + (2 * MARGIN), height + (2 * MARGIN), other.X, other.Y, other.Width, other.Height))
                    {
                        return true;
                    }
                }
            }
        }
        return false;
    }

    /// <summary>Moves an image's pixels to the place that was found; its own texture goes.</summary>
    bool Place(AtlasRegion region)
    {
        var image = region.Image!;
        // Compaction has read the pixels beforehand, since it erases the atlas before packing.
        if ((region.Pixels ?? image.GetNativePixels(0, 0, region.Width, region.Height)) is not { } pixels || imgAtlas_ == null)
            return false;
        imgAtlas_.SetNativePixels(region.X, region.Y, region.Width, region.Height, pixels);
        region.Pixels = null;
        region.Valid = true;

        // An image leaves the texture of a loaded atlas alone, but this one is its own.
        var own = image.GetImage();
        image.Release();
        own?.Dispose();
        return true;
    }

    /// <summary>
    /// Leaves regions_ alone. Callers run ApplyHint next, or the places of a saved layout would
    /// count as free.
    /// </summary>
    void ClearPlaces()
    {
        spaces_.Clear();
        foreach (var row in bspMap_)
            foreach (var cell in row)
                cell.Clear();
        // X is set back as well, which also restores the sorted order.
        for (int x = 0; x < heightMap_.Length; x++)
            heightMap_[x].Set(x, 0);
    }

    /// <summary>
    /// Orders by Y * 100 + X, so one row weighs as much as 100 columns: (0, 1) comes before (150,
    /// 0), but after (50, 0).
    /// </summary>
    void SortHeightMap() => heightMap_.AsSpan().Sort(static (a, b) => ((a.Y - b.Y) * 100) + a.X - b.X);
}
