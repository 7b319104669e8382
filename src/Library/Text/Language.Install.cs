/*
 * Reads the header of a language pack and switches the game from one language to another.
 * SetLanguagePack notes the present state, lets SetBaseTexts choose the texts underneath, then
 * loads a built-in language, tables from the game's archive or a custom pack, whose bytes may be
 * passed in or come from storage. Only after loading does SaveChoice store the choice, and the
 * caches are cleared last. A failure on the way goes back to the noted state.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

// Choosing a language: one of the two built-in ones, a pack that comes with the game, or one that the player has fetched.
public static partial class Language
{
    public const string VELTA_JAPANESE = "*Japanese";
    public const string VELTA_ENGLISH = "*English";
    public const string CUSTOM_LANG_FILE = "_custom_lang_pack.csv";

    public const string PREF_LANG_PACK = "_language_pack";
    public const string PREF_LANG_MATCH = "_language_pack_match";
    public const string PREF_LAST_LOCALE = "_language_pack_locale";
    public const string PREF_CUSTOM_LANG_LOCATION = "_language_pack_location";
    public const string PREF_CUSTOM_LANG_SEND = "_language_pack_send";
    public const string PREF_USER_CHANGED = "_language_pack_userchanged";
    public const string PREF_LANG_NEW = "_language_pack_new";

    /// <summary>The header of a pack.</summary>
    public sealed class LanguagePackInfo
    {
        public string? Author;
        public string? Code;
        public string? Title;
        public string? Appli;
        public string? Version;
        public string? Scale;
    }

    /// <summary>
    /// Reads just the leading lines whose first field begins with @. The first other line, or one
    /// without a comma, ends the header; null or empty data gives an info with no fields set.
    /// </summary>
    public static LanguagePackInfo GetLanguagePackInfo(byte[]? pack)
    {
        var info = new LanguagePackInfo();
        if (pack == null || pack.Length == 0)
            return info;
        using var reader = new StreamReader(new MemoryStream(pack), Encoding.UTF8);
        while (reader.ReadLine() is { } line)
        {
            var comma = line.IndexOf(',');
            var key = comma < 0 ? "" : Quoted(line[..comma]).Trim().ToLowerInvariant();
            if (!key.StartsWith('@'))
                break;
            var value = Quoted(line[(comma + 1)..]);
            switch (key)
            {
                case "@title": info.Title = value; break;
                // Keeps letters and hyphens: "pt-BR (2)" becomes "pt-BR".
                case "@language": info.Code = OutsideCode().Replace(value, ""); break;
                case "@scale": info.Scale = value; break;
                case "@appli": info.Appli = value; break;
                // The first run of digits and dots counts, so "v1.2 beta" gives 1.2.
                case "@version": info.Version = VersionNumber().Match(value) is { Success: true } version ? version.Value : info.Version; break;
            }
        }
        info.Title = GetTitle(info.Code) ?? info.Title;
        info.Author = Author;
        return info;

        static string Quoted(string text) => text.Trim() is ['"', .. var inner, '"'] ? inner : text;
    }

    /// <summary>
    /// Installs a language. Without data the pack's bytes come from the game's language archive or the stored custom pack.
    /// Answers false, with the former language still in force, when that fails.
    /// </summary>
    public static bool SetLanguagePack(string? pack, byte[]? data, bool save)
    {
        Log.Info($"SetLanguagePack[{pack ?? "null"}]");
        var before = KeepPackState();
        // No name counts as system, so a pack that is neither system nor builtIn is a custom one
        // and has a name.
        var system = string.IsNullOrEmpty(pack) || IsSystemPack(pack);
        var builtIn = pack is VELTA_JAPANESE or VELTA_ENGLISH;
        try
        {
            if (pack != null)
                SetBaseTexts(pack);
            else
                priorityLanguage_ = -1;

            if (builtIn)
            {
                langPackFile_ = pack;
                LoadLanguagePack(null, null);
                langPackAuthor_ = Author;
            }
            else
            {
                byte[]? partial = null;
                if (data == null && !string.IsNullOrEmpty(pack))
                {
                    if (system)
                        (data, partial) = ReadSystemPack(pack);
                    else if (Storage.Exists(Storage.MEDIA_DATAFOLDER, CUSTOM_LANG_FILE))
                        data = Storage.Read(Storage.MEDIA_DATAFOLDER, false, CUSTOM_LANG_FILE);
                    // Only a named pack can fail here: without a name, null data goes on to
                    // LoadLanguagePack. This way out shows no dialog.
                    if (data == null)
                    {
                        RestorePackState(before);
                        return false;
                    }
                }
                LoadLanguagePack(data, partial);
                if (langPackRecords_ == null && Japanese())
                    langPackCode_ = "ja-JP";
                if (system)
                {
                    langPackTitle_ = GetTitle(langPackCode_) ?? langPackTitle_;
                    langPackAuthor_ = Author;
                }
                langPackFile_ = pack;
            }
            // Only a custom pack's bytes are stored; the others can be read again by name.
            if (save)
                SaveChoice(pack, system || builtIn ? null : data);
            // Done even when save is false. Before initialized_ is set, a choice is not marked as
            // changed by the user.
            if (initialized_ && pack != null)
            {
                PlayerPrefs.SetInt(PREF_USER_CHANGED, 1);
                PlayerPrefs.Save();
            }
            ClearCache();
            return true;
        }
        catch (Exception error)
        {
            RestorePackState(before);
            Log.Info("[Language.SetLanguagePack]", error);
            // Only a custom pack's failure is shown in a dialog; the others are just logged.
            if (!system && !builtIn)
                ShowError(error.Message.Trim());
            return false;
        }
    }

    static void ShowError(string message)
    {
        var dialog = new Dialog(Dialog.DIALOG_ERROR, "Error");
        dialog.SetText(message.Length > 0 ? message : "An error has occurred.");
        dialog.Show();
    }

    /// <summary>Sets the language number and the game's texts that a pack or a built-in language stands on.</summary>
    static void SetBaseTexts(string pack)
    {
        // Put back first, so that Get() is not asked with the previous pack's number in place.
        priorityLanguage_ = -1;
        var japaneseBase = Get() == JAPANESE;
        if (pack == VELTA_JAPANESE || (japaneseBase && pack.Length == 0))
        {
            if (!japaneseBase)
                priorityLanguage_ = JAPANESE;
            ClearSoftLabelTable();
            ClearTextTable();
        }
        else if (japaneseBase)
        {
            // On a Japanese base, a named pack other than VELTA_JAPANESE stands on the English
            // language number, and only VELTA_ENGLISH itself loads the translate table. On another
            // base such packs leave the number at -1.
            priorityLanguage_ = ENGLISH;
            if (pack == VELTA_ENGLISH)
                LoadTranslateTable();
        }
    }

    static (byte[]? Main, byte[]? Partial) ReadSystemPack(string pack)
    {
        using var archive = new JarInflater(ReadResource("language.dat"));
        var names = pack.Split(',');
        // For "fr.csv,fr(cpy).csv" the first table is Main, the second Partial. The caller gives
        // up when Main is null but goes on without Partial.
        return (archive.GetData(names[0]), names.Length > 1 ? archive.GetData(names[1]) : null);
    }

    static void SaveChoice(string? pack, byte[]? custom)
    {
        if (custom != null)
        {
            // Written before the preferences name it: if the write throws, they still hold the
            // former choice.
            Storage.Write(Storage.MEDIA_DATAFOLDER, false, CUSTOM_LANG_FILE, custom);
            PlayerPrefs.SetString(PREF_CUSTOM_LANG_LOCATION, pack!);
        }
        PlayerPrefs.SetString(PREF_LANG_PACK, pack ?? "");
        PlayerPrefs.Save();
    }

    [GeneratedRegex("[^a-zA-Z-]")]
    private static partial Regex OutsideCode();

    [GeneratedRegex("[0-9.]+")]
    private static partial Regex VersionNumber();

    /// <summary>One or two tables of the game's language archive, as in "fr.csv,fr(cpy).csv".</summary>
    static bool IsSystemPack(string pack)
    {
        const string table = ".csv";
        string[] names = pack.Split(',');
        // Letters, digits and _ - ( ) may stand before the ending, so "a/b.csv" counts as a custom
        // pack, as does "fr.csv," for its empty second name.
        return names.Length <= 2 && Array.TrueForAll(names, static name =>
            name.Length > table.Length && name.EndsWith(table, StringComparison.Ordinal)
            && Array.TrueForAll(name[..^table.Length].ToCharArray(), static c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-' or '(' or ')'));
    }
}
