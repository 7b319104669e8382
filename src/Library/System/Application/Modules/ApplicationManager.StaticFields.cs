using System.Reflection;

namespace VeltaLibrary;

// A game that is started again finds its static fields as they were before its first start.
public static partial class ApplicationManager
{
    const BindingFlags OwnAndInherited = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    /// <summary>Objects are shared with the game, arrays are copied in both directions.</summary>
    static readonly Dictionary<Assembly, (FieldInfo Field, object? Value)[]> staticFields_ = [];

    public static bool CheckBackupedStaticFields(Assembly module) => staticFields_.ContainsKey(module);

    public static void BackupStaticFields(Assembly module)
    {
        var kept = new List<(FieldInfo, object?)>();
        foreach (var type in module.GetTypes())
            if (!type.ContainsGenericParameters)
                foreach (var field in type.GetFields(OwnAndInherited))
                    if (!field.IsLiteral && !field.IsInitOnly)
                        Try(field, () => kept.Add((field, CopyValue(field.GetValue(null)))));
        staticFields_[module] = [.. kept];
    }

    public static void RestoreStaticFields(Assembly module)
    {
        foreach (var (field, value) in staticFields_.GetValueOrDefault(module) ?? [])
            Try(field, () => field.SetValue(null, CopyValue(value)));
    }

    static void Try(FieldInfo field, Action access)
    {
        try
        {
            access();
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info($"{field.DeclaringType?.Name}.{field.Name}", e);
        }
    }

    internal static object? CopyValue(object? value)
    {
        if (value is not Array { Rank: 1 } array)
            return value is Array other ? other.Clone() : value;
        var copy = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
        for (int i = 0; i < array.Length; i++)
            copy.SetValue(CopyValue(array.GetValue(i)), i);
        return copy;
    }
}
