namespace Town;

/// <summary>Plays the sprite animation of an entity.</summary>
public sealed class AnimationComponent : IComponent
{
    public bool animeStop;

    /// <summary>Stays on the last frame.</summary>
    public bool loopStop;

    public int startSebFrame;

    /// <summary>The frame after the last one; -1 for the end of the animation.</summary>
    public int endSebFrame;

    /// <summary>Steps for each frame; 0 holds the picture.</summary>
    public int animeSpeed;

    internal override void Recycle() => ComponentPool<AnimationComponent>.Put(this);

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteBoolean(stream, animeStop);
        StreamUtil.WriteBoolean(stream, loopStop);
        StreamUtil.WriteShort(stream, startSebFrame);
        StreamUtil.WriteShort(stream, endSebFrame);
        StreamUtil.WriteShort(stream, animeSpeed);
    }

    public override void Deserialize(InputStream stream)
    {
        animeStop = StreamUtil.ReadBoolean(stream);
        loopStop = StreamUtil.ReadBoolean(stream);
        startSebFrame = StreamUtil.ReadShort(stream);
        endSebFrame = StreamUtil.ReadShort(stream);
        animeSpeed = StreamUtil.ReadShort(stream);
    }
}
