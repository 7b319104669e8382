/*
 * Moves each follower along the places where its leader stood, kept in a fixed array of tracks
 * with the oldest first. InitTracks fills that array when the following begins, and Update then
 * shifts it by one place in each step. A follower whose leader is gone loses its Follow component.
 */
namespace Town;

/// <summary>Pets and accompanying partners: they retrace the way of their leader a few steps later.</summary>
public partial class FollowSystem : BaseSystem, IInitSystem, IUpdateSystem, IPausable
{
    readonly List<Entity> removeList_ = [];
    HashSet<Entity> subset_ = [];

    public void Init(World world) => subset_ = world.GetSubSet(Filter.And(ComponentType.Follow)).entities;

    public void Pause(bool pauseStatus) => enabled = !pauseStatus;

    public bool NeedsUpdate(int frameCount) => enabled;

    public void Update(int frameCount)
    {
        // Followers to be released are only noted here: RemoveFollow takes them out of the set
        // that this loop walks through, which would break the loop.
        foreach (var follower in subset_)
        {
            var tracks = follower.follow.tracks;
            if (!follower.follow.target.IsAlive())
            {
                removeList_.Add(follower);
                continue;
            }
            // The oldest place falls out at the front and the leader's present one goes in at the
            // end. With 4 tracks the follower stands where its leader was 3 updates ago.
            Array.Copy(tracks, 1, tracks, 0, tracks.Length - 1);
            tracks[^1] = Here(follower.follow.target);
            var oldest = tracks[0];
            follower.position.x = oldest.pos.x;
            follower.position.y = oldest.pos.y;
            follower.position.z = oldest.pos.z;
            follower.direction.dir = oldest.dir;
        }
        foreach (var follower in removeList_)
            follower.RemoveFollow();
        removeList_.Clear();
    }

    /// <summary>Lets a follower start on its leader.</summary>
    public static void InitTracks(Entity e)
    {
        // Filling all places puts the follower on its leader at first, instead of on whatever the
        // tracks held.
        if (e.hasFollow && e.follow.target.IsAlive())
            Array.Fill(e.follow.tracks, Here(e.follow.target));
    }

    static FollowComponent.Track Here(Entity leader) =>
        new() { pos = new Vector3(leader.position.x, leader.position.y, leader.position.z), dir = leader.direction.dir };
}
