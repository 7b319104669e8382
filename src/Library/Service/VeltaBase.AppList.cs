using System.Globalization;

namespace VeltaLibrary;

/// <summary>The list of the maker's games: shipped with the program, renewed by the common server, kept beside the saves.</summary>
public abstract partial class VeltaBase
{
    public const string APPLIST_FILE = "app/list.bin";
    public const string APPLIST_RESOURCE = "applist.txt";

    // The columns of the list's text. Its first line says which of them it has, and where.
    const int ColumnPid = 0, ColumnLanguage = 1, ColumnName = 2, ColumnAndPkg = 10, ColumnAndPrice = 11, ColumnAndDate = 12;
    const int ColumnIOSId = 20, ColumnIOSPrice = 21, ColumnIOSDate = 22, ColumnIOSPkg = 23, ColumnsEnd = 50;

    /// <summary>Replaced as a whole, never changed.</summary>
    protected volatile GameAppli[] appList_ = [];

    protected int appListDate_;

    /// <summary>Takes the newer one of the shipped and the downloaded list.</summary>
    public void LoadAppList()
    {
        TakeAppList(static () => Storage.Read(Storage.MEDIA_RESOURCE, false, APPLIST_RESOURCE));
        TakeAppList(static () =>
        {
            byte[]? data = Storage.Read(Storage.MEDIA_DATAFOLDER, false, APPLIST_FILE);
            if (data != null)
                Encrypter.Decode(data);
            return data;
        });
    }

    void TakeAppList(Func<byte[]?> read)
    {
        try
        {
            if (read() is not { } data || LoadAppList(data, out int date) is var list && date <= appListDate_)
                return;
            (appList_, appListDate_) = (list, date);
        }
        catch (Exception e)
        {
            Log.Info("no list of games", e);
        }
    }

    /// <param name="date">The list's stamp; −1 for an empty one.</param>
    public static GameAppli[] LoadAppList(byte[] data, out int date)
    {
        date = -1;
        if (data.Length == 0)
            return [];
        using var stream = new ByteArrayInputStream(data);
        date = StreamUtil.ReadInt(stream);
        string[] lines = (StreamUtil.ReadString(stream) ?? "").Split('\n');
        int[] places = new int[ColumnsEnd];
        Array.Fill(places, -1);
        string[] header = lines[0].Split(',');
        for (int i = 0; i < header.Length; i++)
            places[int.Parse(header[i], CultureInfo.InvariantCulture)] = i;
        return Array.ConvertAll(lines[1..], line => ReadAppli(line.Split(','), places));
    }

    static GameAppli ReadAppli(string[] fields, int[] places)
    {
        string? Text(int column) => places[column] < 0 ? null : fields[places[column]];
        int Number(int column) => Text(column) is { } text ? int.Parse(text, CultureInfo.InvariantCulture) : 0;
        int Date(int column) => Text(column) is not { } text ? GameAppli.NotReleased
            : long.Parse(text, CultureInfo.InvariantCulture) is var date && date < GameAppli.NotReleased ? 0 : (int)date;

        return new(Number(ColumnPid), Text(ColumnLanguage)?.Trim().ToLowerInvariant(), Text(ColumnName), Text(ColumnAndPkg), Number(ColumnAndPrice), Date(ColumnAndDate),
            Text(ColumnIOSPkg), Text(ColumnIOSId), Number(ColumnIOSPrice), Date(ColumnIOSDate));
    }

    /// <summary>A newer list than that of the date; null when there is none.</summary>
    public byte[]? ConnectAppList(int date) =>
        IsUpdateAppList && GetCommonServer() is { Length: > 0 } server
        && Connect(server + "com/cgi/appli.php" + MakeQuery("mode", "update") + MakeQuery("date", date)) is { Length: > 0 } data ? data : null;

    /// <summary>The start goes on without a newer list.</summary>
    void UpdateAppList()
    {
        try
        {
            if (ConnectAppList(appListDate_) is not { } data)
                return;
            (appList_, appListDate_) = (LoadAppList(data, out int date), date);
            Encrypter.Encode(data);
            Storage.Write(Storage.MEDIA_DATAFOLDER, false, APPLIST_FILE, data);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("the list of games stays: " + e.Message);
        }
    }

    /// <param name="languageOnly">Only games in the player's language.</param>
    /// <param name="releaseOnly">Only games that are out on this platform.</param>
    public GameAppli[] GetAppList(bool languageOnly, bool releaseOnly)
    {
        if (appList_.Length == 0)
            LoadAppList();
        return Array.FindAll(appList_, appli => (!languageOnly || IsInLanguage(appli.Language)) && (!releaseOnly || IsReleased(appli)));
    }

    static bool IsInLanguage(string? language) =>
        string.IsNullOrEmpty(language) || (!Language.Japanese() || language == "ja") && (!Language.English() || language == "en");

    static bool IsReleased(GameAppli appli) => Config.APPLI_TYPE switch
    {
        Config.APPLITYPE_ANDROID => appli.IsReleaseAndroid,
        Config.APPLITYPE_IPHONE => appli.IsReleaseIOS,
        Config.APPLITYPE_STEAM => false,
        _ => true,
    };
}
