using System.Collections;

namespace VeltaLibrary;

/// <summary>
/// A lean list for what is filled, walked and emptied again and again. Hot loops read <see cref="elementCount"/> and
/// <see cref="elementData"/> directly; an index is checked against the storage, not against the count.
/// </summary>
public class FastVector<T> : IEnumerable<T>
{
    /// <summary>Slots added at each growth.</summary>
    public int capacityIncrement = 2;

    public int elementCount;

    /// <summary>Null until the first growth of a list made without a capacity.</summary>
    public T[] elementData = null!;

    public int bufSize_;

    public FastVector()
    {
    }

    public FastVector(int initialCapacity)
    {
        if (initialCapacity < 1)
            return;

        elementData = new T[initialCapacity];
        bufSize_ = initialCapacity;
    }

    public FastVector(int initialCapacity, int capacityIncrement)
        : this(initialCapacity)
    {
        this.capacityIncrement = capacityIncrement;
    }

    public void AddElement(T obj)
    {
        if (bufSize_ < elementCount + 1)
            Grow();

        elementData[elementCount] = obj;
        elementCount++;
    }

    public void Add(T obj) => AddElement(obj);

    public void InsertElementAt(T obj, int index)
    {
        if ((uint)index > (uint)elementCount)
            throw new IndexOutOfRangeException();

        if (bufSize_ < elementCount + 1)
            Grow();

        Array.Copy(elementData, index, elementData, index + 1, elementCount - index);
        elementData[index] = obj;
        elementCount++;
    }

    public T ElementAt(int index) => elementData[index];

    public void SetElementAt(T obj, int index) => elementData[index] = obj;

    public T FirstElement() => elementData[0];

    public T LastElement() => elementData[elementCount - 1];

    public int Size() => elementCount;

    public int Capacity() => bufSize_;

    public bool IsEmpty() => elementCount == 0;

    public void CopyInto(T[] anArray)
    {
        for (int i = 0; i < elementCount; i++)
            anArray[i] = elementData[i];
    }

    public bool Contains(T elem) => IndexOf(elem) != -1;

    public int IndexOf(T elem) => IndexOf(elem, 0);

    public int IndexOf(T elem, int index)
    {
        for (int i = index; i < elementCount; i++)
        {
            if (EqualityComparer<T>.Default.Equals(elem, elementData[i]))
                return i;
        }

        return -1;
    }

    public int LastIndexOf(T elem) => LastIndexOf(elem, elementCount - 1);

    /// <summary>Searches from <paramref name="index"/> down to 0.</summary>
    public int LastIndexOf(T elem, int index)
    {
        for (int i = index; i >= 0; i--)
        {
            if (EqualityComparer<T>.Default.Equals(elem, elementData[i]))
                return i;
        }

        return -1;
    }

    /// <summary>Is this very object in the list? The <c>Fast</c> searches never ask for equality.</summary>
    public bool ContainsFast(T elem) => IndexOfFast(elem) != -1;

    public int IndexOfFast(T elem) => IndexOfFast(elem, 0);

    public int IndexOfFast(T elem, int index)
    {
        for (int i = index; i < elementCount; i++)
        {
            if (IsSame(elem, elementData[i]))
                return i;
        }

        return -1;
    }

    public int LastIndexOfFast(T elem) => LastIndexOfFast(elem, elementCount - 1);

    public int LastIndexOfFast(T elem, int index)
    {
        for (int i = index; i >= 0; i--)
        {
            if (IsSame(elem, elementData[i]))
                return i;
        }

        return -1;
    }

    public void RemoveElementAt(int index)
    {
        if ((uint)index >= (uint)elementCount)
            throw new IndexOutOfRangeException();

        elementCount--;
        Array.Copy(elementData, index + 1, elementData, index, elementCount - index);
        elementData[elementCount] = default!;
    }

    public void Remove(int index) => RemoveElementAt(index);

    public bool RemoveElement(T obj) => RemoveFound(IndexOf(obj));

    public bool Remove(T obj) => RemoveFound(IndexOf(obj));

    public bool RemoveElementFast(T obj) => RemoveFound(IndexOfFast(obj));

    /// <summary>Empties the list and drops its storage.</summary>
    public void RemoveAllElements()
    {
        // Others may still hold the array, so its elements go too.
        if (elementData != null)
            Array.Clear(elementData);

        elementData = null!;
        elementCount = 0;
        bufSize_ = 0;
    }

    public void RemoveAll() => RemoveAllElements();

    public void Clear() => RemoveAllElements();

    /// <summary>Empties the list and keeps storage and contents, so that refilling allocates nothing.</summary>
    public void RemoveAllElementsKeep() => elementCount = 0;

    public void SetSize(int newSize)
    {
        if (newSize > bufSize_ || newSize < elementCount)
            Resize(newSize);

        elementCount = newSize;
    }

    public void TrimToSize()
    {
        if (elementCount == bufSize_)
            return;

        if (elementCount == 0)
        {
            elementData = null!;
            bufSize_ = 0;
            return;
        }

        Resize(elementCount);
    }

    /// <summary>Does nothing: the capacity follows the contents.</summary>
    public void EnsureCapacity(int minCapacity)
    {
    }

    public override string ToString() => $"{base.ToString()}:size={bufSize_}";

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static bool IsSame(T a, T b) =>
        typeof(T).IsValueType ? EqualityComparer<T>.Default.Equals(a, b) : ReferenceEquals(a, b);

    bool RemoveFound(int index)
    {
        if (index == -1)
            return false;

        RemoveElementAt(index);
        return true;
    }

    void Grow()
    {
        var grown = new T[bufSize_ + capacityIncrement];
        if (grown.Length <= elementCount)
            throw new IndexOutOfRangeException($"A capacity increment of {capacityIncrement} leaves no room.");

        if (bufSize_ > 0)
            Array.Copy(elementData, grown, bufSize_);

        elementData = grown;
        bufSize_ = grown.Length;
    }

    void Resize(int newSize)
    {
        var resized = new T[newSize];
        int kept = Math.Min(elementCount, newSize);
        if (kept > 0)
            Array.Copy(elementData, resized, kept);

        elementData = resized;
        bufSize_ = newSize;
    }

    public struct Enumerator : IEnumerator<T>
    {
        FastVector<T>? vector_;
        int next_;

        internal Enumerator(FastVector<T> vector)
        {
            vector_ = vector;
            next_ = 0;
            Current = default!;
        }

        public T Current { get; private set; }

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (vector_ is null || next_ >= vector_.elementCount)
            {
                vector_ = null;
                return false;
            }

            Current = vector_.elementData[next_++];
            return true;
        }

        public readonly void Reset() => throw new NotSupportedException();

        public void Dispose() => vector_ = null;
    }
}

/// <summary>The fast vector that holds references to any object.</summary>
public class FastVector : FastVector<object?>
{
}
