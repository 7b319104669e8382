namespace VeltaLibrary;

/// <summary>The objects that touch one cell.</summary>
sealed class BspNode
{
    public readonly List<BspContents> list_ = [];
}
