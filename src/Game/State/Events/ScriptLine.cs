namespace Town;

/// <summary>One condition or command as the tables hold it: a code and its arguments.</summary>
readonly struct ScriptLine(int[] values)
{
    public int Code => values[0];

    /// <summary>The arguments are numbered from 1.</summary>
    public int this[int index] => index < values.Length
        ? values[index]
        : throw new ScriptDataException($"argument {index} is missing");

    /// <summary>The record that an argument names.</summary>
    public T Row<T>(int index, T[]? table) where T : class
    {
        int id = this[index];
        return table != null && (uint)id < (uint)table.Length && table[id] is { } record
            ? record
            : throw new ScriptDataException($"no {typeof(T).Name} has the id {id}");
    }
}
