namespace Town;

/// <summary>What persons and event enemies share: a list of commands that is run from the front. The first number of a command is its kind.</summary>
static class CommandList
{
    public static void Put(this List<int[]> commands, int[] command, bool first)
    {
        if (first)
            commands.Insert(0, command);
        else
            commands.Add(command);
    }

    public static void RemoveKind(this List<int[]> commands, int kind)
    {
        for (int i = 0; i < commands.Count; i++)
            if (commands[i][0] == kind)
            {
                commands.RemoveAt(i);
                return;
            }
    }
}
