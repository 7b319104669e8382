namespace VeltaLibrary;

/// <summary>The maker's program for members.</summary>
public static class VeltaClub
{
    public const string APP_NAME = "ベルタクラブ";

    public static string PACKAGE_NAME => Config.MEMBER_PACKAGE;
    public static string CLASS_NAME => PACKAGE_NAME + ".Main";
    public static string DUVA_CLASS_NAME => PACKAGE_NAME + ".DuvaMain";

    /// <summary>The page that tells about it; empty without the maker's portal.</summary>
    public static string SITE_URL =>
        Config.HOST_PORTAL.Length == 0 ? "" : $"{Config.HOST_PORTAL}android/veltaclub/{(Language.Japanese() ? "guide" : "guide_en")}.html";

    public static bool FinishActivity() => VeltaPlugin.CloseVeltaClub();
}
