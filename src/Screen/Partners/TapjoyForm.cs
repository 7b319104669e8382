namespace Town;

/// <summary>
/// Offers and videos that a vendor pays for: waits while they are on the screen, and hands out as diamonds what the player has earned.
/// </summary>
public sealed partial class TapjoyForm : MyFormBase
{
    public const int FORMID_TAPJOY = 907;

    public const int TYPE_GET_TAP_JOY = 0;
    public const int TYPE_OFFERWALL = 1;
    public const int TYPE_MOVIEAD = 2;
    public const int TYPE_FREEMOVIE = 3;
    public const int TYPE_CURRENCYSALE = 4;

    /// <summary>The report has told everything; until then a tap only skips to its end.</summary>
    const int MAKET_ITEM_GET_END_FRAME2 = 50;

    const int SE_GET = 7;

    readonly int type;
    readonly string text;
    readonly MyTapjoy tapjoy = MyTapjoy.GetInstance();
    int balance;
    int frame;

    public TapjoyForm(int type) : this(type, "") { }

    /// <param name="text">What a sale is about.</param>
    TapjoyForm(int type, string text) : base(FORMID_TAPJOY) => (this.type, this.text) = (type, text);

    bool IsReport => type is TYPE_GET_TAP_JOY or TYPE_CURRENCYSALE;

    /// <summary>Hands out what has been earned, if there is anything.</summary>
    /// <returns>Whether the report is open now.</returns>
    public static bool AcquireBalance() => DeviceServices.Offers != null && MyTapjoy.GetInstance().balance > 0 && Open(new(TYPE_GET_TAP_JOY));

    public static void ShowOfferwall() => Open(new(TYPE_OFFERWALL));
    public static void ShowMovieAd() => Open(new(TYPE_MOVIEAD));
    public static void ShowFreeMovie() => Open(new(TYPE_FREEMOVIE));

    /// <param name="value">A notification: what follows its first "_" is told to the player.</param>
    public static void ShowCurrencySale(string value) => Open(new(TYPE_CURRENCYSALE, value.Split('_') is [_, var about, ..] ? about : ""));

    public override bool Init()
    {
        base.Init();
        SetSoftLabel("", "", null, null);
        frame = 0;
        balance = tapjoy.balance;
        switch (type)
        {
            case TYPE_GET_TAP_JOY when balance <= 0:
                Pop();
                break;
            case TYPE_OFFERWALL:
                tapjoy.ShowOffers();
                break;
            case TYPE_MOVIEAD:
                tapjoy.ShowMovie();
                break;
            case TYPE_FREEMOVIE:
                tapjoy.ShowFreeMovie();
                break;
        }
        return true;
    }

    public override bool Update()
    {
        base.Update();
        if (IsReport)
            UpdateReport();
        else
            WaitForVendor();
        return true;
    }

    /// <summary>Leads a report on, and gives up waiting.</summary>
    public override bool ProcessBackKey()
    {
        if (IsReport)
            canvas_.KeyClick(Canvas.KEY_SELECT);
        else
            Pop();
        return true;
    }

    public override bool CheckMainWindow() => false;
    public override string ToString() => "TapjoyForm";

    static bool Open(TapjoyForm form)
    {
        var forms = FormManager.GetInstance();
        for (int i = forms.GetFormsNum() - 1; i >= 0; i--)
            if (forms.GetForm(i) is TapjoyForm other && other.type == form.type)
                return false;
        forms.Push(form);
        return true;
    }

    void WaitForVendor()
    {
        switch (tapjoy.offerState)
        {
            case Tapjoy.OfferState.None:
                Pop();
                break;
            case Tapjoy.OfferState.Failed:
                Pop();
                apdat_.Push(SubForm.MakeDialog(LT("通信に失敗しました"), "了解", 0, "メッセージ", 12, false));
                break;
        }
    }

    void UpdateReport()
    {
        if (frame == 0)
            apdat_.PlaySe(SE_GET);
        frame = (frame + 1) % int.MaxValue;
        if (!canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (frame < MAKET_ITEM_GET_END_FRAME2)
        {
            frame = MAKET_ITEM_GET_END_FRAME2;
            return;
        }
        Pop();
        if (type == TYPE_CURRENCYSALE)
            ShowOfferwall();
        else
            HandOut();
    }

    /// <summary>First the diamonds are saved, then the balance goes down: a failure between the two costs the player nothing.</summary>
    void HandOut()
    {
        apdat_.AddCoin(balance, MyCoin.LOGTYPE_TAPJOY, null);
        SavedGame.Keep(apdat_);
        tapjoy.SubBalance(balance);
    }
}
