namespace Town;

/// <summary>An advertisement between the title and the town, where a vendor has one. Who has just begun, or holds a pass, sees none.</summary>
static class StartAdvertisement
{
    const int FirstSeconds = 10;

    /// <summary>For the title's loader: comes back when the player has closed it.</summary>
    public static void Show(AppData game)
    {
        if (DeviceServices.Advertising == null || game.IsEnabledGoldPass() || game.GetPlayTimeSecond() < FirstSeconds)
            return;
        var advertisement = new InterstitialAd();
        try
        {
            advertisement.SetEnabledCountDown(false);
            advertisement.SetAdUnitId(Config.AD_UNIT_ID ?? "");
            if (advertisement.Load() && advertisement.GetState() != InterstitialAd.State.Error)
                advertisement.Show();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no advertisement", e);
        }
        finally
        {
            advertisement.Dispose();
        }
    }
}
