using System.Buffers.Binary;
using BenchmarkDotNet.Attributes;
using VeltaLibrary;

namespace Bench;

/// <summary>A million integers through the save format, beside the same bytes written and read by hand.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class StreamBenchmarks
{
    const int Count = 1_000_000;

    readonly byte[] bytes_ = new byte[Count * 4];
    readonly int[] ints_ = [.. Enumerable.Range(0, Count)];

    [Benchmark(Baseline = true)]
    public void WriteByHand()
    {
        var span = new byte[Count * 4].AsSpan();
        for (int i = 0; i < Count; i++)
            BinaryPrimitives.WriteInt32BigEndian(span[(i * 4)..], i);
    }

    [Benchmark]
    public void Write()
    {
        var os = new ByteArrayOutputStream(Count * 4);
        for (int i = 0; i < Count; i++)
            StreamUtil.WriteInt(os, i);
    }

    [Benchmark]
    public int ReadByHand()
    {
        ReadOnlySpan<byte> span = bytes_;
        int sum = 0;
        for (int i = 0; i < Count; i++)
            sum += BinaryPrimitives.ReadInt32BigEndian(span[(i * 4)..]);
        return sum;
    }

    [Benchmark]
    public int Read()
    {
        var stream = new ByteArrayInputStream(bytes_);
        int sum = 0;
        for (int i = 0; i < Count; i++)
            sum += StreamUtil.ReadInt(stream);
        return sum;
    }

    [Benchmark]
    public void WriteArray() => StreamUtil.WriteArray(new ByteArrayOutputStream(Count * 4 + 4), ints_, 4);
}
