using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;
using Desktop;

namespace Desktop.Tests;

/// <summary>The real host without a display. Its graphics belong to one thread, on which the tests run their work.</summary>
public sealed class OffscreenHost : IDisposable
{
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
            host_ = new(Options.Parse(["--offscreen", "--size", "64x48", "--data", folder_]));
            VeltaLibrary.Host.GameHost.Current = host_;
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
