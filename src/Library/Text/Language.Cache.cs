namespace VeltaLibrary;

// Texts are drawn in every frame: a result is kept as long as it is asked for. Console wording makes it depend on the input device.
public static partial class Language
{
    const int ExpirationFrames = 20;

    sealed class TranslateCache
    {
        public required string Result;
        public int Frame;
    }

    /// <summary>In so many words: the usual comparison of such keys isn't precompiled, and texts are asked for thousands of times in a second.</summary>
    sealed class KeyComparer : IEqualityComparer<(string Source, string? Arguments, Canvas.InputDevices Device)>
    {
        public bool Equals((string Source, string? Arguments, Canvas.InputDevices Device) a, (string Source, string? Arguments, Canvas.InputDevices Device) b) =>
            a.Device == b.Device && a.Source == b.Source && a.Arguments == b.Arguments;

        public int GetHashCode((string Source, string? Arguments, Canvas.InputDevices Device) key) =>
            key.Source.GetHashCode() * 31 + (key.Arguments?.GetHashCode() ?? 0);
    }

    static readonly Dictionary<(string Source, string? Arguments, Canvas.InputDevices Device), TranslateCache> translateCacheTable_ = new(new KeyComparer());
    static readonly List<(string, string?, Canvas.InputDevices)> expired_ = [];
    static readonly Lock lock_ = new();

    static string? GetTranslateCache(string source, string? arguments)
    {
        lock (lock_)
        {
            if (!translateCacheTable_.TryGetValue((source, arguments, Canvas.lastInputDevice_), out var entry))
                return null;
            entry.Frame = IApplication.TotalFrames;
            return entry.Result;
        }
    }

    static void SetTranslateCache(string source, string? arguments, string result)
    {
        lock (lock_)
            translateCacheTable_[(source, arguments, Canvas.lastInputDevice_)] = new TranslateCache { Result = result, Frame = IApplication.TotalFrames };
    }

    /// <summary>Forgets results that no frame has asked for lately. Runs after every update.</summary>
    public static void RemoveExpiredTranslateCache(object? sender, EventArgs e)
    {
        var now = IApplication.TotalFrames;
        lock (lock_)
        {
            foreach (var (key, entry) in translateCacheTable_)
                if (now - entry.Frame >= ExpirationFrames)
                    expired_.Add(key);
            foreach (var key in expired_)
                translateCacheTable_.Remove(key);
            expired_.Clear();
        }
    }

    static void ClearTranslateCache()
    {
        lock (lock_)
            translateCacheTable_.Clear();
    }

    /// <summary>To be called after every change of language.</summary>
    public static void ClearCache()
    {
        ClearTranslateCache();
        LanguageConfig.ClearCache();
    }
}
