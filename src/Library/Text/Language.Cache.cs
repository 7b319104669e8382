namespace VeltaLibrary;

// Texts are drawn in every frame: a result is kept as long as it is asked for. Console wording makes it depend on the input device.
public static partial class Language
{
    const int ExpirationFrames = 20;

    sealed class TranslateCache
    {
        public required string? Arguments;
        public required string Result;
        public int Frame;

        /// <summary>The same text with other arguments.</summary>
        public TranslateCache? Next;
    }

    static readonly Dictionary<string, TranslateCache> translateCacheTable_ = [];
    static readonly Lock lock_ = new();

    /// <summary>The device to which the results belong.</summary>
    static Canvas.InputDevices cachedDevice_;

    static string? GetTranslateCache(string source, string? arguments)
    {
        lock (lock_)
        {
            if (cachedDevice_ != Canvas.lastInputDevice_ || !translateCacheTable_.TryGetValue(source, out var entry))
                return null;
            while (entry != null && entry.Arguments != arguments)
                entry = entry.Next;
            if (entry == null)
                return null;
            entry.Frame = IApplication.TotalFrames;
            return entry.Result;
        }
    }

    static void SetTranslateCache(string source, string? arguments, string result)
    {
        lock (lock_)
        {
            if (cachedDevice_ != Canvas.lastInputDevice_)
                translateCacheTable_.Clear();
            cachedDevice_ = Canvas.lastInputDevice_;
            translateCacheTable_.TryGetValue(source, out var others);
            translateCacheTable_[source] = new() { Arguments = arguments, Result = result, Frame = IApplication.TotalFrames, Next = others };
        }
    }

    /// <summary>Forgets results that no frame has asked for lately. Runs after every update.</summary>
    public static void RemoveExpiredTranslateCache(object? sender, EventArgs e)
    {
        int oldest = IApplication.TotalFrames - ExpirationFrames;
        lock (lock_)
            foreach (var (source, first) in translateCacheTable_)
            {
                var kept = first;
                while (kept != null && kept.Frame <= oldest)
                    kept = kept.Next;
                if (kept == null)
                    translateCacheTable_.Remove(source);
                else if (kept != first)
                    translateCacheTable_[source] = kept;
                for (; kept != null; kept = kept.Next)
                    while (kept.Next is { } next && next.Frame <= oldest)
                        kept.Next = next.Next;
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
