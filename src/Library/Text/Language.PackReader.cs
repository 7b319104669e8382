using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

public static partial class Language
{
    /// <summary>Reads the CSV texts of one pack into the records of a template.</summary>
    sealed partial class LanguagePackReader(LangPackRecord?[] records, string code, string title)
    {
        const int Automatic = -1;
        const string AlignEnd = "</po>";

        public string Code = code;
        public string Title = title;
        public int Scale = Automatic;

        public void Read(byte[] pack)
        {
            LangPackRecord? current = null;
            foreach (var (key, value) in PackLines(Encoding.UTF8.GetString(pack).Replace("\r", "").TrimStart('\uFEFF')))
            {
                if (key.StartsWith('@'))
                {
                    ReadHeader(key, value);
                }
                else if (key.StartsWith('#'))
                {
                    if (!int.TryParse(key.AsSpan(1), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
                        continue;
                    if ((uint)number >= (uint)records.Length)
                        throw new VeltaException($"Language pack: there is no text {key}.");
                    current = records[number];
                    if (current != null)
                        current.To = [Align(value, current)];
                }
                else if (key.Length == 0)
                {
                    current?.To.Add(Align(value, current));
                }
            }
        }

        /// <summary>The translation as the game shows it: aligned like its source, its quotes written once.</summary>
        public static string Align(string value, LangPackRecord record)
        {
            var source = record.From[0];
            var prefix = AlignStart().Match(source).Value;
            if (!value.StartsWith(prefix, StringComparison.Ordinal))
                value = prefix + value;
            if (source.EndsWith(AlignEnd, StringComparison.Ordinal) && !value.EndsWith(AlignEnd, StringComparison.Ordinal))
                value += AlignEnd;
            if (prefix.Length > 0)
                while (value.AsSpan(prefix.Length).StartsWith(prefix, StringComparison.Ordinal))
                    value = value[prefix.Length..];
            return value.Replace("\"\"", "\"", StringComparison.Ordinal);
        }

        void ReadHeader(string key, string value)
        {
            switch (key)
            {
                case "@language":
                    Code = NotInCode().Replace(value, "");
                    break;
                case "@title":
                    Title = value;
                    break;
                case "@scale":
                    var scale = value.EndsWith('%') ? value[..^1] : value;
                    Scale = scale.Equals("auto", StringComparison.OrdinalIgnoreCase) ? Automatic
                        : int.TryParse(scale, NumberStyles.Integer, CultureInfo.InvariantCulture, out var percent) ? percent
                        : 100;
                    break;
                case "@appli":
                    if (FirstNumber().Match(value) is { Success: true } number)
                        _ = int.Parse(number.ValueSpan, CultureInfo.InvariantCulture);
                    break;
            }
        }

        /// <summary>Puts texts in the place of formulas that refer to other records.</summary>
        public void ResolveFormulas()
        {
            var queue = new Queue<LangPackRecord>(records.OfType<LangPackRecord>());
            var postponed = 0;
            while (queue.TryDequeue(out var record))
            {
                if (Resolve(record))
                {
                    postponed = 0;
                    continue;
                }
                queue.Enqueue(record);
                // A full round without progress: these refer to each other and stay as they are.
                if (++postponed > queue.Count)
                    return;
            }
        }

        bool Resolve(LangPackRecord record)
        {
            for (var i = 0; i < record.To.Count; i++)
            {
                var line = record.To[i];
                if (PlainReference().Match(line) is { Success: true } reference)
                {
                    if (Find(reference.Groups[2].Value) is not { } other)
                        return true;
                    if (other.To.Count > 0 && StillFormula().IsMatch(other.To[0]))
                        return false;
                    record.To = other.To;
                    return true;
                }
                if (Formula().IsMatch(line))
                    record.To[i] = Evaluate(line);
            }
            return true;
        }

        LangPackRecord? Find(string digits)
            => int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number < records.Length ? records[number] : null;

        /// <summary>Joins the terms MID(#n,start,length) and &amp;'text'; an alignment tag before the formula stays.</summary>
        public string Evaluate(string line)
        {
            var align = CutAlignment(ref line);
            line = line.TrimStart().TrimStart('=');
            var result = new StringBuilder(align);
            var token = new StringBuilder();
            var closing = '\0';
            foreach (var letter in line)
            {
                if (token.Length == 0 && letter is ' ' or '\t' or '\u3000')
                    continue;
                token.Append(letter);
                if (closing == '\0')
                {
                    if (token.ToString() == "&")
                        (closing, _) = ('\'', token.Clear());
                    else if (token.ToString().Equals("MID", StringComparison.OrdinalIgnoreCase))
                        (closing, _) = (')', token.Clear());
                }
                else if (letter == closing && token.Length >= 2)
                {
                    var term = token.ToString().Trim().Trim('(', ')', '\'', '"');
                    result.Append(closing == ')' ? Mid(term) : term);
                    token.Clear();
                    closing = '\0';
                }
            }
            return result.ToString();
        }

        string Mid(string term)
        {
            var parts = Array.ConvertAll(term.Split(','), part => part.Trim());
            var text = parts[0];
            if (RecordNumber().Match(text) is { Success: true } number && Find(number.Groups[1].Value) is { To.Count: > 0 } record)
                text = record.To[0];
            var first = int.Parse(parts[1], CultureInfo.InvariantCulture);
            var start = parts[1].StartsWith('-') ? text.Length + first : first - 1;
            var length = parts.Length < 3 || parts[2].Length == 0 ? text.Length - start : int.Parse(parts[2], CultureInfo.InvariantCulture);
            if (parts.Length >= 3 && parts[2].StartsWith('-'))
                length = text.Length + length - start;
            return text.Substring(start, length);
        }

        [GeneratedRegex("^<po=[^>]+>")]
        private static partial Regex AlignStart();

        [GeneratedRegex("[^a-zA-Z-]")]
        private static partial Regex NotInCode();

        [GeneratedRegex("[0-9]+")]
        private static partial Regex FirstNumber();

        [GeneratedRegex(@"^(<po=[^>]+>)?\s*=.*#[0-9]+")]
        private static partial Regex Formula();

        [GeneratedRegex(@"^\s*=.*#[0-9]+")]
        private static partial Regex StillFormula();

        [GeneratedRegex(@"^(<po=[^>]+>)?\s*=\s*#([0-9]+)\s*$")]
        private static partial Regex PlainReference();

        [GeneratedRegex("#([0-9]+)")]
        private static partial Regex RecordNumber();
    }
}
