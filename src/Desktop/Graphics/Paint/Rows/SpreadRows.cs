using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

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
