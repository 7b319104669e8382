using System.Text.RegularExpressions;

namespace Town;

/// <summary>
/// The makers' news, fetched at the start. What was shown last stays on the device and is shown again when the server gives no answer.
/// </summary>
public sealed partial class NewsForm
{
    /// <param name="Caption">Stands on the picture.</param>
    /// <param name="Intro">Slides in over it.</param>
    public sealed record Item(string Picture, string Intro, string Caption, string Url)
    {
        public Image? Image { get; internal set; }
    }

    const string PRE_DIR = "news/";
    const string FILE_NAME = "news.bin";
    const char RecordMark = '|', DELIMITER = '#';
    const int Fields = 4, Platform = 0;

    static NewsForm? news_;

    volatile Item[] items_ = [];
    volatile bool active_;

    NewsForm() { }

    public static NewsForm GetInstance() => news_ ??= new();

    /// <summary>Those whose pictures are there. The last one only lends its picture to the introductions.</summary>
    public IReadOnlyList<Item> Items => items_;

    /// <summary>Everything is there, and the pages behind the news can be opened.</summary>
    public bool isNewsActive => active_;

    /// <summary>Loads the news. Runs on a worker; without a server nothing is asked.</summary>
    public void GetNewsData()
    {
        (items_, active_) = ([], false);
        if (VeltaBase.OfflineMode || Config.HOST_PORTAL.Length == 0)
            return;
        byte[]? fetched = GetNewsDataListFrmSrv();
        if ((fetched ?? Read(FILE_NAME)) is not { Length: > 0 } list)
            return;
        Item[] items = Array.ConvertAll(StringUtil.DecodeUtf8(list).Split(RecordMark), ReadItem);
        var pictures = new Dictionary<string, byte[]>();
        for (int i = 0; i < items.Length; i++)
        {
            if ((Read(items[i].Picture) ?? GetImgDataFrmSrv(items[i].Picture)) is not { Length: > 0 } picture)
            {
                items_ = items[..i];
                return;
            }
            items[i].Image = Image.Load(picture, Image.Format.Default, Image.Filter.Default);
            pictures[items[i].Picture] = picture;
        }
        if (fetched != null)
        {
            foreach (var (name, picture) in pictures)
                Write(name, picture);
            Write(FILE_NAME, fetched);
        }
        (items_, active_) = (items, true);
    }

    static Item ReadItem(string record)
    {
        string[] fields = record.Split(DELIMITER);
        return fields.Length >= Fields && FileName().IsMatch(fields[0]) ? new(fields[0], fields[1], fields[2], fields[3])
            : throw new InvalidDataException($"a piece of news with {fields.Length} fields and the picture \"{fields[0]}\"");
    }

    static byte[]? GetNewsDataListFrmSrv() => Ask("サーバ取得に失敗したため、端末からお知らせ情報を復帰します。", static () => VeltaBase.Connect(
        $"{Config.HOST_PORTAL}com/cgi/getCommonNews.php" + VeltaBase.MakeQuery("lang", Language.GetLanguageCode().Replace("-", "", StringComparison.Ordinal))
        + VeltaBase.MakeQuery("platform", Platform) + VeltaBase.MakeQuery("gid", Config.PID), null, false, autoLogin: false)?[0]);

    static byte[]? GetImgDataFrmSrv(string name) => Ask("バナー画像の取得に失敗しました。",
        () => Http.Connect($"{Config.HOST_PORTAL}com/news/android/res/getImgData.php?img={URLEncoder.Encode(name)}", null, false));

    static byte[]? Ask(string failure, Func<byte[]?> request)
    {
        try
        {
            return request() is { Length: > 0 } reply ? reply : null;
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info(failure, e);
            return null;
        }
    }

    static byte[]? Read(string name) => Storage.Read(Storage.MEDIA_DATAFOLDER, false, PRE_DIR + name);
    static void Write(string name, byte[] data) => Storage.Write(Storage.MEDIA_DATAFOLDER, false, PRE_DIR + name, data);

    /// <summary>The server names files that this device writes: only plain names are taken.</summary>
    [GeneratedRegex(@"\A[A-Za-z0-9_-][A-Za-z0-9._-]*\z")]
    private static partial Regex FileName();
}
