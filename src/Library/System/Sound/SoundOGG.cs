namespace VeltaLibrary;

/// <summary>A sound from the game's resources.</summary>
public partial class SoundOGG(IAudioClip? data, int type, int loop) : SoundBase(data, type, loop)
{
    const int Effect = 1;

    /// <summary>A resource that is missing gives a sound without data.</summary>
    public static SoundOGG Load(string file) => UiThread.Run(() => new SoundOGG(
        ContentFiles.Load(file) is { } data ? GameHost.Current.Audio.Load(file, data) : null, Effect, 0));

    public static SoundOGG Load(InputStream stream) => throw new NotSupportedException("load:ストリームからのロードは対応していません。");
    public static SoundOGG Load(byte[] data) => throw new NotSupportedException("load:バイナリからのロードは対応していません。");
}
