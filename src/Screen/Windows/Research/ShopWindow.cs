namespace Town;

/// <summary>The town's shop: research, buildings, items and more, in groups below each other.</summary>
[WindowKindOf(SubForm.TYPE_INDUSTRY_SELECT)]
public sealed partial class ShopWindow : WindowKind
{
    const int EventFirstShop = 56;
    const int NoticeFrame = 2, AnnounceFrame = 6, MostAnnounced = 3;

    readonly List<ShopData> announced_ = [];
    List<ShopData>[] groups_ = [];
    SubForm? child_;
    int frame_;

    /// <summary>The shop has just been opened: its assistant says that diamonds can be earned, too.</summary>
    bool tellsOfOffers_;

    OfferBox? Selected => (uint)Form.select_ < (uint)boxes_.Count ? boxes_[Form.select_].Box : null;

    public override void Init()
    {
        (frame_, child_) = (0, null);
        Form.select_ = -1;
        announced_.Clear();
        if (GameForm.IsNetMode())
        {
            Form.PopAtOnce();
            return;
        }
        List();
        tellsOfOffers_ = OfferNoticeWindow.IsDue(Game);
        // Who comes to the shop late is told of the latest offers only.
        announced_.AddRange(groups_.SelectMany(static group => group).Where(static offer => offer.isNew && offer.Check(ShopData.FLAG_ANNOUNCE))
            .OrderBy(static offer => offer.id).TakeLast(MostAnnounced));
        if (Game.GetSaveI(AppData.SAVEI_TOWN_RANK) > 1)
            Game.FirstExecuteEvent(EventFirstShop, false, -1, -1);
    }

    void List()
    {
        groups_ = ShopOffers.List();
        PlaceBoxes();
    }

    public override void Update()
    {
        frame_++;
        if (child_ is { } closed)
        {
            child_ = null;
            // What was offered once is gone now, and the view begins anew without the marks of what has been seen.
            if (closed.result_ == 1)
                Game.DeleteNew(Data.shopData);
            List();
        }
        else if (view_ != (View.GetGameWidth(), View.GetGameHeight()))
        {
            PlaceBoxes();
        }
        Form.scrollList_!.Update(false);
        if (frame_ == NoticeFrame && tellsOfOffers_)
        {
            Form.Push(new SubForm(SubForm.TYPE_SHOP_TAPJOY_ANNOUNCE));
            return;
        }
        if (frame_ >= AnnounceFrame && announced_.Count > 0)
        {
            Announce();
            return;
        }
        MoveSelection();
        if (Keys.CheckKeyPulse(Canvas.KEY_SELECT) && Selected is { } chosen)
            Open(chosen.Offer);
        else if (Game.IsPushSoftLabel(AppData.SOFT_HISTORY))
            Form.Push(SubForm.MakeCoinHistory(0));
        else if (Game.IsPushSoftLabel(AppData.SOFT_SUPPORT))
            Game.Push(new SpForm());
    }

    void Announce()
    {
        foreach (var offer in announced_)
        {
            offer.deleteNew_ = true;
            Form.Push(SubForm.MakeShopAnnounce(offer));
        }
        announced_.Clear();
    }

    void Open(ShopData offer)
    {
        switch (ShopOffers.WindowOf(offer))
        {
            case SubForm.TYPE_INDUSTRY_SELECT_DETAIL:
                child_ = SubForm.MakeIndustrySelectDetail(groups_[offer.group], groups_[offer.group].IndexOf(offer));
                break;
            case SubForm.TYPE_BUY_INDUSTRY:
                child_ = SubForm.MakeBuyIndustry(offer);
                break;
            case SubForm.TYPE_TAPJOY:
                child_ = SubForm.MakeTapjoy(MyTapjoy.CONTENT_TYPE_OFFERWALL);
                break;
            case SubForm.TYPE_SCREEN_SHOT:
                Form.Push(SubForm.CreateScreenshot(true));
                return;
            default:
                Log.Info("no shop data " + offer.name);
                return;
        }
        Form.Push(child_);
    }
}
