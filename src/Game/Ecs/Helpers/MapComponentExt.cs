namespace Town;

public static class MapComponentExt
{
    /// <summary>Begins with an empty map of a new size. The old chips live on.</summary>
    public static void ChangeMapSize(this MapComponent map, int width, int height)
    {
        map.width = width;
        map.height = height;
        map.mapChips = Lib.CreateArray(height, () => new Entity[width]);
    }
}
