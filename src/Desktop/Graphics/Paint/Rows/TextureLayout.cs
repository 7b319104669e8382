using System.Numerics;

namespace Desktop;

/// <summary>How a texture lies below an upright rectangle of the target: both begin at 0 and end at 1.</summary>
readonly struct TextureLayout
{
    /// <summary>Differences that no texture is large enough for.</summary>
    const float Slack = 1e-5f;

    /// <summary>The texture's place in the middle of the target's first pixel, and the way to the next one.</summary>
    readonly double startAcross_, across_, startUp_, up_;

    /// <summary>The texture's own x goes upwards on the target.</summary>
    readonly bool isTurned_;

    /// <param name="a">Texture coordinates of three corners.</param>
    /// <param name="beginsFlat">The first two lie side by side.</param>
    public TextureLayout(Vector2 a, Vector2 b, Vector2 c, Vector2 placeA, Vector2 placeC, bool beginsFlat)
    {
        Vector2 across = b - a, up = c - b;
        if (!beginsFlat)
            (across, up) = (up, across);
        isTurned_ = Math.Abs(across.X) < Slack && Math.Abs(up.Y) < Slack && (Math.Abs(across.Y) >= Slack || Math.Abs(up.X) >= Slack);
        if (isTurned_)
            (a, across, up) = (new(a.Y, a.X), new(across.Y, across.X), new(up.Y, up.X));
        IsUpright = Math.Abs(across.Y) < Slack && Math.Abs(up.X) < Slack;
        across_ = across.X / (double)(placeC.X - placeA.X);
        up_ = up.Y / (double)(placeC.Y - placeA.Y);
        startAcross_ = a.X + (0.5 - placeA.X) * across_;
        startUp_ = a.Y + (0.5 - placeA.Y) * up_;
    }

    TextureLayout(in TextureLayout other, Vector2 shift)
    {
        this = other;
        startAcross_ += isTurned_ ? shift.Y : shift.X;
        startUp_ += isTurned_ ? shift.X : shift.Y;
    }

    /// <summary>False where rows of the target don't follow rows or columns of the texture.</summary>
    public bool IsUpright { get; }

    /// <summary>How many pixels of the texture lie below one of the target, in the direction in which there are more.</summary>
    public double GetShrinking(Sheet texture)
    {
        double width = texture.Width * Math.Abs(isTurned_ ? up_ : across_), height = texture.Height * Math.Abs(isTurned_ ? across_ : up_);
        return Math.Max(width, height);
    }

    public TextureLayout Shift(Vector2 shift) => new(this, shift);

    public (TextureWay Across, TextureWay Up) GetWays(Sheet texture, TextureWrap wrap)
    {
        int width = texture.Width, height = texture.Height;
        return isTurned_
            ? (new(startAcross_ * height, across_ * height, height, width, wrap), new(startUp_ * width, up_ * width, width, 1, wrap))
            : (new(startAcross_ * width, across_ * width, width, 1, wrap), new(startUp_ * height, up_ * height, height, width, wrap));
    }
}
