namespace VeltaLibrary;

/// <summary>An object of the map with the cells that list it.</summary>
public sealed class BspContents(IBspObject contents, BspRange range) : BspKey
{
    internal readonly IBspObject contents_ = contents;
    internal BspRange range_ = range;

    internal const int Removed = -1;

    /// <summary>The place in the list of all.</summary>
    internal int place_;

    /// <summary>Found already by the query that is running.</summary>
    internal bool check_;
}
