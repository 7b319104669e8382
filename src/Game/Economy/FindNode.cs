namespace Town;

/// <summary>A building that a search around another one has found.</summary>
/// <param name="id">The kind; for a building site the kind that is being built.</param>
/// <param name="xi">The top left cell, as <paramref name="yi"/>.</param>
/// <param name="nodes">What was found from this one.</param>
public readonly record struct FindNode(int id, int xi, int yi, int dir, List<FindNode> nodes)
{
    public FindNode(int id, int xi, int yi, int dir) : this(id, xi, yi, dir, []) { }

    public MapChipData data => Data.mapChipData[id];
}
