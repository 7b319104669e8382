namespace VeltaLibrary;

public partial class Graphics
{
    const int GravityCell = 2;

    /// <summary>While a fill bracket is open and a picture's corners are being found, corners at the same place are welded.</summary>
    bool callDrawBitmap_;

    readonly List<GravityPoint> gravityPoints_ = [];
    readonly Dictionary<(int, int), int> gravityCells_ = [];

    /// <summary>The first point kept within 1 of the place on both axes.</summary>
    public GravityPoint? GetGravityPoint(float x, float y)
    {
        int found = FindGravityPoint(x, y);
        return found < 0 ? null : gravityPoints_[found];
    }

    public void AddGravityPoint(float x, float y, float toX, float toY)
    {
        if (FindGravityPoint(x, y) >= 0)
            return;
        var cell = (ToCell(x), ToCell(y));
        int next = gravityCells_.GetValueOrDefault(cell, -1);
        gravityCells_[cell] = gravityPoints_.Count;
        gravityPoints_.Add(new(new(x, y, 0), new(toX, toY, 0), next));
    }

    public void ClearGravityPoints()
    {
        gravityPoints_.Clear();
        gravityCells_.Clear();
    }

    void Weld(float keyX, float keyY, ref Vector3 corner)
    {
        if (GetGravityPoint(keyX, keyY) is { } point)
            (corner.X, corner.Y) = (point.To.X, point.To.Y);
        else
            AddGravityPoint(keyX, keyY, corner.X, corner.Y);
    }

    int FindGravityPoint(float x, float y)
    {
        int found = int.MaxValue;
        for (int row = ToCell(y - 1); row <= ToCell(y + 1); row++)
            for (int column = ToCell(x - 1); column <= ToCell(x + 1); column++)
                for (int i = gravityCells_.GetValueOrDefault((column, row), -1); i >= 0; i = gravityPoints_[i].Next)
                    if (i < found && Math.Abs(gravityPoints_[i].Point.X - x) <= 1 && Math.Abs(gravityPoints_[i].Point.Y - y) <= 1)
                        found = i;
        return found == int.MaxValue ? -1 : found;
    }

    static int ToCell(float value) => Numeric.ToInt(MathF.Floor(value / GravityCell));

    /// <param name="Point">A corner as it was asked for.</param>
    /// <param name="To">Where it lies in the mesh.</param>
    /// <param name="Next">The next point of the same cell.</param>
    public readonly record struct GravityPoint(PointF Point, PointF To, int Next);
}
