namespace Town;

/// <summary>A short piece that silences the music.</summary>
public sealed partial class AppData
{
    const int VolumePerLevel = 51;
    const int AfterJingle = 20;

    static SoundBase? jingle_;
    static int jingleWait_;

    /// <summary>Silences the music while a jingle is played, and for some frames after it.</summary>
    public static void SetJingle(SoundBase? sound, int wait)
    {
        jingle_ = sound;
        jingleWait_ = wait;
        SoundPlayer.GetInstance().SetVolume(SoundBase.TYPE_BGM, sound != null ? 0 : GetInstance().GetSysSaveI(SYSSAVEI_BGM_LEVEL) * VolumePerLevel);
    }

    public static SoundBase? GetJingle() => jingle_;

    internal static void UpdateJingle()
    {
        if (jingle_?.GetState() is SoundBase.PAUSED or SoundBase.NO_DATA && jingleWait_-- < 1)
            SetJingle(null, AfterJingle);
    }
}
