using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>What becomes of a texture's colours: they go towards another one, and are multiplied by a third. Reckoned once for a whole rectangle.</summary>
readonly unsafe struct Tint
{
    /// <summary>What is left of each colour, and what is added to it in 255ths: red and blue, green and alpha.</summary>
    readonly uint redBlue_, greenAlpha_, moreRedBlue_, moreGreenAlpha_;

    public Tint(PixelRule rule, Rgba32 color, Vector4 blendColor, float blendAlpha)
    {
        var scale = rule.Tint ? new Vector4(color.R, color.G, color.B, color.A) : new(byte.MaxValue);
        var more = Vector4.Zero;
        if (rule.Blend)
        {
            more = scale * blendColor * blendAlpha * byte.MaxValue;
            more.W = 0;
            scale *= new Vector4(1 - blendAlpha, 1 - blendAlpha, 1 - blendAlpha, 1);
        }
        (redBlue_, greenAlpha_) = Split(scale);
        (moreRedBlue_, moreGreenAlpha_) = Split(more);
    }

    /// <summary>The texture's colours stay as they are.</summary>
    public bool IsPlain => (redBlue_ & greenAlpha_) == Colors.Pair && (moreRedBlue_ | moreGreenAlpha_) == 0;

    /// <summary>Goes through a row. Some pixels behind it are read and written, too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Apply(uint* from, uint* to, int count)
    {
        for (int i = 0; i < count; i += Vector<uint>.Count)
            Apply(Vector.Load(from + i)).Store(to + i);
    }

    public Vector<uint> Apply(Vector<uint> pixels) => Colors.Join(
        Colors.Round(Colors.Multiply(Colors.GetRedBlue(pixels), new(redBlue_)) + Vector.AsVectorUInt16(new Vector<uint>(moreRedBlue_))),
        Colors.Round(Colors.Multiply(Colors.GetGreenAlpha(pixels), new(greenAlpha_)) + Vector.AsVectorUInt16(new Vector<uint>(moreGreenAlpha_))));

    static (uint RedBlue, uint GreenAlpha) Split(Vector4 values)
    {
        values += new Vector4(0.5f);
        return ((uint)values.X | (uint)values.Z << 16, (uint)values.Y | (uint)values.W << 16);
    }
}
