using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

// The file that a translator begins with: every text of the game, already translated where a translation is at hand.
public static partial class Language
{
    static readonly Dictionary<string, string> emulatedTitles_ = new(StringComparer.OrdinalIgnoreCase)
    {
        ["zh-CN"] = "简体字",
        ["zh-TW"] = "繁體字",
        ["ko-KR"] = "한국어",
        ["th-TH"] = "ไทย",
        ["fr-FR"] = "フランス語",
        ["de-DE"] = "ドイツ語",
        ["it-IT"] = "イタリア語",
        ["es-ES"] = "スペイント語",
        ["pt-BR"] = "ポルトガル語",
        ["ru-RU"] = "ロシア語",
        ["tr-TR"] = "トルコ語",
        ["hi-IN"] = "ヒンディ語",
        ["id-ID"] = "インドネシア語",
    };

    public static void MakeLangPackTemplate(bool japanese, int version, out string file, out string data)
        => MakeLangPackTemplate(japanese, version, out file, out data, out _, false);

    /// <summary>
    /// Makes the pack and the name to store it under. With <paramref name="separate"/>, what the game's own packs translate
    /// comes in <paramref name="copyData"/>.
    /// </summary>
    public static void MakeLangPackTemplate(bool japanese, int version, out string file, out string orgData, out string? copyData, bool separate)
    {
        var fromPack = langPackRecords_ != null && Config.DEBUG;
        var emulated = Config.NEXA_EDITOR ? GameHost.Current.Settings.GetString("LANGUAGE_EMULATION") ?? "" : "";
        var builtIn = (fromPack || japanese) && emulated.Length == 0 ? []
            : GetBuiltInLanguagePack(emulated.Length > 0 ? emulated : GetLanguageCode(), japanese);
        var template = StringUtil.GetString(ReadResource(japanese ? TemplateJapanese : TemplateEnglish)).Replace("\r\n", "\n", StringComparison.Ordinal);

        var code = fromPack ? langPackCode_! : emulated.Length > 0 ? emulated : japanese ? "ja-JP" : "en-US";
        var title = fromPack ? langPackTitle_! : emulatedTitles_.GetValueOrDefault(emulated) ?? (japanese ? "日本語" : "English");
        var text = new StringBuilder()
            .Append($"\"@title\",\"{title}\"\n\"@language\",\"{code}\"\n\"@scale\",\"auto\"\n\"@appli\",\"{Config.PID} - Do not change\"\n")
            .Append(CultureInfo.InvariantCulture, $"\"@version\",\"{version / 100}.{version % 100:D2} - Do not change\"\n\"@author\",\"tessavan\"");
        var usesPack = WriteTexts(text, template, fromPack ? langPackRecords_! : [], builtIn);

        orgData = text.ToString();
        copyData = null;
        Storage.Write(Storage.MEDIA_DATAFOLDER, true, "text.txt", Encoding.UTF8.GetBytes(orgData));
        string? footer = null;
        try
        {
            OptimizeLanguagePack(orgData, template, out footer, out var original, out var copy, separate && japanese && langPackRecords_ == null);
            orgData = original;
            copyData = copy.Length > 0 ? copy : null;
        }
        catch (Exception error) when (!Config.DEBUG)
        {
            // The long form serves as well.
            Log.Info("[Language.OptimizeLanguagePack]", error);
        }

        footer ??= emulated.ToLowerInvariant() switch { "" => japanese ? "_ja" : "", "zh-cn" => "sc", "zh-tw" => "tc", var other => other.Split('-')[0] };
        if (footer.Length == 0 && usesPack && !code.Equals("en-US", StringComparison.OrdinalIgnoreCase))
            footer = code.Replace('-', '_');
        if (footer.Length > 0 && footer[0] != '_')
            footer = "_" + footer;
        file = OutsideFileName().Replace(Config.OUTPUT_CSV_NAME + footer, "") + ".csv";
        if (Config.PRINT)
            Log.Info($"OUTPUT_NAME    file[{file}]");
    }

    /// <summary>Writes a line for each text of the template. Answers whether a translation of the loaded pack was among them.</summary>
    static bool WriteTexts(StringBuilder text, string template, LangPackRecord?[] pack, Dictionary<string, string> builtIn)
    {
        var own = BUILTIN_MULTI_LANG_TABLE.SelectMany(row => (string[])[row[0], row[0].Replace("\n", "\\n", StringComparison.Ordinal)]).ToHashSet();
        var (usesPack, translated) = (false, false);
        foreach (var (id, file, _, source) in TemplateLines(template))
        {
            var key = id.Length == 0 ? "" : $"\"#{id.PadLeft(5, '0')}\"";
            // The pack has given all lines of this text already, or the library translates it itself.
            if (id.Length == 0 ? translated : own.Contains(source))
                continue;
            if (id.Length > 0 && int.Parse(id, CultureInfo.InvariantCulture) is var number && number < pack.Length && pack[number] is { To.Count: > 0 } record)
            {
                for (var i = 0; i < record.To.Count; i++)
                    text.Append('\n').Append(i == 0 ? key : "").Append(",\"").Append(Quotes().Replace(record.To[i], "\"\"")).Append('"');
                usesPack = translated = true;
                continue;
            }
            var line = file == LibraryTexts && builtIn.Remove(source, out var known) ? known : source;
            while (AlignAround().IsMatch(line))
                line = AlignAround().Replace(line, "");
            if (line.Length > 0)
                text.Append('\n').Append(key).Append(",\"").Append(line.Replace("\"", "\"\"", StringComparison.Ordinal)).Append('"');
            translated = false;
        }
        return usesPack;
    }

    [GeneratedRegex("[^a-zA-Z0-9_]")]
    private static partial Regex OutsideFileName();

    [GeneratedRegex("\"\"?")]
    private static partial Regex Quotes();

    [GeneratedRegex("^<po=[^>]+>|</po>$")]
    private static partial Regex AlignAround();
}
