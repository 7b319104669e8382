namespace ContentBuilder.Tables;

/// <summary>All master tables of a content folder, in the order in which the game loads them.</summary>
public sealed class TableSet
{
    public TableSet(string folder)
    {
        var schema = Path.Combine(folder, "columns.txt");
        var number = 0;
        foreach (var line in File.ReadLines(schema))
        {
            number++;
            if (line.Length == 0 || line[0] == '#')
                continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var file = Path.Combine(folder, words[0] + ".txt");
            if (!File.Exists(file))
                throw new ContentException(schema, number, $"{words[0]}.txt is missing");
            Tables.Add(new TableSource(words[0], words[1] == "gaps", Array.ConvertAll(words[2..], Column.Parse), file));
        }
    }

    public List<TableSource> Tables { get; } = [];

    public TableSource this[string name] => Tables.Find(table => table.Name == name) ?? throw new KeyNotFoundException(name);
}
