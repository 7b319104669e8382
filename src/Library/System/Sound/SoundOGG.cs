/*
 * Plays one clip through a port borrowed from SoundPlayer. Play asks for a port by priority, ties
 * the sound to it, then sets up and starts the voice; Stop gives the port back. A sound without a
 * port has no Track, and volume changes then do nothing. Work on the voice goes through
 * UiThread.Run, and Guard turns a failure into silence.
 */
namespace VeltaLibrary;

/// <summary>A sound from the game's resources.</summary>
public partial class SoundOGG(IAudioClip? data, int type, int loop) : SoundBase(data, type, loop)
{
    const int FullVolume = 255;

    /// <summary>The question of every frame.</summary>
    Func<bool>? isPlaying_;

    /// <summary>A resource that is missing gives a sound without data.</summary>
    public static SoundOGG Load(string file) => UiThread.Run(() => new SoundOGG(
        ContentFiles.GetOpener(file) is { } open ? GameHost.Current.Audio.Load(file, open) : null, TYPE_SE, LOOP_NONE));

    public static SoundOGG Load(InputStream stream) => throw new NotSupportedException("load:ストリームからのロードは対応していません。");
    public static SoundOGG Load(byte[] data) => throw new NotSupportedException("load:バイナリからのロードは対応していません。");

    /// <summary>Starts from the beginning, or from the place kept for it. Without a free port nothing is heard.</summary>
    public override void Play(int volume, bool mute) => Guard(() =>
    {
        var player = SoundPlayer.GetInstance();
        // A sound that is still heard starts over in the port it has, and asks for no second one.
        if (Track is { IsPlaying: true } playing)
        {
            SetVolume(volume, mute);
            playing.Time = TakeStart();
            return;
        }
        // Gives back a port still held from an earlier play and leaves the playing list, so that a
        // sound holds one port at most.
        Stop();
        int channel = GetSoundType(), loop = GetLoop();
        // A muted effect is not started at all, while muted music starts at volume 0.
        if (mute && channel == TYPE_SE)
            return;
        // Anything that repeats gets 2, one-shot music 1 and one-shot effects 0, so effects are
        // the first to lose their port when all are taken.
        priority_ = loop != LOOP_NONE ? MAX_PRIORITY : channel == TYPE_SE ? MIN_PRIORITY : NORM_PRIORITY;
        if (channel == TYPE_BGM)
            player.ForgetPausedMusic(this);
        int port = player.GetPort(priority_);
        if (port < 0)
            return;
        // Must come before Track is read: Track finds the voice by looking for the port that holds
        // this sound. SetVolume below needs it too.
        player.SetPort(port, this);
        var track = Track!;
        SetVolume(volume, mute);
        track.Loop = loop != LOOP_NONE;
        if (loop != LOOP_NONE)
            player.AddPlayingList(this);
        track.Pitch = pitch_;
        track.Time = TakeStart();
        track.Play();
    });

    /// <summary>
    /// Hands out the kept start place once: it is reset to not-a-number, so the start after that is
    /// at 0 again.
    /// </summary>
    float TakeStart()
    {
        float start = float.IsNaN(playTimeReserve_) ? 0 : playTimeReserve_;
        playTimeReserve_ = float.NaN;
        return start;
    }

    public override void SetVolume(int volume, bool mute) => Guard(() =>
    {
        if (Track is not { } track)
            return;
        // The editor plays at a tenth: 255 becomes 25.
        if (Config.NEXA_EDITOR)
            volume = volume * 10 / 100;
        // The level is scaled by the sound's own share: volume 255 with a base volume of 51 gives
        // 0.2.
        track.Volume = mute ? 0 : Math.Clamp(Level(volume) * baseVolume_ / FullVolume, 0, 1);
    });

    static float Level(int volume) => Config.APPLI_TYPE != Config.APPLITYPE_STEAM ? volume / (float)FullVolume
        : volume >= FullVolume ? 1 : Graph.Easing(0f, 0.6f, 204, volume, -50);

    public override void Stop() => UiThread.Run(StopNow);

    /// <summary>
    /// The port is freed even when stopping the voice throws; otherwise it would stay tied to this
    /// sound.
    /// </summary>
    void StopNow()
    {
        try
        {
            Track?.Stop();
        }
        catch (Exception e)
        {
            Report(e);
        }
        var player = SoundPlayer.GetInstance();
        player.RemovePort(this);
        if (GetLoop() != LOOP_NONE)
            player.RemovePlayingList(this);
    }

    /// <summary>A sound that fails is silent; the game goes on.</summary>
    void Guard(Action action) => UiThread.Run(() =>
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Report(e);
            StopNow();
        }
    });

    static void Report(Exception e)
    {
        if (Config.PRINT)
            Log.Info(e.ToString());
    }

    /// <summary>
    /// The delegate is kept so that asking every frame allocates nothing new. A sound that has
    /// ended or was never started also reports PAUSED, which UpdateJingle takes as the end of a
    /// jingle.
    /// </summary>
    public override int GetState() => GetData() == null ? NO_DATA : UiThread.Run(isPlaying_ ??= () => Track is { IsPlaying: true }) ? PLAYING : PAUSED;

    public override void Dispose()
    {
        // The port lets go of the clip before the base class disposes it.
        Stop();
        base.Dispose();
    }
}
