using System.Text.RegularExpressions;

namespace Town;

// What notifications and the vendor of offers have for the player. Without them there is nothing.
public sealed partial class GameForm
{
    const int NotifyRhythm = 100, NotifyFrame = 40;
    const int EngagementFrame = 10, EngagementRank = 2;

    [GeneratedRegex("^movie_[a-zA-Z]+$")]
    private static partial Regex FreeMovie();

    /// <returns>Whether a window has opened that hands out what the player has earned.</returns>
    bool MeetPartners()
    {
        if (loopCounter_ % NotifyRhythm == NotifyFrame)
            UpdateNotifyValue();
        if (DeviceServices.Offers is not { } vendor)
            return false;
        if (loopCounter_ > EngagementFrame && apdat_.GetSaveI(AppData.SAVEI_CPE_COMPLETE) == 0 && apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK) > EngagementRank)
        {
            vendor.ReportAction(MyTapjoy.GetEngagementID());
            apdat_.SetSaveI(AppData.SAVEI_CPE_COMPLETE, 1);
            apdat_.SetAutoSave();
        }
        return TapjoyForm.AcquireBalance();
    }

    /// <summary>Acts on what came with the notifications that the player has followed.</summary>
    static void UpdateNotifyValue()
    {
        var notices = MyNotify.GetInstance();
        for (int i = notices.GetValuesNum() - 1; i >= 0; i--)
        {
            string value = notices.GetValue(i)!;
            notices.RemoveValues([i]);
            if (!WindowKinds.Exists(SubForm.TYPE_TAPJOY))
                continue;
            if (value.StartsWith("currencysale", StringComparison.Ordinal))
                TapjoyForm.ShowCurrencySale(value);
            else if (FreeMovie().IsMatch(value))
                TapjoyForm.ShowFreeMovie();
        }
    }
}
