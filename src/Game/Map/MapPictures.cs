using System.Collections;
using System.Runtime.CompilerServices;

namespace Town;

/// <summary>Tells what the player sees at a point of the map. Buildings and trees hide the ground behind them, so who points at a roof means the house.</summary>
static class MapPictures
{
    /// <summary>The highest picture rises this many rows of cells over its own.</summary>
    const int Reach = 10;

    /// <summary>The player sees the map without them.</summary>
    const int NoBuildings = 2;

    /// <summary>Softer edges and shadows belong to what lies behind.</summary>
    const int Solid = 128;

    /// <summary>The solid pixels of each image that was asked for, row by row from the top.</summary>
    static readonly ConditionalWeakTable<Image, BitArray> solid_ = [];

    static AppData Game => AppData.GetInstance();

    /// <summary>The building or plant whose picture is on top at a map pixel; null where the ground can be seen.</summary>
    public static Entity? Find(MapComponent map, int x, int y)
    {
        if (Game.chipPlaceAlphaMode_ == NoBuildings)
            return null;
        var ground = Coordinate.IsometricToCellLocation(x, y, map.stepX, map.stepZ);
        int xi = ground.x, yi = ground.y;
        // From the front: the cells right below the point, and between two of them the one at either side.
        for (int row = 2 * Reach; row >= 0; row--)
        {
            int right = row / 2, left = row - right;
            if ((LookAt(map, xi + right, yi + left, x, y) ?? (left != right ? LookAt(map, xi + left, yi + right, x, y) : null)) is { } seen)
                return seen;
        }
        return null;
    }

    static Entity? LookAt(MapComponent map, int xi, int yi, int x, int y) =>
        MapSystem.GetMapChipBuild(map, xi, yi) is { hasMapChip: true } chip && Stands(chip) && IsDrawnAt(chip, x, y) ? chip : null;

    static bool Stands(Entity chip) => chip.mapChip.data is { layer: not MapChipData.LAYER_BOTTOM, IsRoad: false };

    static bool IsDrawnAt(Entity chip, int x, int y)
    {
        if (chip is not { hasSeb: true, hasPosition: true } || SpritePart.FindSeb(Game.GetResourceManager(chip.seb.res), chip.seb.id) is not { } sprite)
            return false;
        var position = chip.position;
        x -= Numeric.ToInt(position.x - position.z) + Numeric.ToInt(position.drawOffsetX);
        y -= Numeric.ToInt((position.x + position.z) * 0.5f - position.y) + Numeric.ToInt(position.drawOffsetZ);
        int frame = SpritePart.Wrap(sprite, chip.seb.frame);
        foreach (int layer in chip.seb.layers)
            for (int i = Math.Max(layer, 0); i <= (layer == -1 ? sprite.GetLayersNum() - 1 : layer); i++)
                if (sprite.GetSprite(frame, i) is { } part && IsSolid(chip, part, i, x - part[Seb.SP_TRANS_X], y - part[Seb.SP_TRANS_Y]))
                    return true;
        return false;
    }

    static bool IsSolid(Entity chip, int[] part, int layer, int x, int y)
    {
        if (x < 0 || y < 0 || x >= part[Seb.SP_W] || y >= part[Seb.SP_H])
            return false;
        int own = chip is { hasImage: true } && chip.image.texIds is var images ? images.Length == 1 ? images[0] : layer < images.Length ? images[layer] : -1 : -1;
        if (SpritePart.FindImage(Game.GetResourceManager(chip.seb.res), own >= 0 ? own : part[Seb.SP_TEX_ID]) is not { } image)
            return false;
        if (!solid_.TryGetValue(image, out var solid))
        {
            if (Read(image) is not { } pixels)
                return false;
            solid_.Add(image, solid = pixels);
        }
        int u = part[Seb.SP_U] + (part[Seb.SP_REVERS_U] != 0 ? part[Seb.SP_W] - 1 - x : x);
        int index = (part[Seb.SP_V] + y) * image.GetWidth() + u;
        return u < image.GetWidth() && (uint)index < (uint)solid.Length && solid[index];
    }

    static BitArray? Read(Image image)
    {
        int width = image.GetWidth(), height = image.GetHeight();
        if (image.GetNativePixels(0, 0, width, height) is not { } pixels)
            return null;
        var solid = new BitArray(width * height);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                solid[y * width + x] = pixels[(height - 1 - y) * width + x].A >= Solid;
        return solid;
    }
}
