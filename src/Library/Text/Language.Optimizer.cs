/*
 * Shortens a language pack so that less is left to translate. A PackOptimizer joins the pack with
 * the source lines of the template, takes translations from the packs in language.dat, turns
 * numbered variants into formulas and writes one or two texts. The steps communicate through the
 * records: RefOther marks a translation taken from language.dat, RefRecord names the base of a
 * formula. Either mark takes a record out of the count of letters left to translate.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

// Shortens a pack before a translator gets it: what follows from another text need not be translated twice.
public static partial class Language
{
    /// <summary>A source text cut into its stem and the number behind it: "Level" and "2".</summary>
    public sealed class NameElement
    {
        public NameElement(string id, string text)
        {
            Id = id;
            var end = text.Length;
            // Walks back over the trailing number: "Sword+10" gives "Sword" and "+10", "A1B2"
            // gives "A1B" and "2". A text of digits alone ends with an empty Text.
            while (end > 0 && !IsLocalize(text[end - 1]))
                end--;
            (Text, Footer) = (text[..end], text[end..]);
        }

        public string Id { get; }
        public string Text { get; }
        public string Footer { get; }

        /// <summary>Whether the character is part of a word, not of a number.</summary>
        public static bool IsLocalize(char letter) => letter is not ('+' or '-' or (>= '0' and <= '9') or (>= 'Ⅰ' and <= 'Ⅹ'));

        public override string ToString() => Text + Footer;
    }

    /// <summary>
    /// Replaces numbered variants of a text by formulas and takes what a pack of the game in the machine's language translates from there.
    /// When <paramref name="separate"/> is on, the latter stand in a text of their own.
    /// </summary>
    public static void OptimizeLanguagePack(string data, string templateSource, out string? fileFooter, out string originalText, out string copyText, bool separate)
    {
        var optimizer = new PackOptimizer(data, templateSource);
        // Must come before FindVariants, which compares the translations as they stand at that
        // moment and writes formulas over some of them.
        if (Storage.Exists(RESOURCE, "language.dat"))
            optimizer.TakeFromSystemPacks();
        optimizer.FindVariants();
        (originalText, copyText) = optimizer.Write(separate);
        fileFooter = optimizer.FileFooter;
    }

    sealed partial class PackOptimizer
    {
        readonly LangPackRecord?[] records_;
        readonly int total_;
        string header_;

        public PackOptimizer(string pack, string template)
        {
            // The header ends before the line feed in front of the first record; Write adds that
            // line feed again.
            var end = pack.IndexOf("\n\"#", StringComparison.Ordinal);
            if (end < 0)
                throw new VeltaException("Language pack: it has no texts.");
            header_ = pack[..end];
            records_ = ReadLangPackRecords(pack);
            ReadTemplate(template, out var sources);
            foreach (var record in Records())
            {
                // The template's array is indexed by record id. Records whose id it lacks are left
                // as the pack gave them.
                if (record.Id >= sources.Length || sources[record.Id] is not { } source)
                    continue;
                record.File = source.File;
                record.Positions = source.Positions;
                record.From = source.From;
            }
            // Counted before translations are taken or formulas written, as the base for the
            // saving that Write reports.
            total_ = CountLetters();
        }

        /// <summary>The ending for the file of a pack in the same language, when the game has one.</summary>
        public string? FileFooter { get; private set; }

        IEnumerable<LangPackRecord> Records() => records_.OfType<LangPackRecord>();

        /// <summary>The letters that are left to translate.</summary>
        int CountLetters() => Records().Where(record => record.RefRecord == null && !record.RefOther).Sum(record => record.To.Sum(line => line.Length));

        public void TakeFromSystemPacks()
        {
            using var archive = new JarInflater(ReadResource("language.dat"));
            foreach (var folder in archive.GetFiles()!.Where(name => name.Contains('/')).GroupBy(name => name[..name.LastIndexOf('/')]).ToArray())
            {
                var packs = folder.Where(name => name.EndsWith(".csv", StringComparison.Ordinal)).Select(name => (Name: name, Text: StringUtil.GetString(archive.GetData(name)!).Replace("\r", "")));
                var (pack, text) = packs.OrderByDescending(entry => MatchLocale(entry.Text)).FirstOrDefault();
                if (pack == null || MatchLocale(text) == 0)
                    continue;
                ReadTemplate(archive.GetData(folder.Key + "/" + TemplateJapanese) ?? throw new VeltaException(folder.Key + "/" + TemplateJapanese), out var known);
                TakeHeader(text);
                if (NameEnding().Match(pack) is { Success: true } ending)
                    FileFooter = ending.Groups[1].Value;
                // Records with a formula are left out: a formula names its base by number, and
                // that number belongs to the other pack. The rest is stored with the template's
                // source lines, by which TakeTranslations finds it.
                foreach (var record in ReadLangPackRecords(text).OfType<LangPackRecord>())
                    if (record.Id < known.Length && known[record.Id] is { } target && !record.To.Exists(line => line.StartsWith('=')))
                        target.To = record.To;
                TakeTranslations(known);
            }
        }

        /// <summary>2 for the machine's language and country, 1 for a pack that names only the language.</summary>
        static int MatchLocale(string pack)
        {
            // On a machine set to pt-BR, a pack marked "pt-br" gives 2, one marked "pt" gives 1,
            // and one marked "pt-PT" or without a language gives 0.
            var locale = JLocale.GetDefault().ToString().ToLowerInvariant();
            var code = ReadHeader(pack, "@language")?.ToLowerInvariant();
            return code == locale ? 2 : code == locale.Split('-')[0] ? 1 : 0;
        }

        static string? ReadHeader(string pack, string key) => FindHeader(pack, key) is { Success: true } line ? line.Groups[1].Value : null;

        static Match FindHeader(string pack, string key) => Regex.Match(pack, $"\"?{key}\"?,\"?([^\"\r\n]+)\"?");

        void TakeHeader(string pack)
        {
            // The header is searched again for each key, since a replacement shifts the positions
            // behind it. A key missing on either side changes nothing.
            foreach (var key in (string[])["@title", "@language", "@author"])
                if (ReadHeader(pack, key) is { } value && FindHeader(header_, key) is { Success: true } own)
                    header_ = header_[..own.Groups[1].Index] + value + header_[(own.Groups[1].Index + own.Groups[1].Length)..];
        }

        void TakeTranslations(LangPackRecord?[] known)
        {
            // The first text of a file with the same lines gives its translation.
            var translations = new Dictionary<string, List<string>>();
            foreach (var record in known.OfType<LangPackRecord>())
                if (record.To.Count > 0)
                    translations.TryAdd(Key(record), record.To);
            foreach (var record in Records())
            {
                if (record.From.Count == 0 || !translations.TryGetValue(Key(record), out var lines))
                    continue;
                // The list is shared with the known record, so later steps must replace To and not
                // alter it.
                record.To = lines;
                record.RefOther = true;
            }

            static string Key(LangPackRecord record) => record.File + "\n" + string.Join('\n', record.From);
        }

        /// <summary>Writes "Level2" as a formula on "Level1", but only where the game then shows the very same words.</summary>
        public void FindVariants()
        {
            // A separate copy of the shown words: the loop overwrites record.To with formulas,
            // while the comparisons and the reader still need the words.
            var shown = Array.ConvertAll(records_, record => record is { From.Count: > 0 }
                ? new LangPackRecord(record.Id, record.File, record.From[0]) { To = record.To.ConvertAll(line => LanguagePackReader.Align(line, record)) }
                : null);
            var reader = new LanguagePackReader(shown, "", "");
            var stems = new Dictionary<string, NameElement>();
            foreach (var record in Records())
            {
                if (record.From.Count != 1 || record.To.Count != 1)
                    continue;
                var name = new NameElement(Number(record.Id), record.From[0]);
                // The first record with a stem becomes the base and is not rewritten, so no
                // formula made here points at another one made here. A text that is a number alone
                // has no stem.
                if (name.Text.Length == 0 || stems.TryAdd(name.Text, name))
                    continue;
                var first = stems[name.Text];
                var source = records_[int.Parse(first.Id, CultureInfo.InvariantCulture)]!;
                var (from, own) = (shown[source.Id]!.To[0], shown[record.Id]!.To[0]);
                string formula;
                if (first.Footer.Length == 0 && name.Footer.Length == 0)
                {
                    formula = $"=#{first.Id}";
                    if (from != own)
                        continue;
                }
                else
                {
                    // With "Level1" as record 12, "Level2" gives =MID(#00012,1,-1)&'2'. It is kept
                    // if it evaluates to exactly the words shown for this record; otherwise the
                    // translation stays. The footer holds signs, digits and Roman numerals, so no
                    // quote can end the literal early.
                    formula = $"=MID(#{first.Id},1,-{first.Footer.Length})&'{name.Footer}'";
                    if (from.Length < first.Footer.Length || reader.Evaluate(LanguagePackReader.Align(formula, record)) != own)
                        continue;
                }
                record.To = [formula];
                record.RefRecord = source;
            }
        }

        static string Number(int id) => id.ToString("D5", CultureInfo.InvariantCulture);

        public (string Original, string Copy) Write(bool separate)
        {
            var original = new StringBuilder(header_);
            var copy = new StringBuilder();
            foreach (var record in Records())
            {
                // A formula goes to the same text as its base.
                var target = separate && (record.RefRecord ?? record).RefOther ? copy : original;
                for (var i = 0; i < record.To.Count; i++)
                {
                    if (target.Length > 0)
                        target.Append('\n');
                    // The number stands before the first line of a record; further lines leave
                    // that column empty.
                    target.Append(i == 0 ? $"\"#{Number(record.Id)}\"" : "").Append(",\"").Append(record.To[i]).Append('"');
                }
            }
            // Added last, so that a copy without records stays an empty string.
            if (copy.Length > 0)
                copy.Insert(0, header_ + "\n");
            if (Config.PRINT)
            {
                var left = CountLetters();
                // 100L keeps the product from overflowing int. From 200 letters down to 150 gives
                // 25%.
                Log.Info($"言語パックの最適化:{total_} => {left} 文字 (-{(total_ == 0 ? 0 : (total_ - left) * 100L / total_)}%)");
            }
            return (original.ToString(), copy.ToString());
        }

        [GeneratedRegex(@"_([a-zA-Z]+)\.csv$")]
        private static partial Regex NameEnding();
    }
}
