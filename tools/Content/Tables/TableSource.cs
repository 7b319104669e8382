using System.Text;

namespace ContentBuilder.Tables;

/// <summary>
/// One master table as it is written by hand: a row a line, "id TAB column=value TAB column=value …".
/// A line "default" sets values for all rows after it, "blank" those of ids that no row has, "#" begins a comment.
/// </summary>
public sealed class TableSource
{
    readonly Dictionary<string, string> defaults_ = [];
    readonly Dictionary<string, string> blank_ = [];
    readonly SortedDictionary<int, Row> rows_ = [];

    public sealed record Row(int Id, int Line, Dictionary<string, string> Values);

    public TableSource(string name, bool mayHaveGaps, Column[] columns, string file)
    {
        Name = name;
        Columns = columns;
        File = file;
        var number = 0;
        foreach (var line in System.IO.File.ReadLines(file))
        {
            number++;
            if (line.Length > 0 && line[0] != '#')
                ReadLine(line, number);
        }
        if (rows_.Count == 0)
            throw new ContentException(file, 0, "the table is empty");
        if (!mayHaveGaps)
            for (var id = rows_.Keys.Last(); id >= 0; id--)
                rows_.TryAdd(id, new Row(id, 0, blank_));
    }

    public string Name { get; }
    public string File { get; }
    public Column[] Columns { get; }
    public IReadOnlyCollection<Row> Rows => rows_.Values;

    void ReadLine(string line, int number)
    {
        var fields = line.Split('\t', StringSplitOptions.RemoveEmptyEntries);
        var values = new Dictionary<string, string>();
        foreach (var field in fields.Skip(1))
        {
            var cut = field.IndexOf('=');
            var column = cut < 0 ? field : field[..cut].Trim();
            if (cut < 0 || !Columns.Any(known => known.Name == column))
                throw new ContentException(File, number, $"there is no column \"{column}\"");
            if (!values.TryAdd(column, field[(cut + 1)..]))
                throw new ContentException(File, number, $"\"{column}\" is given twice");
        }
        switch (fields[0].Trim())
        {
            case "default":
                foreach (var (column, value) in values)
                    defaults_[column] = value;
                break;
            case "blank":
                foreach (var (column, value) in values)
                    blank_[column] = value;
                break;
            case var text:
                if (!int.TryParse(text, out var id) || id is < 0 or > short.MaxValue)
                    throw new ContentException(File, number, $"\"{text}\" is no id");
                foreach (var (column, value) in defaults_)
                    values.TryAdd(column, value);
                if (!rows_.TryAdd(id, new Row(id, number, values)))
                    throw new ContentException(File, number, $"id {id} is there twice");
                break;
        }
    }

    /// <summary>The table as the game reads it.</summary>
    public byte[] Build()
    {
        var text = new StringBuilder();
        var fields = new List<string>();
        foreach (var row in rows_.Values)
        {
            fields.Clear();
            fields.Add(row.Id.ToString());
            foreach (var column in Columns.AsSpan(1))
            {
                try
                {
                    column.Write(row.Values.GetValueOrDefault(column.Name, column.Default), fields);
                }
                catch (FormatException error)
                {
                    throw new ContentException(File, row.Line, error.Message);
                }
            }
            text.AppendJoin('\t', fields).Append('\n');
        }
        return Encoding.UTF8.GetBytes(text.ToString());
    }

    /// <summary>All texts that a player may read, with the line where each stands.</summary>
    public IEnumerable<(string Text, int Line)> GetTexts()
    {
        foreach (var row in rows_.Values)
            foreach (var column in Columns)
                if (column.IsTranslated && row.Values.TryGetValue(column.Name, out var value))
                    foreach (var text in column.Kind == ColumnKind.Texts ? value.Trim('{', '}').Split('|') : [value])
                        if (text.Length > 0)
                            yield return (text, row.Line);
    }
}
