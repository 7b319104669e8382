using System.Globalization;

namespace VeltaLibrary;

/// <summary>Reading, writing, searching and ranking the players' rows.</summary>
public abstract partial class VeltaBase
{
    const string RankColumn = "_rank";
    const string UsualColumns = "friendid,number,v0";

    public static GameDataRecord ConnectGameData(GameDataRecord record) => ConnectGameData(null, record);
    public static GameDataRecord ConnectGameData(string? table, GameDataRecord record) => ConnectGameData(table, [record])[0];
    public static GameDataRecord[] ConnectGameData(GameDataRecord[] records) => ConnectGameData(null, records);

    /// <summary>Writes and reads rows in one request.</summary>
    /// <returns>New records with the answers, in the same order; the very ones that were given when nothing was sent.</returns>
    public static GameDataRecord[] ConnectGameData(string? table, GameDataRecord[] records)
    {
        if (records.Length == 0 || OfflineMode)
            return records;
        var modes = new List<string>();
        using var body = new ByteArrayOutputStream();
        var ordered = records.OrderBy(static record => record.friendId_ * 1000L + record.number_).ToArray();
        void AddSection(string mode, bool toset, Func<GameDataRecord, bool> isIn)
        {
            var rows = ordered.Where(isIn).Select(record => record.Copy(toset)).Where(static row => row.dataSet_.Count > 0).ToArray();
            if (rows.Length == 0)
                return;
            modes.Add(mode);
            StreamUtil.WriteInt(body, rows.Length);
            Array.ForEach(rows, row => row.Pack(body));
        }
        AddSection("set", true, static record => record.isInsert_);
        AddSection("upd", true, static record => !record.isInsert_);
        AddSection("get", false, static _ => true);
        if (modes.Count == 0)
            return records;

        string path = "gamedata.php" + MakeQuery("mode", string.Join(',', modes)) + MakeQuery("tbname", table);
        if (Connect(path, body.ToByteArray(), true, true) is not { } reply)
            return records;
        var result = Array.ConvertAll(records, static record => record.Clone());
        Array.ForEach(result, static record => record.exist_ = false);
        foreach (byte[] row in reply)
            if (row.Length > 0)
                ReadRow(row, result);
        return result;
    }

    /// <summary>The numbers of the player's rows.</summary>
    public static int[] ConnectGameDataNumbers(string? table) => OfflineMode
        ? []
        : Array.ConvertAll(StringUtil.DecodeUtf8(Connect("gamedata.php" + MakeQuery("mode", "num") + MakeQuery("tbname", table), true)![0]).Split(','),
            static number => int.Parse(number, CultureInfo.InvariantCulture));

    public static GameDataRecord[] ConnectGameDataSearch(string? get, string? where, string? order, string? count, int logic) =>
        ConnectGameDataSearch(null, get, where, order, count, logic);

    public static GameDataRecord[] ConnectGameDataSearch(string? table, string? get, string? where, string? order, string? count, int logic) =>
        ConnectGameDataSearch(table, get, where, order, null, long.MinValue, 0, 0, count, logic);

    public static GameDataRecord[] ConnectGameDataSearch(
        string? get, string? where, string? order, string? valueColumn, long value, long low, long high, string? count, int logic) =>
        ConnectGameDataSearch(null, get, where, order, valueColumn, value, low, high, count, logic);

