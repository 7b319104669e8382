using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Town;

// What every type's accessors share. A property gives nothing for a type that is not held: ask for has… first.
public abstract partial class Entity
{
    static readonly VisibleComponent visibleComponent_ = new();
    static readonly InvisibleComponent invisibleComponent_ = new();
    static readonly NatureComponent natureComponent_ = new();
    static readonly SyncAnimationComponent syncAnimationComponent_ = new();
    static readonly MapComponent mapComponent_ = new();

    // Every step asks thousands of times. A cast would read the head of the component, for large ones another line of memory. It is not needed: a load
    // makes each component by its number, and everything else goes through the Add… of its type.
    T Get<T>(int componentType) where T : IComponent
    {
        var component = GetComponent(componentType);
        Debug.Assert(component is null or T);
        return Unsafe.As<T>(component)!;
    }

    static T Take<T>() where T : IComponent, new() => ComponentPool<T>.Take();

    /// <summary>Takes a component out and keeps it for the next entity that needs one.</summary>
    Entity RemoveToPool<T>(int componentType) where T : IComponent, new()
    {
        if (GetComponent(componentType) is not T component)
            return this;
        Remove(componentType);
        ComponentPool<T>.Put(component);
        return this;
    }
}
