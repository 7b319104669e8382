namespace Town;

/// <summary>Tells each mistake in a script once: conditions are tested in every frame.</summary>
sealed class ScriptFaults
{
    readonly HashSet<(int EventId, int Line, int Code)> told_ = [];

    /// <summary>The event whose script is being read, or −1 for a script of another table.</summary>
    public int EventId = -1;

    public int Line;

    public int Count => told_.Count;

    public void Tell(int code, ScriptDataException fault)
    {
        if (told_.Add((EventId, Line, code)))
            Log.Info($"event {EventId}, line {Line}, code {code}: {fault.Message}");
    }
}
