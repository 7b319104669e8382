/*
 * Stops and resumes an animation by writing only its animeStop flag.
 */
namespace Town;

public static class AnimationComponentExt
{
    public static void AnimationStop(this AnimationComponent anime) => anime.animeStop = true;
    public static void AnimationPlay(this AnimationComponent anime) => anime.animeStop = false;
}
