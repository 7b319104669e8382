using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>The four pixels around each place, mixed: first along the row, then between two rows.</summary>
unsafe struct LinearRows : ITextureRows
{
    public const int Rooms = 7;

    readonly uint* pixels_;
    readonly TextureWay across_, up_;

    /// <summary>For each pixel, its left and right neighbour in the texture's row, and the weight of the right one.</summary>
    readonly int* left_, right_;
    readonly uint* weights_;

    /// <summary>The colours of both neighbours, the left one in the lower half.</summary>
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
        // In variables of their own they stay in registers.
        uint* row = pixels_ + offset, weights = weights_;
        ulong* pairs = pairs_;
        int* left = left_, right = right_;
        int count = count_;
        if (isTogether_)
            for (int i = 0; i < count; i++)
                pairs[i] = *(ulong*)(row + left[i]);
        else
            for (int i = 0; i < count; i++)
                pairs[i] = row[left[i]] | (ulong)row[right[i]] << 32;
        for (int i = 0; i < count; i += Vector<uint>.Count)
        {
            Vector<ulong> first = Vector.Load(pairs + i), second = Vector.Load(pairs + i + Vector<ulong>.Count);
            Colors.Mix(Vector.Narrow(first, second), Vector.Narrow(first >>> 32, second >>> 32), Vector.Load(weights + i)).Store(to + i);
        }
    }
}
