/*
 * Turns a resource name into candidate paths, from the most to the least specific variant, and
 * returns the bytes of the first one that ContentFiles finds, decoded if it is a scrambled
 * archive. The screen class and the file list are worked out at first use and kept until Reset,
 * while the language folders are asked for at each lookup. SetSecurity has to be called before a
 * scrambled archive is read, and again after Reset, which turns decoding off.
 */
using System.Text;

namespace VeltaLibrary;

/// <summary>Reads the resources shipped with the game, the variant that suits the screen and the language first.</summary>
public static class AssetReader
{
    const int DPI_LDPI = 0;
    const int DPI_MDPI = 1;
    const int DPI_HDPI = 2;
    const int DPI_XHDPI = 3;
    const string Root = "Data/";

    static readonly string[] DPI_FOLDERS = ["drawable-ldpi", "drawable-mdpi", "drawable-hdpi", "drawable-xhdpi"];

    static int dpi_ = -1;
    /// <summary>
    /// Null until first needed. An empty set means that no names were listed, and Exist then asks
    /// ContentFiles instead.
    /// </summary>
    static HashSet<string>? filelist_;
    static bool encrypt_;
    static long[]? crcTable_;

    /// <summary>With <paramref name="encrypt"/>, archives at the top level are stored scrambled with the key in use.</summary>
    public static void SetSecurity(long[]? crcTable, bool encrypt)
    {
        crcTable_ = crcTable;
        encrypt_ = encrypt;
    }

    public static byte[]? GetData(string file)
    {
        byte[]? data = FirstOf(GetAccessFilesList(file));
        // The requested name decides, not the variant found: "a.dat" taken from a language folder
        // is decoded too.
        if (data != null && encrypt_ && IsScrambled(file))
            Encrypter.Decode(data);
        return data;
    }

    /// <summary>Opens an archive for good; null when there is none of that name.</summary>
    public static ArchiveFile? OpenArchive(string file)
    {
        // Whether a key applies is settled once, at opening; a later SetSecurity does not change
        // an archive that is already open.
        foreach (string name in GetAccessFilesList(file))
            if (ContentFiles.Open(PathOf(name)) is { } handle)
                return new(handle, encrypt_ && IsScrambled(file) ? Encrypter.CurrentKey : [0]);
        return null;
    }

    /// <summary>Whether a resource of exactly this name is there; its variants are not looked at.</summary>
    public static bool Exist(string file)
    {
        var names = filelist_ ??= ReadFileList();
        string name = Config.ConvertExtension(file).Trim();
        if (names.Count == 0)
            return ContentFiles.Exists(PathOf(name));
        int dot = name.LastIndexOf('.');
        // Listed names have lost their extension, so "a.png" is found as "a", whatever extension
        // the list gave it.
        return names.Contains(name) || dot >= 0 && names.Contains(name[..dot]);
    }

    /// <summary>
    /// The plain name has to exist: a resource present only in variant folders gives null here,
    /// though GetData would find it.
    /// </summary>
    public static InputStream? GetInputStream(string file) =>
        Exist(file) && GetData(file) is { } data ? new ByteArrayInputStream(data) : null;

    /// <summary>A file that replaces one of a packed archive.</summary>
    public static byte[]? GetCustomResource(string customFolder, string file) =>
        FirstOf(GetAccessFilesList(file).Select(name => $"{customFolder}/{name}".Replace('\\', '/')));

    /// <summary>The names under which a file is looked for: by screen density and language, its own name last.</summary>
    public static string[] GetAccessFilesList(string file)
    {
        string name = Config.ConvertExtension(file);
        int cut = name.LastIndexOf('/') + 1;
        string folder = name[..cut];
        string last = name[cut..];
        string[] languages = GetLanguageFolders();
        int density = GetDensityClass();

        var names = new List<string>((DPI_FOLDERS.Length + 1) * languages.Length);
        // The screen's own class comes first, then finer ones, then coarser ones, then no class.
        // Each goes through all languages before the next, so a matching density outweighs a
        // matching language. For "ui/a" at class hdpi with the one language folder "en/", the list
        // runs ui/drawable-hdpi/en/a, ui/drawable-hdpi/a, ui/drawable-xhdpi/en/a and so on to
        // ui/a, ten names.
        for (int d = density; d <= DPI_XHDPI; d++)
            Add(DPI_FOLDERS[d] + "/");
        for (int d = density - 1; d >= DPI_LDPI; d--)
            Add(DPI_FOLDERS[d] + "/");
        Add("");
        return [.. names];

        void Add(string variant)
        {
            foreach (string language in languages)
                names.Add(folder + variant + language + last);
        }
    }

    /// <summary>Forgets what was read about the resources and the screen.</summary>
    internal static void Reset()
    {
        dpi_ = -1;
        filelist_ = null;
        encrypt_ = false;
        ContentFiles.Forget();
    }

    static bool IsScrambled(string file) =>
        !file.Contains('/')
        && (file.EndsWith(".dat", StringComparison.Ordinal) || file.EndsWith(".bytes", StringComparison.Ordinal))
        && !(Config.DEBUG && file == "save.bytes");

    static byte[]? FirstOf(IEnumerable<string> names)
    {
        foreach (string name in names)
            if (ContentFiles.Load(PathOf(name)) is { } data)
                return data;
        return null;
    }

    /// <summary>
    /// ROOT_FOLDER is joined without a separator, so it must end in a slash to name a folder.
    /// </summary>
    static string PathOf(string name) => Root + Config.ROOT_FOLDER + Config.ConvertExtension(name).Trim();

    static string[] GetLanguageFolders()
    {
        var folders = new List<string>();
        if (Language.GetLanguagePackFolders() is { } packFolders && Language.UseResourceLanguage)
            folders.AddRange(packFolders.Select(f => f + "/"));
        folders.Add(Language.GetFolder() + "/");
        folders.Add("");
        return [.. folders];
    }

    static int GetDensityClass()
    {
        // Measured once. A density of 1.5 gives 240 dots per inch and so drawable-hdpi.
        if (dpi_ < 0)
            dpi_ = Numeric.ToInt(DisplayMetrics.Density * 160 + 0.5f) switch
            {
                < 140 => DPI_LDPI,
                < 180 => DPI_MDPI,
                >= 190 and < 250 => DPI_HDPI,
                >= 250 => DPI_XHDPI,
                _ => DPI_LDPI,
            };
        return dpi_;
    }

    static HashSet<string> ReadFileList()
    {
        var names = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        string path = Root + Config.ROOT_FOLDER + "filelist";
        byte[]? data = ContentFiles.Load(path) ?? ContentFiles.Load(path + ".txt");
        if (data == null)
            return names;
        foreach (string line in Encoding.UTF8.GetString(data).Split('\n'))
        {
            // Trimming also removes the carriage return that Windows line ends leave after the
            // split.
            string name = line.Trim();
            int dot = name.LastIndexOf('.');
            if (name.Length > 0)
                names.Add(dot < 0 ? name : name[..dot]);
        }
        return names;
    }
}
