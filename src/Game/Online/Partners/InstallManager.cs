/*
 * Keeps what the player has received in install bonuses and turns it into bytes, both for the
 * service's record and for the request to the server. Load and Write mirror each other, field by
 * field, in two bins of installSave. Receive changes this state through Provisioning, which then
 * asks for a save. WriteInstallList and WriteStates serve the record and the request alike, so a
 * change to their layout changes both. The one instance is created by MyInstall and shared through
 * the static field.
 */
namespace Town;

/// <summary>
/// Bonuses for trying the maker's other games: one a day, one for each game. The account server or the member app grants them; what was received
/// rides in the service's record.
/// </summary>
public partial class InstallManager
{
    public const int STATE_NONE = -1;
    public const int STATE_RECEIVE = 0;
    public const int STATE_PROVISION = 1;
    public const int YES = 0;
    public const int NO = 1;
    public const int LAYOUT_TYPE_ONEDAY_ONCE = 0;
    public const int LAYOUT_VELTA_POINT_TASTE = 99;
    public const int INSTALLSAVEB_INSTALL_BONUS = 0;
    public const int INSTALLSAVEB_GAME_APPLI_STATE_LIST = 1;

    /// <summary>An app whose bonus was received.</summary>
    public readonly record struct InstallDataInfo(int gid, long gottenTime);

    public readonly record struct GameAppliState(int gid, int flag);

    protected static InstallManager? instance;

    // How the maker's list shows the bonus.
    protected static int LAYOUT_ID = LAYOUT_TYPE_ONEDAY_ONCE;
    protected static string BONUS_NAME = "ﾎﾞｰﾅｽ";
    protected static int BONUS_MAX = 100;

    public Property installSave = NewSave();
    /// <summary>
    /// YES is 0, so a field left at its default would say that a bonus was received; hence the
    /// explicit NO here and in Init.
    /// </summary>
    public sbyte hasReceivedToday = NO;
    /// <summary>
    /// EnableTodayBonus takes 0 as nothing received yet and a negative value as no bonus at all.
    /// Provisioning never lowers it.
    /// </summary>
    public long lastReceivedTimeMillis;
    public int state = STATE_NONE;
    /// <summary>
    /// Provisioning keeps one entry for a gid by removing the old one before it adds the new, and
    /// EnableBonusItemData refuses a gid that is found here.
    /// </summary>
    public List<InstallDataInfo> installList = [];
    public List<GameAppliState> gameAppliStateList = [];

    /// <summary>The bonus of the latest exchange until it has been credited.</summary>
    protected BonusItem? ibBonus;

    public static InstallManager? GetInstance() => instance;

    static Property NewSave() => new([], [0], [], [""], [[], [], [], []]);

    public virtual void Init()
    {
        (hasReceivedToday, lastReceivedTimeMillis, state) = (NO, 0, STATE_NONE);
        (installList, gameAppliStateList, ibBonus) = ([], [], null);
    }

    /// <summary>What the bonus depends on; the server knows the rows.</summary>
    protected virtual int[][]? GetBonusItemRateTable() => [[0, 100], [100, 300]];

    public void Load(byte[] data)
    {
        installSave = NewSave();
        installSave.Load(data);
        // An empty bin leaves the fields as they were, so a clean state needs Init first.
        if (installSave.bins![INSTALLSAVEB_INSTALL_BONUS] is { Length: > 0 } bonus)
        {
            using var stream = new ByteArrayInputStream(bonus);
            hasReceivedToday = StreamUtil.ReadByte(stream);
            lastReceivedTimeMillis = StreamUtil.ReadLong(stream);
            state = StreamUtil.ReadInt(stream);
            // Each entry takes 12 bytes, an int and a long; a negative count reads as an empty
            // list.
            installList = [.. SaveCount.ReadArray(stream, Math.Max(0, (int)StreamUtil.ReadShort(stream)), 12,
                static s => new InstallDataInfo(StreamUtil.ReadInt(s), StreamUtil.ReadLong(s)))];
        }
        if (installSave.bins[INSTALLSAVEB_GAME_APPLI_STATE_LIST] is { Length: > 0 } states)
        {
            using var stream = new ByteArrayInputStream(states);
            gameAppliStateList = ReadStates(stream);
        }
    }

    public byte[] Write()
    {
        // VeltaService.OnLoad reads this blob only when the flag is set. Without the flag the blob
        // would stay in the stream and the coins would be loaded from it.
        VeltaBase.GetInstance().On(VeltaService.FLAG_INSTALL_BONUS_SYSTEM_SAVE_DATA);
        using var bonus = new ByteArrayOutputStream();
        StreamUtil.WriteByte(bonus, hasReceivedToday);
        StreamUtil.WriteLong(bonus, lastReceivedTimeMillis);
        StreamUtil.WriteInt(bonus, state);
        WriteInstallList(bonus);
        using var states = new ByteArrayOutputStream();
        WriteStates(states);
        installSave.bins![INSTALLSAVEB_INSTALL_BONUS] = bonus.ToByteArray();
        installSave.bins[INSTALLSAVEB_GAME_APPLI_STATE_LIST] = states.ToByteArray();
        return installSave.ToByteArray();
    }

    public void NewGame(bool take) { }
    public void LoadGame(byte[]? data) { }

    /// <summary>
    /// Bonuses do not belong to a single game: the blob is empty, and NewGame and LoadGame leave
    /// what was received untouched.
    /// </summary>
    public byte[] WriteGame()
    {
        VeltaBase.GetInstance().On(VeltaService.FLAG_INSTALL_BONUS_GAME_SAVE_DATA);
        return [];
    }

    /// <summary>Tells the server who asks and what the player has received.</summary>
    /// <param name="objId">The player's account; null for none.</param>
    public byte[] WriteSendData(string? objId)
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteString(os, objId ?? "");
        StreamUtil.WriteInt(os, Config.PID);
        StreamUtil.WriteString(os, VeltaPlugin.GetPackageName());
        StreamUtil.WriteDoubleIntArray(os, GetBonusItemRateTable());
        StreamUtil.WriteString(os, BONUS_NAME);
        StreamUtil.WriteByte(os, hasReceivedToday);
        StreamUtil.WriteLong(os, lastReceivedTimeMillis);
        StreamUtil.WriteInt(os, LAYOUT_ID);
        StreamUtil.WriteByte(os, 1);
        StreamUtil.WriteInt(os, state);
        StreamUtil.WriteInt(os, BONUS_MAX);
        WriteInstallList(os);
        WriteStates(os);
        return os.ToByteArray();
    }

    /// <summary>
    /// BonusItem reads its tail with this too, so the layout is shared: an int count, then two ints
    /// for each state. Three states take 4 + 3 × 8 = 28 bytes.
    /// </summary>
    internal static List<GameAppliState> ReadStates(InputStream stream) =>
        [.. SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 8, static s => new GameAppliState(StreamUtil.ReadInt(s), StreamUtil.ReadInt(s)))];

    void WriteInstallList(OutputStream os)
    {
        StreamUtil.WriteShort(os, installList.Count);
        foreach (var info in installList)
        {
            StreamUtil.WriteInt(os, info.gid);
            StreamUtil.WriteLong(os, info.gottenTime);
        }
    }

    void WriteStates(OutputStream os)
    {
        StreamUtil.WriteInt(os, gameAppliStateList.Count);
        foreach (var appli in gameAppliStateList)
        {
            StreamUtil.WriteInt(os, appli.gid);
            StreamUtil.WriteInt(os, appli.flag);
        }
    }
}
