/*
 * Shares a small set of audio sources among all sounds and keeps volume, mute and on/off state for
 * two channels, music and effects. Play passes the channel's values to the sound, which then calls
 * back for a port through GetPort and SetPort and, if it repeats, enters the playing list. Later
 * changes of volume or mute reach only the sounds in that list. The single instance is made on
 * first use, and Dispose clears it.
 */
namespace VeltaLibrary;

/// <summary>The mixer: music and effects share a few ports, and each channel has its volume.</summary>
public sealed partial class SoundPlayer : IDisposable
{
    public const int MAX_VOLUME = 255;

    const int Channels = 2;
    const int FirstPorts = 4;

    /// <summary>
    /// One audio source and the sound that holds it; a null sound marks the port as free.
    /// </summary>
    sealed class Port(IAudioSource component)
    {
        public readonly IAudioSource component = component;
        public SoundBase? sound;

        public void Release()
        {
            if (component.IsPlaying)
                component.Stop();
            component.Clip = null;
            sound = null;
        }
    }

    static SoundPlayer? instance_;

    /// <summary>
    /// Indexed by sound type: music 0, effects 1. The same holds for the two arrays below.
    /// </summary>
    readonly int[] volume_ = [127, 127];
    readonly bool[] mute_ = new bool[Channels];
    /// <summary>
    /// Only 0 or 1. It is multiplied in, so a channel that is switched off still remembers its
    /// volume.
    /// </summary>
    readonly int[] masterVolume_ = [1, 1];
    /// <summary>
    /// SoundOGG enters only sounds that repeat, so one-shot music is not reached by StopAll or by
    /// volume changes either.
    /// </summary>
    readonly List<SoundBase> playingList_ = [];
    Port[] port_ = [];

    SoundPlayer() => SetPortMax(FirstPorts);

    public static SoundPlayer GetInstance() => instance_ ??= new();

    public static void Init(bool usePort)
    {
        // Volumes, mutes and ports of the old mixer are lost; the new one starts from the
        // defaults.
        instance_?.Dispose();
        GetInstance();
    }

    public void Dispose()
    {
        // The instance is cleared last: stopping sounds look up their ports through GetInstance,
        // which would otherwise build a second mixer in the middle of this.
        StopAll();
        SetPortMax(0);
        if (instance_ == this)
            instance_ = null;
    }

    public void Play(SoundBase sound) => sound.Play(EffectiveVolume(sound.GetSoundType()), mute_[sound.GetSoundType()]);
    public void Stop(SoundBase sound) => sound.Stop();

    /// <summary>Ends all music and whatever else repeats.</summary>
    public void StopAll()
    {
        // Walks a copy, because a repeating sound removes itself from the list as it stops.
        foreach (var sound in playingList_.ToArray())
            sound.Stop();
        playingList_.Clear();
    }

    int EffectiveVolume(int type) => volume_[type] * masterVolume_[type];

    public int GetVolume(int type) => volume_[type];
    public bool IsMute(int type) => mute_[type];

    /// <summary>0 to 255. One-shot effects that are already heard keep theirs.</summary>
    public void SetVolume(int type, int volume)
    {
        // A music volume set from outside replaces the one saved for the end of a jingle, so that
        // the jingle does not undo it.
        if (type == SoundBase.TYPE_BGM && !playJingleNow_)
            jingleBgmVolume_ = -1;
        volume_[type] = volume;
        ApplyVolume(type);
    }

    public void SetMute(int type, bool mute)
    {
        mute_[type] = mute;
        ApplyVolume(type);
    }

    /// <summary>Switches a channel on or off without touching its volume.</summary>
    public void SetMasterVolume(int type, int vol)
    {
        type %= Channels;
        masterVolume_[type] = vol > 0 ? 1 : 0;
        // The volume stays the same; the call passes the new product of volume and switch on to
        // the sounds.
        SetVolume(type, volume_[type]);
    }

    public void ReflectVolumeAndMute()
    {
        for (int type = 0; type < Channels; type++)
        {
            SetVolume(type, volume_[type]);
            SetMute(type, mute_[type]);
        }
    }

    void ApplyVolume(int type)
    {
        // A copy again: a sound whose voice fails here stops itself and leaves the list.
        foreach (var sound in playingList_.ToArray())
            if (sound.GetSoundType() == type)
                ApplyVolume(sound);
    }

    internal void ApplyVolume(SoundBase sound) => sound.SetVolume(EffectiveVolume(sound.GetSoundType()), mute_[sound.GetSoundType()]);

    // Sounds go on while the window is not in front.
    public void Suspend() { }
    public void Resume() { }

    public bool IsSilentMode() => false;
    public bool IsOtherAudioPlay() => false;
    public void UpdateOtherAudioPlay() { }

    public int GetPortMax() => port_.Length;

    /// <summary>
    /// Going from 4 to 2 releases and disposes ports 2 and 3 before the array drops them; going
    /// from 4 to 6 keeps the first four and creates sources for ports 4 and 5.
    /// </summary>
    public void SetPortMax(int max) => UiThread.Run(() =>
    {
        for (int i = max; i < port_.Length; i++)
        {
            port_[i].Release();
            port_[i].component.Dispose();
        }
        int kept = Math.Min(max, port_.Length);
        Array.Resize(ref port_, max);
        for (int i = kept; i < max; i++)
            port_[i] = new(GameHost.Current.Audio.CreateSource());
    });

    // Asked in every frame, for the music.
    public IAudioSource? GetAudioSource(SoundBase sound)
    {
        // Null for a sound that has no port, which is how a sound learns that it has lost its own.
        foreach (var port in port_)
            if (port.sound == sound)
                return port.component;
        return null;
    }

    /// <summary>A free port, or that of the least important sound that is not above the priority; −1 when there is none.</summary>
    public int GetPort(int priority)
    {
        // Ports whose sound has ended are taken back only here. A port that was just filled must
        // therefore be started before the next call, or it counts as ended.
        foreach (var port in port_)
            if (port is { sound: not null, component.IsPlaying: false })
                port.Release();
        int free = Array.FindIndex(port_, port => port.sound == null);
        // With all ports taken, the least important holder is looked for first. If the holders
        // have priorities 2, 1, 0 and 2, a request with 1 gets port 2; if all have 2, it gets −1.
        for (int p = SoundBase.MIN_PRIORITY; free < 0 && p <= priority; p++)
            free = Array.FindIndex(port_, port => port.sound!.GetPriority() == p);
        return free;
    }

    public void SetPort(int port, SoundBase sound)
    {
        // Silences the sound that held the port until now and cuts its tie to the voice.
        port_[port].Release();
        port_[port].component.Clip = sound.GetData();
        port_[port].sound = sound;
    }

    public void RemovePort(int port) => port_[port].Release();

    public void RemovePort(SoundBase sound)
    {
        foreach (var port in port_)
            if (port.sound == sound)
                port.Release();
    }

    public void AddPlayingList(SoundBase sound)
    {
        // Each sound is listed once, so one removal is enough to take it out.
        if (!playingList_.Contains(sound))
            playingList_.Add(sound);
    }

    public void RemovePlayingList(SoundBase sound) => playingList_.Remove(sound);
    /// <summary>
    /// The live list, not a copy: stopping a repeating sound while walking it breaks the
    /// enumeration.
    /// </summary>
    public IReadOnlyList<SoundBase> GetPlayingList() => playingList_;
}
