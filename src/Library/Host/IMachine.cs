namespace VeltaLibrary.Host;

/// <summary>Time as the game sees it; tests and scripts can set and step it.</summary>
public interface IHostClock
{
    /// <summary>Milliseconds since the start of 1970, UTC.</summary>
    long UtcMilliseconds { get; }

    /// <summary>Ticks that only ever grow.</summary>
    long MonotonicTicks { get; }
    long MonotonicFrequency { get; }

    /// <summary>Time stands still within a frame, so that a run can be repeated: whatever began in it ends in it.</summary>
    bool IsStepped { get; }

    /// <summary>Start value for random numbers: differs at each run unless a test has set it.</summary>
    int NextSeed();
}

/// <summary>Small named values kept beside the saves. Written through at once, never half.</summary>
public interface ISettingsStore
{
    string? GetString(string key);
    void SetString(string key, string value);
    void Delete(string key);
    void DeleteAll();
}

/// <summary>Facts about the machine, and what it does for the game outside the window.</summary>
public interface IMachine
{
    /// <summary>Folder for saves; exists and can be written.</summary>
    string DataFolder { get; }

    /// <summary>Folder with the game's built content; read only.</summary>
    string ContentFolder { get; }

    /// <summary>"ja-JP", "en-GB" …</summary>
    string Locale { get; }

    /// <summary>"Asia/Tokyo" …</summary>
    string TimeZone { get; }

    /// <summary>The server that the player has named for this run; null for none.</summary>
    string? ServerAddress { get; }

    /// <summary>The player develops the game: overlays and faster time are within reach.</summary>
    bool IsDeveloper { get; }

    /// <summary>The input of this run is being recorded, or comes from a recording.</summary>
    bool IsInputRecorded { get; }

    /// <summary>How far that zone is east of UTC without daylight saving time, for zones that have names of the system's own ("Tokyo Standard Time").</summary>
    TimeSpan UtcOffset { get; }

    /// <summary>Its kind. Not its own name, which may be its owner's: reports to the support tell this.</summary>
    string Model { get; }
    string SystemName { get; }
    int ProcessorCount { get; }
    int MemoryMegabytes { get; }

    /// <summary>Percent; 0 for a machine without one.</summary>
    (int Level, bool IsCharging) Battery { get; }

    /// <summary>Opens an http or https address in the player's browser; anything else is refused.</summary>
    bool OpenUrl(string url);

    /// <summary>Shows a folder in the player's file manager.</summary>
    bool ShowFolder(string path);

    /// <summary>Opens the player's mail program with a new mail.</summary>
    bool WriteMail(string subject, string text);

    /// <summary>A line for the developer's console.</summary>
    void WriteLog(string line);
}
