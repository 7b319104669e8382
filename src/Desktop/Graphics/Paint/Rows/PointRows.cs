using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>The nearest pixels.</summary>
/// <param name="columns">Room for where they lie in a row.</param>
unsafe struct PointRows(Sheet texture, TextureWay across, TextureWay up, int* columns) : ITextureRows
{
    int left_, count_;
    bool isStraight_, isInside_;

    public void SetColumns(int left, int right)
    {
        (left_, count_) = (left, right - left);
        isInside_ = across.Stride == 1 && across.IsInside(left, right);
        isStraight_ = isInside_ && across.IsStraight(left, right);
        if (!isInside_)
            for (int i = 0; i < count_; i++)
                columns[i] = across.GetOffset(across.Find(left + i));
    }

    public readonly int FindNext(int y, int top)
    {
        int row = up.Find(y++);
        while (y < top && up.Find(y) == row)
            y++;
        return y;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public readonly uint* Read(int y, uint* room)
    {
        uint* row = texture.Pixels + up.GetOffset(up.Find(y));
        int count = count_;
        if (isStraight_)
            return row + across.Find(left_);
        if (isInside_)
        {
            var (place, step) = across.GetParts(left_);
            for (int i = 0; i < count; i++, place += step)
                room[i] = row[TextureWay.ToPixel(place)];
            return room;
        }
        for (int i = 0; i < count; i++)
            room[i] = row[columns[i]];
        return room;
    }
}
