namespace VeltaLibrary;

/// <summary>Cells from the first to the last, both included.</summary>
public record struct BspRange(int X1, int Y1, int X2, int Y2)
{
    public readonly bool Contains(int x, int y) => X1 <= x && x <= X2 && Y1 <= y && y <= Y2;
}
