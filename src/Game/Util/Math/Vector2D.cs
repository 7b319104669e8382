namespace Town;

/// <summary>A pair of coordinates, shared by reference. Only pairs of integers have a saved form.</summary>
public class Vector2D<T> : ISerializable where T : struct
{
    public T x;
    public T y;

    public Vector2D() { }

    public Vector2D(Vector2D<T> other) : this(other.x, other.y) { }

    public Vector2D(T x, T y)
    {
        this.x = x;
        this.y = y;
    }

    public void Serialize(OutputStream stream)
    {
        if (this is not Vector2D<int> cell)
            return;
        StreamUtil.WriteInt(stream, cell.x);
        StreamUtil.WriteInt(stream, cell.y);
    }

    public void Deserialize(InputStream stream)
    {
        if (this is not Vector2D<int> cell)
            return;
        cell.x = StreamUtil.ReadInt(stream);
        cell.y = StreamUtil.ReadInt(stream);
    }
}
