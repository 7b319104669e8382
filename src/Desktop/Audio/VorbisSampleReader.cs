using NVorbis;

namespace Desktop;

sealed class VorbisSampleReader : ISampleReader
{
    readonly VorbisReader reader_;
    readonly int channels_;
    float[] raw_ = [];

    public VorbisSampleReader(Stream data)
    {
        reader_ = new(data);
        channels_ = reader_.Channels;
    }

    public int Read(Span<float> frames)
    {
        int wanted = frames.Length / 2, done = 0;
        if (raw_.Length < wanted * channels_)
            raw_ = new float[wanted * channels_];
        while (done < wanted)
        {
            // The decoder hands out one block at a time.
            int count = reader_.ReadSamples(raw_, 0, (wanted - done) * channels_) / channels_;
            if (count <= 0)
                break;
            for (int i = 0; i < count; i++)
            {
                frames[(done + i) * 2] = raw_[i * channels_];
                frames[(done + i) * 2 + 1] = raw_[i * channels_ + (channels_ > 1 ? 1 : 0)];
            }
            done += count;
        }
        return done;
    }

    public void Seek(long frame)
    {
        try
        {
            reader_.SeekTo(Math.Clamp(frame, 0, Math.Max(reader_.TotalSamples - 1, 0)));
        }
        catch (InvalidDataException)
        {
            // In the last half second of some sounds the decoder loses its way. Music begins anew there, instead of falling silent.
            reader_.SeekTo(0);
        }
    }

    public void Dispose() => reader_.Dispose();
}
