namespace Town;

/// <summary>
/// From cells to the screen and back. Small results come in arrays that the next call of the same helper overwrites: these run for every chip of
/// the map, every frame.
/// </summary>
public sealed partial class AppData
{
    const int CellStep = 24;

    readonly int[] transormTopView_tmp = new int[2];
    readonly int[] getIsometricView_tmp = new int[2];
    readonly int[] getCellCenter_tmp = new int[2];
    readonly int[] getCellLocation_tmp = new int[2];
    readonly int[] crossPointTmp_ = new int[2];

    public int[] TransormTopView(int isoX, int isoY) => Put(transormTopView_tmp, TransormTopViewX(isoX, isoY), TransormTopViewY(isoX, isoY));
    public static int TransormTopViewX(int isoX, int isoY) => isoY + isoX / 2;
    public static int TransormTopViewY(int isoX, int isoY) => isoY - isoX / 2;
    public static int TransormIsometricViewX(int topX, int topY) => topX - topY;
    public static float TransormIsometricViewX(float topX, float topY) => topX - topY;
    public static int TransormIsometricViewY(int topX, int topY) => (topX + topY) / 2;
    public static float TransormIsometricViewY(float topX, float topY) => (topX + topY) * 0.5f;
    public static int[] TransormIsometricView(int topX, int topY) => [topX - topY, (topX + topY) / 2];

    public static int GetIsometricX(int xi, int yi) => (xi - yi) * CellStep;

    /// <summary>In the plane in which a cell is as high as it is wide; the screen shows half of that.</summary>
    public static int GetIsometricY(int xi, int yi) => (xi + yi) * CellStep;

    public int[] GetIsometric(int xi, int yi) => Put(getIsometricView_tmp, GetIsometricX(xi, yi), GetIsometricY(xi, yi));

    public int[] GetCellCenter(int xi, int yi, int ofsx = 0, int ofsy = 0) =>
        Put(getCellCenter_tmp, (xi - yi) * CellStep + (ofsx - ofsy) * 2 + CellStep, (xi + yi) * CellStep + ofsx + ofsy + CellStep);

    /// <summary>The cell under a point of the plane of <see cref="GetCellCenter"/>; on the screen's own plane pass half the y step.</summary>
    public int[] GetCellLocation(int x, int y, int stepX = CellStep, int stepY = CellStep) => Put(getCellLocation_tmp,
        ((x + 99 * stepX + y * stepX / stepY) / stepX - 100) / 2,
        ((y + 101 * stepY - x * stepY / stepX) / stepY - 100) / 2);

    /// <summary>Where the two diagonals through the points meet.</summary>
    public int[] GetCrossPoint(int x1, int y1, int x2, int y2, bool side)
    {
        int h1 = x1 / 2, h2 = x2 / 2;
        int a = side ? y2 + h2 : y1 + h1;
        int b = side ? y1 - h1 : y2 - h2;
        return Put(crossPointTmp_, a - b, (a + b) / 2);
    }

    public long CellToScreenPos(int xi, int yi, int stepX, int stepZ, bool offsetsByCamera) =>
        PackScreen(xi * stepX - yi * stepZ, (xi * stepX + yi * stepZ) / 2, offsetsByCamera);

    public long TopViewToScreenPos(float x, float y, float z, bool offsetsByCamera) =>
        PackScreen(Numeric.ToInt(x - z), Numeric.ToInt((x + z) * 0.5f - y), offsetsByCamera);

    long PackScreen(int x, int y, bool offsetsByCamera)
    {
        if (offsetsByCamera)
        {
            x -= frmGame_!.camX_;
            y -= frmGame_!.camY_;
        }
        return (long)y << 32 | (uint)x;
    }

    public static int PackXY(int x, int y) => unchecked(x * 10_000 + y);
    public static int[] UnPackXY(int v) => [v / 10_000, v % 10_000];

    /// <summary>Signs are lost.</summary>
    public static long PackXYZ(int x, int y, int z) => Math.Abs((long)x) * 1_000_000_000_000 + Math.Abs((long)y) * 1_000_000 + Math.Abs((long)z);

    public static int[] UnPackXYZ(long v) => [(int)(v / 1_000_000_000_000), (int)(v / 1_000_000 % 1_000_000), (int)(v % 1_000_000)];

    /// <summary>Where something that falls from <paramref name="p1"/> and bounces on <paramref name="p2"/> is after some frames.</summary>
    public static int GravityMoving(int p1, int p2, float e, int f, ref bool end, float vo, float g)
    {
        float t = 0;
        for (uint steps = Math.Min((uint)f, 999) + 1; steps > 0; steps--)
        {
            t += 0.05f;
            float v = t * g + vo;
            p1 = Numeric.ToInt(v + p1);
            if (p1 < p2)
                continue;
            vo = -v * e;
            t = 0;
            p1 = p2;
            if (Math.Abs(vo) >= 1)
                continue;
            end = true;
            return p2;
        }
        return p1;
    }

    static int[] Put(int[] result, int x, int y)
    {
        result[0] = x;
        result[1] = y;
        return result;
    }
}
