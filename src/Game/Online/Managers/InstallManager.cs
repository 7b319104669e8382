namespace Town;

/// <summary>Bonuses for trying the maker's other games. What was received rides in the service's record.</summary>
public partial class InstallManager
{
    public const int STATE_NONE = -1;
    public const int YES = 0;
    public const int NO = 1;
    public const int INSTALLSAVEB_INSTALL_BONUS = 0;
    public const int INSTALLSAVEB_GAME_APPLI_STATE_LIST = 1;

    /// <summary>An app whose bonus was received.</summary>
    public readonly record struct InstallDataInfo(int gid, long gottenTime);

    public readonly record struct GameAppliState(int gid, int flag);

    protected static InstallManager? instance;

    public Property installSave = NewSave();
    public sbyte hasReceivedToday = NO;
    public long lastReceivedTimeMillis;
    public int state = STATE_NONE;
    public List<InstallDataInfo> installList = [];
    public List<GameAppliState> gameAppliStateList = [];

    public static InstallManager? GetInstance() => instance;

    static Property NewSave() => new([], [0], [], [""], [[], [], [], []]);

    public virtual void Init()
    {
        hasReceivedToday = NO;
        state = STATE_NONE;
    }

    public void Load(byte[] data)
    {
        installSave = NewSave();
        installSave.Load(data);
        if (installSave.bins![INSTALLSAVEB_INSTALL_BONUS] is { Length: > 0 } bonus)
        {
            using var stream = new ByteArrayInputStream(bonus);
            hasReceivedToday = StreamUtil.ReadByte(stream);
            lastReceivedTimeMillis = StreamUtil.ReadLong(stream);
            state = StreamUtil.ReadInt(stream);
            installList = [.. SaveCount.ReadArray(stream, Math.Max(0, (int)StreamUtil.ReadShort(stream)), 12,
                static s => new InstallDataInfo(StreamUtil.ReadInt(s), StreamUtil.ReadLong(s)))];
        }
        if (installSave.bins[INSTALLSAVEB_GAME_APPLI_STATE_LIST] is { Length: > 0 } states)
        {
            using var stream = new ByteArrayInputStream(states);
            gameAppliStateList = [.. SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 8,
                static s => new GameAppliState(StreamUtil.ReadInt(s), StreamUtil.ReadInt(s)))];
        }
    }

    public byte[] Write()
    {
        VeltaBase.GetInstance().On(VeltaService.FLAG_INSTALL_BONUS_SYSTEM_SAVE_DATA);
        using var bonus = new ByteArrayOutputStream();
        StreamUtil.WriteByte(bonus, hasReceivedToday);
        StreamUtil.WriteLong(bonus, lastReceivedTimeMillis);
        StreamUtil.WriteInt(bonus, state);
        StreamUtil.WriteShort(bonus, installList.Count);
        foreach (var info in installList)
        {
            StreamUtil.WriteInt(bonus, info.gid);
            StreamUtil.WriteLong(bonus, info.gottenTime);
        }
        using var states = new ByteArrayOutputStream();
        StreamUtil.WriteInt(states, gameAppliStateList.Count);
        foreach (var appli in gameAppliStateList)
        {
            StreamUtil.WriteInt(states, appli.gid);
            StreamUtil.WriteInt(states, appli.flag);
        }
        installSave.bins![INSTALLSAVEB_INSTALL_BONUS] = bonus.ToByteArray();
        installSave.bins[INSTALLSAVEB_GAME_APPLI_STATE_LIST] = states.ToByteArray();
        return installSave.ToByteArray();
    }

    public void NewGame(bool take) { }
    public void LoadGame(byte[]? data) { }

    public byte[] WriteGame()
    {
        VeltaBase.GetInstance().On(VeltaService.FLAG_INSTALL_BONUS_GAME_SAVE_DATA);
        return [];
    }
}
