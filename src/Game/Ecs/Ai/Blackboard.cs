/*
 * Holds the values of one entity by key, so that a shared tree can serve many. BehaviorNode keeps
 * its status here under its own key string.
 */
namespace Town;

/// <summary>What a behaviour tree remembers of one entity.</summary>
public sealed class Blackboard
{
    readonly Dictionary<object, object?> dictionary_ = [];

    public object? this[object key]
    {
        get => GetValue(key);
        set => SetValue(key, value);
    }

    /// <summary>
    /// A missing key and a stored null both give null; Contains tells them apart.
    /// </summary>
    public object? GetValue(object key) => dictionary_.GetValueOrDefault(key);

    /// <summary>A plain value must be there; an object may be missing.</summary>
    public T GetValue<T>(object key) => (T)GetValue(key)!;

    public void SetValue(object key, object? value) => dictionary_[key] = value;
    /// <summary>
    /// Throws when the key is already there, where SetValue overwrites.
    /// </summary>
    public void Add(object key, object? value) => dictionary_.Add(key, value);
    public bool Remove(object key) => dictionary_.Remove(key);
    public void Clear() => dictionary_.Clear();
    public bool Contains(object key) => dictionary_.ContainsKey(key);
    /// <summary>
    /// The default also stands in for null or another type: a stored long 5 is no int.
    /// </summary>
    public int GetIntOrDefault(object key, int defaultValue) => GetValue(key) is int value ? value : defaultValue;
    public bool GetBoolOrDefault(object key, bool defaultValue) => GetValue(key) is bool value ? value : defaultValue;
}
