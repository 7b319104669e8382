using System.Numerics;
using System.Runtime.CompilerServices;

namespace Desktop;

/// <summary>Lays rows of finished colours over a sheet as a state says, a vector of pixels at a time.</summary>
readonly unsafe ref struct Blender
{
    readonly ref readonly RenderState state_;
    readonly uint* pixels_, depths_, stencils_;
    readonly int stride_;
    readonly uint age_;

    /// <summary>Colours whose alpha lies outside are left out.</summary>
    readonly uint leastAlpha_, mostAlpha_;

    /// <summary>Set in all that is drawn.</summary>
    readonly uint fixedAlpha_;

    /// <summary>The common case: at most a test for nearer depths, and plain blending or none.</summary>
    readonly bool isUsual_;

    public Blender(in Stroke stroke)
    {
        state_ = ref stroke.State;
        pixels_ = stroke.Target.Pixels;
        stride_ = stroke.Target.Width;
        if (state_.DepthWrite || state_.DepthTest != CompareFunction.Always)
            depths_ = stroke.Target.Depths;
        if (state_.Stencil)
            stencils_ = stroke.Target.Stencils;
        age_ = stroke.DepthAge;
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
        // What is clear would change nothing.
        if (isUsual_ && state_ is { Blend: true, DepthWrite: false })
            leastAlpha_ = Math.Max(leastAlpha_, 1);
    }

    /// <param name="colors">The first row. Some pixels behind the last one are read, too.</param>
    /// <param name="step">From one row of colours to the next; 0 repeats the first.</param>
    /// <param name="nearness">As <see cref="Sheet.Depths"/> have it.</param>
    public void Lay(uint* colors, int step, in Area area, uint nearness)
    {
        if (!isUsual_)
            LayRows<AnyWay>(colors, step, area, nearness | age_);
        else if (depths_ == null)
            LayRows<OnTop>(colors, step, area, nearness | age_);
        else
            LayRows<ByDepth>(colors, step, area, nearness | age_);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void LayRows<TWay>(uint* colors, int step, in Area area, uint nearness) where TWay : struct, IWay
    {
        int width = area.Right - area.Left, size = Vector<uint>.Count;
        // The last vector begins inside of the one before: the pixels behind may belong to another thread.
        int last = Math.Max(width - size, 0), whole = width / size * size;
        var rest = Vector.GreaterThanOrEqual(Vector<uint>.Indices, new((uint)(whole - last))) & Vector.LessThan(Vector<uint>.Indices, new((uint)(width - last)));
        for (int y = area.Bottom; y < area.Top; y++, colors += step)
        {
            int place = y * stride_ + area.Left;
            for (int i = 0; i < whole; i += size)
                LayBlock<TWay>(colors + i, place + i, Vector<uint>.AllBitsSet, nearness, size);
            if (whole < width)
                LayBlock<TWay>(colors + last, place + last, rest, nearness, width - last);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void LayBlock<TWay>(uint* colors, int place, Vector<uint> drawn, uint nearness, int count) where TWay : struct, IWay
    {
        var color = Vector.Load(colors);
        var alpha = color >>> 24;
        drawn &= Vector.GreaterThanOrEqual(alpha, new(leastAlpha_)) & Vector.LessThanOrEqual(alpha, new(mostAlpha_));
        if (drawn != Vector<uint>.Zero)
            TWay.Lay(this, color, place, drawn, nearness, count);
    }

    /// <summary>What happens to a vector of pixels. Each way has a loop of its own.</summary>
    interface IWay
    {
        /// <param name="count">Only so many are written.</param>
        static abstract void Lay(in Blender blender, Vector<uint> color, int place, Vector<uint> drawn, uint nearness, int count);
    }

    /// <summary>Colours are laid over others by their alpha, or replace them.</summary>
    readonly struct OnTop : IWay
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public static void Lay(in Blender blender, Vector<uint> color, int place, Vector<uint> drawn, uint nearness, int count)
        {
            var below = Vector.Load(blender.pixels_ + place);
            if (blender.state_.Blend && (drawn & Vector.LessThan(color, new(Colors.Alpha))) != Vector<uint>.Zero)
                color = Colors.Cover(color, below);
            Store(Vector.ConditionalSelect(drawn, color | new Vector<uint>(blender.fixedAlpha_), below), blender.pixels_ + place, count);
        }
    }

    /// <summary>The same where nothing nearer is.</summary>
    readonly struct ByDepth : IWay
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public static void Lay(in Blender blender, Vector<uint> color, int place, Vector<uint> drawn, uint nearness, int count)
        {
            var known = Vector.Load(blender.depths_ + place);
            drawn &= Vector.GreaterThanOrEqual(new(nearness), known);
            if (blender.state_.DepthWrite)
                Store(Vector.ConditionalSelect(drawn, new(nearness), known), blender.depths_ + place, count);
            OnTop.Lay(blender, color, place, drawn, nearness, count);
        }
    }

    /// <summary>All that a state can ask for.</summary>
    readonly struct AnyWay : IWay
    {
        public static void Lay(in Blender blender, Vector<uint> color, int place, Vector<uint> drawn, uint nearness, int count) =>
            blender.LayAnyWay(color, place, drawn, nearness, count);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Store(Vector<uint> values, uint* to, int count)
    {
        if (count == Vector<uint>.Count)
            values.Store(to);
        else
            for (int i = 0; i < count; i++)
                to[i] = values[i];
    }

    void LayAnyWay(Vector<uint> color, int place, Vector<uint> drawn, uint nearness, int count)
    {
        if (stencils_ != null)
            drawn &= Compare(state_.StencilTest, new((byte)state_.StencilReference), Vector.Load(stencils_ + place));
        if (depths_ != null)
        {
            // Older ones are the farthest.
            var known = Vector.Load(depths_ + place);
            drawn &= Compare(state_.DepthTest, Vector.Max(known, new(age_)), new(nearness));
            if (state_.DepthWrite)
                Store(Vector.ConditionalSelect(drawn, new(nearness), known), depths_ + place, count);
        }
        if (state_ is { Stencil: true, StencilReplace: true })
            Store(Vector.ConditionalSelect(drawn, new((byte)state_.StencilReference), Vector.Load(stencils_ + place)), stencils_ + place, count);
        if (!state_.ColorWrite)
            return;
        var below = Vector.Load(pixels_ + place);
        if (state_.Blend)
            color = Blend(color, below);
        Store(Vector.ConditionalSelect(drawn, color | new Vector<uint>(fixedAlpha_), below), pixels_ + place, count);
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
                Colors.Round(Colors.Multiply(Colors.GetRedBlue(pixels), factor | factor << 16)),
                Colors.Round(Colors.Multiply(Colors.GetGreenAlpha(pixels), factor | GetFactor(alphas) << 16)));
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
