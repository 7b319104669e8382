namespace VeltaLibrary.Tasks;

/// <summary>What a task shows. −1 is nothing.</summary>
/// <param name="autoReset">Forgets it before each run.</param>
public sealed class PaintInfo(bool autoReset) : ISerializable
{
    public delegate void RenderMethod(Graphics g, float x, float y, float h, int seb, int frame);

    const int None = -1;

    public PaintInfo() : this(false) { }

    public PointF Pos { get; set; } = new(0, 0, 0);
    public int Seb { get; set; } = None;
    public int Frame { get; set; } = None;
    public int Dir { get; set; } = None;
    public int State { get; set; } = None;
    public int[]? Args { get; set; }
    public bool AutoReset { get; set; } = autoReset;
    public RenderMethod? Render { get; set; }

    public void Reset()
    {
        Pos = new(0, 0, 0);
        Seb = Frame = Dir = State = None;
    }

    public PaintInfo SetSeb(int seb, int frame)
    {
        (Seb, Frame) = (seb, frame);
        return this;
    }

    public PaintInfo SetArgs(params int[]? args)
    {
        Args = args;
        return this;
    }

    public PaintInfo SetRender(RenderMethod? render)
    {
        Render = render;
        return this;
    }

    public void Serialize(OutputStream stream)
    {
        foreach (float value in (ReadOnlySpan<float>)[Pos.X, Pos.Y, Pos.H])
            StreamUtil.WriteFloat(stream, value);
        foreach (int value in (ReadOnlySpan<int>)[Seb, Frame, Dir, State])
            StreamUtil.WriteInt(stream, value);
        StreamUtil.WriteArray(stream, Args, 4);
        StreamUtil.WriteBoolean(stream, AutoReset);
    }

    public void Deserialize(InputStream stream)
    {
        Pos = new(StreamUtil.ReadFloat(stream), StreamUtil.ReadFloat(stream), StreamUtil.ReadFloat(stream));
        (Seb, Frame) = (StreamUtil.ReadInt(stream), StreamUtil.ReadInt(stream));
        (Dir, State) = (StreamUtil.ReadInt(stream), StreamUtil.ReadInt(stream));
        Args = StreamUtil.ReadArray<int[]>(stream, 4);
        AutoReset = StreamUtil.ReadBoolean(stream);
    }
}
