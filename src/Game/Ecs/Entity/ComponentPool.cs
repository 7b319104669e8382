namespace Town;

/// <summary>Spare components of one type, the last one put back first.</summary>
public static class ComponentPool<T> where T : IComponent, new()
{
    static readonly Stack<T> spare_ = new();

    public static T Take()
    {
        if (!spare_.TryPop(out var component))
            return new T();
        component.IsPooled = false;
        return component;
    }

    public static void Put(T? component)
    {
        if (component == null || component.IsPooled || component.IsShared)
            return;
        component.IsPooled = true;
        spare_.Push(component);
    }
}
