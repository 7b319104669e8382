using System.Collections;

namespace VeltaLibrary;

public static class EnumArray
{
    public static int GetLength<T>()
        where T : struct, Enum => GetLength(typeof(T));

    /// <summary>The highest value of the enumeration plus 1.</summary>
    public static int GetLength(Type type)
    {
        int length = 0;
        foreach (object value in Enum.GetValues(type))
            length = Math.Max(length, (int)value + 1);

        return length;
    }
}

/// <summary>An array with a slot for each value of an enumeration.</summary>
public class EnumArray<T, U> : ICloneable, ICollection
    where T : struct, Enum
{
    static readonly int slots_ = EnumArray.GetLength<T>();

    private protected U[] ary_;

    public EnumArray() => ary_ = new U[slots_];

    /// <summary>Copies as many values as both sides have.</summary>
    public EnumArray(U[] values)
        : this()
    {
        Array.Copy(values, ary_, Math.Min(values.Length, ary_.Length));
    }

    /// <summary>Uses the array itself, with its own length.</summary>
    public EnumArray(ref U[] values) => ary_ = values;

    public int Length => ary_.Length;

    public int Count => ary_.Length;

    public object SyncRoot => ary_.SyncRoot;

    public bool IsSynchronized => false;

    public U this[int index]
    {
        get => ary_[index];
        set => ary_[index] = value;
    }

    public U this[T index]
    {
        get => ary_[Unsafe.As<T, int>(ref index)];
        set => ary_[Unsafe.As<T, int>(ref index)] = value;
    }

    public object Clone()
    {
        var clone = new EnumArray<T, U>();
        for (int i = 0; i < ary_.Length; i++)
            clone.ary_[i] = ary_[i];

        return clone;
    }

    public void CopyTo(Array array, int index) => ary_.CopyTo(array, index);

    public void Clear() => Array.Clear(ary_);

    public void Init(U value) => Array.Fill(ary_, value);

    public IEnumerator GetEnumerator() => ary_.GetEnumerator();
}
