namespace VeltaLibrary;

/// <summary>Saved drawing state. Keeps its room, so pushing allocates nothing after the first frames.</summary>
public sealed class StateStack<T>
{
    T[] entries_ = new T[4];

    public int Count { get; private set; }

    public void Push(T value)
    {
        if (Count == entries_.Length)
            Array.Resize(ref entries_, Count * 2);
        entries_[Count++] = value;
    }

    /// <summary>False, and no value, when nothing was pushed.</summary>
    public bool TryPop([MaybeNullWhen(false)] out T value)
    {
        if (Count == 0)
        {
            value = default;
            return false;
        }
        value = entries_[--Count];
        return true;
    }

    public void Clear() => Count = 0;
}
