namespace Town;

/// <summary>The game's places for offers and videos.</summary>
public sealed class MyTapjoy : Tapjoy
{
    public const int CONTENT_TYPE_OFFERWALL = 0;
    public const int CONTENT_TYPE_MOVIE = 1;
    public const string OFFEREALL_NAME = "GetFreeTicket";
    public const string MOVIEAD_NAME = "PlayAd";
    public const string FREEAD_NAME = "FreeAd";

    MyTapjoy() : base(MyConfig.OFFER_KEY, OFFEREALL_NAME, MOVIEAD_NAME, FREEAD_NAME) { }

    public static MyTapjoy GetInstance() => (MyTapjoy)(instance ??= new MyTapjoy());

    /// <summary>What an advertiser pays for: a town that has come some way.</summary>
    public static string GetEngagementID() => AppData.IsEnPackage() ? MyConfig.AND_CPE_ENGAGEMENT_ID_EN : MyConfig.AND_CPE_ENGAGEMENT_ID_JA;

    internal static void Reset() => instance = null;
}
