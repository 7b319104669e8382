using System.Globalization;

namespace VeltaLibrary;

/// <summary>Which languages a build offers, in which order, and what the player may do with them.</summary>
public sealed class LanguageConfig
{
    [Flags]
    public enum Flag
    {
        None = 0,
        Switch = 1,
        Create = 2,
        Disable = 4,

        /// <summary>Not given: a default takes its place.</summary>
        Empty = 255,
    }

    public sealed class Settings
    {
        public string code_;
        public int priority_;
        public Flag flag_;

        public Settings(string code, int priority, Flag flag)
        {
            code_ = code.ToLowerInvariant().Trim();
            priority_ = priority;
            flag_ = flag;
        }

        public Settings(Settings other)
        {
            code_ = other.code_;
            priority_ = other.priority_;
            flag_ = other.flag_;
        }

        public bool Check(Flag flags) => (flag_ & flags) != 0;
    }

    enum Section
    {
        Skipped,
        Config,
        Global,
        Language,
    }

    const int NotGiven = -1;

    static readonly Dictionary<string, Settings> settingCache_ = [];

    readonly List<Settings> settings_ = [];
    int version_;
    Flag flag_ = Flag.Empty;

    public bool switchable_;
    public bool creatable_;
    public bool enable_;

    public int Version => version_;

    internal static void ClearCache()
    {
        lock (settingCache_)
            settingCache_.Clear();
    }

    public void Load(byte[]? src)
    {
        if (src == null || src.Length == 0)
            return;
        settings_.Clear();
        flag_ = Flag.Empty;

        var section = Section.Skipped;
        var seen = (Global: false, Language: false);
        var number = 0;
        foreach (var piece in StringUtil.GetString(src).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            number++;
            var line = piece.Trim();
            if (line.Length == 0 || line[0] == ';')
                continue;
            if (ReadHeader(line) is var (header, edition))
                section = header switch
                {
                    Section.Global when !Applies(edition, ref seen.Global) => Section.Skipped,
                    Section.Language when !Applies(edition, ref seen.Language) => Section.Skipped,
                    _ => header,
                };
            else if (section != Section.Skipped && !ReadLine(section, line))
                throw Failure(number, line);
        }
        // Among equal priorities the earlier entry ranks higher.
        for (var i = 0; i < settings_.Count; i++)
            settings_[i].priority_ += settings_.Count - i;
    }

    static VeltaException Failure(int number, string line)
    {
        var text = $"Failed to load language setting.\r\n{number}:{line.Replace('\t', ' ')}";
        return new VeltaException(text, text, null);
    }

    /// <summary>[config], [global settings] or [language settings]; the last two may be for one edition: [global settings:ja].</summary>
    static (Section Section, string Edition)? ReadHeader(string line)
    {
        int end = line.IndexOf(']'), start = end < 0 ? -1 : line.LastIndexOf('[', end);
        if (start < 0)
            return null;
        string name = line[(start + 1)..end].Trim().ToLowerInvariant();
        if (name == "config")
            return (Section.Config, "");
        var section = TryCut(ref name, "global") ? Section.Global : TryCut(ref name, "language") ? Section.Language : Section.Skipped;
        if (section == Section.Skipped || !TryCut(ref name, "settings"))
            return null;
        // A sign may stand before the edition.
        return name.Length < 2 ? (section, "") : name.Length < 4 && name[^2..] is "ja" or "en" or "mu" ? (section, name[^2..]) : null;
    }

    static bool TryCut(ref string text, string word)
    {
        if (!text.StartsWith(word, StringComparison.Ordinal))
            return false;
        text = text[word.Length..].TrimStart();
        return true;
    }

    static bool Applies(string edition, ref bool seen)
    {
        var applies = edition.Length == 0 ? !seen : edition == Config.LANGUAGE switch { 0 => "ja", 1 => "en", _ => "mu" };
        seen |= applies;
        return applies;
    }

