/*
 * Wraps a record of Seb without copying it and gives names to its indexes; a null record stands
 * for no cell. Whatever overwrites the record, such as the next lookup of that layer, also changes
 * the numbers seen here.
 */
namespace VeltaLibrary;

/// <summary>One unpacked cell: the integers that <see cref="Seb"/>'s SP_ constants number.</summary>
public readonly struct Sprite(int[]? record) : IEquatable<Sprite>
{
    readonly int[]? record_ = record;

    public bool IsEmpty => record_ == null;

    public int this[int index]
    {
        // Throws on an empty sprite, so test IsEmpty or the sprite itself first.
        get => record_![index];
        set => record_![index] = value;
    }

    public int FrameNo => this[Seb.SP_FRAME_NO];
    public int TexId => this[Seb.SP_TEX_ID];
    public int U => this[Seb.SP_U];
    public int V => this[Seb.SP_V];
    public int W => this[Seb.SP_W];
    public int H => this[Seb.SP_H];
    public int X => this[Seb.SP_TRANS_X];
    public int TransX => this[Seb.SP_TRANS_X];
    public int Y => this[Seb.SP_TRANS_Y];
    public int TransY => this[Seb.SP_TRANS_Y];
    public int ReverseU => this[Seb.SP_REVERS_U];
    public int ReverseV => this[Seb.SP_REVERS_V];
    public int Blend => this[Seb.SP_BLEND];
    public int Color => this[Seb.SP_COLOR];

    public static implicit operator int[]?(Sprite sprite) => sprite.record_;
    public static implicit operator Sprite(int[]? record) => new(record);
    public static bool operator true(Sprite sprite) => sprite.record_ != null;
    public static bool operator false(Sprite sprite) => sprite.record_ == null;
    /// <summary>
    /// Compares the arrays, not their numbers: two successful lookups of one layer through
    /// GetSprite are equal even at different frames.
    /// </summary>
    public static bool operator ==(Sprite a, Sprite b) => ReferenceEquals(a.record_, b.record_);
    public static bool operator !=(Sprite a, Sprite b) => !(a == b);

    public bool Equals(Sprite other) => this == other;
    public override bool Equals(object? obj) => obj is Sprite other && this == other;
    /// <summary>
    /// Follows the identity of the array, so it holds while the numbers change.
    /// </summary>
    public override int GetHashCode() => record_ == null ? 0 : RuntimeHelpers.GetHashCode(record_);
}
