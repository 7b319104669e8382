namespace Town;

/// <summary>The size of a picture that may reach onto the screen from a cell outside.</summary>
public sealed class ScaleRectComponent : IComponent
{
    public int width, height;
    public int angle;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteInt(stream, width);
        StreamUtil.WriteInt(stream, height);
        StreamUtil.WriteInt(stream, angle);
    }

    public override void Deserialize(InputStream stream)
    {
        width = StreamUtil.ReadInt(stream);
        height = StreamUtil.ReadInt(stream);
        angle = StreamUtil.ReadInt(stream);
    }
}
