namespace VeltaLibrary;

/// <summary>
/// A copy of the player's saves on a server, renewed by itself every few days. When that fails, the pauses between the attempts grow. The
/// schedule is kept with the small settings, so a copy that is due is still due after a restart.
/// </summary>
public abstract partial class VeltaBase
{
    /// <summary>What is to be kept; null when there is nothing at the moment. Called on a worker.</summary>
    public delegate byte[]? BackupDelegate();

    const string BACKUP_AUTO_PREF = "BACKUP_AUTO";
    const string BACKUP_INTERVAL_PREF = "BACKUP_INTERVAL";
    const string BACKUP_LASTTIME_PREF = "BACKUP_LASTTIME";
    const string BACKUP_RESERVE_PREF = "BACKUP_RESERVE";
    const string BACKUP_LASTDATE_PREF = "BACKUP_LASTDATE";

    const long ShortestInterval = 3 * MillisPerDay;
    const long IntervalSpread = 4 * MillisPerDay;
    const int PauseAfterSuccess = 180_000;
    const int PauseWithoutData = 30_000;

    /// <summary>The product whose saves are known under the second user id.</summary>
    const int NetUserProduct = 85;

    static readonly int[] pausesAfterFailure_ = [300_000, 600_000, 1_800_000, 3_600_000];

    long autoBackupInterval_;
    BackupDelegate? backupMethod_;
    int failedBackupCount_;
    int lastBackupCheck_;

    /// <summary>Sleeps out its pause before it ends: no other attempt begins meanwhile.</summary>
    volatile JThread? thBackupThread_;

    static int ClockSeconds => (int)(ClockTime.GetTime() / 1000);

    public bool IsAutoBackup
    {
        get => PlayerPrefs.GetInt(BACKUP_AUTO_PREF, 1) == 1;
        set
        {
            PlayerPrefs.SetInt(BACKUP_AUTO_PREF, value ? 1 : 0);
            PlayerPrefs.Save();
        }
    }

    /// <summary>A copy every three to seven days.</summary>
    public void SetBackupMethod(BackupDelegate method) =>
        SetBackupMethod(method, (uint)new JRandom(JSystem.CurrentTimeMillis()).NextInt() % IntervalSpread + ShortestInterval);

    /// <param name="interval">Milliseconds; 0 for copies on demand only.</param>
    public void SetBackupMethod(BackupDelegate method, long interval)
    {
        (backupMethod_, autoBackupInterval_) = (method, interval);
        if (interval <= 0 || PlayerPrefs.HasKey(BACKUP_INTERVAL_PREF))
            return;
        PlayerPrefs.SetInt(BACKUP_INTERVAL_PREF, (int)(interval / 1000));
        PlayerPrefs.Save();
    }

    /// <summary>Begins a copy when one is due. Runs in every frame.</summary>
    public void UpdateBackupReserve()
    {
        if (OfflineMode || !start_ || backupMethod_ == null || thBackupThread_ is not null || ClockSeconds is var now && now == lastBackupCheck_)
            return;
        lastBackupCheck_ = now;
        if (autoBackupInterval_ > 0 && IsAutoBackup)
            CheckInterval(now);
        if (PlayerPrefs.GetInt(BACKUP_RESERVE_PREF) != 1)
            return;
        thBackupThread_ = new JThread(() =>
        {
            try
            {
                JThread.Sleep(TryBackup());
            }
            finally
            {
                thBackupThread_ = null;
            }
        });
        thBackupThread_.Start();
    }

    internal void CheckInterval(int now)
    {
        int elapsed = now - PlayerPrefs.GetInt(BACKUP_LASTTIME_PREF, int.MaxValue);
        if (elapsed < 0)
        {
            // The first time, or the clock was set back.
            PlayerPrefs.SetInt(BACKUP_LASTTIME_PREF, now);
        }
        else if (elapsed > PlayerPrefs.GetInt(BACKUP_INTERVAL_PREF, (int)(autoBackupInterval_ / 1000)))
        {
            PlayerPrefs.SetInt(BACKUP_RESERVE_PREF, 1);
            PlayerPrefs.SetInt(BACKUP_LASTTIME_PREF, now);
            PlayerPrefs.DeleteKey(BACKUP_INTERVAL_PREF);
        }
        PlayerPrefs.Save();
    }

