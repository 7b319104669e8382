using System.Globalization;

namespace Town;

/// <summary>
/// The game's requests. Each blocks until the server has answered, so it belongs into the function of a <see cref="ConnectForm"/> or another
/// worker. A failure gives the value that stands for it, unless the request's summary says that it is raised.
/// </summary>
public sealed partial class GameNetwork
{
    static readonly GameNetwork selfInstance = new();

    GameNetwork() { }

    public static GameNetwork GetInstance() => selfInstance;

    static AppData apdat_ => AppData.GetInstance();
    static VeltaService ks => VeltaService.GetInstance();

    /// <summary>Whether the server knows the player in this run.</summary>
    internal static bool IsLoggedIn => !VeltaBase.OfflineMode && VeltaBase.GetInstance().IsLogin();

    /// <summary>Logs in when that has not happened. False offline, or when the server does not answer.</summary>
    public bool connectCheck
    {
        get
        {
            if (VeltaBase.OfflineMode)
                return false;
            if (ks.IsLogin())
                return true;
            try
            {
                return ks.ConnectLogin(true, false);
            }
            catch (Exception e) when (e is not JThreadAbortException)
            {
                Log.Info("no login", e);
                return false;
            }
        }
    }

    /// <summary>Records of a text answer, each with its fields.</summary>
    public string[][] GetServerData(byte[]? recv) => GetServerData(Records(StringUtil.DecodeUtf8(recv)));

    public string[][] GetServerData(string[] datas) => Array.ConvertAll(datas, static record => StringUtil.Split(record, "|"));

    /// <summary>The parts of an answer that holds several kinds of records.</summary>
    static string[] Sections(string text) => StringUtil.Split(text, "&");

    static string[] Records(string text) => StringUtil.Split(text, ",");
    static int Number(string field) => int.Parse(field, CultureInfo.InvariantCulture);
    static long LongNumber(string field) => long.Parse(field, CultureInfo.InvariantCulture);

    /// <summary>The query part that tells who asks.</summary>
    static string Own => VeltaBase.MakeQuery("friendid", ks.GetFriendId());

    static string Query(string key, int value) => VeltaBase.MakeQuery(key, value);

    /// <summary>The answer's text; empty when the server has nothing to say.</summary>
    static string Ask(string cgi, byte[]? send = null) => StringUtil.DecodeUtf8(VeltaBase.Connect(cgi, send));

    static byte[] Body(params int[] values)
    {
        using var os = new ByteArrayOutputStream();
        foreach (int value in values)
            StreamUtil.WriteInt(os, value);
        return os.ToByteArray();
    }

    /// <summary>Runs an exchange. What it had stored before an error stays.</summary>
    T Try<T>(T failure, Func<T> exchange)
    {
        if (!connectCheck)
            return failure;
        try
        {
            return exchange();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("a request failed", e);
            return failure;
        }
    }
}
