namespace Desktop;

sealed class MemoryReader(float[] frames) : ISampleReader
{
    int at_;

    public int Read(Span<float> target)
    {
        int count = Math.Min(target.Length, frames.Length - at_);
        frames.AsSpan(at_, count).CopyTo(target);
        at_ += count;
        return count / 2;
    }

    public void Seek(long frame) => at_ = (int)Math.Clamp(frame * 2, 0, frames.Length);

    public void Dispose() { }
}
