/*
 * Holds the state of one short picture movement of an entity and carries it through a save.
 * Serialize and Deserialize handle the same fields in the same order and widths, with no names or
 * tags between them, so the two must change together. Recycle hands the instance to the pool of
 * its own type.
 */
namespace Town;

/// <summary>A short movement of the picture of an entity.</summary>
public sealed class ModifyAnimationComponent : IComponent
{
    /// <summary>
    /// Saved by number, from Non as 0 to Shake as 11. A member put in between would shift the later
    /// ones and change what existing saves mean, so new ones belong at the end.
    /// </summary>
    public enum Type
    {
        Non,
        Pop,
        Swing,
        Fold,
        Blink,
        Shrink,
        FadeShift,
        SpinUpOut,
        Bound,
        FadeOut,
        FadeIn,
        Shake,
    }

    public Type type;
    public float x, y, z;
    public float scaleX, scaleY;
    public int angle;
    public int alpha;
    public int frame, maxFrame;

    /// <summary>2 keeps the scaled image centred across, 32 up and down.</summary>
    public int anchor;

    /// <summary>The entity goes at the end.</summary>
    public bool destroy;

    /// <summary>
    /// Clears no field here: code that gives the instance up must not go on using it.
    /// </summary>
    internal override void Recycle() => ComponentPool<ModifyAnimationComponent>.Put(this);

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteByte(stream, (int)type);
        StreamUtil.WriteFloat(stream, x);
        StreamUtil.WriteFloat(stream, y);
        StreamUtil.WriteFloat(stream, z);
        StreamUtil.WriteFloat(stream, scaleX);
        StreamUtil.WriteFloat(stream, scaleY);
        // Angle, alpha and the frame counts are ints in memory but go out as shorts, so their
        // values have to stay within that range.
        StreamUtil.WriteShort(stream, angle);
        StreamUtil.WriteShort(stream, alpha);
        StreamUtil.WriteShort(stream, frame);
        StreamUtil.WriteShort(stream, maxFrame);
        StreamUtil.WriteByte(stream, anchor);
        StreamUtil.WriteBoolean(stream, destroy);
    }

    public override void Deserialize(InputStream stream)
    {
        type = (Type)StreamUtil.ReadByte(stream);
        x = StreamUtil.ReadFloat(stream);
        y = StreamUtil.ReadFloat(stream);
        z = StreamUtil.ReadFloat(stream);
        scaleX = StreamUtil.ReadFloat(stream);
        scaleY = StreamUtil.ReadFloat(stream);
        angle = StreamUtil.ReadShort(stream);
        alpha = StreamUtil.ReadShort(stream);
        frame = StreamUtil.ReadShort(stream);
        maxFrame = StreamUtil.ReadShort(stream);
        anchor = StreamUtil.ReadByte(stream);
        destroy = StreamUtil.ReadBoolean(stream);
    }
}
