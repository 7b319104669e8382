using BenchmarkDotNet.Attributes;
using VeltaLibrary;

namespace Bench;

/// <summary>A save of 5 MB: packed, checked, scrambled, on the disk, and back.</summary>
[ShortRunJob]
public class RecordBenchmarks
{
    readonly string folder_ = Directory.CreateTempSubdirectory("town-bench-").FullName;
    readonly byte[] data_ = new byte[5 * 1024 * 1024];
    readonly byte[] key_ = [.. Enumerable.Range(1, 48).Select(i => (byte)i)];
    Storage storage_ = null!;

    [GlobalSetup]
    public void Setup()
    {
        new Random(1).NextBytes(data_);
        storage_ = new Storage(folder_, Storage.MEDIA_RECORDSTORE, true);
        Store();
    }

    [GlobalCleanup]
    public void Cleanup() => Directory.Delete(folder_, recursive: true);

    [Benchmark]
    public void Store() => new RecordStore(0, storage_, key_).WriteRecord(5, data_);

    [Benchmark]
    public byte[]? Read() => new RecordStore(0, storage_, key_).ReadRecord(5);
}
