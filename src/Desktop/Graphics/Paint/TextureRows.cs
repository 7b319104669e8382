using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Reads a texture along the rows of an upright rectangle on the target.</summary>
unsafe interface ITextureRows
{
    /// <summary>So many pixels can be read in a row.</summary>
    const int MostPixels = 1024;

    /// <summary>The room for them and for what vectors touch behind them.</summary>
    const int Room = MostPixels + 64;

    /// <summary>Chooses the part of the rows that is read.</summary>
    void SetColumns(int left, int right);

    /// <summary>The first row after this one that shows something else, or the top.</summary>
    int FindNext(int y, int top);

    /// <param name="room">May be used for the answer.</param>
    uint* Read(int y, uint* room);

    static uint* Take(ref uint* rooms) => (rooms += Room) - Room;
}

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
        if (isStraight_)
            return row + across.Find(left_);
        if (isInside_)
        {
            var (place, step) = across.GetParts(left_);
            for (int i = 0; i < count_; i++, place += step)
                room[i] = row[TextureWay.ToPixel(place)];
            return room;
        }
        for (int i = 0; i < count_; i++)
            room[i] = row[columns[i]];
        return room;
    }
}

/// <summary>The four pixels around each place, mixed: first along the row, then between two rows.</summary>
unsafe struct LinearRows : ITextureRows
{
    public const int Rooms = 7;

    readonly uint* pixels_;
    readonly TextureWay across_, up_;

    /// <summary>Where the neighbours lie in a row, and how the right one weighs.</summary>
    readonly int* left_, right_;
    readonly uint* weights_;

    /// <summary>What they are, the left one in the lower half.</summary>
    readonly ulong* pairs_;

    /// <summary>The last two rows, mixed along themselves, and where they lie in the texture.</summary>
    uint* lower_, upper_;
    int lowerOffset_, upperOffset_;
    int count_;

    /// <summary>All pairs lie side by side in memory, too.</summary>
    bool isTogether_;

    /// <param name="rooms">So many as <see cref="Rooms"/> says are taken.</param>
    public LinearRows(Sheet texture, in TextureLayout layout, TextureWrap wrap, ref uint* rooms)
    {
        pixels_ = texture.Pixels;
        (across_, up_) = layout.GetWays(texture, wrap);
        left_ = (int*)ITextureRows.Take(ref rooms);
        right_ = (int*)ITextureRows.Take(ref rooms);
        weights_ = ITextureRows.Take(ref rooms);
        pairs_ = (ulong*)ITextureRows.Take(ref rooms);
        ITextureRows.Take(ref rooms);
        lower_ = ITextureRows.Take(ref rooms);
        upper_ = ITextureRows.Take(ref rooms);
    }

    public void SetColumns(int left, int right)
    {
        count_ = right - left;
        lowerOffset_ = upperOffset_ = -1;
        isTogether_ = true;
        for (int i = 0; i < count_; i++)
        {
            (int place, uint weight) = across_.FindBetween(left + i);
            (left_[i], right_[i]) = (across_.GetOffset(place), across_.GetOffset(place + 1));
            weights_[i] = left_[i] == right_[i] ? 0 : weight;
            isTogether_ &= right_[i] == left_[i] + 1 || weights_[i] == 0;
        }
    }

    public readonly int FindNext(int y, int top) => y + 1;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public uint* Read(int y, uint* room)
    {
        (int place, uint weight) = up_.FindBetween(y);
        int lower = up_.GetOffset(place), upper = up_.GetOffset(place + 1);
        if (lower == upperOffset_)
        {
            uint* other = lower_;
            lower_ = upper_;
            upper_ = other;
            (lowerOffset_, upperOffset_) = (upperOffset_, lowerOffset_);
        }
        if (lower != lowerOffset_)
            ReadRow(lowerOffset_ = lower, lower_);
        if (weight == 0)
            return lower_;
        if (upper != upperOffset_)
            ReadRow(upperOffset_ = upper, upper_);
        for (int i = 0; i < count_; i += Vector<uint>.Count)
            Colors.Mix(Vector.Load(lower_ + i), Vector.Load(upper_ + i), new(weight)).Store(room + i);
        return room;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    readonly void ReadRow(int offset, uint* to)
    {
        uint* row = pixels_ + offset;
        if (isTogether_)
            for (int i = 0; i < count_; i++)
                pairs_[i] = *(ulong*)(row + left_[i]);
        else
            for (int i = 0; i < count_; i++)
                pairs_[i] = row[left_[i]] | (ulong)row[right_[i]] << 32;
        for (int i = 0; i < count_; i += Vector<uint>.Count)
        {
            Vector<ulong> first = Vector.Load(pairs_ + i), second = Vector.Load(pairs_ + i + Vector<ulong>.Count);
            Colors.Mix(Vector.Narrow(first, second), Vector.Narrow(first >>> 32, second >>> 32), Vector.Load(weights_ + i)).Store(to + i);
        }
    }
}

/// <summary>Something between two sizes of a texture.</summary>
unsafe struct MixedRows : ITextureRows
{
    public const int Rooms = 2 * LinearRows.Rooms + 2;

