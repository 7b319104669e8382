namespace ContentBuilder.Check;

/// <summary>What one script can do to others and to the windows on the screen.</summary>
public sealed class EventRules(TableRows tables, Mistakes mistakes)
{
    const int Wait = 46, Run = 47, Notice = 48, Camera = 73, RunAll = 79;
    const int NetTowns = 1008;

    /// <summary>These get an array that replaces the arguments of every command with its code, so their notice stands alone. By event: the notice's type.</summary>
    static readonly (int Event, int Type)[] notices_ = [(35, 2), (36, 1), (37, 6), (38, 5), (39, 7), (41, 4), (42, 10), (111, 10)];

    static readonly int[] windows_ = [8, 9, 10, 36, 45, Notice, 49, 50, 51, 54, 55, 67, 68, 69, 75];

    /// <summary>The type of a notice without a window.</summary>
    const int Silent = 9;

    public void Check()
    {
        foreach (var (id, type) in notices_)
            if (tables.Find("Event", id) is { } row && (row.Lines("execScript") is not [[Notice, var message]] || tables.Find("EventMsg", message)?["type"] != type))
                mistakes.Add(row, $"execScript must be a notice of type {type} alone");
        foreach (var row in tables["Event"])
        {
            var script = row.Lines("execScript");
            if ((row["flag"] & NetTowns) != 0 && script.Exists(line => line[0] is Wait or Camera))
                mistakes.Add(row, "execScript waits or moves the camera, which neighbour towns never end");
            for (int i = 1; i < script.Count; i++)
                if (OpensWindow(script[i - 1]) && OpensWindow(script[i]))
                    mistakes.Add(row, $"execScript, {{{string.Join(',', script[i])}}}: opens on top of the window before it; put a wait between them");
            if (Leads(row, row.Id, []))
                mistakes.Add(row, "execScript leads back to this event");
        }
    }

    bool OpensWindow(int[] line) => windows_.Contains(line[0]) && !(line[0] == 50 && tables.Find("EventMsg", line[^1])?["type"] == Silent);

    bool Leads(TableRow from, int goal, HashSet<int> seen)
    {
        if (!seen.Add(from.Id))
            return false;
        foreach (int[] line in from.Lines("execScript"))
        {
            // Running all means those that wait for something.
            var next = line[0] == Run && line.Length > 1 && tables.Find("Event", line[1]) is { } one ? [one]
                : line[0] == RunAll ? tables["Event"].Where(row => row.Count("termScript") > 0 && row["onceLimit"] == 0) : [];
            foreach (var row in next)
                if (row.Id == goal || Leads(row, goal, seen))
                    return true;
        }
        return false;
    }
}
