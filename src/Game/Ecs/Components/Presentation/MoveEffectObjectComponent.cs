/*
 * Keeps the start and end cell, the progress in frames and the shadow entity of a flying object,
 * and saves them. Deserialize reads exactly what Serialize wrote, in the same order: six shorts,
 * two bytes, then the reference to the shadow.
 */
namespace Town;

/// <summary>An object that flies from one cell to another.</summary>
public sealed class MoveEffectObjectComponent : IComponent
{
    public const int EFFECT_TYPE_CONSTRUCTION = 0;
    public const int MOVE_TYPE_PARABOLA = 0;

    public int startPosXi, startPosYi;
    public int endPosXi, endPosYi;
    public int nowFrame, endFrame;
    public int effectType;
    public int moveType;
    /// <summary>
    /// Saved as a reference only: null, destroyed, draft or left out of the save, it reads back as
    /// null.
    /// </summary>
    public Entity? shadow;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteShort(stream, startPosXi);
        StreamUtil.WriteShort(stream, startPosYi);
        StreamUtil.WriteShort(stream, endPosXi);
        StreamUtil.WriteShort(stream, endPosYi);
        StreamUtil.WriteShort(stream, nowFrame);
        StreamUtil.WriteShort(stream, endFrame);
        StreamUtil.WriteByte(stream, effectType);
        StreamUtil.WriteByte(stream, moveType);
        EntityUtil.SerializeEntityRef(stream, shadow);
    }

    public override void Deserialize(InputStream stream)
    {
        startPosXi = StreamUtil.ReadShort(stream);
        startPosYi = StreamUtil.ReadShort(stream);
        endPosXi = StreamUtil.ReadShort(stream);
        endPosYi = StreamUtil.ReadShort(stream);
        nowFrame = StreamUtil.ReadShort(stream);
        endFrame = StreamUtil.ReadShort(stream);
        effectType = StreamUtil.ReadByte(stream);
        moveType = StreamUtil.ReadByte(stream);
        // Looks the shadow up by number, so the entities of the world must exist before components
        // are read, as EntityManager.Deserialize arranges.
        shadow = EntityUtil.DeserializeEntityRef(stream);
    }
}
