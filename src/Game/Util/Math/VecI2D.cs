namespace Town;

/// <summary>
/// A cell that is noted more than once: two of the same place are equal, yet in a hash table each is a key of its own. For places on the map
/// use <see cref="Vector2D"/>.
/// </summary>
public sealed class VecI2D(int x, int y)
{
    public int x = x;
    public int y = y;

    public VecI2D() : this(0, 0) { }

    public override bool Equals(object? obj) => obj is VecI2D other && x == other.x && y == other.y;
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
}
