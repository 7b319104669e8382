namespace VeltaLibrary;

/// <summary>The objects that touch one cell.</summary>
sealed class BspNode
{
    public readonly List<BspContents> list_ = [];

    /// <summary>What goes soon has come late, so it is looked for from the end. The others keep their order.</summary>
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
