using System.Globalization;
using System.Text;

namespace Town;

/// <summary>What the support gets to see, and what it sends back.</summary>
public static class SupportPackage
{
    const byte Version = (byte)'0';
    const int AllRecords = 0xFF, LastTown = 0x7F;

    static ReadOnlySpan<byte> Mark => "save"u8;

    /// <summary>Every record of this device.</summary>
    public static byte[] Pack()
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.Write(os, [.. Mark, Version, (byte)Config.APPLI_TYPE, AllRecords]);
        using var store = RecordStore.OpenRecordStore(AppData.RS_SYSTEM);
        int count = store.GetNumRecords();
        for (int record = 0; record < count; record++)
            StreamUtil.Write(os, ReadOrNull(record), true);
        return os.ToByteArray();
    }

    /// <summary>A package of records, or a town alone. Anything else is refused before a save is touched.</summary>
    public static ReceivedSaves Read(byte[] data)
    {
        if (!data.AsSpan().StartsWith(Mark) || data.Length <= Mark.Length + 2)
            return ReceivedSaves.ReadTown(data);
        using var stream = new ByteArrayInputStream(data);
        stream.Skip(Mark.Length + 2);
        return (byte)StreamUtil.ReadByte(stream) switch
        {
            AllRecords => ReceivedSaves.ReadAll(stream),
            <= LastTown => ReceivedSaves.ReadTown(StreamUtil.Read(stream, true) ?? []),
            var kind => throw new InvalidDataException($"a package of kind {kind}"),
        };
    }

    /// <summary>Facts about the device and its town.</summary>
    /// <param name="isPersonal">With names and ids. A report after a failure goes without: the player was told so.</param>
    public static string Describe(string kind, bool isPersonal)
    {
        var game = AppData.GetInstance();
        var town = ReadTown();
        int TownInt(int slot) => town?.ints![slot] ?? -1;
        string savedAt = town == null ? "" : Lib.FormatDateString(town.lngs![AppData.SAVEL_SAVEDATA_DATE] * 1000, "yyyy-MM-dd HH:mm:ss");
        long played = game.GetPlayTimeSecond();

        var text = new StringBuilder();
        void Add(string key, object? value) => text.Append(CultureInfo.InvariantCulture, $"{key}={value}\n");
        Add("dev", game.platform_);
        Add("country", JLocale.GetDefault().GetCountry());
        Add("language", Language.Get() switch { 0 => "Japanese", 1 => "English", _ => "Other" });
        Add("pkg", VeltaPlugin.GetPackageName());
        Add("firstver", game.GetSysSaveI(AppData.SYSSAVEI_FIRST_VERSION));
        Add("ver", $"{AppData.APPLI_VERSION},{(town == null ? "e" : TownInt(AppData.SAVEI_SAVEDATA_VERSION))}");
        Add("savever", town == null ? "" : TownInt(AppData.SAVEI_SAVEDATA_APPLI_VERSION));
        Add("savedate", savedAt);
        Add("netmode", TownView.IsNetMode() ? "on" : "off");
        Add("err", game.GetSysSaveS(AppData.SYSSAVES_ERROR));
        Add("saveErr", game.GetSysSaveS(AppData.SYSSAVES_SAVE_ERROR));
        text.Append(kind).Append('\n');
        Add("playTime", $"{played / 3600}:{played / 60 % 60}:{played % 60}");
        if (isPersonal)
            Add("townName", town?.strs![AppData.SAVES_NAME]);
        Add("townRank", TownInt(AppData.SAVEI_TOWN_RANK));
        if (isPersonal)
        {
            var service = VeltaBase.GetInstance();
            Add("userId", service.GetUserId());
            Add("friendId", service.GetFriendId());
            Add("friendName", MyFriend.GetInstance().GetFriendName());
        }
        return text.ToString();
    }

    static Property? ReadTown()
    {
        try
        {
            var town = AppData.NewGameSave();
            town.Load(RecordStore.ReadRecord(AppData.RS_SYSTEM, AppData.RSSYS_SAVE1) ?? []);
            town.DisposeBin();
            return town;
        }
        catch (Exception e)
        {
            Log.Info("the report goes without the town", e);
            return null;
        }
    }

    /// <summary>A damaged record leaves its place empty.</summary>
    static byte[]? ReadOrNull(int record)
    {
        try
        {
            return RecordStore.ReadRecord(AppData.RS_SYSTEM, record) is { Length: > 0 } data ? data : null;
        }
        catch (Exception e)
        {
            Log.Info($"record {record} can't be read", e);
            return null;
        }
    }
}
