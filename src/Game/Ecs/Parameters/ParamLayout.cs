namespace Town;

/// <summary>Which parameters a set has, in the order in which they were added, and the place of each. Thousands of buildings share one.</summary>
sealed class ParamLayout
{
    const byte Absent = byte.MaxValue;

    static readonly Lock lock_ = new();
    static ParamLayout[] all_ = [];

    readonly byte[] ids_;
    readonly byte[] places_;

    ParamLayout(byte[] ids)
    {
        ids_ = ids;
        int highest = 0;
        foreach (byte id in ids)
            highest = Math.Max(highest, id);
        places_ = new byte[highest + 1];
        Array.Fill(places_, Absent);
        for (int i = 0; i < ids.Length; i++)
            places_[ids[i]] = (byte)i;
    }

    public ReadOnlySpan<byte> Ids => ids_;

    public static ParamLayout Of(ReadOnlySpan<byte> ids)
    {
        if (Find(ids) is { } known)
            return known;
        // A town is loaded beside the one that runs.
        lock (lock_)
        {
            if (Find(ids) is { } late)
                return late;
            var layout = new ParamLayout(ids.ToArray());
            all_ = [.. all_, layout];
            return layout;
        }
    }

    static ParamLayout? Find(ReadOnlySpan<byte> ids)
    {
        foreach (var layout in all_)
            if (ids.SequenceEqual(layout.ids_))
                return layout;
        return null;
    }

    /// <summary>The place of a parameter; −1 when the set has none.</summary>
    public int PlaceOf(int id) => (uint)id < (uint)places_.Length && places_[id] is var place and not Absent ? place : -1;
}
