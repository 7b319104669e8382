namespace Desktop;

sealed class MemoryReader(short[] samples) : ISampleReader
{
    int at_;

    public int Read(Span<float> target)
    {
        int count = Math.Min(target.Length, samples.Length - at_);
        for (int i = 0; i < count; i++)
            target[i] = samples[at_ + i] / 32768f;
        at_ += count;
        return count / 2;
    }

    public void Seek(long frame) => at_ = (int)Math.Clamp(frame * 2, 0, samples.Length);

    public void Dispose() { }
}
