using System.Runtime;

namespace VeltaLibrary;

/// <summary>The running process.</summary>
public sealed class JRuntime
{
    static JRuntime? instance;

    JRuntime()
    {
    }

    public static JRuntime GetRuntime() => instance ??= new JRuntime();

    /// <summary>Ends the process at once, without any cleaning up.</summary>
    public void Exit(int status) => Environment.Exit(status);

    public long FreeMemory() => JavaPlugin.FreeMemory();

    public long TotalMemory() => JavaPlugin.TotalMemory();

    /// <summary>Collects the youngest generation only.</summary>
    public void Gc() => GC.Collect(0);

    /// <summary>Collects everything while the game goes on.</summary>
    public void GcAside() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    /// <summary>Collects everything, and gives the system back what is free: for a moment in which nobody plays.</summary>
    public void GcAll()
    {
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }
}
