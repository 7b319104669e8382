namespace VeltaLibrary;

/// <summary>What an object keeps for the map that lists it.</summary>
public sealed class BspKey
{
    internal readonly BspContents contents_;

    internal BspKey(BspContents contents) => contents_ = contents;
}
