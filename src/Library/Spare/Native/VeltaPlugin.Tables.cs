namespace VeltaLibrary;

// Tables that the maker's programs share on a device. The game reads one: whose account the member app holds.
public static partial class VeltaPlugin
{
    const string AccountTable = "club_user";
    const byte IntType = 0, StringType = 1, BytesType = 2, NullType = 3;

    /// <summary>One row: name, type and value of each column.</summary>
    public static byte[] PackRecords(IReadOnlyDictionary<string, object?> columns)
    {
        using var os = new ByteArrayOutputStream();
        foreach (var (name, value) in columns)
        {
            StreamUtil.WriteString(os, name);
            switch (value)
            {
                case null:
                    StreamUtil.WriteByte(os, NullType);
                    break;
                case int number:
                    StreamUtil.WriteByte(os, IntType);
                    StreamUtil.WriteInt(os, number);
                    break;
                case string text:
                    StreamUtil.WriteByte(os, StringType);
                    StreamUtil.WriteString(os, text);
                    break;
                case byte[] data:
                    StreamUtil.WriteByte(os, BytesType);
                    StreamUtil.Write(os, data, true);
                    break;
                default:
                    throw new InvalidCastException($"column {name} holds a {value.GetType().Name}");
            }
        }
        return os.ToByteArray();
    }

    /// <summary>The rows that stand one after the other, each with its length.</summary>
    public static Dictionary<string, object?>[] UnpackRecords(byte[] data)
    {
        var rows = new List<Dictionary<string, object?>>();
        using var stream = new ByteArrayInputStream(data);
        while (stream.Available() > 0)
        {
            using var row = new ByteArrayInputStream(StreamUtil.Read(stream, true) ?? []);
            var columns = new Dictionary<string, object?>();
            while (row.Available() > 0)
                columns[StreamUtil.ReadString(row) ?? ""] = ReadValue(row);
            rows.Add(columns);
        }
        return [.. rows];
    }

    static object? ReadValue(InputStream row) => StreamUtil.ReadUnsignedByte(row) switch
    {
        IntType => StreamUtil.ReadInt(row),
        StringType => StreamUtil.ReadString(row),
        BytesType => StreamUtil.Read(row, true),
        NullType => null,
        // What follows could only be read out of step.
        var type => throw new InvalidDataException($"a column of type {type}"),
    };

    public static void InsertSQL(string table, IReadOnlyDictionary<string, object?> columns)
    {
        byte[] row = PackRecords(columns);
        DeviceServices.Tell(SiblingApps, apps => apps.InsertRow(table, row));
    }

    /// <param name="arguments">They take the places of the question marks in the condition.</param>
    public static void UpdateSQL(string table, IReadOnlyDictionary<string, object?> columns, string where, string[] arguments)
    {
        byte[] row = PackRecords(columns);
        DeviceServices.Tell(SiblingApps, apps => apps.UpdateRows(table, row, where, arguments));
    }

    /// <inheritdoc cref="UpdateSQL"/>
    public static void DeleteSQL(string table, string where, string[] arguments) =>
        DeviceServices.Tell(SiblingApps, apps => apps.DeleteRows(table, where, arguments));

    /// <summary>Whether there is such a table, also without a row.</summary>
    /// <param name="where">A condition that begins with a column's name, or null.</param>
    public static bool ExistsSQL(string table, string? where) =>
        DeviceServices.Ask(SiblingApps, apps => apps.ReadTable(table, where?[..where.IndexOf('=')], where), null) != null;

    /// <summary>Rows of a shared table; null when there is none.</summary>
    public static Dictionary<string, object?>[]? SelectSQL(string table, string? columns = null, string? where = null) =>
        DeviceServices.Ask(SiblingApps, apps => apps.ReadTable(table, columns, where), null) is { } rows ? UnpackRecords(rows) : null;

    /// <summary>The account of the member app, or null.</summary>
    public static string? GetAccount() =>
        IsInstalledVeltaClub() && SelectSQL(AccountTable) is [var first, ..] ? first.GetValueOrDefault("account") as string : null;
}
