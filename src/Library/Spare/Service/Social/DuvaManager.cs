namespace VeltaLibrary;

/// <summary>Leads to the maker's chat app and hands it what it shows about the player.</summary>
public abstract class DuvaManager
{
    public const int TYPE_CHAT = 0;
    public const int TYPE_RANKING = 1;

    protected static DuvaManager? instance_;

    readonly string country_ = JLocale.GetDefault().GetCountry();

    public static DuvaManager? GetInstance() => instance_;

    /// <summary>Whether players outside Japan may go there.</summary>
    public abstract bool IsGlobal();

    public abstract long[][] GetScoreList();

    public bool IsEnabled() => IsGlobal() || country_ == "JP";

    public byte[] WriteSendData(int type, long number)
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, Config.PID);
        StreamUtil.WriteLong(os, number);
        if (type == TYPE_RANKING)
        {
            long[][] scores = GetScoreList();
            StreamUtil.WriteInt(os, scores.Length);
            foreach (long[] row in scores)
            {
                StreamUtil.WriteInt(os, row.Length);
                foreach (long value in row)
                    StreamUtil.WriteLong(os, value);
            }
        }
        return os.ToByteArray();
    }

    /// <summary>Saves, then opens the app on one of its screens.</summary>
    /// <param name="number">The chat room or the ranking.</param>
    public void Open(int type, long number)
    {
        if (!IsEnabled())
            return;
        VeltaBase.GetInstance().SaveAll();
        try
        {
            VeltaPlugin.LaunchDuva(IntentUtil.PackSendData(WriteSendData(type, number)), type);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("DuvaManager: Open Duva failed.", e);
        }
    }
}
