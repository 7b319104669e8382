using System.Globalization;
using ContentBuilder.Tables;

namespace ContentBuilder.Check;

/// <summary>A row of a master table by its values. Yes is 1 and no is 0.</summary>
public sealed class TableRow(TableSource table, TableSource.Row row)
{
    readonly Dictionary<string, List<string>> fields_ = [];

    public TableSource Table => table;
    public int Id => row.Id;
    public int Line => row.Line;

    public int this[string column] => Numbers(column)[0];

    public Column Column(string name) => Array.Find(table.Columns, column => column.Name == name) ?? throw new FormatException($"{table.Name} has no column \"{name}\"");

    public string Text(string column) => row.Values.GetValueOrDefault(column, "");

    public string[] Texts(string column) => [.. Text(column).Trim('{', '}').Split('|').Where(text => text.Length > 0)];

    /// <summary>The number of a column, or those of its list.</summary>
    public int[] Numbers(string name)
    {
        if (name == "id")
            return [Id];
        var fields = Fields(name);
        return Column(name).Kind switch
        {
            ColumnKind.Number => [Number(fields[0])],
            ColumnKind.Flag => [fields[0] == "0" ? 1 : 0],
            ColumnKind.Numbers => [.. fields.Skip(1).Select(Number)],
            _ => throw new FormatException($"{table.Name}.{name} holds no numbers"),
        };
    }

    /// <summary>The lines of a script; those of all lists where a column has one for each goal.</summary>
    public List<int[]> Lines(string name) => [.. Goals(name).SelectMany(goal => goal)];

    public List<List<int[]>> Goals(string name)
    {
        var fields = Fields(name);
        int at = 0;
        return Column(name).Kind == ColumnKind.Numbers3 ? List(() => List(Items)) : [List(Items)];

        int[] Items() => [.. List(() => Number(fields[at++]))];
        List<T> List<T>(Func<T> read)
        {
            var list = new List<T>();
            for (int count = Number(fields[at++]); count > 0; count--)
                list.Add(read());
            return list;
        }
    }

    /// <summary>How many parts a list has, or letters a text.</summary>
    public int Count(string name) => Column(name).Kind switch
    {
        ColumnKind.Text => Text(name).Length,
        ColumnKind.Texts => Texts(name).Length,
        _ => Number(Fields(name)[0]),
    };

    List<string> Fields(string name)
    {
        if (!fields_.TryGetValue(name, out var fields))
        {
            var column = Column(name);
            column.Write(row.Values.GetValueOrDefault(name, column.Default), fields_[name] = fields = []);
        }
        return fields;
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
