using System.Text;

namespace VeltaLibrary;

/// <summary>How the values of a row's columns are stored on the server.</summary>
public abstract partial class VeltaBase
{
    internal const string GameDataTable = "t_gamedata";

    const string UserTable = "t_user";
    const string ServerTime = "CURRENT_TIMESTAMP()";
    const int ColumnUnknown = -1, ColumnPlain = 0, ColumnText = 1, ColumnBinary = 2;

    public static int GetColumnType(string? table, string? column)
    {
        column = column?.Trim();
        return (table, column) switch
        {
            (null, _) or (_, null) => ColumnUnknown,
            (UserTable, "name") => ColumnText,
            (GameDataTable, "country") => ColumnText,
            (GameDataTable, _) when IsDate(column) => ColumnText,
            (GameDataTable, _) => column.Split('_')[0] switch
            {
                "s" or "str" => ColumnText,
                "d" or "dat" => ColumnBinary,
                ['s', .. var number] when int.TryParse(number, out _) => ColumnText,
                ['d', .. var number] when int.TryParse(number, out _) => ColumnBinary,
                _ => ColumnPlain,
            },
            _ => ColumnUnknown,
        };
    }

    /// <summary>Bytes are packed, texts become quoted ones. Only a date may be the server's own time.</summary>
    public static byte[]? ToDBValue(string? table, string? name, byte[]? value)
    {
        if (value == null)
            return null;
        switch (GetColumnType(table, name))
        {
            case ColumnBinary:
                byte[] packed = Compressor.Compress(value);
                return packed.Length < value.Length ? [1, .. packed] : [0, .. value];
            case ColumnText:
                string text = StringUtil.DecodeUtf8(value);
                return Encoding.UTF8.GetBytes(text.Trim() == ServerTime && IsDate(name!.Trim()) ? text : Quote(text));
            default:
                return value;
        }
    }

    public static byte[]? FromDBValue(string? table, string? name, byte[]? value) => (GetColumnType(table, name), value) switch
    {
        (_, null or []) => value,
        (ColumnBinary, [1, .. var packed]) => Compressor.Expand(packed),
        (ColumnBinary, [_, .. var plain]) => plain,
        (ColumnText, _) => Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(value)),
        _ => value,
    };

    /// <summary>"s0, v0" with the names trimmed.</summary>
    [return: NotNullIfNotNull(nameof(get))]
    public static string? CorrectGetGameData(string? get) => get == null ? null : string.Join(',', get.Split(',').Select(static name => name.Trim()));

    /// <summary>Conditions such as "s0=abc,v0=5" with the texts quoted.</summary>
    [return: NotNullIfNotNull(nameof(where))]
    public static string? CorrectWhereGameData(string? where) => where == null ? null : string.Join(',', where.Split(',').Select(QuoteCondition));

    static bool IsDate(string column) => column is "ins_date" or "login" or "upload";

    /// <summary>
    /// What the player wrote must not reach beyond its quotes on any server: control characters go, and a backslash becomes the wide one that
    /// looks the same.
    /// </summary>
    static string Quote(string text) =>
        $"'{string.Concat(text.Trim().Where(static letter => !char.IsControl(letter))).Replace("'", "''", StringComparison.Ordinal).Replace('\\', '＼')}'";

    static string QuoteCondition(string condition)
    {
        foreach (string sign in (string[])["<=>", "<>", "!=", "="])
        {
            int at = condition.IndexOf(sign, StringComparison.Ordinal);
            int value = at + sign.Length;
            if (at <= 0 || at == condition.Length - 1 || GetColumnType(GameDataTable, condition[..at]) != ColumnText)
                continue;
            return condition[..value] + Encoding.UTF8.GetString(ToDBValue(GameDataTable, condition[..at], Encoding.UTF8.GetBytes(condition[value..]))!);
        }
        return condition;
    }
}
