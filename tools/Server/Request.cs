namespace TownServer;

/// <summary>One request, deciphered and checked. Its values are what a client has written: anything.</summary>
sealed class Request
{
    const string Scrambled = "_1", QuerySum = "_2", BodySum = "_3";

    static readonly byte[] mark_ = Reply.Pack(static os => StreamUtil.WriteInt(os, MyConfig.POST_MARK_VALUE));

    readonly Dictionary<string, string> values_;

    /// <param name="query">As it stands in the address, behind the question mark.</param>
    /// <param name="body">Null for a GET.</param>
    public Request(string query, byte[]? body)
    {
        values_ = Split(query);
        IsJapanese = (Find("hl") ?? Find("_lh") ?? "ja").StartsWith("ja", StringComparison.Ordinal); // a game says "hl", its browser "_lh"
        Body = body ?? [];
        if (Body.AsSpan().EndsWith(mark_))
            Body = Body[..^mark_.Length];
        if (!values_.TryGetValue(Scrambled, out string? text))
            return;

        if (values_.GetValueOrDefault(QuerySum) != MD5.GetValue(Encoding.UTF8.GetBytes(text))
            || body != null && values_.GetValueOrDefault(BodySum) != MD5.GetValue(Body))
            throw new Refusal(ErrorCode.ERROR_CHECK_SUM, "checksum");
        byte[] plain = new byte[text.Length];
        if (!Convert.TryFromBase64String(text, plain, out int length))
            throw new Refusal(ErrorCode.ERROR_CHECK_SUM, "query");
        plain = plain[..length];
        Encrypter.Decode(plain, MyConfig.QUERY_KEY);
        values_ = Split(Encoding.UTF8.GetString(plain));
        IsScrambled = true;
    }

    /// <summary>Whether it comes from a game's service, which may name a player; pages and pictures are asked for in the clear.</summary>
    public bool IsScrambled { get; }

    public bool IsJapanese { get; }
    public byte[] Body { get; }

    /// <summary>The friend id of the player who asks; 0 before the login.</summary>
    public int Player { get; set; }

    public string? Find(string key) => values_.GetValueOrDefault(key);
    public string Text(string key) => Find(key) ?? throw Refusal.Missing(key);
    public string Text(string key, string unset) => Find(key) ?? unset;
    public int Int(string key) => (int)Long(key, int.MinValue, int.MaxValue);

    /// <summary>A number within bounds; one outside is refused.</summary>
    public int Int(string key, int least, int most) => (int)Long(key, least, most);

    public long Long(string key, long least = long.MinValue, long most = long.MaxValue) =>
        long.TryParse(Text(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long value) && value >= least && value <= most ? value : throw Refusal.Wrong(key);

    /// <summary>Numbers separated by commas.</summary>
    public int[] Ints(string key, int most)
    {
        string[] texts = Text(key).Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        if (texts.Length > most)
            throw Refusal.Wrong(key);
        return Array.ConvertAll(texts, text => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : throw Refusal.Wrong(key));
    }

    public ByteArrayInputStream OpenBody() => new(Body);

    /// <summary>The body as a form: keyword1, keyword2 …</summary>
    public string Field(string key) => Split(Encoding.UTF8.GetString(Body)).GetValueOrDefault(key) ?? throw Refusal.Missing(key);

    /// <summary>A text for the player, in the player's language.</summary>
    public string Say(string japanese, string english) => IsJapanese ? japanese : english;

    static Dictionary<string, string> Split(string query)
    {
        var values = new Dictionary<string, string>();
        foreach (string part in query.Split('&', StringSplitOptions.RemoveEmptyEntries))
            if (part.IndexOf('=') is var at and > 0)
                values.TryAdd(part[..at], System.Net.WebUtility.UrlDecode(part[(at + 1)..]));
        return values;
    }
}
