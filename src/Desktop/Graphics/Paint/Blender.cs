using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Lays rows of finished colours over a sheet as a state says, a vector of pixels at a time.</summary>
readonly unsafe ref struct Blender
{
    const uint Stencil = 0xFF;

    readonly ref readonly RenderState state_;
    readonly uint* pixels_, depths_;
    readonly int stride_;

    /// <summary>Colours whose alpha lies outside are left out.</summary>
    readonly uint leastAlpha_, mostAlpha_;

    /// <summary>Set in all that is drawn.</summary>
    readonly uint fixedAlpha_;

    /// <summary>Nothing is asked but which depth is nearer, and colours are laid over others by their alpha, or replace them.</summary>
    readonly bool isUsual_;

    public Blender(in Stroke stroke)
    {
        state_ = ref stroke.State;
        pixels_ = stroke.Target.Pixels;
        stride_ = stroke.Target.Width;
        if (state_.Stencil || state_.DepthWrite || state_.DepthTest != CompareFunction.Always)
            depths_ = stroke.Target.Depths;
        fixedAlpha_ = stroke.KeepsAlpha ? Colors.Alpha : 0;
        (leastAlpha_, mostAlpha_) = state_.Pixels.Test switch
        {
            AlphaTest.DropsClear => (3u, 255u),
            AlphaTest.KeepsSolid => (253u, 255u),
            AlphaTest.DropsSolid => (0u, 252u),
            _ => (0u, 255u),
        };
        isUsual_ = state_ is { ColorWrite: true, Stencil: false } && (depths_ == null || state_.DepthTest == CompareFunction.LessEqual) && (!state_.Blend || state_ is
        {
            BlendOperation: BlendOperation.Add, SourceColor: BlendFactor.SourceAlpha, DestinationColor: BlendFactor.OneMinusSourceAlpha,
            SourceAlpha: BlendFactor.One, DestinationAlpha: BlendFactor.OneMinusSourceAlpha,
        });
    }

    /// <param name="colors">The first row. Some pixels behind the last one are read, too.</param>
    /// <param name="step">From one row of colours to the next; 0 repeats the first.</param>
    /// <param name="depth">24 bits.</param>
    public void Lay(uint* colors, int step, in Area area, uint depth)
    {
        int width = area.Right - area.Left, size = Vector<uint>.Count;
        uint next = depth << 8;
        for (int y = area.Bottom; y < area.Top; y++, colors += step)
        {
            int place = y * stride_ + area.Left;
            uint* pixels = pixels_ + place, depths = depths_ + (depths_ == null ? 0 : place);
            if (width < size)
            {
                LayFew(colors, pixels, depths, width, next);
                continue;
            }
            int i = 0;
            for (; i <= width - size; i += size)
                LayBlock(colors + i, pixels + i, depths + i, Vector<uint>.AllBitsSet, next);
            // The last vector begins inside of the one before: the pixels behind may belong to another thread.
            if (i < width)
                LayBlock(colors + width - size, pixels + width - size, depths + width - size, Vector.GreaterThanOrEqual(Vector<uint>.Indices, new((uint)(size - width + i))), next);
        }
    }

    /// <summary>Less than a vector.</summary>
    void LayFew(uint* colors, uint* pixels, uint* depths, int count, uint next)
    {
        uint* fewPixels = stackalloc uint[Vector<uint>.Count], fewDepths = stackalloc uint[Vector<uint>.Count];
        for (int i = 0; i < count; i++)
            (fewPixels[i], fewDepths[i]) = (pixels[i], depths_ == null ? 0 : depths[i]);
        LayBlock(colors, fewPixels, fewDepths, Vector.LessThan(Vector<uint>.Indices, new((uint)count)), next);
        for (int i = 0; i < count; i++)
        {
            pixels[i] = fewPixels[i];
            if (depths_ != null)
                depths[i] = fewDepths[i];
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void LayBlock(uint* colors, uint* pixels, uint* depths, Vector<uint> drawn, uint next)
    {
        var color = Vector.Load(colors);
        var alpha = color >>> 24;
        drawn &= Vector.GreaterThanOrEqual(alpha, new(leastAlpha_)) & Vector.LessThanOrEqual(alpha, new(mostAlpha_));
        if (drawn == Vector<uint>.Zero)
            return;
        if (!isUsual_)
        {
            LayUnusual(color, pixels, depths, drawn, next);
            return;
        }
        if (depths_ != null)
        {
            var known = Vector.Load(depths);
            drawn &= Vector.LessThanOrEqual(new(next), known);
            if (state_.DepthWrite)
                Vector.ConditionalSelect(drawn, new Vector<uint>(next) | known & new Vector<uint>(Stencil), known).Store(depths);
        }
        var below = Vector.Load(pixels);
        if (state_.Blend)
            color = Colors.Cover(color, below);
        Vector.ConditionalSelect(drawn, color | new Vector<uint>(fixedAlpha_), below).Store(pixels);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    void LayUnusual(Vector<uint> color, uint* pixels, uint* depths, Vector<uint> drawn, uint next)
    {
        if (depths_ != null)
        {
            var known = Vector.Load(depths);
            var stencil = new Vector<uint>((byte)state_.StencilReference);
            if (state_.Stencil)
                drawn &= Compare(state_.StencilTest, stencil, known & new Vector<uint>(Stencil));
            drawn &= Compare(state_.DepthTest, new(next >> 8), known >>> 8);
            var changed = known;
            if (state_.DepthWrite)
                changed = changed & new Vector<uint>(Stencil) | new Vector<uint>(next);
            if (state_ is { Stencil: true, StencilReplace: true })
                changed = changed & new Vector<uint>(~Stencil) | stencil;
            Vector.ConditionalSelect(drawn, changed, known).Store(depths);
        }
        if (!state_.ColorWrite)
            return;
        var below = Vector.Load(pixels);
        if (state_.Blend)
            color = Blend(color, below);
        Vector.ConditionalSelect(drawn, color | new Vector<uint>(fixedAlpha_), below).Store(pixels);
    }

    static Vector<uint> Compare(CompareFunction function, Vector<uint> value, Vector<uint> known) => function switch
    {
        CompareFunction.LessEqual => Vector.LessThanOrEqual(value, known),
        CompareFunction.NotEqual => ~Vector.Equals(value, known),
        CompareFunction.Equal => Vector.Equals(value, known),
        _ => Vector<uint>.AllBitsSet,
    };

    Vector<uint> Blend(Vector<uint> color, Vector<uint> below)
    {
        var alpha = color >>> 24;
        var state = state_;
        var source = Scale(color, state.SourceColor, state.SourceAlpha);
        var target = Scale(below, state.DestinationColor, state.DestinationAlpha);
        // The bytes can't run over into their neighbours: added or taken away is only what has room.
        return state.BlendOperation == BlendOperation.Add
            ? Vector.AsVectorUInt32(Vector.AddSaturate(Vector.AsVectorByte(target), Vector.AsVectorByte(source)))
            : Vector.AsVectorUInt32(Vector.SubtractSaturate(Vector.AsVectorByte(target), Vector.AsVectorByte(source)));

        Vector<uint> Scale(Vector<uint> pixels, BlendFactor colors, BlendFactor alphas)
        {
            var factor = GetFactor(colors);
            return Colors.Join(
                Colors.Multiply(Colors.GetRedBlue(pixels), factor | factor << 16),
                Colors.Multiply(Colors.GetGreenAlpha(pixels), factor | GetFactor(alphas) << 16));
        }

        Vector<uint> GetFactor(BlendFactor factor) => factor switch
        {
            BlendFactor.One => new(byte.MaxValue),
            BlendFactor.SourceAlpha => alpha,
            BlendFactor.OneMinusSourceAlpha => new Vector<uint>(byte.MaxValue) - alpha,
            _ => Vector<uint>.Zero,
        };
    }
}
