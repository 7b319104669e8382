using System.Text.RegularExpressions;

namespace Town;

/// <summary>The device, its language and the build; the switch between the home town and the net town; the blur behind windows.</summary>
public sealed partial class AppData
{
    public bool reservedAllInit_;

    /// <summary>Steps of the blur behind a window; −1 asks for a fresh one.</summary>
    int blurFrame_ = -1;

    public static string GetCountry() => JLocale.GetDefault().GetCountry();
    public static bool IsJp() => GetCountry() == "JP";
    public bool IsPortrait() => GameView.GetInstance() is var view && view.GetGameWidth() < view.GetGameHeight();
    public bool IsLandscape() => !IsPortrait();

    public bool IsNarrow(int rate)
    {
        var view = GameView.GetInstance();
        return (view.height == 0 ? 0 : view.width * 100 / view.height) >= rate;
    }

    public static bool IsAmazon() => Config.BUILD_TYPE == Config.BUILDTYPE_AMAZON;
    public static bool IsEnPackage() => IApplication.GetCurrentApp()?.GetPackageName() is { } name
        && (name.EndsWith("EN", StringComparison.Ordinal) || name.EndsWith("en", StringComparison.Ordinal));

    public static bool IsLanguageEnglish() => Language.GetLanguageCode().Contains("en-", StringComparison.Ordinal);
    public static bool IsJA() => Language.GetLanguageCode() is "ja-JP" or "*Japanese";
    public static bool IsSC() => Language.GetLanguageCode() == "zh-CN";
    public static bool IsTW() => Language.GetLanguageCode() == "zh";
    public static bool IsJapaneseStyle() => JapaneseStyle().IsMatch(Language.GetLanguageCode());
    public static bool IsLanguageThird() => IsLanguageThird(Language.GetLanguageCode());

    internal static bool IsLanguageThird(string code) => code is not ("ja-JP" or "en-US") && !code.StartsWith('*');

    [GeneratedRegex("^(ja|zh|ko)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex JapaneseStyle();

    /// <summary>Whether the server's event schedule has come to that event.</summary>
    public bool CheckEventIdPassed(int eventid) =>
        GameNetwork.eventSchedleData is { eventId: not 0 } schedule && schedule.eventId >= eventid;

    /// <summary>Asks for the home town; the play form switches in its next update.</summary>
    public void SwitchToMainGame()
    {
        if (frmGame_ == null)
            return;
        EventGoals.BookOnLeaving();
        TownView.StartConnect();
        frmGame_.switchToMainGame_ = true;
    }

    public void SwitchToNetGame()
    {
        if (frmGame_ != null)
            frmGame_.switchToNetGame_ = true;
    }

    /// <summary>A fresh ledger and play form, for a game that is continued from the title.</summary>
    public void AllInit()
    {
        BalanceRecordManager.GetInstance().Init();
        frmGame_ = ScreenFactory.Current?.CreateTownView();
        reservedAllInit_ = false;
    }

    /// <summary>Blurs the town for exactly the first update of a window, long enough to take its background.</summary>
    public void UpdateMainBlur()
    {
        if (frmGame_ == null)
            return;
        if (blurFrame_ == -1)
        {
            blurFrame_ = 0;
            TownView.Blur = true;
        }
        if (blurFrame_ >= 0 && blurFrame_++ >= 1)
            TownView.Blur = false;
    }

    public bool CheckMainBlurDraw() => blurFrame_ is 0 or 1;

    public void FinishMainBlur()
    {
        if (frmGame_ == null)
            return;
        TownView.Blur = false;
        blurFrame_ = -1;
    }
}
