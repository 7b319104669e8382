/*
 * Builds log lines from a text, an exception or both and sends them to the running game's machine.
 * Info is the common path; Error goes through it and then calls the one listener. Write, Read and
 * Delete keep a separate log in PlayerPrefs under a single key, which does not depend on
 * Config.PRINT.
 */
namespace VeltaLibrary;

/// <summary>The developer's log. Written only while <see cref="Config.PRINT"/> is on.</summary>
public static partial class Log
{
    const string PREF_LOG = "@PREF_LOG";

    static LogListener? listener_;

    public static void SetListener(LogListener? listener) => listener_ = listener;

    public static string Info(string? text, Exception? t = null)
    {
        // Combined even when printing is off, because the text is also the return value and Error
        // passes it to the listener.
        string? combined = GetThrowableLog(text, t);
        if (Config.PRINT)
        {
            if (combined != null)
                DebugLog(combined);
            DebugLog(t);
        }
        return combined ?? "";
    }

    public static string Info(Exception? t)
    {
        DebugLog(t);
        return "";
    }

    public static void Println(string? text) => Info(text);
    public static void Print(string? text) => Info(text);

    /// <summary>As <see cref="Info(string, Exception)"/>; the listener hears of it whether the log is on or not.</summary>
    public static string Error(string? text, Exception? t = null)
    {
        string combined = Info(text, t);
        listener_?.OnRecvLog(combined);
        return combined;
    }

    public static string Error(Exception? t)
    {
        // The listener gets the full exception text, but the caller gets an empty string, unlike
        // the overload with a text.
        Info(t);
        listener_?.OnRecvLog(t?.ToString() ?? "");
        return "";
    }

    public static string? GetThrowableLog(string? text, Exception? t) =>
        t == null ? text : text == null ? GetThrowableName(t) : $"{GetThrowableName(t)}:{text}";

    /// <summary>The class name without "Exception" and "Error" at its end.</summary>
    public static string GetThrowableName(Exception? t)
    {
        if (t == null)
            return "";
        string name = t.GetType().Name;
        // The endings are tried in this order, once each: "IOException" becomes "IO" and
        // "ParseErrorException" becomes "Parse". A name that is nothing but an ending stays whole,
        // so the result is not empty.
        foreach (string ending in (ReadOnlySpan<string>)["Exception", "Error"])
            if (name.Length > ending.Length && name.EndsWith(ending, StringComparison.Ordinal))
                name = name[..^ending.Length];
        return name;
    }

    public static void DebugLog(string text)
    {
        // Without a running game there is no machine to write to, and the line is dropped.
        if (GameHost.IsRunning)
            GameHost.Current.Machine.WriteLog(text);
    }

    public static void DebugLog(Exception? t)
    {
        if (Config.PRINT && t != null)
            DebugLog(t.ToString());
    }

    /// <summary>Adds a line to the log that outlives the run.</summary>
    public static void Write(string text)
    {
        // Reads the whole stored log and stores it again with the new line, so each call costs
        // more as the log grows, until Delete.
        PlayerPrefs.SetString(PREF_LOG, Read() + (text.EndsWith('\n') ? text : text + "\n"));
        PlayerPrefs.Save();
        Info(text);
    }

    public static string Read() => PlayerPrefs.GetString(PREF_LOG);

    public static void Delete()
    {
        PlayerPrefs.DeleteKey(PREF_LOG);
        PlayerPrefs.Save();
    }
}
