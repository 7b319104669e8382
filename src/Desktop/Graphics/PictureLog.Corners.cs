using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop;

sealed partial class PictureLog
{
    /// <summary>The corners of a triangle or parallelogram, on their way from the texture to the target.</summary>
    readonly ref struct Corners
    {
        /// <summary>By so much of a pixel a card may round the edges.</summary>
        const float Rounding = 1 / 16f;

        readonly ref readonly MeshVertex a_;
        readonly ref readonly MeshVertex b_;
        readonly ref readonly MeshVertex c_;
        readonly ref readonly MeshVertex d_;
        readonly Vector2 placeA_, placeB_, placeC_, low_, high_;

        /// <param name="d">The third corner once more for a triangle.</param>
        public Corners(in MeshVertex a, in MeshVertex b, in MeshVertex c, in MeshVertex d, in Matrix3x2 toPixels)
        {
            a_ = ref a;
            b_ = ref b;
            c_ = ref c;
            d_ = ref d;
            placeA_ = Vector2.Transform(new(a.Position.X, a.Position.Y), toPixels);
            placeB_ = Vector2.Transform(new(b.Position.X, b.Position.Y), toPixels);
            placeC_ = Vector2.Transform(new(c.Position.X, c.Position.Y), toPixels);
            var placeD = Vector2.Transform(new(d.Position.X, d.Position.Y), toPixels);
            // Far outside, numbers would not fit.
            low_ = Vector2.Clamp(Vector2.Min(Vector2.Min(placeA_, placeB_), Vector2.Min(placeC_, placeD)), new(-1), new(ushort.MaxValue));
            high_ = Vector2.Clamp(Vector2.Max(Vector2.Max(placeA_, placeB_), Vector2.Max(placeC_, placeD)), new(-1), new(ushort.MaxValue));
        }

        /// <summary>The pixels that it may draw: those whose middle it covers.</summary>
        public Area Around => Round(-Rounding);

        /// <summary>The pixels that a parallelogram draws in any case.</summary>
        public Area Inside => IsUpright(placeA_ - placeB_) && IsUpright(placeB_ - placeC_) ? Round(Rounding) : Area.None;

        static bool IsUpright(Vector2 edge) => Math.Min(Math.Abs(edge.X), Math.Abs(edge.Y)) < Rounding / 2;

        public (float Near, float Far) GetDepths(in Matrix4x4 matrix)
        {
            var depths = new Vector4(a_.Position.Z, b_.Position.Z, c_.Position.Z, d_.Position.Z) * matrix.M33 + new Vector4(matrix.M43);
            return (Math.Min(Math.Min(depths.X, depths.Y), Math.Min(depths.Z, depths.W)), Math.Max(Math.Max(depths.X, depths.Y), Math.Max(depths.Z, depths.W)));
        }

        /// <summary>A sum over all but the depths.</summary>
        public ulong Mix(ulong sum) => Mix(Mix(Mix(Mix(sum, a_), b_), c_), d_);

        /// <summary>Where a texture lies on the target: its pixel at the target's first one, and how it goes on to the right and upwards.</summary>
        /// <returns>False when all of the texture may be in each pixel.</returns>
        public bool FindTexture(Texture texture, out Vector2 start, out Vector2 right, out Vector2 up)
        {
            var size = new Vector2(texture.Width, texture.Height);
            Vector2 u = placeB_ - placeA_, v = placeC_ - placeA_, textureU = (b_.TexCoord - a_.TexCoord) * size, textureV = (c_.TexCoord - a_.TexCoord) * size;
            float area = u.X * v.Y - u.Y * v.X;
            right = (textureU * v.Y - textureV * u.Y) / area;
            up = (textureV * u.X - textureU * v.X) / area;
            start = a_.TexCoord * size - right * placeA_.X - up * placeA_.Y;
            return texture.Wrap == TextureWrap.Clamp && texture.Filter != TextureFilter.Trilinear && MathF.Abs(area) >= 1;
        }

        Area Round(float inwards)
        {
            Vector2 low = low_ + new Vector2(inwards - 0.5f), high = high_ + new Vector2(0.5f - inwards);
            return new((int)MathF.Ceiling(low.X), (int)MathF.Ceiling(low.Y), (int)MathF.Floor(high.X), (int)MathF.Floor(high.Y));
        }

        static ulong Mix(ulong sum, in MeshVertex vertex)
        {
            // x and y, then the depth with the texture's u, then v and the colour.
            var words = MemoryMarshal.Cast<MeshVertex, ulong>(new ReadOnlySpan<MeshVertex>(in vertex));
            return PictureLog.Mix(PictureLog.Mix(PictureLog.Mix(sum, words[0]), words[1] >> 32), words[2]);
        }
    }

    /// <summary>What a shape takes from its texture.</summary>
    readonly struct Source
    {
        readonly Vector2 size_, start_, right_, up_, reachRight_, reachUp_, reach_;
        readonly bool isWhole_;

        public Source(in Corners corners, Texture texture)
        {
            size_ = new(texture.Width, texture.Height);
            isWhole_ = !corners.FindTexture(texture, out start_, out right_, out up_);
            (reachRight_, reachUp_) = (Vector2.Abs(right_) / 2, Vector2.Abs(up_) / 2);
            // From the middle of the first pixel to that of the last. Filters mix the texels around a place.
            reach_ = new Vector2(texture.Filter == TextureFilter.Point ? 0.01f : 0.49f) - reachRight_ - reachUp_;
        }

        /// <summary>The pixels of the texture for a part of the target.</summary>
        public (Vector2 Low, Vector2 High) Find(in Area part)
        {
            if (isWhole_)
                return (Vector2.Zero, size_);
            var middle = start_ + right_ * ((part.Left + part.Right) * 0.5f) + up_ * ((part.Bottom + part.Top) * 0.5f);
            var reach = reach_ + reachRight_ * (part.Right - part.Left) + reachUp_ * (part.Top - part.Bottom);
            return (middle - reach, middle + reach);
        }
    }
}