    bool ReadLine(Section section, string line)
    {
        int equals = line.IndexOf('=');
        if (equals < 0 || ReadKey(line.AsSpan(0, equals).TrimEnd()) is not { Length: > 0 } key)
            return false;
        var value = line[(equals + 1)..].Trim();
        switch (section, key)
        {
            case (Section.Config, "version"):
                return TryReadInt(value, out version_);
            case (Section.Global, "flag"):
                return TryReadFlag(value, out flag_);
            case (Section.Language, "code"):
                settings_.Add(new Settings(value.Replace("!", ""), NotGiven, value.Contains('!') ? Flag.Disable : Flag.Empty));
                return true;
            case (Section.Language, "priority"):
                if (settings_.Count == 0 || !TryReadInt(value, out var priority))
                    return false;
                settings_[^1].priority_ = priority == NotGiven ? NotGiven : priority * 100;
                return true;
            case (Section.Language, "flag"):
                if (settings_.Count == 0 || !TryReadFlag(value, out var flags))
                    return false;
                var last = settings_[^1];
                last.flag_ = last.flag_ == Flag.Empty ? flags : last.flag_ | flags;
                return true;
            default:
                return true;
        }
    }

    /// <summary>The letters and digits at the end of a text.</summary>
    static string ReadKey(ReadOnlySpan<char> text)
    {
        int start = text.Length;
        while (start > 0 && char.IsAsciiLetterOrDigit(text[start - 1]))
            start--;
        return text[start..].ToString().ToLowerInvariant();
    }

    public static bool TryReadInt(string text, out int value)
    {
        value = NotGiven;
        text = text.Trim();
        return text.Length == 0 || int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    }

    public static bool TryReadFlag(string text, out Flag flags)
    {
        flags = Flag.Empty;
        if (text.Length == 0)
            return true;
        flags = Flag.None;
        foreach (var piece in text.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (piece.ToLowerInvariant().Trim())
            {
                case "switch": flags |= Flag.Switch; break;
                case "create": flags |= Flag.Create; break;
                case "disable": flags |= Flag.Disable; break;
                default: return false;
            }
        }
        return true;
    }

    /// <summary>The settings of a code such as "zh-CN"; the same object at every call until the language changes.</summary>
    public Settings GetLanguageSettings(string code)
    {
        lock (settingCache_)
        {
            if (settingCache_.TryGetValue(code, out var known))
                return known;
            var settings = Complete(code.ToLowerInvariant().Trim());
            settingCache_[code] = settings;
            return settings;
        }
    }

    Settings Complete(string code)
    {
        var language = code.Split('-')[0];
        var found = settings_.FindLast(entry => entry.code_ == code) ?? settings_.FindLast(entry => entry.code_ == language);
        var answer = found != null ? new Settings(found) : new Settings(code, NotGiven, Flag.Empty);
        if (answer.flag_ == Flag.Empty)
            answer.flag_ = flag_;

        var (priority, flags) = GetDefaults(language);
        if (answer.priority_ == NotGiven)
            answer.priority_ = priority;
        if (answer.flag_ == Flag.Empty)
            answer.flag_ = flags;
        if (answer.priority_ == NotGiven)
            answer.priority_ = 0;
        if (answer.flag_ == Flag.Empty)
            answer.flag_ = Flag.None;
        return answer;
    }

    (int Priority, Flag Flags) GetDefaults(string language)
    {
        const Flag open = Flag.Switch | Flag.Create;
        var edition = Config.LANGUAGE;
        if (edition == 0 || (edition == -1 && !Config.LANG_EN_ENABLE))
        {
            if (language != "ja")
                return (0, Flag.Disable);
            return enable_ ? (200, Flag.Empty) : (0, Flag.None);
        }
        if (edition == 1)
        {
            if (!enable_)
                return (0, language == "en" ? Flag.None : Flag.Disable);
            return (language switch { "en" => 200, "ja" => 100, _ => 0 }, open);
        }
        if (edition != -1)
            return (NotGiven, Flag.Empty);

        var current = (language == "en" && Language.English()) || (language == "ja" && Language.Japanese());
        if (enable_)
            return (current ? 200 : language is "en" or "ja" ? 100 : 0, open);
        // Without a language archive the two built-in languages are all there is: both are offered.
        return language is "en" or "ja" ? (current ? 200 : 100, Flag.Switch) : (0, Flag.Disable);
    }
}
