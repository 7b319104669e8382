namespace Town;

/// <summary>Conditions of events, trophies, missions and offers.</summary>
public sealed partial class AppData
{
    readonly ScriptFaults faults_ = new();

    /// <summary>The buildings that the condition being tested looks at; null while the town need not be looked at.</summary>
    internal HashSet<Entity>? buildingList_;

    internal TownCensus Census { get; } = new();

    /// <summary>Set by whatever changes the town; conditions that look through the town are tested only then, or when forced.</summary>
    public bool eventCheckTownChange_;

    bool keepCensus_;

    /// <summary>
    /// The events among <paramref name="ids"/> that may run now, in their order. Testing them in one go counts the town once for all.
    /// </summary>
    public List<int> FindExecutableEvents(IEnumerable<int> ids, bool allCheck)
    {
        var found = new List<int>();
        Census.Clear();
        keepCensus_ = true;
        try
        {
            foreach (int id in ids)
                if (Data.eventData[id] is { } record && (allCheck || record.Check(EventData.FLAG_EVERY_CHECK))
                    && CheckEvntTownFlag(id) && CheckTerm(id, allCheck))
                    found.Add(id);
        }
        finally
        {
            keepCensus_ = false;
        }
        return found;
    }

    /// <summary>The condition list of an event. False for one that runs once and has run.</summary>
    public bool CheckTerm(int eventId, bool force)
    {
        if (!Lib.CheckLength(Data.eventData, eventId) || Data.eventData[eventId] is not { } record || record.onceLimit && record.isExecuted)
            return false;
        int outer = faults_.EventId;
        faults_.EventId = eventId;
        try
        {
            return CheckTerm(record.termScript, force);
        }
        finally
        {
            faults_.EventId = outer;
        }
    }

    /// <summary>True when every condition holds; an empty list never does.</summary>
    public bool CheckTerm(int[][]? terms, bool force)
    {
        if (terms is not { Length: > 0 })
            return false;
        for (int line = 0; line < terms.Length; line++)
        {
            faults_.Line = line;
            if (!CheckTerm(terms[line], progress_, force))
                return false;
        }
        return true;
    }

    /// <summary>One condition, with the measured value and its target for windows that show progress.</summary>
    public bool CheckTerm(int[]? term, out long[] progress, bool force) => CheckTerm(term, progress = new long[2], force);

    readonly long[] progress_ = new long[2];

    bool CheckTerm(int[]? term, long[] progress, bool force)
    {
        progress[0] = progress[1] = 0;
        buildingList_ = (eventCheckTownChange_ || force) && BuildingSystem.GetBuildingList() is { Count: > 0 } buildings ? buildings : null;
        if (term is not { Length: > 0 } || EventConditions.Find(term[0]) is not { } test)
            return false;
        if (!keepCensus_)
            Census.Clear();
        try
        {
            return test(this, new ScriptLine(term), progress);
        }
        catch (ScriptDataException fault)
        {
            faults_.Tell(term[0], fault);
            return false;
        }
    }

    /// <summary>Keeps value and target as the progress and compares them.</summary>
    public static bool Compare(long value, long target, int op, long[] progress)
    {
        progress[0] = value;
        progress[1] = target;
        return op switch
        {
            Script.COMPARA_OVER_UP => value > target,
            Script.COMPARA_OVER => value >= target,
            Script.COMPARA_UNDER => value <= target,
            Script.COMPARA_LESS => value < target,
            Script.COMPARA_EQUAL => value == target,
            Script.COMPARA_NOT_EQUAL => value != target,
            _ => false,
        };
    }
}
