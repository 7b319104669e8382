using VeltaLibrary.Host;

namespace Support;

/// <summary>A vendor of offers who answers at once. Anybody who takes an offer earns 30 units.</summary>
public sealed class OfferVendor : IOfferService
{
    public const int Pay = 30;

    int account_;

    public event Action<string, bool>? Requested;
    public event Action? Dismissed;
    public event Action<int>? BalanceReceived;
    public event Action<int>? Spent;

    public bool IsConnected { get; set; }
    public bool HasPushKey { get; set; }
    public bool HasContent { get; set; } = true;

    /// <summary>The answer that tells what was spent gets lost.</summary>
    public bool LosesAnswers { get; set; }

    public List<string> Shown { get; } = [];
    public List<string> Actions { get; } = [];

    public void Connect(string key) => IsConnected = true;

    public void Request(string placement) => Requested?.Invoke(placement, HasContent);
    public void Show(string placement) => Shown.Add(placement);
    public void AskBalance() => BalanceReceived?.Invoke(account_);

    public void Spend(int units)
    {
        if (LosesAnswers)
            return;
        account_ -= units;
        Spent?.Invoke(units);
    }

    public void SetPushToken(string token) { }
    public void ReportAction(string id) => Actions.Add(id);

    /// <summary>The player takes an offer and closes the screen.</summary>
    public void Earn()
    {
        account_ += Pay;
        Dismissed?.Invoke();
    }
}
