using System.Buffers.Binary;
using NVorbis;

namespace Desktop;

/// <summary>One sound as it was stored. Short ones are decoded once, long ones anew by each voice as it plays.</summary>
sealed class AudioClip : IAudioClip
{
    const float LongestKept = 8;

    readonly byte[] data_;
    readonly float[]? frames_;

    AudioClip(string name, byte[] data, float[]? frames, int rate, long frameCount)
    {
        Name = name;
        data_ = data;
        frames_ = frames;
        Rate = rate;
        FrameCount = frameCount;
    }

    public string Name { get; }
    public int Rate { get; }
    public long FrameCount { get; }
    public float Length => (float)FrameCount / Rate;

    public static AudioClip? Load(string name, byte[] data)
    {
        try
        {
            return data.AsSpan().StartsWith("RIFF"u8) ? LoadWave(name, data) : LoadVorbis(name, data);
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException or ArgumentException or InvalidOperationException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    public ISampleReader Open() => frames_ != null ? new MemoryReader(frames_) : new VorbisSampleReader(data_);

    public void Dispose() { }

    static AudioClip? LoadVorbis(string name, byte[] data)
    {
        using var reader = new VorbisReader(new MemoryStream(data, writable: false));
        long count = reader.TotalSamples;
        int rate = reader.SampleRate;
        if (count <= 0 || rate <= 0)
            return null;
        if (count > LongestKept * rate)
            return new(name, data, null, rate, count);
        using var all = new VorbisSampleReader(data);
        float[] frames = new float[count * 2];
        int read = all.Read(frames);
        return read == 0 ? null : new(name, [], frames[..(read * 2)], rate, read);
    }

    static AudioClip? LoadWave(string name, byte[] data)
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
                float[] frames = new float[count * 2];
                for (int i = 0; i < count; i++)
                {
                    frames[i * 2] = GetSample(body[(i * size)..], bits, format);
                    frames[i * 2 + 1] = channels == 1 ? frames[i * 2] : GetSample(body[(i * size + bits / 8)..], bits, format);
                }
                return new(name, [], frames, rate, count);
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