    /// <summary>One attempt.</summary>
    /// <returns>The pause in milliseconds before the next one.</returns>
    internal int TryBackup()
    {
        UiThread.Run(static () => PlayerPrefs.DeleteKey(BACKUP_RESERVE_PREF));
        try
        {
            if (BackupUpload())
            {
                failedBackupCount_ = 0;
                return PauseAfterSuccess;
            }
            BackupUploadReserve();
            return PauseWithoutData;
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("no backup: " + e.Message);
            BackupUploadReserve();
            return pausesAfterFailure_[Math.Min(failedBackupCount_++, pausesAfterFailure_.Length - 1)];
        }
    }

    /// <summary>Sends a copy now. False when there is nothing to send.</summary>
    public bool BackupUpload()
    {
        byte[]? data;
        try
        {
            data = backupMethod_?.Invoke();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("nothing to back up", e);
            return false;
        }
        if (data == null)
            return false;
        ConnectSaveSet(data);
        UiThread.Run(static () =>
        {
            PlayerPrefs.SetInt(BACKUP_LASTDATE_PREF, ClockSeconds);
            PlayerPrefs.SetInt(BACKUP_LASTTIME_PREF, ClockSeconds);
            PlayerPrefs.DeleteKey(BACKUP_RESERVE_PREF);
            PlayerPrefs.Save();
        });
        Save();
        return true;
    }

    /// <summary>A copy is due from now on.</summary>
    public void BackupUploadReserve() => UiThread.Run(static () =>
    {
        PlayerPrefs.SetInt(BACKUP_RESERVE_PREF, 1);
        PlayerPrefs.Save();
    });

    /// <summary>When the last copy arrived, in milliseconds; 0 for never.</summary>
    public long GetLastBackupTime() => UiThread.Run(static () => PlayerPrefs.GetInt(BACKUP_LASTDATE_PREF)) * 1000L;

    /// <summary>The server that keeps this player's copies; empty for the usual one.</summary>
    public string ConnectSaveServer() =>
        StringUtil.DecodeUtf8(Connect(Config.HOST_SAVE + "cgi/server.php" + MakeQuery("pid", Config.PID) + MakeQuery("userid", userId_))).Trim();

    public void ConnectSaveSet(byte[] data)
    {
        byte[] packed = Compress(data, true)!;
        // An answer alone must not lead the saves to a stranger.
        string server = ConnectSaveServer(), host = Config.SAVE_HOSTS.Contains(server) ? $"https://{server}/" : Config.HOST_SAVE;
        Connect(host + "cgi/savedata.php" + MakeQuery("mode", "set") + MakeQuery("pkg", VeltaPlugin.GetPackageName())
            + MakeQuery("userid", Config.PID == NetUserProduct ? netUserId_ : userId_), packed);
    }

    static ReadOnlySpan<byte> PackedMark => "ZIP"u8;

    /// <summary>Packs data for the way. What does not become shorter, or does not unpack to the same, stays as it is.</summary>
    [return: NotNullIfNotNull(nameof(data))]
    public static byte[]? Compress(byte[]? data, bool verify)
    {
        if (data is not { Length: > 0 })
            return data;
        try
        {
            byte[] packed = Compressor.Compress(data)!;
            return packed.Length >= data.Length || verify && !data.AsSpan().SequenceEqual(Compressor.Expand(packed)) ? data : [.. PackedMark, .. packed];
        }
        catch (Exception e)
        {
            Log.Info("not packed", e);
            return data;
        }
    }

    /// <summary>What <see cref="Compress"/> has packed; all else as it is.</summary>
    [return: NotNullIfNotNull(nameof(data))]
    public static byte[]? Expand(byte[]? data) =>
        data?.Length > PackedMark.Length && data.AsSpan().StartsWith(PackedMark) ? Compressor.Expand(data[PackedMark.Length..]) ?? [] : data;
}
