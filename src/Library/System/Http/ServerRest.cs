using System.Collections.Concurrent;

namespace VeltaLibrary;

/// <summary>
/// Servers that gave no answer rest for a minute: requests to them fail at once meanwhile. So a server that hangs costs the player one
/// wait, not one for each window.
/// </summary>
static class ServerRest
{
    const long RestMillis = 60_000;

    static readonly ConcurrentDictionary<string, long> silentSince_ = new();

    public static bool IsResting(string url) =>
        !silentSince_.IsEmpty && silentSince_.TryGetValue(ServerOf(url), out long since) && Environment.TickCount64 - since < RestMillis;

    public static void Note(string url, bool isAnswered)
    {
        if (!isAnswered)
            silentSince_[ServerOf(url)] = Environment.TickCount64;
        else if (!silentSince_.IsEmpty)
            silentSince_.TryRemove(ServerOf(url), out _);
    }

    internal static void Reset() => silentSince_.Clear();

    static string ServerOf(string url) => Uri.TryCreate(url, UriKind.Absolute, out var address) ? address.GetLeftPart(UriPartial.Authority) : "";
}
