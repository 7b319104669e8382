/*
 * Keeps a colour in a single int and cuts the channels out of it with shifts and masks. Values
 * come in by two routes that treat the range differently: Set and the constructors built on it
 * clamp each channel to 0 to 255, while the channel properties keep just the low eight bits.
 * Equality, hash and the stream format all use the packed number directly.
 */
namespace VeltaLibrary;

/// <summary>A colour packed into 32 bits: alpha, red, green, blue from the top byte down.</summary>
public struct Color : ISerializable, IEquatable<Color>
{
    /// <summary>
    /// Alpha fills the top byte, sign bit included, so opaque colours are negative numbers: opaque
    /// black is -16777216.
    /// </summary>
    int color_;

    public Color(int argb) => color_ = argb;

    public Color(uint argb) => color_ = (int)argb;

    public Color(int r, int g, int b)
        : this(r, g, b, 255)
    {
    }

    public Color(int r, int g, int b, int a) => Set(r, g, b, a);

    /// <summary>From red, green, blue and alpha between 0 and 1.</summary>
    public Color(Vector4 color)
        : this(ToByte(color.X), ToByte(color.Y), ToByte(color.Z), ToByte(color.W))
    {
    }

    public int A
    {
        // Shifting a negative int copies the sign bit down, and the mask removes those copies:
        // opaque black gives -1 after the shift and 255 after the mask.
        readonly get => (color_ >> 24) & 0xFF;
        set => SetChannel(24, value);
    }

    public int R
    {
        readonly get => (color_ >> 16) & 0xFF;
        set => SetChannel(16, value);
    }

    public int G
    {
        readonly get => (color_ >> 8) & 0xFF;
        set => SetChannel(8, value);
    }

    public int B
    {
        readonly get => color_ & 0xFF;
        set => SetChannel(0, value);
    }

    public void Set(int r, int g, int b) => Set(r, g, b, 255);

    /// <summary>
    /// Clamping comes before the shifts, as a value over 255 would spill into the next channel. Red
    /// 300 is stored as 255, red -5 as 0.
    /// </summary>
    public void Set(int r, int g, int b, int a) =>
        color_ = (Clamp(a) << 24) | (Clamp(r) << 16) | (Clamp(g) << 8) | Clamp(b);

    public readonly int GetArgb() => color_;

    /// <summary>Red, green, blue and alpha between 0 and 1.</summary>
    public readonly Vector4 GetColor() => new(R / 255f, G / 255f, B / 255f, A / 255f);

    public static implicit operator Color(int argb) => new(argb);

    /// <summary>
    /// A literal such as 0xFF112233 is too big for int and has type uint, so it needs this
    /// conversion.
    /// </summary>
    public static implicit operator Color(uint argb) => new(argb);

    public static implicit operator Color(Vector4 color) => new(color);

    public static implicit operator int(Color color) => color.color_;

    public static implicit operator Vector4(Color color) => color.GetColor();

    public readonly bool Equals(Color other) => color_ == other.color_;

    public override readonly bool Equals(object? obj) => obj is Color other && Equals(other);

    public override readonly int GetHashCode() => color_;

    public override readonly string ToString() => $"ARGB({A},{R},{G},{B})";

    public readonly void Serialize(OutputStream stream) => StreamUtil.WriteInt(stream, color_);

    public void Deserialize(InputStream stream) => color_ = StreamUtil.ReadInt(stream);

    /// <summary>
    /// Empties the eight bits of the channel, then fills in the low eight of the value. Nothing is
    /// clamped: 300 is stored as 44.
    /// </summary>
    void SetChannel(int shift, int value) => color_ = (color_ & ~(0xFF << shift)) | ((value & 0xFF) << shift);

    static int Clamp(int value) => JMath.Clamp(value, 0, 255);

    // The small addend keeps a byte that went through a float from dropping by one.
    static int ToByte(float value) => Numeric.ToInt((value * 255) + 0.001f);
}
