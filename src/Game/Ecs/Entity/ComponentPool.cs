namespace Town;

/// <summary>Spare components of one type, the last one put back first.</summary>
public static class ComponentPool<T> where T : IComponent, new()
{
    /// <summary>A whole town that goes leaves more than the next one needs at once.</summary>
    const int Most = 1 << 14;

    // A town may be loaded on another thread.
    static readonly Lock lock_ = new();
    static readonly Stack<T> spare_ = new();

    public static T Take()
    {
        lock (lock_)
            if (spare_.TryPop(out var component))
            {
                component.IsPooled = false;
                return component;
            }
        return new T();
    }

    public static void Put(T? component)
    {
        if (component == null || component.IsPooled || component.IsShared)
            return;
        component.IsPooled = true;
        lock (lock_)
            if (spare_.Count < Most)
                spare_.Push(component);
    }
}
