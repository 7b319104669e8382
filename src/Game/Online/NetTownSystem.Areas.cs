namespace Town;

// How a shared map is shared out. The servers cut it the same way.
public partial class NetTownSystem
{
    /// <summary>
    /// The areas of a map with room for so many players, in the order of their numbers. None for a number that can't be laid out.
    /// What is left over when the sides can't be divided belongs to nobody.
    /// </summary>
    public static Rect[] SplitMap(int maximum, int width, int height)
    {
        var (columns, rows) = maximum switch
        {
            1 => (1, 1),
            2 => (2, 1),
            4 => (2, 2),
            6 => (3, 2),
            9 => (3, 3),
            _ => (0, 0),
        };
        var areas = new Rect[columns * rows];
        for (int i = 0; i < areas.Length; i++)
            areas[i] = new(width / columns * (i % columns), height / rows * (i / columns), width / columns, height / rows);
        return areas;
    }

    /// <summary>The areas of the map on screen; none before its number of places is known.</summary>
    static Rect[]? splitRect;

    public static void SetAreaRect()
    {
        if (splitRect == null && GameNetwork.evMapData is { maximum: > 0 and var places } && World.world.map is { } map)
            splitRect = SplitMap(places, map.width, map.height);
    }

    public static int GetSplitAreaNum() => splitRect?.Length ?? 0;

    public static Rect? GetSplitArea(int personalArea) => splitRect?.ElementAtOrDefault(personalArea);

    /// <summary>The area in which a cell lies, or −1.</summary>
    public static int GetPersonalArea(int xi, int yi) =>
        splitRect == null ? -1 : Array.FindIndex(splitRect, area => xi >= area.x && yi >= area.y && xi < area.x + area.width && yi < area.y + area.height);

    /// <summary>Whether a cell lies in the player's own area. Who has not chosen one may build everywhere.</summary>
    public static bool IsSelfArea(int xi, int yi) =>
        splitRect != null && (GameNetwork.eventData is not { } own || GetPersonalArea(xi, yi) is >= 0 and var area && area == own.personArea);
}
