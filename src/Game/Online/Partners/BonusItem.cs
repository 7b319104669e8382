namespace Town;

/// <summary>A bonus for trying one of the maker's other games, as the account server or the member app grants it.</summary>
public sealed class BonusItem
{
    readonly int gid;
    readonly int state;
    readonly int installDataGid;
    readonly long receivedTimeMillis;
    int bonusValue;

    public BonusItem(byte[] data)
    {
        using var stream = new ByteArrayInputStream(data);
        gid = StreamUtil.ReadInt(stream);
        bonusValue = StreamUtil.ReadInt(stream);
        receivedTimeMillis = StreamUtil.ReadLong(stream);
        state = StreamUtil.ReadInt(stream);
        installDataGid = StreamUtil.ReadInt(stream);
        GameAppliStates = InstallManager.ReadStates(stream);
    }

    /// <param name="packed">As the member app hands it over.</param>
    public BonusItem(string packed) : this(IntentUtil.UnpackReceivedData(packed)) { }

    public List<InstallManager.GameAppliState> GameAppliStates { get; }

    public int GetGid() => gid;

    /// <summary>Diamonds.</summary>
    public int GetBonusValue() => bonusValue;

    public long GetReceivedTimeMillis() => receivedTimeMillis;
    public int GetState() => state;

    /// <summary>The game that has earned it.</summary>
    public int GetInstallDataGid() => installDataGid;

    public void ClampBonusValue(int max) => bonusValue = Math.Min(bonusValue, max);
}
