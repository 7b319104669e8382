using System.Buffers.Binary;

namespace Desktop;

/// <summary>One sound as it was stored. Short ones are decoded once, when they are first played, long ones anew by each voice as it plays.</summary>
sealed class AudioClip : IAudioClip
{
    const float LongestKept = 2;

    // Of an Ogg page: what comes before its table, and all of the largest one.
    const int PageHead = 27, LargestPage = PageHead + 255 + 255 * 255;

    const int FirstBytes = 512;

    const int DecodedAtOnce = 4096;

    readonly Func<Stream> open_;

    /// <summary>In turns the left and the right side. Half the size of what the mixer works with, and they stay for good.</summary>
    short[]? samples_;

    AudioClip(string name, Func<Stream> open, short[]? samples, int rate, long frameCount)
    {
        Name = name;
        open_ = open;
        samples_ = samples;
        Rate = rate;
        FrameCount = frameCount;
    }

    public string Name { get; }
    public int Rate { get; }
    public long FrameCount { get; }
    public float Length => (float)FrameCount / Rate;

    public static AudioClip? Load(string name, Func<Stream> open)
    {
        try
        {
            using var data = open();
            byte[] first = ReadFrom(data, 0, FirstBytes);
            return first.AsSpan().StartsWith("RIFF"u8)
                ? LoadWave(name, open, ReadFrom(data, 0, data.Length))
                : LoadVorbis(name, open, first, ReadFrom(data, data.Length - LargestPage, LargestPage));
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException or ArgumentException or InvalidOperationException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    /// <summary>As many of the bytes from a place on as there are.</summary>
    static byte[] ReadFrom(Stream data, long start, long count)
    {
        start = Math.Max(start, 0);
        byte[] bytes = new byte[Math.Min(count, data.Length - start)];
        data.Position = start;
        data.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>Called by the mixer alone.</summary>
    public ISampleReader Open()
    {
        if (samples_ == null && Length > LongestKept)
            return OpenVorbis();
        return new MemoryReader(samples_ ??= Decode());
    }

    /// <summary>All of it is read now, so that the system has it at hand: the mixer can't wait for a disk in the middle.</summary>
    VorbisSampleReader OpenVorbis()
    {
        var data = open_();
        data.CopyTo(Stream.Null);
        data.Position = 0;
        return new(data);
    }

    short[] Decode()
    {
        using var reader = OpenVorbis();
        short[] samples = new short[FrameCount * 2];
        Span<float> frames = stackalloc float[DecodedAtOnce * 2];
        int done = 0;
        while (done < samples.Length && reader.Read(frames[..Math.Min(frames.Length, samples.Length - done)]) is var read and > 0)
            foreach (float sample in frames[..(read * 2)])
                samples[done++] = ToShort(sample);
        return done == samples.Length ? samples : samples[..done];
    }

    static short ToShort(float sample) => (short)Math.Clamp(MathF.Round(sample * -short.MinValue), short.MinValue, short.MaxValue);

    public void Dispose() { }

    /// <summary>Reads no more than the rate, from the first page, and the length, from the last: the decoder takes long to prepare.</summary>
    static AudioClip? LoadVorbis(string name, Func<Stream> open, ReadOnlySpan<byte> first, ReadOnlySpan<byte> end)
    {
        int last = end.LastIndexOf("OggS"u8);
        if (!first.StartsWith("OggS"u8) || last < 0)
            return null;
        var head = first[(PageHead + first[PageHead - 1])..];
        if (!head.StartsWith("\u0001vorbis"u8))
            return null;
        int rate = BinaryPrimitives.ReadInt32LittleEndian(head[12..]);
        long count = BinaryPrimitives.ReadInt64LittleEndian(end[(last + 6)..]);
        return count > 0 && rate > 0 ? new(name, open, null, rate, count) : null;
    }

    static AudioClip? LoadWave(string name, Func<Stream> open, byte[] data)
    {
        int channels = 0, rate = 0, bits = 0, format = 0;
        for (int at = 12; at + 8 <= data.Length;)
        {
            var chunk = data.AsSpan(at);
            int length = (int)Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]), (uint)(chunk.Length - 8));
            var body = chunk.Slice(8, length);
            if (chunk.StartsWith("fmt "u8))
            {
                format = BinaryPrimitives.ReadUInt16LittleEndian(body);
                channels = BinaryPrimitives.ReadUInt16LittleEndian(body[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(body[4..]);
                bits = BinaryPrimitives.ReadUInt16LittleEndian(body[14..]);
            }
            else if (chunk.StartsWith("data"u8))
            {
                if (channels < 1 || rate < 1 || bits is not (8 or 16 or 24 or 32))
                    return null;
                int size = channels * bits / 8, count = body.Length / size;
                if (count == 0)
                    return null;
                short[] samples = new short[count * 2];
                for (int i = 0; i < count; i++)
                {
                    samples[i * 2] = ToShort(GetSample(body[(i * size)..], bits, format));
                    samples[i * 2 + 1] = channels == 1 ? samples[i * 2] : ToShort(GetSample(body[(i * size + bits / 8)..], bits, format));
                }
                return new(name, open, samples, rate, count);
            }
            at += 8 + length + (length & 1);
        }
        return null;
    }

    static float GetSample(ReadOnlySpan<byte> at, int bits, int format) => bits switch
    {
        8 => (at[0] - 128) / 128f,
        16 => BinaryPrimitives.ReadInt16LittleEndian(at) / 32768f,
        24 => (at[0] << 8 | at[1] << 16 | at[2] << 24) / 2147483648f,
        _ => format == 3 ? BinaryPrimitives.ReadSingleLittleEndian(at) : BinaryPrimitives.ReadInt32LittleEndian(at) / 2147483648f,
    };
}
