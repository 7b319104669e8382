using BenchmarkDotNet.Attributes;
using Support;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Bench;

/// <summary>A frame of 1,000 sprite animations with two layers each, sorted by depth: without allocation.</summary>
[ShortRunJob]
[MemoryDiagnoser]
public class SpriteBenchmarks
{
    const int Sprites = 1_000;

    readonly TestHost host_ = new();
    readonly ResourceManager folder_ = new();
    readonly Seb[] sebs_ = new Seb[20];
    Graphics g_ = null!;

    [GlobalSetup]
    public void Setup()
    {
        host_.Graphics.IsRecording = false;
        host_.Window.Width = 1280;
        host_.Window.Height = 800;
        g_ = new();
        folder_.img = new Image[sebs_.Length];
        for (int i = 0; i < sebs_.Length; i++)
        {
            folder_.img[i] = new(host_.Graphics.CreateTexture(256, 256, HostPixelFormat.Argb32));
            folder_.img[i]!.SetAlphaType(Image.ALPHATYPE_ALPHATEST);
            var writer = new SebWriter(60);
            for (int layer = 0; layer < 2; layer++)
                for (int frame = 0; frame < 60; frame += 4)
                    writer.Add(layer, new SebCell { Frame = frame, TexId = i, X = frame, U = frame, W = 32, H = 24, ReverseU = layer == 1 });
            sebs_[i] = new Seb(writer.ToByteArray()) { Resource = folder_ };
        }
    }

    [GlobalCleanup]
    public void Cleanup() => host_.Dispose();

    [Benchmark]
    public void Sorted()
    {
        g_.Init((Image?)null);
        g_.ResetRender();
        g_.BeginGLRender(true);
        for (int i = 0; i < Sprites; i++)
            sebs_[i % sebs_.Length].Render(g_, i % 1200, i % 750, i % 56);
        g_.EndGLRender(false);
    }

    [Benchmark]
    public void Immediate()
    {
        g_.Init((Image?)null);
        g_.ResetRender();
        for (int i = 0; i < Sprites; i++)
            sebs_[i * sebs_.Length / Sprites].Draw(g_, i % 1200, i % 750, i % 56, -1);
        g_.FlushImmediate();
    }
}
