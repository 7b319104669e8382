namespace Town;

/// <summary>
/// Offers and videos for which a vendor pays in its own currency. The units come into a balance that outlives the run, until the player has been
/// handed them as diamonds. Without a vendor nothing is ever ready.
/// </summary>
public class Tapjoy
{
    public const string PREFS_KEY = "_Tapjoy";

    public enum OfferState
    {
        None,

        /// <summary>Asked for.</summary>
        Start,
        Failed,

        /// <summary>On the screen.</summary>
        Disp,
    }

    protected static Tapjoy? instance;

    readonly IOfferService? vendor_;
    readonly string offerwallName, movieName, freeMovieName;

    /// <param name="key">The game's account at the vendor.</param>
    protected Tapjoy(string key, string offerwallName, string movieName, string freeMovieName)
    {
        (this.offerwallName, this.movieName, this.freeMovieName) = (offerwallName, movieName, freeMovieName);
        balance = PlayerPrefs.GetInt(PREFS_KEY);
        vendor_ = DeviceServices.Offers;
        if (vendor_ == null)
            return;
        vendor_.Requested += OnRequested;
        vendor_.Dismissed += OnDismissed;
        vendor_.BalanceReceived += OnBalance;
        vendor_.Spent += OnSpent;
        vendor_.Connect(key);
    }

    public OfferState offerState { get; private set; }

    /// <summary>Units that the player has still to be handed.</summary>
    public int balance { get; private set; }

    public void ShowOffers() => Request(offerwallName);
    public void ShowMovie() => Request(movieName);
    public void ShowFreeMovie() => Request(freeMovieName);

    /// <summary>Asks what the player has earned meanwhile.</summary>
    public void CallBalance() => DeviceServices.Tell(vendor_, static vendor => vendor.AskBalance());

    public void AddBalance(int units) => Keep(balance + units);
    public void SubBalance(int units) => Keep(Math.Max(0, balance - units));

    public void Quit()
    {
        if (vendor_ == null)
            return;
        vendor_.Requested -= OnRequested;
        vendor_.Dismissed -= OnDismissed;
        vendor_.BalanceReceived -= OnBalance;
        vendor_.Spent -= OnSpent;
    }

    void Request(string placement)
    {
        offerState = vendor_?.IsConnected == true ? OfferState.Start : OfferState.Failed;
        if (offerState == OfferState.Start)
            vendor_!.Request(placement);
    }

    void OnRequested(string placement, bool hasContent)
    {
        Log.Info($"[Tapjoy] {placement}: {(hasContent ? "content" : "no content")}");
        offerState = hasContent ? OfferState.Disp : OfferState.Failed;
        if (hasContent)
            vendor_!.Show(placement);
    }

    void OnDismissed()
    {
        offerState = OfferState.None;
        CallBalance();
    }

    void OnBalance(int units)
    {
        if (units > 0)
            vendor_!.Spend(units);
    }

    /// <summary>Only what the vendor has taken from its account is the player's here: nothing is paid twice.</summary>
    void OnSpent(int units) => AddBalance(units);

    void Keep(int units)
    {
        balance = units;
        PlayerPrefs.SetInt(PREFS_KEY, units);
        PlayerPrefs.Save();
    }
}