    readonly uint weight_;
    readonly uint* firstRoom_, secondRoom_;
    LinearRows first_, second_;
    int count_;

    /// <param name="weight">How much of the smaller size: 0 to 255.</param>
    /// <param name="rooms">So many as <see cref="Rooms"/> says are taken.</param>
    public MixedRows(Sheet texture, in TextureLayout layout, TextureWrap wrap, uint weight, ref uint* rooms)
    {
        weight_ = weight | weight << 16;
        firstRoom_ = ITextureRows.Take(ref rooms);
        secondRoom_ = ITextureRows.Take(ref rooms);
        first_ = new(texture, layout, wrap, ref rooms);
        second_ = new(texture.Half!, layout, wrap, ref rooms);
    }

    public void SetColumns(int left, int right)
    {
        count_ = right - left;
        first_.SetColumns(left, right);
        second_.SetColumns(left, right);
    }

    public readonly int FindNext(int y, int top) => y + 1;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public uint* Read(int y, uint* room)
    {
        uint* first = first_.Read(y, firstRoom_), second = second_.Read(y, secondRoom_);
        for (int i = 0; i < count_; i += Vector<uint>.Count)
            Colors.Mix(Vector.Load(first + i), Vector.Load(second + i), new(weight_)).Store(room + i);
        return room;
    }
}

/// <summary>The mean of four places around each one.</summary>
unsafe struct SpreadRows : ITextureRows
{
    public const int Rooms = 4 * LinearRows.Rooms + 4;

    readonly uint* firstRoom_, secondRoom_, thirdRoom_, fourthRoom_;
    LinearRows first_, second_, third_, fourth_;
    int count_;

    /// <param name="reach">From the place to one of the four.</param>
    /// <param name="rooms">So many as <see cref="Rooms"/> says are taken.</param>
    public SpreadRows(Sheet texture, in TextureLayout layout, TextureWrap wrap, Vector2 reach, ref uint* rooms)
    {
        firstRoom_ = ITextureRows.Take(ref rooms);
        secondRoom_ = ITextureRows.Take(ref rooms);
        thirdRoom_ = ITextureRows.Take(ref rooms);
        fourthRoom_ = ITextureRows.Take(ref rooms);
        first_ = new(texture, layout.Shift(reach), wrap, ref rooms);
        second_ = new(texture, layout.Shift(-reach), wrap, ref rooms);
        third_ = new(texture, layout.Shift(new(reach.X, -reach.Y)), wrap, ref rooms);
        fourth_ = new(texture, layout.Shift(new(-reach.X, reach.Y)), wrap, ref rooms);
    }

    public void SetColumns(int left, int right)
    {
        count_ = right - left;
        first_.SetColumns(left, right);
        second_.SetColumns(left, right);
        third_.SetColumns(left, right);
        fourth_.SetColumns(left, right);
    }

    public readonly int FindNext(int y, int top) => y + 1;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public uint* Read(int y, uint* room)
    {
        uint* first = first_.Read(y, firstRoom_), second = second_.Read(y, secondRoom_), third = third_.Read(y, thirdRoom_), fourth = fourth_.Read(y, fourthRoom_);
        for (int i = 0; i < count_; i += Vector<uint>.Count)
            Colors.Mean(Vector.Load(first + i), Vector.Load(second + i), Vector.Load(third + i), Vector.Load(fourth + i)).Store(room + i);
        return room;
    }
}
