namespace VeltaLibrary;

/// <summary>Requests for translations that players make: the common server collects the files and has a page about them.</summary>
public abstract partial class VeltaBase
{
    static string LanguagePackScript => GetCommonServer() + "com/cgi/langpack.php";

    /// <summary>As the server writes it: "ja_JP".</summary>
    static string DeviceLocale => JLocale.GetDefault().ToString().Replace('-', '_');

    /// <summary>Whether the server wants the file.</summary>
    /// <param name="hash">The same for the same text.</param>
    public static bool ConnectLangPackCheck(string file, int version, int hash) =>
        int.Parse(StringUtil.DecodeUtf8(Connect(DescribePack("check", file, version, hash))), System.Globalization.CultureInfo.InvariantCulture) == 1;

    public static void ConnectLangPackSet(string file, int version, int hash, string text) =>
        Connect(DescribePack("set", file, version, hash), System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Opens the page about the files that were sent.</summary>
    public static void ConnectLangPackWeb(string file, string? copy)
    {
        static string Name(string file) => URLEncoder.Encode(file.Replace(" ", "", StringComparison.Ordinal).Replace("　", "", StringComparison.Ordinal));
        Canvas.OpenBrowser($"{LanguagePackScript}?file={Name(file)}" + (copy == null ? "" : "&file2=" + Name(copy)));
    }

    /// <summary>The packs for the device's language.</summary>
    public static byte[][]? ConnectLangPackLib() => Connect(LanguagePackScript + MakeQuery("mode", "lib") + MakeQuery("lang", DeviceLocale), true);

    public static byte[][]? ConnectLangPackLib(string from, string to) =>
        Connect(LanguagePackScript + MakeQuery("mode", "lib") + MakeQuery("from", from) + MakeQuery("lang", to), true);

    static string DescribePack(string mode, string file, int version, int hash) =>
        LanguagePackScript + MakeQuery("mode", mode) + MakeQuery("file", file) + MakeQuery("ver", version) + MakeQuery("hash", hash);
}
