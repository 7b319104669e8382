namespace ContentBuilder.Tables;

public enum ColumnKind
{
    Number,
    Text,
    Flag,
    Numbers,
    Numbers2,
    Numbers3,
    Texts,
}

/// <summary>A column of a master table: how its values are written in the source and in the built table.</summary>
public sealed record Column(string Name, ColumnKind Kind)
{
    // Texts that name files or hold conditions: nobody reads them.
    static readonly HashSet<string> untranslated_ = ["res", "mapData", "tarnsUrl", "condMonth"];

    public static Column Parse(string word)
    {
        var parts = word.Split(':');
        var kind = parts.Length == 1 ? ColumnKind.Number : parts[1] switch
        {
            "s" => ColumnKind.Text,
            "b" => ColumnKind.Flag,
            "i1" => ColumnKind.Numbers,
            "i2" => ColumnKind.Numbers2,
            "i3" => ColumnKind.Numbers3,
            "s1" => ColumnKind.Texts,
            _ => throw new FormatException($"no kind of column is called {parts[1]}"),
        };
        return new Column(parts[0], kind);
    }

    public bool IsTranslated => Kind is ColumnKind.Text or ColumnKind.Texts && !untranslated_.Contains(Name);

    public string Default => Kind switch
    {
        ColumnKind.Text => "",
        ColumnKind.Number => "0",
        ColumnKind.Flag => "no",
        _ => "{}",
    };

    /// <summary>
    /// The built form of a source value. Numbers may be sums such as 0x1000+2; arrays stand in braces, {1,2} or {{1,2},{3}},
    /// texts of an array are parted by "|".
    /// </summary>
    public void Write(string value, List<string> fields)
    {
        switch (Kind)
        {
            case ColumnKind.Number:
                fields.Add(ReadNumber(value));
                break;
            case ColumnKind.Text:
                fields.Add(CheckText(value));
                break;
            case ColumnKind.Flag:
                fields.Add(value switch { "yes" => "0", "no" => "1", _ => throw new FormatException($"{Name}: \"{value}\" is neither yes nor no") });
                break;
            case ColumnKind.Texts:
                var texts = Unwrap(value) is { Length: > 0 } inner ? inner.Split('|') : [];
                fields.Add(texts.Length.ToString());
                fields.AddRange(texts.Select(CheckText));
                break;
            default:
                WriteArray(value, Kind - ColumnKind.Numbers, fields);
                break;
        }
    }

    void WriteArray(string value, int depth, List<string> fields)
    {
        var items = SplitItems(Unwrap(value));
        fields.Add(items.Count.ToString());
        foreach (var item in items)
        {
            if (depth > 0)
                WriteArray(item, depth - 1, fields);
            else
                fields.Add(ReadNumber(item));
        }
    }

    string Unwrap(string value)
        => value is ['{', .. var inner, '}'] ? inner : throw new FormatException($"{Name}: \"{value}\" is no list in braces");

    static List<string> SplitItems(string text)
    {
        var items = new List<string>();
        var depth = 0;
        var start = 0;
        for (var i = 0; i < text.Length; i++)
        {
            depth += text[i] switch { '{' => 1, '}' => -1, _ => 0 };
            if (text[i] != ',' || depth != 0)
                continue;
            items.Add(text[start..i].Trim());
            start = i + 1;
        }
        if (text.Trim().Length > 0)
            items.Add(text[start..].Trim());
        return items;
    }

    string ReadNumber(string value)
    {
        long sum = 0;
        foreach (var part in value.Split('+'))
        {
            var text = part.Trim();
            var read = text.StartsWith("0x", StringComparison.Ordinal)
                ? long.TryParse(text.AsSpan(2), System.Globalization.NumberStyles.HexNumber, null, out var number)
                : long.TryParse(text, out number);
            if (!read)
                throw new FormatException($"{Name}: \"{value}\" is no number");
            sum += number;
        }
        // A flag word may use the sign bit.
        return sum is > uint.MaxValue or < int.MinValue ? throw new FormatException($"{Name}: {value} does not fit") : ((int)sum).ToString();
    }

    string CheckText(string value)
        => value.AsSpan().IndexOfAny('\t', '\n') < 0 ? value : throw new FormatException($"{Name}: a text holds a tab or a line break");
}
