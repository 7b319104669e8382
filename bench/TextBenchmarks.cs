using BenchmarkDotNet.Attributes;
using Support;
using VeltaLibrary;

namespace Bench;

/// <summary>A screen full of texts that were laid out before: 300 in under 1 ms, and without allocation.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class TextBenchmarks
{
    const int Texts = 300;

    readonly TestHost host_ = new();
    readonly string[] texts_ = [.. Enumerable.Range(0, Texts).Select(i => $"<co=ff0000>街</co>の<si=14>人口</si>は{i}人です。")];
    readonly string[] plain_ = [.. Enumerable.Range(0, Texts).Select(i => $"街の人口は{i}人です。")];
    Graphics g_ = null!;

    [GlobalSetup]
    public void Setup()
    {
        Config.PRINT = false;
        host_.Graphics.IsRecording = false;
        host_.Window.Width = 1280;
        host_.Window.Height = 800;
        Graphics.SetAutoTextLayout(true);
        g_ = new();
        MarkedUp();
    }

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    [Benchmark]
    public void MarkedUp() => Draw(texts_);

    [Benchmark]
    public void Plain() => Draw(plain_);

    void Draw(string[] texts)
    {
        g_.Init((Image?)null);
        g_.ResetRender();
        for (int i = 0; i < Texts; i++)
            g_.DrawString(texts[i], i % 5 * 250, i / 5 * 13, 0, Graphics.BLACK);
        g_.FlushImmediate();
    }
}
