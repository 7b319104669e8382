namespace Town;

/// <summary>A rectangle of cells: the one at x + width - 1 is the last inside.</summary>
public class Rect : ISerializable
{
    public int x;
    public int y;
    public int width;
    public int height;

    public Rect() { }

    public Rect(int x, int y, int width, int height)
    {
        this.x = x;
        this.y = y;
        this.width = width;
        this.height = height;
    }

    public Rect(Rect rect) : this(rect.x, rect.y, rect.width, rect.height) { }

    public bool Contains(int px, int py) => px >= x && px <= x + width - 1 && py >= y && py <= y + height - 1;

    /// <summary>The rectangle whose lower right cell stands at this one's corner.</summary>
    public Rect ToUpLeftAnchor() => new(x - width + 1, y - height + 1, width, height);

    /// <summary>The rectangle that starts at this one's lower right cell.</summary>
    public Rect ToDownRightAnchor() => new(x + width - 1, y + height - 1, width, height);

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, x);
        StreamUtil.WriteInt(stream, y);
        StreamUtil.WriteInt(stream, width);
        StreamUtil.WriteInt(stream, height);
    }

    public void Deserialize(InputStream stream)
    {
        x = StreamUtil.ReadInt(stream);
        y = StreamUtil.ReadInt(stream);
        width = StreamUtil.ReadInt(stream);
        height = StreamUtil.ReadInt(stream);
    }
}
