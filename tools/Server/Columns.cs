namespace TownServer;

/// <summary>The columns of the players' rows, by the names that clients use. Only the names written here ever become SQL.</summary>
static class Columns
{
    public enum Kind { Number, Text, Binary }

    /// <param name="Sql">The column in a query over rows r and users u.</param>
    /// <param name="Own">Its name in the table when its owner may write it, else null.</param>
    public sealed record Column(string Sql, Kind Kind, string? Own);

    const int OfEachKind = 10;

    static readonly Dictionary<string, Column> all_ = Build();

    public static string Schema =>
        "CREATE TABLE IF NOT EXISTS rows (friend_id INTEGER NOT NULL, number INTEGER NOT NULL, country TEXT NOT NULL, "
        + string.Concat(all_.Values.Where(static column => column.Own != null).Select(static column => column.Own + ", ")) + "PRIMARY KEY (friend_id, number))";

    public static Column Find(string name) => all_.GetValueOrDefault(name.Trim()) ?? throw Refusal.Wrong("column");

    /// <summary>The columns of a list with commas.</summary>
    public static Column[] FindAll(string names) =>
        names.Split(',') is { Length: <= 40 } list ? Array.ConvertAll(list, Find) : throw Refusal.Wrong("columns");

    /// <summary>Turns a value that a client has sent into the one to store.</summary>
    public static object? Read(Column column, byte[]? value)
    {
        if (value == null || column.Kind == Kind.Binary)
            return value;
        string text = Encoding.UTF8.GetString(value);
        return column.Kind == Kind.Text ? WireText.Clean(Unquote(text)) : ReadNumber(text);
    }

    public static long ReadNumber(string text) =>
        long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long number) ? number : throw Refusal.Wrong("number");

    /// <summary>Texts come in single quotes, with a quote inside them doubled.</summary>
    public static string Unquote(string text)
    {
        text = text.Trim();
        if (text.Length < 2 || text[0] != '\'' || text[^1] != '\'')
            throw Refusal.Wrong("text");
        string inner = text[1..^1];
        string plain = inner.Replace("''", "'", StringComparison.Ordinal);
        return inner.Length - plain.Length == plain.Count('\'') ? plain : throw Refusal.Wrong("text");
    }

    static Dictionary<string, Column> Build()
    {
        var all = new Dictionary<string, Column>
        {
            ["pid"] = new($"(0 + {MyConfig.PID})", Kind.Number, null),
            ["friendid"] = new("r.friend_id", Kind.Number, null),
            ["number"] = new("r.number", Kind.Number, null),
            ["country"] = new("r.country", Kind.Text, null),
            ["t_user.name"] = new("u.name", Kind.Text, null),
        };
        void Add(string name, Kind kind) => all.Add(name, new("r." + name, kind, name));
        Add("is_alive", Kind.Number);
        Add("reg_friend", Kind.Number);
        for (int i = 0; i < OfEachKind; i++)
        {
            Add("s" + i, Kind.Text);
            Add("v" + i, Kind.Number);
            Add("d" + i, Kind.Binary);
        }
        return all;
    }
}
