namespace Town;

/// <summary>A position on the screen.</summary>
public struct Pos(int x, int y)
{
    public int x = x;
    public int y = y;
}
