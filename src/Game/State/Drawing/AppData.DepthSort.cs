using System.Runtime.InteropServices;

namespace Town;

/// <summary>The sprites of the map, listed anew in every frame and drawn by depth. Nothing here allocates once the lists have grown.</summary>
public sealed partial class AppData
{
    public const int ZSOP_ID = 0; // image number, or −1 for the sprite's own
    public const int ZSOP_RES = 1;
    public const int ZSOP_DEPTH = 2; // larger is drawn later
    public const int ZSOP_SEB = 3;
    public const int ZSOP_FRAME = 4;
    public const int ZSOP_X = 5;
    public const int ZSOP_Y = 6;
    public const int ZSOP_W = 7; // −1 here and below: taken from the sprite
    public const int ZSOP_H = 8;
    public const int ZSOP_SX = 9;
    public const int ZSOP_SY = 10;
    public const int ZSOP_SW = 11;
    public const int ZSOP_SH = 12;
    public const int ZSOP_LAYER = 13;
    public const int ZSOP_ALPHA = 14;
    public const int ZSOP_COLOR = 15; // tint, or −1
    public const int ZSOP_ANGLE = 16;
    public const int ZSOP_IMG_RES = 17; // whose images are used, or −1
    public const int ZSOP_END = 18;

    public const int ZSOP_TYPE_DYNAMIC = 0;
    public const int ZSOP_TYPE_STATIC = 1;
    public const int ZSOP_TYPE_END = 2;

    const int ListBlock = 128;

    readonly int[][][] zsortObjects_ = [NewEntries(ListBlock), NewEntries(ListBlock)];
    readonly int[] zsortObjectSizes_ = new int[ZSOP_TYPE_END];
    readonly DepthSorter depthSorter_ = new();

    /// <summary>The highest layer drawn so far.</summary>
    public int maxDepthLayer_;

    static int[][] NewEntries(int count) => Lib.CreateArray(count, () => new int[ZSOP_END]);

    public void ClearZSortObjects() => Array.Clear(zsortObjectSizes_);

    public void InsertZSortObject(int id, int res, int depth, int seb, int frame, int x, int y, int layer, int alpha, int color) =>
        InsertZSortObject(id, res, depth, seb, frame, x, y, -1, -1, -1, -1, -1, -1, layer, alpha, color, 0, -1, ZSOP_TYPE_DYNAMIC);

    public void InsertZSortObject(int id, int res, int depth, int seb, int frame, int x, int y, int w, int h, int sx, int sy, int swidth, int sheight,
        int layer, int alpha, int color, int angle, int imgRes, int type)
    {
        int index = zsortObjectSizes_[type]++;
        if (index == zsortObjects_[type].Length)
            zsortObjects_[type] = [.. zsortObjects_[type], .. NewEntries(ListBlock)];
        int[] entry = zsortObjects_[type][index];
        entry[ZSOP_ID] = id;
        entry[ZSOP_RES] = res;
        entry[ZSOP_DEPTH] = depth;
        entry[ZSOP_SEB] = seb;
        entry[ZSOP_FRAME] = frame;
        entry[ZSOP_X] = x;
        entry[ZSOP_Y] = y;
        entry[ZSOP_W] = w;
        entry[ZSOP_H] = h;
        entry[ZSOP_SX] = sx;
        entry[ZSOP_SY] = sy;
        entry[ZSOP_SW] = swidth;
        entry[ZSOP_SH] = sheight;
        entry[ZSOP_LAYER] = layer;
        entry[ZSOP_ALPHA] = alpha;
        entry[ZSOP_COLOR] = color;
        entry[ZSOP_ANGLE] = angle;
        entry[ZSOP_IMG_RES] = imgRes;
    }

    /// <summary>The used entries of a list, in the order in which they are drawn.</summary>
    internal ReadOnlySpan<int[]> GetZSortObjects(int type) => zsortObjects_[type].AsSpan(0, zsortObjectSizes_[type]);

    /// <summary>A number for all that a list draws: another one when anything in it differs.</summary>
    public ulong SumUpZSortObjects(int type)
    {
        ulong sum = 0;
        foreach (int[] entry in GetZSortObjects(type))
            foreach (ulong fields in MemoryMarshal.Cast<int, ulong>(entry))
            {
                sum = (sum ^ fields) * 0x9E37_79B9_7F4A_7C15;
                sum ^= sum >> 32;
            }
        return sum;
    }

    public void Zsort()
    {
        Zsort(ZSOP_TYPE_DYNAMIC);
        Zsort(ZSOP_TYPE_STATIC);
    }

    /// <summary>Equal depths keep the order in which they were inserted.</summary>
    public void Zsort(int type) => depthSorter_.Sort(zsortObjects_[type], zsortObjectSizes_[type]);
}
