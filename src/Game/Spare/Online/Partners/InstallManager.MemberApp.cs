using System.Globalization;

namespace Town;

// A second way: the maker's member app on the same device grants the bonus.
public partial class InstallManager
{
    public const int REQUEST_CODE = 11000;

    const int Success = 0, NotInstalled = -2;

    /// <summary>Until the member app's screen has gone.</summary>
    const int ClosingMillis = 1000;

    /// <summary>Asks the member app, and credits what it grants.</summary>
    /// <exception cref="IOException">It refused, or is not there.</exception>
    public bool LaunchBonusFlow()
    {
        var service = VeltaBase.GetInstance();
        service.SetReserveSaveEnable(false);
        try
        {
            if (VeltaClub.FinishActivity())
                JThread.Sleep(ClosingMillis);
            string?[] answer = VeltaPlugin.LaunchBonusFlow(IntentUtil.PackSendData(WriteSendData(null)), REQUEST_CODE);
            int response = int.Parse(answer[0]!, CultureInfo.InvariantCulture);
            if (response == NotInstalled)
                TellAboutMemberApp();
            if (answer[2] is { } packed)
                return Receive(new BonusItem(packed));
            return response == Success ? false : throw new IOException($"{response},{answer[1]}");
        }
        finally
        {
            service.Save();
            service.SetReserveSaveEnable(true);
        }
    }

    /// <summary>Opens the page from which the missing app can be had.</summary>
    static void TellAboutMemberApp()
    {
        if (VeltaClub.SITE_URL.Length == 0 || !Canvas.OpenBrowser(VeltaClub.SITE_URL))
            AppData.GetInstance().Push(SubForm.MakeDialog("通信に失敗しました", "了解", 0, "メッセージ", 12, false));
    }
}
