namespace Town;

/// <summary>Sprites that many windows show. A window's own constants still win.</summary>
static class CommonSprites
{
    /// <summary>Asks for a key or a tap under a text that has been read.</summary>
    internal const int Prompt = 47;

    /// <summary>Stands on what the player has not looked at yet.</summary>
    internal const int NewMark = 65;

    /// <summary>The letters of a rank, a frame each.</summary>
    internal const int RankBadge = 165;

    /// <summary>Money, diamonds and the kinds of points, a frame each.</summary>
    internal const int PointIcon = 169;

    /// <summary>Hides what a level or a day still locks.</summary>
    internal const int LevelLock = 176;
}
