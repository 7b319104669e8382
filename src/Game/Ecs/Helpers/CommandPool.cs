namespace Town;

/// <summary>Spare command arrays by their length. People run thousands of commands a minute.</summary>
static class CommandPool
{
    const int Longest = 8, Most = 4096;

    static readonly Stack<int[]>[] spare_ = [.. Enumerable.Range(0, Longest + 1).Select(_ => new Stack<int[]>())];

    public static int[] Take(params ReadOnlySpan<int> values)
    {
        if (!spare_[values.Length].TryPop(out int[]? command))
            return values.ToArray();
        values.CopyTo(command);
        return command;
    }

    /// <summary>The command is over and in no list any more.</summary>
    public static void Put(int[] command)
    {
        if (command.Length <= Longest && spare_[command.Length] is { Count: < Most } spare)
            spare.Push(command);
    }
}
