namespace ContentBuilder.Check;

/// <summary>What a check has found: where it stands, and what is wrong.</summary>
public sealed class Mistakes
{
    readonly SortedSet<(string File, int Line, string Text)> all_ = [];

    public int Count => all_.Count;

    public IEnumerable<string> Lines => all_.Select(mistake => mistake.Line > 0 ? $"{mistake.File}:{mistake.Line}: {mistake.Text}" : $"{mistake.File}: {mistake.Text}");

    public void Add(string file, int line, string text) => all_.Add((Path.GetFileName(file), line, text));

    public void Add(TableRow row, string text) => Add(row.Table.File, row.Line, $"row {row.Id}: {text}");
}
