using System.Text;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>
/// Addresses of requests. A request is named by its script and query parts ("login.php&amp;userid=7"); the query travels scrambled,
/// with a check sum of its own.
/// </summary>
public abstract partial class VeltaBase
{
    /// <summary>Stands before the log level of a request that has none of its own.</summary>
    const int NormalLogLevel = 222;

    readonly Dictionary<string, int> cgiLogLevel_ = [];

    [GeneratedRegex("/gm[0-9]+/cgi/")]
    private static partial Regex OwnFolder();

    /// <summary>One part of a query. A value that is missing or empty leaves its part out.</summary>
    public static string MakeQuery(string query, string? param)
    {
        string value = (param ?? "").Replace("\b", "", StringComparison.Ordinal);
        if (value.Length == 0)
            return "";
        return (query.StartsWith('&') ? "" : "&") + query + (query.EndsWith('=') ? "" : "=") + URLEncoder.Encode(value);
    }

    public static string MakeQuery(string query, int param) => MakeQuery(query, param.ToString(System.Globalization.CultureInfo.InvariantCulture));
    public static string MakeQuery(string query, long param) => MakeQuery(query, param.ToString(System.Globalization.CultureInfo.InvariantCulture));

    public string MakeUrl(string cgi) => MakeUrl(cgi, null);
    public string MakeUrl(string cgi, byte[]? send) => MakeUrl(this, appliVersion_, userId_, host_, cgi, send);

    /// <param name="ks">The service whose log levels and hook count; null for neither.</param>
    /// <param name="host">The server, with a slash at its end; an absolute <paramref name="cgi"/> has its own.</param>
    /// <param name="send">The body that will be sent to the address; null for none.</param>
    public static string MakeUrl(VeltaBase? ks, int appliVersion, string? userId, string host, string cgi, byte[]? send)
    {
        string? ownBase = null;
        if (IsAbsolute(cgi))
        {
            int end = cgi.LastIndexOf('/') + 1;
            (ownBase, cgi) = (cgi[..end], cgi[end..]);
        }
        string name = RequestName(cgi);
        string address = Address(ks, host, ownBase, AddCommonQuery(cgi, appliVersion, userId));

        int query = address.IndexOf('?');
        byte[] scrambled = Encoding.UTF8.GetBytes(address[(query + 1)..]);
        Encrypter.Encode(scrambled, Config.QUERY_KEY);
        string text = Base64.Encode(scrambled);
        return $"{address[..query]}?_1={URLEncoder.Encode(text)}&_2={MD5.GetValue(Encoding.UTF8.GetBytes(text))}"
            + (send == null ? "" : "&_3=" + MD5.GetValue(send))
            + $"&hl={(Language.Japanese() ? "ja" : "en")}&log={ks?.LogLevelOf(name) ?? NormalLogLevel}&pkg={VeltaPlugin.GetPackageName()}";
    }

    /// <summary>The plain form of an address from <see cref="MakeUrl(string)"/>, by which two requests can be compared.</summary>
    public static string DecodeUrl(string url)
    {
        const string Scrambled = "_1=";

        int start = url.IndexOf(Scrambled, StringComparison.Ordinal);
        if (start >= 0)
        {
            int value = start + Scrambled.Length;
            int end = url.IndexOf('&', value) is var next and >= 0 ? next : url.Length;
            byte[] query = Base64.Decode(URLDecoder.Decode(url[value..end])) ?? throw new FormatException("the query of the address is damaged");
            Encrypter.Decode(query, Config.QUERY_KEY);
            url = url[..start] + Encoding.UTF8.GetString(query) + url[end..];
        }
        url = URLDecoder.Decode(url);
        int cut = url.IndexOf('?');
        var parts = url[(cut + 1)..].Split('&').Distinct()
            .Where(static part => !part.StartsWith("_2=", StringComparison.Ordinal) && !part.StartsWith("hl=", StringComparison.Ordinal)
                && !part.StartsWith("log=", StringComparison.Ordinal));
        return url[..(cut + 1)] + string.Join('&', parts);
    }

    /// <summary>How much the server notes of a request: a digit each for body, reply and query; −1 for the usual.</summary>
    public void SetLogLevel(string cgi, int send, int recv, int query) =>
        cgiLogLevel_[cgi] = (send == -1 ? 200 : send * 100) + (recv == -1 ? 20 : recv * 10) + (query == -1 ? 3 : query);

    /// <summary>A text as numbers that only the developers' builds can read; empty in all others.</summary>
    public static string Encode(string src)
    {
        if (!Config.DEBUG)
            return "";
        byte[] text = Encoding.UTF8.GetBytes(Base64.Encode(src));
        Encrypter.Encode(text, Config.DEBUG_KEY);
        return string.Join(',', text);
    }

    public static string Decode(int[] src)
    {
        byte[] text = Array.ConvertAll(src, static value => (byte)value);
        Encrypter.Decode(text, Config.DEBUG_KEY);
        return Encoding.UTF8.GetString(Base64.Decode(text) ?? []);
    }

    /// <summary>May send a request elsewhere. Its query can still be read here.</summary>
    protected virtual string Proc_changeUrl(string url, string cgi) => url;

    static bool IsAbsolute(string cgi) => cgi.StartsWith("http://", StringComparison.Ordinal) || cgi.StartsWith("https://", StringComparison.Ordinal);

    int LogLevelOf(string name) => cgiLogLevel_.GetValueOrDefault(name, NormalLogLevel);

    /// <summary>"search" of "town/search.php&amp;id=7".</summary>
    static string RequestName(string cgi)
    {
        int end = cgi.IndexOf(".php", StringComparison.Ordinal);
        if (end < 0)
            end = cgi.IndexOf(".cgi", StringComparison.Ordinal);
        return end < 0 ? cgi : cgi[(cgi.LastIndexOf('/', end) + 1)..end];
    }

    static string AddCommonQuery(string cgi, int appliVersion, string? userId)
    {
        int cut = cgi.IndexOf('?') is var mark and >= 0 ? mark : cgi.IndexOf('&');
        string query = cut < 0 || cut == cgi.Length - 1 ? "" : "&" + cgi[(cut + 1)..];
        if (cut >= 0)
            cgi = cgi[..cut];

        void Add(string key, string? value)
        {
            if (!query.Contains($"&{key}=", StringComparison.Ordinal))
                query += MakeQuery(key, value);
        }
        Add("pid", Config.PID.ToString(System.Globalization.CultureInfo.InvariantCulture));
        Add("ver", appliVersion.ToString(System.Globalization.CultureInfo.InvariantCulture));
        Add("userid", userId);
        Add("pkg", VeltaPlugin.GetPackageName());
        return cgi + "?" + query.Replace("&&", "&", StringComparison.Ordinal)[1..];
    }

    static string Address(VeltaBase? ks, string host, string? ownBase, string cgi)
    {
        if (ownBase != null)
            return ownBase + cgi;
        string platform = Config.APPLI_TYPE is Config.APPLITYPE_ANDROID or Config.APPLITYPE_IPHONE ? "android" : "";
        string address = OwnFolder().IsMatch(cgi) ? host + cgi : $"{host}{platform}/gm{Config.PID}/cgi/{cgi}";
        return ks?.Proc_changeUrl(address, cgi) ?? address;
    }
}
