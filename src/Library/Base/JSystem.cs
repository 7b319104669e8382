namespace VeltaLibrary;

/// <summary>The clock, array copies and the end of the process.</summary>
public static class JSystem
{
    /// <summary>Copies a range of elements; ranges of one array may overlap. Checks everything before it copies anything.</summary>
    public static void Arraycopy(Array src, int src_position, Array dst, int dst_position, int length)
    {
        ArgumentNullException.ThrowIfNull(src);
        ArgumentNullException.ThrowIfNull(dst);
        ArgumentOutOfRangeException.ThrowIfNegative(src_position);
        ArgumentOutOfRangeException.ThrowIfNegative(dst_position);
        ArgumentOutOfRangeException.ThrowIfNegative(length);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(length, src.Length - src_position);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(length, dst.Length - dst_position);
        if (src.GetType() != dst.GetType())
            throw new ArrayTypeMismatchException($"{src.GetType().Name} cannot be copied into {dst.GetType().Name}.");

        Array.Copy(src, src_position, dst, dst_position, length);
    }

    /// <summary>Milliseconds since the start of 1970, UTC, by the device's clock.</summary>
    public static long CurrentTimeMillis() =>
        GameHost.IsRunning
            ? GameHost.Current.Clock.UtcMilliseconds
            : (DateTime.UtcNow.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;

    public static void Exit(int status) => JRuntime.GetRuntime().Exit(status);

    public static void Gc() => JRuntime.GetRuntime().Gc();

    /// <summary>The device's model for "microedition.platform" and "Platform", null for any other key.</summary>
    public static string? GetProperty(string key) =>
        key is "microedition.platform" or "Platform"
            ? GameHost.IsRunning ? GameHost.Current.Machine.Model : Environment.MachineName
            : null;
}
