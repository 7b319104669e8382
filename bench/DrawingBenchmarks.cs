using BenchmarkDotNet.Attributes;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Bench;

/// <summary>A frame of 5,000 sprites up to the graphics card: under 4 ms and without allocation.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class DrawingBenchmarks
{
    const int Sprites = 5_000;

    readonly TestHost host_ = new();
    readonly Image[] images_ = new Image[40];
    Graphics g_ = null!;

    [Params(Image.ALPHATYPE_ALPHATEST, Image.ALPHATYPE_TRANSPARENT, Image.ALPHATYPE_OPATRANS)]
    public int AlphaType { get; set; }

    [GlobalSetup]
    public void Setup()
    {
        host_.Graphics.IsRecording = false;
        host_.Window.Width = 1280;
        host_.Window.Height = 800;
        g_ = new();
        for (int i = 0; i < images_.Length; i++)
        {
            images_[i] = new(host_.Graphics.CreateTexture(64, 48, HostPixelFormat.Argb32));
            images_[i].SetAlphaType(AlphaType);
        }
    }

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    [Benchmark]
    public void Batched()
    {
        g_.Init((Image?)null);
        g_.ResetRender();
        g_.BeginGLRender(true);
        for (int i = 0; i < Sprites; i++)
        {
            g_.SetDepth(i * 37 % 1000);
            g_.DrawImage(images_[i % images_.Length], i % 1200, i % 750);
        }
        g_.EndGLRender(false);
    }

    [Benchmark]
    public void Immediate()
    {
        g_.Init((Image?)null);
        g_.ResetRender();
        for (int i = 0; i < Sprites; i++)
            g_.DrawImage(images_[i * images_.Length / Sprites], i % 1200, i % 750);
        g_.FlushImmediate();
    }
}
