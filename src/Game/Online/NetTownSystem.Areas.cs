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
}
