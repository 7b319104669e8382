namespace Town;

/// <summary>The web page with the terms of use.</summary>
static class TermsPage
{
    /// <summary>Empty when neither the build nor a server has such a page.</summary>
    public static string Address
    {
        get
        {
            string language = Language.Japanese() ? "" : "en/", file = $"app_gm{Config.PID}_kiyaku.html";
            return MyConfig.PAGE_TERMS.Length > 0 ? MyConfig.PAGE_TERMS + language + file
                : Config.HOST_PORTAL.Length > 0 ? $"{Config.HOST_PORTAL}android/{language}policy/{file}"
                : "";
        }
    }
}
