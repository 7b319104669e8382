namespace Town;

// Whether a bonus may be taken, and taking it.
public partial class InstallManager
{
    const int SaveAttempts = 3;
    const int SavePause = 500;

    /// <summary>Whether midnight has passed since the last one.</summary>
    public bool EnableTodayBonus()
    {
        if (LAYOUT_ID != LAYOUT_TYPE_ONEDAY_ONCE || lastReceivedTimeMillis < 0)
            return false;
        if (lastReceivedTimeMillis == 0)
            return true;
        var next = JCalendar.GetInstance();
        next.SetTimeInMillis(lastReceivedTimeMillis);
        next.Set(next.Get(JCalendar.YEAR), next.Get(JCalendar.MONTH), next.Get(JCalendar.DATE) + 1, 0, 0, 0);
        next.Set(JCalendar.MILLISECOND, 0);
        return next.GetTimeInMillis() <= ClockTime.GetTime();
    }

    /// <summary>Each game brings one bonus.</summary>
    public bool EnableBonusItemData([NotNullWhen(true)] BonusItem? item) =>
        item != null && LAYOUT_ID == LAYOUT_TYPE_ONEDAY_ONCE && SearchInstallDataInfo(item.GetInstallDataGid()) == null;

    public InstallDataInfo? SearchInstallDataInfo(int gid) =>
        installList.FindIndex(info => info.gid == gid) is >= 0 and var place ? installList[place] : null;

    /// <summary>Credits a bonus that <see cref="EnableBonusItemData"/> accepts.</summary>
    /// <returns>False for one that was credited before.</returns>
    public bool Receive(BonusItem? item)
    {
        if (!EnableBonusItemData(item))
            return false;
        ibBonus = item;
        return ExecuteApplyBonus(item);
    }

    protected virtual bool ExecuteApplyBonus(BonusItem item)
    {
        item.ClampBonusValue(BONUS_MAX);
        Provisioning(item);
        return true;
    }

    /// <summary>Books the bonus as received, and saves.</summary>
    protected virtual void Provisioning(BonusItem? item)
    {
        if (item != null && item == ibBonus)
        {
            lastReceivedTimeMillis = Math.Max(lastReceivedTimeMillis, item.GetReceivedTimeMillis());
            if ((state, item.GetState()) is (STATE_RECEIVE, STATE_NONE) or (STATE_NONE, STATE_RECEIVE))
                state = item.GetState();
            installList.RemoveAll(info => info.gid == item.GetInstallDataGid());
            installList.Add(new(item.GetInstallDataGid(), item.GetReceivedTimeMillis()));
            gameAppliStateList = item.GameAppliStates;
            ibBonus = null;
        }
        SaveService();
    }

    /// <summary>Writes the service's record. When that fails, the next save writes it.</summary>
    static void SaveService()
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                VeltaBase.GetInstance().SaveAll();
                return;
            }
            catch (Exception e) when (e is not JThreadAbortException)
            {
                Log.Info("InstallManager: not saved", e);
                if (attempt == SaveAttempts)
                    return;
                JThread.Sleep(SavePause);
            }
        }
    }
}
