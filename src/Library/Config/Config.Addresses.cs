/*
 * Builds the server and page addresses once the product, build type and hosts are known. Init
 * reads those static fields and overwrites the URL fields, so they must be set before it runs, and
 * a later change to them shows only after another call.
 */
namespace VeltaLibrary;

public partial class Config
{
    /// <summary>Derives the addresses of the servers and pages from the hosts and the product id.</summary>
    public static void Init(string? sourceUrl)
    {
        string address = sourceUrl ?? "";
        // For these three types the address is built from the portal host, and the caller's
        // sourceUrl is ignored.
        if (APPLI_TYPE is APPLITYPE_ANDROID or APPLITYPE_IPHONE or APPLITYPE_STEAM)
            address = $"{HOST_PORTAL}{PACKAGE_PATH}/gm{PID}/{APPLI_NAME}.jar";
        // Keeps everything through the last slash; with no slash, LastIndexOf gives -1 and the
        // folder is empty.
        string folder = address[..(address.LastIndexOf('/') + 1)];
        int rootEnd = folder.Length > 7 ? folder.IndexOf('/', 7) : -1;
        string root = (rootEnd < 0 ? folder.TrimEnd('/') : folder[..rootEnd]) + "/";
        // On Android the scripts lie beside the package; for other types they are in cgi, two
        // folders up.
        string scripts = APPLI_TYPE == APPLITYPE_ANDROID ? folder : folder + "../../cgi/";

        URL_RANKING = $"{scripts}ranking.php?{CGI_COMMON_QUERY}&pid={PID}";
        URL_REGIST_SCORE = $"{scripts}regist_score.php?{CGI_COMMON_QUERY}&pid={PID}";
        URL_GET_SCORE = $"{scripts}get_score.php?{CGI_COMMON_QUERY}&pid={PID}";
        URL_DATA = folder + "903/";
        URL_SITE = $"{root}?{CGI_COMMON_QUERY}&from=gm{PID}";
        URL_SP = $"{folder}save.php?{CGI_COMMON_QUERY}&pid={PID}";
        URL_PACKAGE = address;
        URL_PHP = folder + "php/";

        // Replaces the general URL_SITE set above; types without a case keep it.
        switch (APPLI_TYPE)
        {
            case APPLITYPE_ANDROID:
                string channel = BUILD_TYPE switch { BUILDTYPE_AMAZON => "amazon/", BUILDTYPE_AU => "au/", _ => "" };
                URL_SITE = $"{HOST_PORTAL}android/{channel}{(Language.JapanesePackage() ? "" : "en/")}?pid={PID}&from=vo50";
                break;
            case APPLITYPE_IPHONE:
                URL_SITE = $"{HOST_PORTAL}iphone/{(Language.JapanesePackage() ? "" : "en/")}?pid={PID}&from=vo50";
                break;
            case APPLITYPE_STEAM:
                URL_SITE = PAGE_DESKTOP_STORE;
                break;
        }
        URL_REVIEW = $"{HOST_APP_PORTAL}?gid={PID}&action=write-review";

        string account = DEBUG ? HOST_ACCOUNT_DEV : HOST_ACCOUNT;
        VELTA_ACOUNT_SERVER = account + "web/";
        NUMB_SERVER = account + "ncmb/";
        VELTA_NOTIFICATION_SERVER = (DEBUG ? HOST_SERVICE_DEV : HOST_NOTIFICATION) + "android/notification/cgi/";

        // These switches are only turned on here; other builds keep the values they had.
        if (BUILD_TYPE == BUILDTYPE_HATCH)
            GUI_INPUTPANEL = GUI_DIALOG = FORM_LANGUAGESELECT = true;
        if (IsConsole())
            SCREEN_ROTATION = false;
    }
}
