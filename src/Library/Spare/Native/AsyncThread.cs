namespace VeltaLibrary;

/// <summary>Long calls of the Android side. Without one there is no worker to wait for, and no result.</summary>
public static class AsyncThread
{
    public static string? CallStatic(object? androidClass, string methodName, params object?[] arguments) => null;
}
