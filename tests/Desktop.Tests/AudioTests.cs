using System.Buffers.Binary;
using OggVorbisEncoder;

namespace Desktop.Tests;

public sealed class AudioTests
{
    const int Rate = 8000;

    public static TheoryData<string> Formats => ["wave", "vorbis"];

    [Theory, MemberData(nameof(Formats))]
    public void A_sound_has_its_length_and_ends_without_a_sound_card(string format)
    {
        using var mixer = new AudioMixer(hasCard: false);
        mixer.Start();
        using var clip = mixer.Load("beep", Open(Encode(format, 0.25f)))!;
        // The encoder of the test loses some of the start.
        Assert.Equal(0.25f, clip.Length, 0.05f);

        using var voice = mixer.CreateSource();
        voice.Clip = clip;
        voice.Play();
        Assert.True(voice.IsPlaying);
        Assert.True(SpinWait.SpinUntil(() => !voice.IsPlaying, 30_000), "The sound never ended.");
        Assert.Equal(0, voice.Time);
    }

    [Fact]
    public void A_voice_plays_what_the_clip_holds()
    {
        using var mixer = new AudioMixer(hasCard: false);
        mixer.Start();
        var voice = new AudioVoice(mixer) { Clip = AudioClip.Load("step", Open(EncodeWave([0, 8192, 16384, 8192]))), Volume = 0.5f };
        voice.Play();
        float[] output = new float[16];
        voice.Mix(output, Rate * 2);
        // Twice the clip's rate: every second frame lies between two samples. The first comes out of silence.
        Assert.Equal([0, 0, 0, 0.0625f, 0.125f, 0.1875f, 0.25f, 0.1875f], Enumerable.Range(0, 8).Select(i => output[i * 2]));
        Assert.Equal(output[6], output[7]);
    }

    [Fact]
    public void A_loop_goes_on_and_a_pause_keeps_the_place()
    {
        using var mixer = new AudioMixer(hasCard: false);
        mixer.Start();
        var voice = new AudioVoice(mixer) { Clip = AudioClip.Load("loop", Open(EncodeWave([100, 200, 300, 400]))), Loop = true };
        voice.Play();
        voice.Mix(new float[2 * 11], Rate);
        Assert.True(voice.IsPlaying);
        float time = voice.Time;
        Assert.Equal(3f / Rate, time, 1e-6f);
        voice.Pause();
        voice.Mix(new float[20], Rate);
        Assert.Equal(time, voice.Time);
    }

    [Fact]
    public void Music_begins_again_at_its_end()
    {
        const float Length = 9;
        using var mixer = new AudioMixer(hasCard: false);
        mixer.Start();
        var voice = new AudioVoice(mixer) { Clip = AudioClip.Load("music", Open(Encode("vorbis", Length))), Loop = true };
        lock (mixer.Lock)
        {
            voice.Play();
            float[] second = new float[2 * Rate];
            for (int i = 0; i < Length + 2; i++)
            {
                Array.Clear(second);
                voice.Mix(second, Rate);
            }
            Assert.Equal(2, voice.Time, 0.1f);
            Assert.Contains(second, sample => sample > 0.1f);
        }
    }

    [Theory, InlineData(false, 0), InlineData(true, 2)]
    public void Time_passes_for_music_that_is_muted(bool loop, float time)
    {
        const float Length = 9;
        using var mixer = new AudioMixer(hasCard: false);
        var voice = new AudioVoice(mixer) { Clip = AudioClip.Load("music", Open(Encode("vorbis", Length))), Loop = loop, Volume = 0 };
        voice.Play();
        float[] second = new float[2 * Rate];
        for (int i = 0; i < Length + 2; i++)
            voice.Mix(second, Rate);
        Assert.Equal(loop, voice.IsPlaying);
        Assert.Equal(time, voice.Time, 0.1f);
        Assert.All(second, static sample => Assert.Equal(0, sample));

        voice.Volume = 1;
        voice.Mix(second, Rate);
        Assert.Equal(loop, second.Any(static sample => sample > 0.1f));
    }

    [Fact]
    public void Sounds_are_played_after_a_silence()
    {
        using var mixer = new AudioMixer(hasCard: false);
        mixer.Start();
        using var voice = mixer.CreateSource();
        voice.Clip = mixer.Load("beep", Open(Encode("wave", 0.1f)))!;
        for (int i = 0; i < 3; i++)
        {
            voice.Play();
            Assert.True(SpinWait.SpinUntil(() => !voice.IsPlaying, 30_000), "The sound never ended.");
        }
    }

    [Fact]
    public void Damaged_sounds_are_refused()
    {
        byte[] wave = Encode("wave", 0.1f), vorbis = Encode("vorbis", 0.1f);
        Assert.Null(AudioClip.Load("empty", Open([])));
        Assert.Null(AudioClip.Load("noise", Open([.. "OggS"u8, 1, 2, 3, 4, 5, 6])));
        Assert.Null(AudioClip.Load("cut", Open(wave[..30])));
        Assert.Null(AudioClip.Load("cut", Open(vorbis[..60])));
    }

    static Func<Stream> Open(byte[] data) => () => new MemoryStream(data);

    static byte[] Encode(string format, float seconds)
    {
        int count = (int)(seconds * Rate);
        short[] samples = Enumerable.Range(0, count).Select(i => (short)(8000 * Math.Sin(i * 0.3))).ToArray();
        return format == "wave" ? EncodeWave(samples) : EncodeVorbis(samples);
    }

    static byte[] EncodeWave(short[] samples)
    {
        byte[] wave = new byte[44 + samples.Length * 2];
        "RIFF"u8.CopyTo(wave);
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(4), wave.Length - 8);
        "WAVEfmt "u8.CopyTo(wave.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(wave.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(wave.AsSpan(22), 1);
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(24), Rate);
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(28), Rate * 2);
        BinaryPrimitives.WriteInt16LittleEndian(wave.AsSpan(32), 2);
        BinaryPrimitives.WriteInt16LittleEndian(wave.AsSpan(34), 16);
        "data"u8.CopyTo(wave.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(40), samples.Length * 2);
        for (int i = 0; i < samples.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(wave.AsSpan(44 + i * 2), samples[i]);
        return wave;
    }

    static byte[] EncodeVorbis(short[] samples)
    {
        float[] channel = Array.ConvertAll(samples, s => s / 32768f);
        var info = VorbisInfo.InitVariableBitRate(2, Rate, 0.3f);
        var stream = new OggStream(1);
        var output = new MemoryStream();
        void WritePages(bool all)
        {
            while (stream.PageOut(out var page, all))
            {
                output.Write(page.Header);
                output.Write(page.Body);
            }
        }
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        WritePages(true);
        var encoder = ProcessingState.Create(info);
        encoder.WriteData([channel, channel], channel.Length);
        encoder.WriteEndOfStream();
        while (encoder.PacketOut(out var packet))
        {
            stream.PacketIn(packet);
            WritePages(false);
        }
        WritePages(true);
        return output.ToArray();
    }
}