    /// <param name="get">Columns to read, with commas; null for the usual ones.</param>
    /// <param name="where">Conditions, with commas; null for players of this game who can be befriended.</param>
    /// <param name="valueColumn">Only rows with low ≤ column ≤ high, the nearest to <paramref name="value"/> first.</param>
    /// <param name="value"><see cref="long.MinValue"/> for none.</param>
    public static GameDataRecord[] ConnectGameDataSearch(
        string? table, string? get, string? where, string? order, string? valueColumn, long value, long low, long high, string? count, int logic)
    {
        if (OfflineMode)
            return [];
        where ??= $"pid={Config.PID},is_alive=1,reg_friend=1";
        string columns = CorrectGetGameData(get ?? UsualColumns);
        string path = "gamedata.php" + MakeQuery("tbname", table) + MakeQuery("mode", "search") + MakeQuery("get", columns)
            + MakeQuery("where", CorrectWhereGameData(where)) + MakeQuery("order", order);
        if (valueColumn != null)
        {
            if (value == long.MinValue && logic is 1 or 2 && high - low >= 1)
                value = low + (high - low) / 2;
            path += MakeQuery("value", value == long.MinValue ? valueColumn : string.Create(CultureInfo.InvariantCulture, $"{valueColumn},{value}"))
                + MakeQuery("low", low) + MakeQuery("high", high);
        }
        path += MakeQuery("count", count) + MakeQuery("logic", Math.Max(logic, 0));
        string[] names = columns.Split(',');
        return Array.ConvertAll(Connect(path, true)!, part =>
        {
            using var stream = new ByteArrayInputStream(part);
            return ReadFound(stream, names, isRanked: false);
        });
    }

    public static GameDataRecord[]?[] ConnectGameDataRanking(string? friendid, string? get, string? where, string? column, string? top, bool self, string? order) =>
        ConnectGameDataRanking(null, friendid, get, where, column, top, self, order);

    /// <summary>The best rows and, with <paramref name="self"/>, the player's own. Each has its place in the column "_rank".</summary>
    public static GameDataRecord[]?[] ConnectGameDataRanking(
        string? table, string? friendid, string? get, string? where, string? column, string? top, bool self, string? order)
    {
        if (OfflineMode)
            return [[], []];
        where ??= $"pid={Config.PID},is_alive=1";
        string columns = CorrectGetGameData(get ?? UsualColumns);
        string path = "gamedata.php" + MakeQuery("tbname", table) + MakeQuery("mode", "rank") + MakeQuery("friendid", friendid)
            + MakeQuery("get", columns) + MakeQuery("where", CorrectWhereGameData(where)) + MakeQuery("column", column)
            + MakeQuery("top", top ?? "0") + MakeQuery("self", self ? "1" : "0") + MakeQuery("order", order ?? "DESC");
        string[] names = columns.Split(',');
        var result = new GameDataRecord[]?[2];
        byte[][] reply = Connect(path, true)!;
        for (int list = 0; list < reply.Length; list++)
        {
            using var stream = new ByteArrayInputStream(reply[list]);
            var rows = new List<GameDataRecord>();
            for (int count = StreamUtil.ReadInt(stream); count > 0; count--)
                rows.Add(ReadFound(stream, names, isRanked: true));
            result[list] = [.. rows];
        }
        return result;
    }

    static void ReadRow(byte[] row, GameDataRecord[] records)
    {
        using var stream = new ByteArrayInputStream(row);
        int user = StreamUtil.ReadInt(stream), friend = StreamUtil.ReadInt(stream), number = StreamUtil.ReadInt(stream);
        var record = Array.Find(records, each => (user != -1 && each.userId_ == user || each.friendId_ == friend) && each.number_ == number)
            ?? throw new InvalidDataException($"row {number} was not asked for");
        record.exist_ = true;
        for (int count = StreamUtil.ReadInt(stream); count > 0; count--)
        {
            string name = StringUtil.DecodeUtf8(StreamUtil.Read(stream, true));
            record.Acquire(name, FromDBValue(GameDataTable, name, StreamUtil.Read(stream, true)));
        }
    }

    static GameDataRecord ReadFound(InputStream stream, string[] names, bool isRanked)
    {
        var record = new GameDataRecord(StreamUtil.ReadInt(stream), StreamUtil.ReadInt(stream), true);
        if (isRanked)
            record.Add(RankColumn, StreamUtil.ReadInt(stream));
        foreach (string name in names)
            record.Add(name, StreamUtil.Read(stream, true));
        return record;
    }
}
