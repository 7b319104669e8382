namespace Desktop;

/// <summary>Decoded sound as frames of two samples, left and right.</summary>
interface ISampleReader : IDisposable
{
    /// <summary>Fills as many frames as there are; 0 at the end.</summary>
    int Read(Span<float> frames);

    void Seek(long frame);
}
