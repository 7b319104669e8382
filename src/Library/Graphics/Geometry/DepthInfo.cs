namespace VeltaLibrary;

/// <summary>A run of cells of a sprite animation's frame that are sorted into the scene together.</summary>
public class DepthInfo(Seb? seb)
{
    public const int DLINE_X1 = 0;
    public const int DLINE_Y1 = 1;
    public const int DLINE_X2 = 2;
    public const int DLINE_Y2 = 3;
    public const int DLINE_SIZE = 4;

    public Seb? seb_ = seb;
    public int depth;
    public int x;
    public int y;
    public int scale = 1;

    /// <summary>The first cell of the run.</summary>
    public int start;

    public int length;
    public bool isDefaultDepth;

    /// <summary>x, y, width and height with 16 bits each, x on top.</summary>
    public long bound;

    public int[]? depthLines;

    /// <summary>Takes the one or two lines of a line cell; both start at the cell's position.</summary>
    public void CreateDepthLines(int[] sp, int scale)
    {
        bool hasFirst = sp[2] != 0 || sp[3] != 0, hasSecond = sp[4] != 0 || sp[5] != 0;
        int size = hasFirst && hasSecond ? DLINE_SIZE * 2 : DLINE_SIZE;
        if (depthLines?.Length != size)
            depthLines = new int[size];
        int offset = 0;
        if (hasFirst)
        {
            SetLine(depthLines, offset, sp, sp[2], sp[3], scale);
            offset += DLINE_SIZE;
        }
        if (hasSecond)
            SetLine(depthLines, offset, sp, sp[4], sp[5], scale);
    }

    public void SetBoundingRect(int x, int y, int width, int height) =>
        bound = ((long)x << 48) + ((y & 0xFFFFL) << 32) + (uint)(width << 16) + (height & 0xFFFF);

    /// <summary>x, y, width and height, mirrored as the animation is and moved by the point.</summary>
    public int[] GetBoundingRect(int x, int y)
    {
        int left = (short)(bound >> 48), top = (short)(bound >> 32), width = (short)(bound >> 16), height = (short)bound;
        if (seb_?.IsFlipHorizontal() == true)
            left = (-width / 2 * 2) - left;
        if (seb_?.IsFlipVertical() == true)
            top = (-height / 2 * 2) - top;
        return [left + x, top + y, width, height];
    }

    public int GetLast() => start + length - 1;

    static void SetLine(int[] lines, int offset, int[] sp, int dx, int dy, int scale)
    {
        lines[offset + DLINE_X1] = sp[6];
        lines[offset + DLINE_Y1] = sp[7] * scale;
        lines[offset + DLINE_X2] = sp[6] + dx;
        lines[offset + DLINE_Y2] = (sp[7] + dy) * scale;
    }
}
