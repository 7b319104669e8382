/*
 * Plays sounds as mere numbers: a source holds a clip, a position and whether it plays, and
 * nothing moves until a test calls Advance. The device keeps the sources it creates and passes the
 * elapsed seconds on to each, which then ends or wraps its own clip.
 */
using VeltaLibrary.Host;

namespace Support;

/// <summary>Sounds without output: <see cref="Advance"/> lets their time pass.</summary>
public sealed class HeadlessAudio : IAudioDevice
{
    /// <summary>Seconds that every clip lasts.</summary>
    public float ClipLength { get; set; } = 1;

    public List<HeadlessSource> Sources { get; } = [];

    public IAudioClip? Load(string name, Func<Stream> open)
    {
        using var data = open();
        // Only the length of the data counts, so the stream must be able to tell it. Empty data
        // gives null; other data gives a clip with the ClipLength of this moment, and later
        // changes leave that clip alone.
        return data.Length == 0 ? null : new HeadlessClip(name, ClipLength);
    }

    public IAudioSource CreateSource()
    {
        var source = new HeadlessSource();
        Sources.Add(source);
        return source;
    }

    public void Advance(float seconds)
    {
        foreach (var source in Sources)
            source.Advance(seconds);
    }
}

public sealed class HeadlessClip(string name, float length) : IAudioClip
{
    public string Name => name;
    public float Length => length;
    public bool IsDisposed { get; private set; }
    public void Dispose() => IsDisposed = true;
}

public sealed class HeadlessSource : IAudioSource
{
    public IAudioClip? Clip { get; set; }
    public bool Loop { get; set; }
    public float Volume { get; set; } = 1;
    public bool Mute { get; set; }
    public float Pitch { get; set; } = 1;
    public float Time { get; set; }
    public bool IsPlaying { get; private set; }
    public bool IsDisposed { get; private set; }

    /// <summary>
    /// Without a clip this leaves the source silent. Time is not touched, so Play after Pause goes
    /// on from the same place, while after Stop it begins at 0.
    /// </summary>
    public void Play() => IsPlaying = Clip != null;
    public void Pause() => IsPlaying = false;

    public void Stop()
    {
        IsPlaying = false;
        Time = 0;
    }

    public void Dispose() => IsDisposed = true;

    internal void Advance(float seconds)
    {
        if (!IsPlaying || Clip == null)
            return;
        // Pitch scales the time: 0.5 seconds at pitch 2 move the position by 1. Reaching the exact
        // length already counts as the end.
        Time += seconds * Pitch;
        if (Time < Clip.Length)
            return;
        // With a clip of 1 second, a position of 1.25 becomes 0.25 in a loop; without one the
        // source stops and goes back to 0.
        if (Loop)
            Time %= Clip.Length;
        else
            Stop();
    }
}
