namespace Town;

/// <summary>Where a picture or text lies around its point. Known everywhere in the game by these short names.</summary>
public static class Anchors
{
    public const int Left = Graphics.ANCHOR_LEFT;
    public const int Centre = Graphics.ANCHOR_CENTER;
    public const int Right = Graphics.ANCHOR_RIGHT;

    /// <summary>In the middle both ways.</summary>
    public const int Middle = Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE;
}
