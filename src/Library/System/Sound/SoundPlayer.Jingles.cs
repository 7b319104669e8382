/*
 * Plays a jingle over the music. BeginJingle notes the volume and place of the repeating music and
 * turns the music channel to 0; the music's voices are not stopped. UpdateJingle, called once a
 * frame, moves the state from Play to End when the jingle is no longer heard, and after a wait
 * calls PlayJingle(null), which puts place and volume back and returns the state to None.
 */
namespace VeltaLibrary;

// A jingle silences the music, which then goes on where it was.
public sealed partial class SoundPlayer
{
    const int DefaultAfterWait = 1000;

    public enum JingleState
    {
        None,
        Play,
        End,
    }

    JingleState jingleState_;
    SoundBase? jingle_;
    long jingleEndTime_;
    /// <summary>
    /// The music volume to restore; −1 when nothing waits to be restored.
    /// </summary>
    int jingleBgmVolume_ = -1;
    SoundBase? jinglePauseBgm_;
    int jingleAfterWait_ = 20;
    /// <summary>
    /// Tells SetVolume that the change comes from the jingle itself. Otherwise silencing the music
    /// would erase the saved volume, and the music would stay at 0 afterwards.
    /// </summary>
    bool playJingleNow_;

    internal bool IsJinglePlaying => jingleState_ == JingleState.Play;

    public void PlayJingle(SoundBase? sound) => PlayJingle(sound, DefaultAfterWait);

    /// <summary>Without a sound the jingle ends now.</summary>
    public void PlayJingle(SoundBase? sound, int afterWait)
    {
        playJingleNow_ = true;
        try
        {
            if (sound != null)
                BeginJingle(sound, afterWait);
            else
                EndJingle();
        }
        finally
        {
            playJingleNow_ = false;
        }
    }

    void BeginJingle(SoundBase sound, int afterWait)
    {
        // A second jingle during the first keeps the volume saved first, as the current one is
        // already 0.
        if (jingleBgmVolume_ < 0)
            jingleBgmVolume_ = volume_[SoundBase.TYPE_BGM];
        jingleAfterWait_ = afterWait;
        foreach (var music in playingList_)
        {
            if (music.GetSoundType() != SoundBase.TYPE_BGM)
                continue;
            music.playTimeReserve_ = music.GetTime();
            jinglePauseBgm_ = music;
        }
        jingleState_ = JingleState.Play;
        jingle_ = sound;
        SetVolume(SoundBase.TYPE_BGM, 0);
        Play(sound);
    }

    void EndJingle()
    {
        // Must be cleared before the loop below: while it is Play, SoundBase.SetTime only keeps
        // the time for later and does not move the voice.
        jingleState_ = JingleState.None;
        jingle_?.Stop();
        jingle_ = null;
        // Either no jingle has begun, or the music volume was set in the meantime; that newer
        // volume stands.
        if (jingleBgmVolume_ < 0)
            return;
        foreach (var music in playingList_)
        {
            if (music.GetSoundType() != SoundBase.TYPE_BGM || float.IsNaN(music.playTimeReserve_))
                continue;
            music.SetTime(music.playTimeReserve_);
            music.playTimeReserve_ = float.NaN;
            jinglePauseBgm_ = null;
        }
        SetVolume(SoundBase.TYPE_BGM, jingleBgmVolume_);
        jingleBgmVolume_ = -1;
    }

    /// <summary>Other music does not go on where the silenced one was.</summary>
    internal void ForgetPausedMusic(SoundBase started)
    {
        // The silenced music itself may start again during the jingle and keeps its place.
        if (jinglePauseBgm_ == null || jinglePauseBgm_ == started)
            return;
        jinglePauseBgm_.playTimeReserve_ = float.NaN;
        jinglePauseBgm_ = null;
    }

    /// <summary>Once a frame: brings the music back some time after the jingle.</summary>
    public void UpdateJingle()
    {
        // A jingle that found no free port is not playing either, so it ends here at the next
        // update and the music still comes back.
        if (jingleState_ == JingleState.Play && (jingle_ == null || jingle_.GetState() is SoundBase.PAUSED or SoundBase.NO_DATA))
        {
            jingleState_ = JingleState.End;
            jingle_ = null;
            jingleEndTime_ = JSystem.CurrentTimeMillis();
        }
        if (jingleState_ != JingleState.End)
            return;
        long passed = JSystem.CurrentTimeMillis() - jingleEndTime_;
        // With the default wait, a jingle that ended at 5000 lets the music return from 6000 on. A
        // negative span means the device's clock was set back; the music then returns at once
        // instead of waiting for the clock to catch up.
        if (passed < 0 || passed >= jingleAfterWait_)
            PlayJingle(null);
    }
}
