using System.Collections;

namespace VeltaLibrary;

/// <summary>A growable list. Converted to <see cref="Vector"/>, both go on showing the same elements.</summary>
public class Vector<T> : IEnumerable<T>, IVector
{
    readonly List<object?> list_;

    public Vector() => list_ = [];

    public Vector(int initialCapacity) => list_ = new List<object?>(initialCapacity);

    /// <summary><paramref name="capacityIncrement"/> is accepted and ignored: a full list doubles.</summary>
    public Vector(int initialCapacity, int capacityIncrement)
        : this(initialCapacity)
    {
        _ = capacityIncrement;
    }

    private protected Vector(List<object?> list) => list_ = list;

    public virtual List<object?> List => list_;

    public static implicit operator Vector(Vector<T> source) => new(source.list_);

    public static bool operator ==(Vector<T>? left, IVector? right) =>
        left is null || right is null ? left is null && right is null : ReferenceEquals(left.list_, right.List);

    public static bool operator !=(Vector<T>? left, IVector? right) => !(left == right);

    public override bool Equals(object? obj) => obj is IVector other && ReferenceEquals(list_, other.List);

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(list_);

    public override string ToString() => list_.ToString()!;

    public void AddElement(T obj) => list_.Add(obj);

    public void Add(T obj) => list_.Add(obj);

    public void Add(int index, T obj) => list_.Insert(index, obj);

    public void InsertElementAt(T obj, int index) => list_.Insert(index, obj);

    public void SetElementAt(T obj, int index) => list_[index] = obj;

    public void Set(T obj, int index) => list_[index] = obj;

    /// <summary>Fills up with default values, or removes from the end. A negative size empties the list and then fails.</summary>
    public void SetSize(int newSize)
    {
        while (list_.Count < newSize)
            list_.Add(default(T));

        if (list_.Count > newSize)
            list_.RemoveRange(Math.Max(newSize, 0), list_.Count - Math.Max(newSize, 0));

        ArgumentOutOfRangeException.ThrowIfNegative(newSize);
    }

    public int Size() => list_.Count;

    public bool IsEmpty() => list_.Count == 0;

    public int Capacity() => list_.Capacity;

    public T ElementAt(int index) => (T)list_[index]!;

    public T Get(int index) => (T)list_[index]!;

    /// <summary>The default value when the vector is empty.</summary>
    public T FirstElement() => list_.Count == 0 ? default! : (T)list_[0]!;

    /// <summary>The default value when the vector is empty.</summary>
    public T LastElement() => list_.Count == 0 ? default! : (T)list_[^1]!;

    public T[] ToArray()
    {
        var result = new T[list_.Count];
        for (int i = 0; i < result.Length; i++)
            result[i] = (T)list_[i]!;

        return result;
    }

    /// <summary>Fills the array as far as both go.</summary>
    public void CopyInto(T[]? anArray)
    {
        if (anArray is null)
            return;

        int count = Math.Min(anArray.Length, list_.Count);
        for (int i = 0; i < count; i++)
            anArray[i] = (T)list_[i]!;
    }

    public bool Contains(T elem) => list_.Contains(elem);

    public int IndexOf(T elem) => list_.IndexOf(elem);

    public int IndexOf(T elem, int index) => list_.IndexOf(elem, index);

    public int LastIndexOf(T elem) => list_.LastIndexOf(elem);

    /// <summary>Searches from <paramref name="index"/> down to 0.</summary>
    public int LastIndexOf(T elem, int index)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, list_.Count);
        return list_.LastIndexOf(elem, index);
    }

    public void RemoveElementAt(int index) => list_.RemoveAt(index);

    public void Remove(int index) => list_.RemoveAt(index);

    public bool RemoveElement(T obj) => list_.Remove(obj);

    public bool Remove(T obj) => list_.Remove(obj);

    public void RemoveAllElements() => list_.Clear();

    public void Clear() => list_.Clear();

    /// <summary>Raises the capacity to exactly <paramref name="minCapacity"/> when it is lower.</summary>
    public void EnsureCapacity(int minCapacity)
    {
        if (list_.Capacity < minCapacity)
            list_.Capacity = minCapacity;
    }

    public void TrimToSize() => list_.Capacity = list_.Count;

    public Enumerator GetEnumerator() => new(list_);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Walks the live list and fails at the step after a change. Looping over a vector allocates nothing.</summary>
    public struct Enumerator : IEnumerator<T>
    {
        readonly List<object?> list_;
        List<object?>.Enumerator elements_;
        State state_;
        T current_;

        internal Enumerator(List<object?> list)
        {
            list_ = list;
            elements_ = default;
            state_ = State.Before;
            current_ = default!;
        }

        enum State : byte
        {
            Before,
            Running,
            Ended,
        }

        public readonly T Current => current_;

        readonly object? IEnumerator.Current => current_;

        public bool MoveNext()
        {
            if (state_ == State.Ended)
                return false;

            // Changes before the first step do not count.
            if (state_ == State.Before)
                elements_ = list_.GetEnumerator();

            // Left ended when a step fails.
            state_ = State.Ended;
            if (!elements_.MoveNext())
                return false;

            current_ = (T)elements_.Current!;
            state_ = State.Running;
            return true;
        }

        public readonly void Reset() => throw new NotSupportedException();

        public void Dispose() => state_ = State.Ended;
    }
}

/// <summary>The vector that holds elements of any type.</summary>
public class Vector : Vector<object?>
{
    public Vector()
    {
    }

    public Vector(int initialCapacity)
        : base(initialCapacity)
    {
    }

    public Vector(int initialCapacity, int capacityIncrement)
        : base(initialCapacity, capacityIncrement)
    {
    }

    internal Vector(List<object?> list)
        : base(list)
    {
    }
}
