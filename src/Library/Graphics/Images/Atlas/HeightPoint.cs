namespace VeltaLibrary;

public sealed partial class ImageAtlas
{
    /// <summary>The first free row of one pixel column.</summary>
    public sealed class HeightPoint(int x, int y)
    {
        public int X = x;
        public int Y = y;

        public void Set(int x, int y) => (X, Y) = (x, y);
        public void Set(int y) => Y = y;
    }
}
