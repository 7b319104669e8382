namespace Town;

/// <summary>Spare components of one type, the last one put back first. Each thread has its own: a town may be loaded beside the one on screen.</summary>
public static class ComponentPool<T> where T : IComponent, new()
{
    /// <summary>A whole town that goes leaves more than the next one needs at once.</summary>
    const int Most = 1 << 14;

    [ThreadStatic]
    static Stack<T>? spare_;

    public static T Take()
    {
        if (spare_ is not { } spare || !spare.TryPop(out var component))
            return new T();
        component.IsPooled = false;
        return component;
    }

    public static void Put(T? component)
    {
        if (component == null || component.IsPooled || component.IsShared)
            return;
        component.IsPooled = true;
        var spare = spare_ ??= new();
        if (spare.Count < Most)
            spare.Push(component);
    }
}
