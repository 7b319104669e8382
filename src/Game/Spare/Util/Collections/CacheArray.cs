/*
 * Holds elements packed at the front of array_, with the emptied places behind them, so that a
 * later Add can fill a place without growing the list. count_ says how many places are in use, and
 * ElementAt refuses an index at or beyond it. Both ways of removing set a place to null, lower
 * count_ and then call Sort, which closes the gap before Add next writes at count_. Several short
 * methods are just second names for the same operations.
 */
namespace Town;

/// <summary>A list that keeps the places of removed elements for the next ones.</summary>
public class CacheArray<T> where T : class
{
    readonly List<T?> array_ = [];
    int count_;

    public int Count => count_;
    public bool IsEmpty => count_ == 0;

    public T? this[int index]
    {
        get => ElementAt(index);
        set => SetElementAt(value, index);
    }

    public int Size() => count_;

    public void Add(T obj)
    {
        if (count_ < array_.Count)
            array_[count_] = obj;
        else
            array_.Add(obj);
        count_++;
    }

    public void AddElement(T obj) => Add(obj);

    public T? ElementAt(int index) => index < count_ && index < array_.Count ? array_[index] : throw new IndexOutOfRangeException("array out ");

    public T? FirstElement() => ElementAt(0);

    public void SetElementAt(T? obj, int index) => array_[index] = obj;

    public void RemoveElementAt(int index)
    {
        if (index >= count_)
            return;
        array_[index] = null;
        count_--;
        Sort();
    }

    public void RemoveAt(int index) => RemoveElementAt(index);

    public void RemoveElement(T obj)
    {
        int index = array_.IndexOf(obj);
        if (index < 0)
            return;
        array_[index] = null;
        count_--;
        Sort();
    }

    public void Remove(T obj) => RemoveElement(obj);

    public void InsertElementAt(T obj, int index)
    {
        array_.Insert(index, obj);
        count_++;
    }

    public void Insert(int index, T obj) => InsertElementAt(obj, index);

    /// <summary>
    /// Turns only the used part round, so that the empty places stay behind it.
    /// </summary>
    public void Reverse() => array_.Reverse(0, count_);

    /// <summary>Empties the list; its places stay.</summary>
    public void Clear()
    {
        for (int i = 0; i < array_.Count; i++)
            array_[i] = null;
        count_ = 0;
    }

    public void Reset() => Clear();

    public void RemoveAllElements() => Clear();

    /// <summary>Moves the elements in front of the empty places; their order stays.</summary>
    public void Sort()
    {
        int free = 0;
        for (int i = 0; i < array_.Count; i++)
            if (array_[i] is { } element)
            {
                // Emptied before the write, since both can be the same place: [A, null, C] puts A
                // back at 0, then moves C from 2 to 1.
                array_[i] = null;
                array_[free++] = element;
            }
    }

    public Vector<T> ToVector()
    {
        var vector = new Vector<T>(count_);
        for (int i = 0; i < count_; i++)
            vector.Add(array_[i]!);
        return vector;
    }
}
