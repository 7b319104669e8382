/*
 * Holds whom an entity follows and the track points to go along. The target is saved as an entity
 * reference in the main part, the points in the extra part, and each reader must mirror its
 * writer.
 */
namespace Town;

/// <summary>Goes after another entity along its track.</summary>
public sealed class FollowComponent : IComponent
{
    public const int MAX_TRACKS_NUM = 8;

    public struct Track
    {
        public Vector3 pos;
        public int dir;
    }

    public Entity? target;
    public Track[] tracks = null!;

    public override void Serialize(OutputStream stream) => EntityUtil.SerializeEntityRef(stream, target);

    public override void Deserialize(InputStream stream) => target = EntityUtil.DeserializeEntityRef(stream);

    public override void SerializeExtra(OutputStream stream)
    {
        // The count goes first because DeserializeExtra needs it to size the array; tracks must be
        // set by then.
        StreamUtil.WriteInt(stream, tracks.Length);
        foreach (var track in tracks)
        {
            track.pos.Serialize(stream);
            StreamUtil.WriteInt(stream, track.dir);
        }
    }

    public override void DeserializeExtra(InputStream stream)
        => tracks = SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 16, ReadTrack);

    static Track ReadTrack(InputStream stream)
    {
        // Reads pos before dir, as they were written; another order would misread everything after
        // it.
        var track = new Track();
        track.pos.Deserialize(stream);
        track.dir = StreamUtil.ReadInt(stream);
        return track;
    }
}
