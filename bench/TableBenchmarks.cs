using BenchmarkDotNet.Attributes;
using Support;
using Town;
using VeltaLibrary;

namespace Bench;

/// <summary>The game's own tables: from the packed archive to records.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class TableBenchmarks
{
    readonly TestHost host_ = new();
    readonly byte[] archive_ = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content", "Data", "xls.dat"));

    [GlobalSetup]
    public void Setup() => Encrypter.Decode(archive_, MyConfig.GetSaveKey());

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    [Benchmark]
    public int LoadAllTables()
    {
        int count = 0;
        Data.instance.Load(archive_, ref count);
        return count;
    }
}
