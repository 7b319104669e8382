namespace VeltaLibrary.Host;

/// <summary>
/// A vendor who pays units of its own currency for offers that the player takes and for videos watched to their end.
/// All events come on the UI thread.
/// </summary>
public interface IOfferService
{
    /// <summary>The answer to a request: the placement, and whether it has content.</summary>
    event Action<string, bool>? Requested;

    /// <summary>The player has closed what was shown.</summary>
    event Action? Dismissed;

    /// <summary>The answer to <see cref="AskBalance"/>.</summary>
    event Action<int>? BalanceReceived;

    /// <summary>Units have been taken from the player's account there.</summary>
    event Action<int>? Spent;

    bool IsConnected { get; }

    /// <summary>The vendor's own messages can be pushed to the player.</summary>
    bool HasPushKey { get; }

    void Connect(string key);
    void Request(string placement);
    void Show(string placement);
    void AskBalance();
    void Spend(int units);
    void SetPushToken(string token);

    /// <summary>The player has done what an advertiser pays for.</summary>
    void ReportAction(string id);
}
