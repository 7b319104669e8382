namespace Town;

/// <summary>Lists of one number, one for all who need it: nearly every entity has several. Nobody writes into them.</summary>
static class SharedList
{
    const int Least = -1, Count = 1024;

    static readonly int[][] lists_ = CreateLists();

    static int[][] CreateLists()
    {
        int[][] lists = new int[Count][];
        for (int i = 0; i < Count; i++)
            lists[i] = [Least + i];
        return lists;
    }

    public static int[] Of(int value) => (uint)(value - Least) < Count ? lists_[value - Least] : [value];

    /// <summary>The shared list in place of one with the same number.</summary>
    public static int[] Of(int[] list) => list is [var value] ? Of(value) : list;

    /// <summary>Changes the first number; the list may be another one then.</summary>
    public static void SetFirst(ref int[] list, int value)
    {
        if (list.Length == 1)
            list = Of(value);
        else
            list[0] = value;
    }
}
