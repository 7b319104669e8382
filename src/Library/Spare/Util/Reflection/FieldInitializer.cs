using System.Collections;
using System.Reflection;

namespace VeltaLibrary;

/// <summary>Keeps the plain values of an object's or a class's fields, and puts back those that have changed.</summary>
public static class FieldInitializer
{
    sealed record Data(FieldInfo Field, object? Value);

    const BindingFlags AllStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    const BindingFlags AllInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<Type, Data[]> staticFields = [];
    static readonly ConditionalWeakTable<object, Data[]> instanceFields = [];
    static bool backupAssembly;

    /// <summary>The code module whose classes count as the game's own.</summary>
    public static Assembly? GameAssembly { get; set; } = Assembly.GetEntryAssembly();

    /// <summary>The first time keeps the values, later times restore them.</summary>
    public static void Execute(object? obj)
    {
        if (IsBackupFields(obj))
            RestoreFields(obj);
        else
            BackupFields(obj);
    }

    public static void Execute(Type type)
    {
        if (IsBackupFields(type))
            RestoreFields(type);
        else
            BackupFields(type);
    }

    public static void ExecuteAll()
    {
        if (backupAssembly)
            RestoreAllFields();
        else
            BackupAllFields();
    }

    public static void BackupFields(object? obj)
    {
        if (obj != null)
            instanceFields.AddOrUpdate(obj, Take(obj.GetType().GetFields(AllInstance), obj));
    }

    public static void BackupFields(Type type) => staticFields[type] = Take(type.GetFields(AllStatic), null);

    public static void BackupAllFields()
    {
        foreach (var type in GameTypes())
            BackupFields(type);
        backupAssembly = true;
    }

    public static void RestoreFields(object? obj)
    {
        if (obj != null && instanceFields.TryGetValue(obj, out var data))
            Restore(data, obj, obj.GetType());
    }

    public static void RestoreFields(Type type)
    {
        if (staticFields.TryGetValue(type, out var data))
            Restore(data, null, type);
    }

    public static void RestoreAllFields()
    {
        foreach (var type in GameTypes())
            RestoreFields(type);
    }

    public static bool IsBackupFields(object? obj) => obj != null && instanceFields.TryGetValue(obj, out _);
    public static bool IsBackupFields(Type? type) => type != null && staticFields.ContainsKey(type);
    public static bool IsBackupAllFields() => backupAssembly;

    static IEnumerable<Type> GameTypes() => GameAssembly?.GetTypes().Where(t => !t.ContainsGenericParameters) ?? [];

    static Data[] Take(FieldInfo[] fields, object? obj) =>
    [
        .. fields.Where(f => !f.IsInitOnly && !f.IsLiteral)
            .Select(f => new Data(f, Copy(f.GetValue(obj))))
            .Where(d => d.Value == null || IsPlain(d.Field.FieldType)),
    ];

    static void Restore(Data[] data, object? obj, Type type)
    {
        var report = new List<string>();
        foreach (var (field, stored) in data)
        {
            object? current = field.GetValue(obj);
            if (!Differs(field.FieldType, current, stored))
                continue;
            if (stored == null && current is IDisposable resource && field.FieldType.Name == "ResourceManager")
                resource.Dispose();
            field.SetValue(obj, Copy(stored));
            string change = field.FieldType.IsArray ? $"{stored ?? "null"}" : $"{current ?? "null"} ⇒ {stored ?? "null"}";
            report.Add($"{field.FieldType.Name,-15} : {field.Name,-20} ( {change} )");
        }
        if (report.Count > 0)
            Log.Info($"[RESTORE FIELDS]  {type.Name} ({report.Count})\n{string.Join('\n', report)}");
    }

    static bool Differs(Type type, object? current, object? stored)
    {
        if (current == null || stored == null)
            return !(current == null && stored == null);
        if (!IsPlain(type))
            return false;
        return current is Array a && stored is Array b
            ? !StructuralComparisons.StructuralEqualityComparer.Equals(a, b)
            : !current.Equals(stored);
    }

    static object? Copy(object? value) => value is Array array ? array.Clone() : value;

    static bool IsPlain(Type type)
    {
        var element = type.IsArray && type.GetArrayRank() == 1 ? type.GetElementType()! : type;
        return !element.IsEnum
            && Type.GetTypeCode(element) is TypeCode.Boolean or (>= TypeCode.SByte and <= TypeCode.Double) or TypeCode.String;
    }
}
