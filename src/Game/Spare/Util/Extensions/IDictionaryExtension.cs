/*
 * Reads dictionaries without an exception for a missing key: the answer is then the type's
 * default, such as null or 0.
 */
namespace Town;

public static class IDictionaryExtension
{
    public static V? GetValue<K, V>(this IDictionary<K, V> source, K key) => source.TryGetValue(key, out var value) ? value : default;

    public static bool IsEmpty<K, V>(this IDictionary<K, V> source) => source.Count == 0;
}
