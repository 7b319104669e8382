using System.Numerics;

namespace Desktop;

/// <summary>Draws as the <see cref="PixelRule"/> of its state says. Of the values it knows those of the rule.</summary>
sealed class PaintShader(int number, string name, in RenderState state) : Shader(number, name, state)
{
    int color_ = -1, alpha_ = -1, reach_ = -1;

    public override bool IsSpecial => false;

    public override void Set(string property, in Matrix4x4 value)
    {
    }

    public override void Set(string property, ITexture? value)
    {
    }

    protected override void AddValue(string property, bool isVector)
    {
        int place = Values.Length - 1;
        if (property == "_BlendColor")
            color_ = place;
        else if (property == "_BlendAlpha")
            alpha_ = place;
        else if (property == "reach")
            reach_ = place;
    }

    /// <summary>Hands the values over that were set by now, or when a picture was written down.</summary>
    public void Apply(ReadOnlySpan<Vector4> values, ref Stroke stroke)
    {
        stroke.BlendColor = Get(color_, values);
        stroke.BlendAlpha = Get(alpha_, values).X;
        stroke.Reach = Get(reach_, values);

        static Vector4 Get(int place, ReadOnlySpan<Vector4> values) => (uint)place < (uint)values.Length ? values[place] : default;
    }

    protected override void Free()
    {
    }
}
