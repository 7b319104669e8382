namespace Town;

/// <summary>The program's root.</summary>
public partial class Main
{
    const int VolumePerLevel = 51;

    static SoundBase? jingle_;
    static int jingleWait_;

    /// <summary>Silences the music while a jingle is played, and for some frames after it.</summary>
    public static void SetJingle(SoundBase? sound, int wait)
    {
        jingle_ = sound;
        jingleWait_ = wait;
        SoundPlayer.GetInstance().SetVolume(SoundBase.TYPE_BGM, sound != null ? 0 : AppData.GetInstance().GetSysSaveI(AppData.SYSSAVEI_BGM_LEVEL) * VolumePerLevel);
    }

    public static SoundBase? GetJingle() => jingle_;
}
