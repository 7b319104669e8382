namespace Town;

/// <summary>Walks about on its own.</summary>
public sealed class RandomWalkComponent : IComponent
{
    /// <summary>The longest pause, in frames.</summary>
    public int intervalMax;

    public bool stop;

    /// <summary>The cells to keep to, or none for no limit.</summary>
    public Rect? area;

    public int frame;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, intervalMax);
        StreamUtil.WriteBoolean(stream, stop);
        StreamUtil.WriteBoolean(stream, area != null);
        area?.Serialize(stream);
        StreamUtil.WriteShort(stream, frame);
    }

    public override void Deserialize(InputStream stream)
    {
        intervalMax = StreamUtil.ReadShort(stream);
        stop = StreamUtil.ReadBoolean(stream);
        area = null;
        if (StreamUtil.ReadBoolean(stream))
        {
            area = new Rect();
            area.Deserialize(stream);
        }
        frame = StreamUtil.ReadShort(stream);
    }
}
