namespace ContentBuilder.Check;

/// <summary>The conditions and commands inside the tables, measured by "rules/scripts.txt".</summary>
public sealed class ScriptRules
{
    readonly TableRows tables_;
    readonly Mistakes mistakes_;
    readonly Dictionary<(string Kind, int Code), string[]> arguments_ = [];
    readonly List<(string Kind, string Table, string Column)> columns_ = [];

    public ScriptRules(TableRows tables, Mistakes mistakes, string file)
    {
        (tables_, mistakes_) = (tables, mistakes);
        foreach (string text in File.ReadLines(file))
        {
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            if (words[0] == "columns")
                columns_.AddRange(words.Skip(2).Select(word => (words[1], word.Split('.')[0], word.Split('.')[1])));
            else
                foreach (int code in new Ranges(words[1]).All)
                    arguments_.Add((words[0], code), words[2..]);
        }
    }

    public void Check()
    {
        foreach (var (kind, table, column) in columns_)
            foreach (var row in tables_[table])
                foreach (int[] line in row.Lines(column))
                    if (Fault(kind, line) is { } fault)
                        mistakes_.Add(row, $"{column}, {{{string.Join(',', line)}}}: {fault}");
    }

    string? Fault(string kind, int[] line)
    {
        if (line.Length == 0)
            return $"an empty {kind}";
        if (!arguments_.TryGetValue((kind, line[0]), out string[]? arguments))
            return $"there is no {kind} {line[0]}";
        if (line.Length - 1 < arguments.Length)
            return $"{kind} {line[0]} needs {arguments.Length} arguments: {string.Join(' ', arguments)}";
        for (int i = 0; i < arguments.Length; i++)
        {
            string argument = arguments[i];
            int value = line[i + 1], sign = argument.IndexOf('=');
            if (argument[0] == '@' && tables_.Find(argument[1..], value) == null)
                return $"{argument[1..]} has no row {value}";
            if (sign > 0 && !new Ranges(argument[(sign + 1)..]).Has(value))
                return $"{argument[..sign]} is {value}, not {argument[(sign + 1)..]}";
        }
        // An item's notice would replace the arguments of its own command 48.
        return kind == "command" && line[0] == 36 && line[1] == 48 ? "item 48 is never given" : null;
    }
}
