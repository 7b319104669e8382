namespace VeltaLibrary;

/// <summary>The objects that touch one cell.</summary>
sealed class BspNode
{
    public readonly List<BspContents> list_ = [];

    /// <summary>Searches from the end: most entries that leave have come last. The others keep their order.</summary>
    public void Remove(BspContents entry)
    {
        for (int i = list_.Count - 1; i >= 0; i--)
            if (list_[i] == entry)
            {
                list_.RemoveAt(i);
                return;
            }
    }
}
