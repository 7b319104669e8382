namespace VeltaLibrary.Host;

/// <summary>Sound output. Without a sound card everything runs on the clock, so 'finished' still comes.</summary>
public interface IAudioDevice
{
    /// <summary>Reads Ogg Vorbis or WAV. Null when the bytes are damaged.</summary>
    /// <param name="open">Opens the bytes, now and whenever the sound begins: they are not kept in memory.</param>
    IAudioClip? Load(string name, Func<Stream> open);

    IAudioSource CreateSource();
}

public interface IAudioClip : IDisposable
{
    string Name { get; }

    /// <summary>Seconds.</summary>
    float Length { get; }
}

/// <summary>One voice.</summary>
public interface IAudioSource : IDisposable
{
    IAudioClip? Clip { get; set; }
    bool Loop { get; set; }

    /// <summary>0 to 1.</summary>
    float Volume { get; set; }

    bool Mute { get; set; }
    float Pitch { get; set; }

    /// <summary>Seconds from the clip's start.</summary>
    float Time { get; set; }

    bool IsPlaying { get; }
    void Play();
    void Pause();
    void Stop();
}
