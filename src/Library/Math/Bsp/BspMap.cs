namespace VeltaLibrary;

/// <summary>Finds the objects that touch a rectangle: each cell of the plane lists what lies on it. Grows to every side.</summary>
public class BspMap<T>
    where T : class, IBspObject
{
    const int CachedLengths = 10;

    readonly int bspWidth_;
    readonly int bspHeight_;
    readonly List<T> list_ = [];
    readonly T[][] getRange_result_ = new T[CachedLengths][];
    BspNode[][] nodes_ = [[new BspNode()]];
    int offsetX_;
    int offsetY_;
    BspContents[] bspList_ = new BspContents[10];
    T[] bspResult_ = new T[10];

    public BspMap(int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        bspWidth_ = width;
        bspHeight_ = height;
    }

    public int Count => list_.Count;

    /// <summary>All objects, in no lasting order: a removal fills the gap with the last one.</summary>
    public T this[int index] => list_[index];

    public void Add(T contents)
    {
        if (!contents.GetBspRect(out RectF rect))
            return;

        BspRange range = GetBspPoints(rect);
        Expand(range);
        // An object that comes back after its removal brings its entry.
        if (contents.GetBspKey() is BspContents { place_: BspContents.Removed } entry)
            entry.range_ = range;
        else
        {
            entry = new BspContents(contents, range);
            contents.SetBspKey(entry);
        }
        for (int y = range.Y1; y <= range.Y2; y++)
        {
            for (int x = range.X1; x <= range.X2; x++)
                GetNode(x, y).list_.Add(entry);
        }

        entry.place_ = list_.Count;
        list_.Add(contents);
    }

    public void Remove(T contents)
    {
        if (contents.GetBspKey() is not BspContents entry)
            return;

        BspRange range = entry.range_;
        for (int y = range.Y1; y <= range.Y2; y++)
        {
            for (int x = range.X1; x <= range.X2; x++)
                GetNode(x, y).Remove(entry);
        }

        // The last one takes the free place: a town has tens of thousands.
        int place = entry.place_;
        if ((uint)place >= (uint)list_.Count || list_[place] != contents)
            return;
        T last = list_[^1];
        list_[place] = last;
        ((BspContents)last.GetBspKey()!).place_ = place;
        list_.RemoveAt(list_.Count - 1);
        entry.place_ = BspContents.Removed;
    }

    /// <summary>Moves the object to where it lies now.</summary>
    public void Update(T contents)
    {
        if (contents.GetBspKey() is not BspContents entry)
        {
            Add(contents);
            return;
        }

        if (!contents.GetBspRect(out RectF rect))
            return;

        BspRange old = entry.range_;
        BspRange range = GetBspPoints(rect);
        if (range == old)
            return;

        Expand(range);
        for (int y = old.Y1; y <= old.Y2; y++)
        {
            for (int x = old.X1; x <= old.X2; x++)
            {
                if (!range.Contains(x, y))
                    GetNode(x, y).Remove(entry);
            }
        }

        for (int y = range.Y1; y <= range.Y2; y++)
        {
            for (int x = range.X1; x <= range.X2; x++)
            {
                if (!old.Contains(x, y))
                    GetNode(x, y).list_.Add(entry);
            }
        }

        entry.range_ = range;
    }

    /// <summary>
    /// The number of objects on the cells of the rectangle, each counted once. They stand at the front of <paramref name="list"/>,
    /// which the next query overwrites.
    /// </summary>
    public int GetRange(float x, float y, float width, float height, out T[] list)
    {
        BspRange range = GetBspPoints(new RectF(x, y, width, height));
        int rowEnd = Math.Min(range.Y2, nodes_.Length - offsetY_ - 1);
        int columnEnd = Math.Min(range.X2, nodes_[0].Length - offsetX_ - 1);
        int count = 0;
        for (int row = Math.Max(range.Y1, -offsetY_); row <= rowEnd; row++)
        {
            for (int column = Math.Max(range.X1, -offsetX_); column <= columnEnd; column++)
            {
                foreach (BspContents entry in GetNode(column, row).list_)
                {
                    if (entry.check_)
                        continue;

                    entry.check_ = true;
                    if (count == bspList_.Length)
                        Array.Resize(ref bspList_, bspList_.Length * 2);

                    bspList_[count++] = entry;
                }
            }
        }

        if (bspResult_.Length < count)
            bspResult_ = new T[count];

        for (int i = 0; i < count; i++)
        {
            bspList_[i].check_ = false;
            bspResult_[i] = (T)bspList_[i].contents_;
        }

        list = bspResult_;
        return count;
    }

    /// <summary>The objects on the cells of the rectangle. An answer of fewer than ten comes in an array that later answers of that length use again.</summary>
    public T[] GetRange(float x, float y, float width, float height)
    {
        int count = GetRange(x, y, width, height, out T[] found);
        T[] result = count < CachedLengths ? getRange_result_[count] ??= new T[count] : new T[count];
        Array.Copy(found, result, count);
        return result;
    }

    /// <summary>The cells that a rectangle touches.</summary>
    public BspRange GetBspPoints(RectF rect) => new(
        GetCell(rect.X, bspWidth_),
        GetCell(rect.Y, bspHeight_),
        GetCell(rect.X + rect.Width - 1, bspWidth_),
        GetCell(rect.Y + rect.Height - 1, bspHeight_));

    /// <summary>Makes room for every cell of the range.</summary>
    public void Expand(BspRange range)
    {
        int offsetY = Math.Max(offsetY_, -range.Y1);
        int offsetX = Math.Max(offsetX_, -range.X1);
        int rows = offsetY + Math.Max(nodes_.Length - offsetY_, range.Y2 + 1);
        int columns = offsetX + Math.Max(nodes_[0].Length - offsetX_, range.X2 + 1);
        if (rows == nodes_.Length && columns == nodes_[0].Length && offsetX == offsetX_ && offsetY == offsetY_)
            return;

        var grown = new BspNode[rows][];
        for (int row = 0; row < rows; row++)
        {
            grown[row] = new BspNode[columns];
            int oldRow = row - offsetY + offsetY_;
            for (int column = 0; column < columns; column++)
            {
                int oldColumn = column - offsetX + offsetX_;
                bool existed = (uint)oldRow < (uint)nodes_.Length && (uint)oldColumn < (uint)nodes_[0].Length;
                grown[row][column] = existed ? nodes_[oldRow][oldColumn] : new BspNode();
            }
        }

        nodes_ = grown;
        offsetX_ = offsetX;
        offsetY_ = offsetY;
    }

    // Cells left of 0 hold one unit less at their near end: −1 to −9 is cell −1, −10 starts cell −2.
    static int GetCell(float place, int size)
    {
        int v = Numeric.ToInt(place);
        return v >= 0 ? v / size : -(-v / size) - 1;
    }

    BspNode GetNode(int x, int y) => nodes_[y + offsetY_][x + offsetX_];
}
