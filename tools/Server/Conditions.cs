namespace TownServer;

/// <summary>
/// Conditions that a client has written, such as "pid=100,is_alive=1,s0='Miru'". They are taken apart and put together anew:
/// of their text only values remain, and those are parameters.
/// </summary>
static class Conditions
{
    const int Most = 20;

    // Longer signs first: "<=" would else be found in "<=>".
    static readonly (string Sign, string Sql)[] operators_ =
        [("<=>", "IS"), ("<>", "IS NOT"), ("!=", "IS NOT"), ("<=", "<="), (">=", ">="), ("=", "="), ("<", "<"), (">", ">")];

    /// <param name="values">Takes the parameters; the first becomes the next free number.</param>
    public static string Parse(string text, List<object?> values)
    {
        var parts = Split(text);
        if (parts.Count > Most)
            throw Refusal.Wrong("conditions");
        return string.Join(" AND ", parts.Select(part => ParseOne(part, values)));
    }

    /// <summary>"v0 DESC, number".</summary>
    public static string ParseOrder(string text) => string.Join(", ", text.Split(',').Select(static part => part.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [var name] => Columns.Find(name).Sql,
        [var name, var way] => Columns.Find(name).Sql + ParseDirection(way),
        _ => throw Refusal.Wrong("order"),
    }));

    public static string ParseDirection(string text) => text.Trim().ToUpperInvariant() switch
    {
        "ASC" => " ASC",
        "DESC" => " DESC",
        _ => throw Refusal.Wrong("order"),
    };

    static string ParseOne(string part, List<object?> values)
    {
        for (int at = 1; at < part.Length; at++)
            foreach (var (sign, sql) in operators_)
                if (string.CompareOrdinal(part, at, sign, 0, sign.Length) == 0)
                    return Compare(Columns.Find(part[..at]), sql, part[(at + sign.Length)..].Trim(), values);
        throw Refusal.Wrong("condition");
    }

    static string Compare(Columns.Column column, string sql, string value, List<object?> values)
    {
        // Bytes are not compared: the question is whether there are any.
        if (column.Kind == Columns.Kind.Binary)
            return (sql, value) switch
            {
                ("=", "1") or ("IS NOT", "0") => column.Sql + " IS NOT NULL",
                ("=", "0") or ("IS NOT", "1") => column.Sql + " IS NULL",
                _ => throw Refusal.Wrong("condition"),
            };
        values.Add(column.Kind == Columns.Kind.Text ? Columns.Unquote(value) : Columns.ReadNumber(value));
        return $"{column.Sql} {sql} ${values.Count}";
    }

    /// <summary>Cuts at commas outside quotes.</summary>
    static List<string> Split(string text)
    {
        var parts = new List<string>();
        int start = 0;
        bool quoted = false;
        for (int i = 0; i <= text.Length; i++)
        {
            if (i < text.Length && text[i] == '\'')
                quoted = !quoted;
            if (i < text.Length && (text[i] != ',' || quoted))
                continue;
            parts.Add(text[start..i].Trim());
            start = i + 1;
        }
        return quoted ? throw Refusal.Wrong("quotes") : parts;
    }
}
