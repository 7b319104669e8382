namespace Town;

/// <summary>
/// Converts between cells, the square plane seen from above, and the plane turned and squashed for the screen.
/// Runs for many objects every frame: a point comes back in an object that the next call of the same conversion fills again.
/// </summary>
public static class Coordinate
{
    static readonly Vector2D<int> cacheIsometricToCellLocation_ = new();
    static readonly Vector2D<int> cacheCellLocationToIsometric_ = new();
    static readonly Vector2D<int> cacheTopViewToCellLocation_ = new();

    public static Vector2D<int> CellLocationToIsometric(int xi, int yi, int stepX, int stepY)
    {
        var point = cacheCellLocationToIsometric_;
        point.x = TopViewToIsometricX(xi * stepX, yi * stepY);
        point.y = TopViewToIsometricY(xi * stepX, yi * stepY);
        return point;
    }

    /// <summary>The cell whose own point lies nearest. It also fills the result of <see cref="TopViewToCellLocation"/>.</summary>
    public static Vector2D<int> IsometricToCellLocation(float x, float y, int topStepX, int topStepY)
    {
        int isoX = Numeric.ToInt(x);
        int isoY = Numeric.ToInt(y);
        int topX = IsometricToTopViewX(isoX, isoY) + topStepX / 2;
        int topY = IsometricToTopViewY(isoX, isoY) + topStepY / 2;
        var found = FindCell(topX, topY, topStepX, topStepY);

        var cell = cacheIsometricToCellLocation_;
        cell.x = found.x;
        cell.y = found.y;
        return cell;
    }

    public static Vector2D<int> TopViewToCellLocation(float x, float y, int stepX, int stepY) =>
        FindCell(Numeric.ToInt(x), Numeric.ToInt(y), stepX, stepY);

    static Vector2D<int> FindCell(int topX, int topY, int stepX, int stepY)
    {
        var cell = cacheTopViewToCellLocation_;
        cell.x = topX / stepX;
        cell.y = topY / stepY;
        return cell;
    }

    public static int IsometricToTopViewX(int isoX, int isoY) => isoY + isoX / 2;

    public static int IsometricToTopViewY(int isoX, int isoY) => isoY - isoX / 2;

    public static int TopViewToIsometricX(int topX, int topY) => topX - topY;

    public static int TopViewToIsometricY(int topX, int topY) => (topX + topY) / 2;
}
