using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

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
