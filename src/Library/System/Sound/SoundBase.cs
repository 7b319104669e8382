namespace VeltaLibrary;

/// <summary>One sound. It is heard through a port of the <see cref="SoundPlayer"/>.</summary>
public abstract partial class SoundBase(IAudioClip? data, int type, int loop) : IDisposable
{
    public const int TYPE_BGM = 0;
    public const int TYPE_SE = 1;

    public const int LOOP_NONE = 0;
    public const int LOOP_INFINITY = -1;
    public const int LOOP_MAX = 255;

    public const int MIN_PRIORITY = 0;
    public const int NORM_PRIORITY = 1;
    public const int MAX_PRIORITY = 2;

    public const int NO_DATA = 0;
    public const int READY = 1;
    public const int PLAYING = 2;
    public const int PAUSED = 3;

    string name_ = "";
    IAudioClip? data_ = data;
    int type_ = type;
    int loop_ = loop;
    protected int priority_ = NORM_PRIORITY;
    protected float pitch_ = 1;
    protected int baseVolume_ = 255;

    /// <summary>Where the next start begins, in seconds; not a number: at the beginning.</summary>
    internal float playTimeReserve_ = float.NaN;

    public string GetName() => name_;
    public void SetName(string name) => name_ = name;
    public IAudioClip? GetData() => data_;
    public int GetSoundType() => type_;
    public void SetSoundType(int type) => type_ = type;
    public int GetLoop() => loop_;
    public float GetPitch() => pitch_;
    public int GetPriority() => priority_;

    /// <summary>The port's voice, while the sound has one.</summary>
    protected IAudioSource? Track => SoundPlayer.GetInstance().GetAudioSource(this);

    public void SetLoop(int loop)
    {
        loop_ = loop;
        UiThread.Run(() =>
        {
            if (Track is { } track)
                track.Loop = loop == LOOP_INFINITY;
        });
    }

    public void SetPitch(float pitch)
    {
        pitch_ = pitch;
        UiThread.Run(() =>
        {
            if (Track is { } track)
                track.Pitch = pitch;
        });
    }

    /// <summary>The sound's own share of its channel's volume, 0 to 255.</summary>
    public void SetBaseVolume(int volume)
    {
        baseVolume_ = volume;
        SoundPlayer.GetInstance().ApplyVolume(this);
    }

    public float GetTime() => UiThread.Run(() => Track?.Time ?? float.NaN);

    /// <summary>Waits for the next start while the sound has no port or a jingle is played.</summary>
    public void SetTime(float time) => UiThread.Run(() =>
    {
        if (Track is { } track && !SoundPlayer.GetInstance().IsJinglePlaying)
            track.Time = time;
        else
            playTimeReserve_ = time;
    });

    public abstract void Play(int volume, bool mute);
    public abstract void SetVolume(int volume, bool mute);
    public abstract void Stop();
    public abstract int GetState();

    public virtual void Dispose()
    {
        UiThread.Run(() => data_?.Dispose());
        data_ = null;
        type_ = TYPE_BGM;
        GC.SuppressFinalize(this);
    }

    public override string ToString() => $"[{name_}] {base.ToString()}";
}
