namespace Town;

/// <summary>Short steps that lead out of the window.</summary>
public partial class SubForm
{
    public static SubForm CreateScreenshot(bool isFromShop) => new(TYPE_SCREEN_SHOT) { bool1_ = isFromShop };
    public static SubForm MakeAppliVersionUp() => new(TYPE_APPLI_VERSION_UP);
    public static SubForm MakeReviewAnnounce() => new(TYPE_REVIEW_ANNOUNCE);
}
