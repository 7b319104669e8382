/*
 * Stores items in array_, where the first size_ places are in use and capacity_ is the length. Add
 * enlarges the array when it is full, Clear empties it without shrinking it, and searches and
 * copies stop at size_. GetEnumerator puts each new DarrayEnumerator on enumerators_, and
 * disposing one calls back to take the top one off.
 */
using System.Collections;
using System.Numerics;

namespace Town;

/// <summary>An array that grows by powers of two. Elements are added and cleared, never taken out one by one.</summary>
public class Darray<T> : IList<T>
{
    int capacity_;
    int size_;
    T[] array_ = [];
    readonly Stack<DarrayEnumerator<T>> enumerators_ = new();

    public int Count => size_;
    public int Length => size_;
    public bool IsReadOnly => false;

    internal int Capacity => capacity_;

    public T this[int index]
    {
        get => array_[index];
        set => array_[index] = value;
    }

    public void Add(T item)
    {
        if (capacity_ < size_ + 1)
        {
            // With 4 items in 4 places the array goes to 8, the next power of two from 5; the
            // first item makes it 1.
            capacity_ = (int)BitOperations.RoundUpToPowerOf2((uint)size_ + 1);
            Array.Resize(ref array_, capacity_);
        }
        array_[size_++] = item;
    }

    public void Clear()
    {
        // Resets the used places, so that the array no longer holds on to the objects that were in
        // it.
        Array.Clear(array_, 0, size_);
        size_ = 0;
    }

    public bool Contains(T item) => IndexOf(item) >= 0;

    public int IndexOf(T item) => Array.IndexOf(array_, item, 0, size_);

    public void CopyTo(T[] array, int arrayIndex) => Array.Copy(array_, 0, array, arrayIndex, size_);

    /// <summary>Changes nothing.</summary>
    public bool Remove(T item) => false;

    /// <summary>Changes nothing.</summary>
    public void RemoveAt(int index) { }

    public void Insert(int index, T item) => throw new NotImplementedException();

    public DarrayEnumerator<T> GetEnumerator()
    {
        var enumerator = new DarrayEnumerator<T>(this);
        enumerators_.Push(enumerator);
        return enumerator;
    }

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void OnDisposeEnumerator() => enumerators_.Pop();
}
