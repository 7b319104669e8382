using ContentBuilder.Tables;

namespace ContentBuilder.Check;

/// <summary>The written rows of all tables. Rows that only fill a gap are not there for anybody who names one.</summary>
public sealed class TableRows(TableSet tables)
{
    readonly Dictionary<string, Dictionary<int, TableRow>> rows_ = tables.Tables.ToDictionary(table => table.Name,
        table => table.Rows.Where(row => row.Line > 0).ToDictionary(row => row.Id, row => new TableRow(table, row)));

    public IReadOnlyCollection<TableRow> this[string table] => Get(table).Values;

    public TableRow? Find(string table, int id) => Get(table).GetValueOrDefault(id);

    public string FileOf(string table) => tables[table].File;

    Dictionary<int, TableRow> Get(string table) => rows_.TryGetValue(table, out var rows) ? rows : throw new FormatException($"there is no table \"{table}\"");
}
