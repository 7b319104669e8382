namespace VeltaLibrary.Host;

/// <summary>Messages that a device shows while the game is closed, and the address under which others reach it.</summary>
public interface INotificationService
{
    /// <param name="time">Milliseconds since the start of 1970.</param>
    /// <param name="options">Each an "@", a name, a blank and a value.</param>
    void Schedule(long time, string text, string options);

    /// <param name="shown">Those that the player can see already.</param>
    /// <param name="waiting">Those whose time has not come.</param>
    void Cancel(bool shown, bool waiting);

    bool IsInBackground { set; }

    /// <summary>How much the player wants to hear.</summary>
    int Filter { get; set; }

    /// <summary>What others write to; null while there is none.</summary>
    string? Token { get; set; }

    /// <summary>What came with the notifications that opened the game, until it has been removed.</summary>
    string[]? Payloads { get; }
    void RemovePayloads();
}

/// <summary>Tells the game the address under which pushed messages reach this device.</summary>
public interface IPushClient
{
    /// <summary>0 when it can be used.</summary>
    int CheckStatus();

    event Action<string>? TokenReceived;
}
