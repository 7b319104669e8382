using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Desktop;
using SDL;
using Silk.NET.OpenGL;
using VeltaLibrary.Host;

namespace Desktop.Tests;

/// <summary>The real host without a display. Its graphics belong to one thread, on which the tests run their work.</summary>
public sealed class OffscreenHost : IDisposable
{
#if PROCESSOR
    const string Usual = "processor";
#else
    const string Usual = "card";
#endif

    /// <summary>TOWN_GRAPHICS can ask for the other one.</summary>
    static readonly string graphics_ = Environment.GetEnvironmentVariable("TOWN_GRAPHICS") ?? Usual;

    readonly BlockingCollection<Action> work_ = [];
    readonly Thread thread_;
    readonly string folder_ = Directory.CreateTempSubdirectory("town-host-").FullName;
    DesktopHost? host_;

    public OffscreenHost()
    {
        thread_ = new(() =>
        {
            foreach (var action in work_.GetConsumingEnumerable())
                action();
        });
        thread_.Start();
        Run(() =>
        {
            host_ = new(Options.Parse(["--offscreen", "--size", "320x240", "--graphics", graphics_, "--data", folder_]));
            GameHost.Current = host_;
        });
    }

    internal DesktopHost Host => host_!;

    public void Run(Action action)
    {
        Exception? error = null;
        using var done = new ManualResetEventSlim();
        work_.Add(() =>
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                error = e;
            }
            done.Set();
        });
        done.Wait();
        if (error != null)
            ExceptionDispatchInfo.Throw(error);
    }

    /// <summary>What the window shows, bottom row first.</summary>
    internal unsafe Rgba32[] ReadWindow(int width, int height)
    {
        var shown = new Rgba32[width * height];
        if (Host.Window.Device is GlDevice { Gl: var gl })
        {
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, out shown[0]);
            return shown;
        }
        var surface = SDL3.SDL_GetWindowSurface(Host.Window.Handle);
        byte red, green, blue, alpha;
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                SDL3.SDL_ReadSurfacePixel(surface, x, height - 1 - y, &red, &green, &blue, &alpha);
                shown[y * width + x] = new(red, green, blue, alpha);
            }
        return shown;
    }

    internal void AssertNoErrors()
    {
        if (Host.Window.Device is GlDevice { Gl: var gl })
            Assert.Equal(GLEnum.NoError, gl.GetError());
    }

    public void Dispose()
    {
        Run(() => host_?.Dispose());
        work_.CompleteAdding();
        thread_.Join();
        Directory.Delete(folder_, recursive: true);
    }
}

[CollectionDefinition(nameof(OffscreenHost))]
public sealed class OffscreenHostCollection : ICollectionFixture<OffscreenHost>;
