using System.Reflection;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>Finds classes and their members by name, to read, write or call them.</summary>
public static partial class ReflectionUtil
{
    const BindingFlags PublicStatic = BindingFlags.Public | BindingFlags.Static;
    const BindingFlags PublicInstance = BindingFlags.Public | BindingFlags.Instance;

    /// <summary>The class of a full name, with its module in square brackets in front or as the name's first part. Nested classes may be joined by ".".</summary>
    public static Type GetType(string typeFullName)
    {
        var (module, name) = Split(typeFullName);
        var assembly = Load(module);
        string candidate = name;
        while (true)
        {
            if (assembly.GetType(candidate) is { } type)
                return type;
            int dot = candidate.LastIndexOf('.');
            if (dot < 0)
                throw new TypeLoadException("クラスが見つかりません:" + name);
            candidate = candidate[..dot] + "+" + candidate[(dot + 1)..];
        }
    }

    public static Assembly GetAssembly(string typeFullName) => Load(Split(typeFullName).Module);

    public static MethodInfo GetMethod(string typeFullName, string methodName, params object?[]? args) =>
        GetMethod(GetType(typeFullName), methodName, args);

    /// <summary>A method of that name, which may be written with its parameter list, for arguments of those types.</summary>
    public static MethodInfo GetMethod(Type type, string methodName, params object?[]? args)
    {
        int bracket = methodName.LastIndexOf('(');
        string name = bracket < 0 ? methodName : methodName[..bracket];
        var found = args is not { Length: > 0 }
            ? type.GetMethod(name, PublicStatic, []) ?? type.GetMethod(name, PublicInstance, [])
            : type.GetMethods(PublicStatic | PublicInstance).FirstOrDefault(m => m.Name == name && Takes(m.GetParameters(), args));
        return found ?? throw new MissingMethodException($"メソッド名が見つかりません:{type.FullName}.{name}");
    }

    public static void Invoke(string typeFullName, string methodName, params object?[]? args) =>
        GetMethod(typeFullName, methodName, args).Invoke(null, args);

    public static void Invoke(object obj, string methodName, params object?[]? args) =>
        GetMethod(obj.GetType(), methodName, args).Invoke(obj, args);

    public static T? Invoke<T>(string typeFullName, string methodName, params object?[]? args) =>
        (T?)GetMethod(typeFullName, methodName, args).Invoke(null, args);

    public static T? Invoke<T>(object obj, string methodName, params object?[]? args) =>
        (T?)GetMethod(obj.GetType(), methodName, args).Invoke(obj, args);

    public static FieldInfo GetField(string typeFullName, string fieldName) => GetField(GetType(typeFullName), fieldName);

    public static FieldInfo GetField(Type type, string fieldName) =>
        type.GetField(fieldName, PublicStatic) ?? type.GetField(fieldName, PublicInstance)
        ?? throw new MissingFieldException($"フィールド名が見つかりません:{type.FullName}.{fieldName}");

    public static PropertyInfo GetProperty(string typeFullName, string propertyName) => GetProperty(GetType(typeFullName), propertyName);

    public static PropertyInfo GetProperty(Type type, string propertyName) =>
        type.GetProperty(propertyName, PublicStatic) ?? type.GetProperty(propertyName, PublicInstance)
        ?? throw new MissingMemberException($"プロパティ名が見つかりません:{type.FullName}.{propertyName}");

    /// <summary>The value of the field, else of the property of that name.</summary>
    public static T? GetValue<T>(string typeFullName, string fieldName) => GetValue<T>(GetType(typeFullName), null, fieldName);
    public static T? GetValue<T>(object obj, string fieldName) => GetValue<T>(obj.GetType(), obj, fieldName);
    public static void SetValue(string typeFullName, string fieldName, object? value) => SetValue(GetType(typeFullName), null, fieldName, value);
    public static void SetValue(object obj, string fieldName, object? value) => SetValue(obj.GetType(), obj, fieldName, value);

    public static object GetEnum(string typeFullName, int value) => Enum.ToObject(GetType(typeFullName), value);

    static T? GetValue<T>(Type type, object? obj, string name)
    {
        try
        {
            return (T?)GetField(type, name).GetValue(obj);
        }
        catch (Exception)
        {
            return (T?)GetProperty(type, name).GetValue(obj);
        }
    }

    static void SetValue(Type type, object? obj, string name, object? value)
    {
        try
        {
            GetField(type, name).SetValue(obj, value);
        }
        catch (Exception)
        {
            GetProperty(type, name).SetValue(obj, value);
        }
    }

    static bool Takes(ParameterInfo[] parameters, object?[] args) =>
        parameters.Length == args.Length
        && parameters.Zip(args).All(p => p.Second == null || p.First.ParameterType.IsInstanceOfType(p.Second));

    static (string Module, string Name) Split(string typeFullName)
    {
        var match = ModuleAndName().Match(typeFullName);
        if (match.Success)
            return (match.Groups[1].Value, match.Groups[2].Value);
        int dot = typeFullName.IndexOf('.');
        return (dot < 0 ? typeFullName : typeFullName[..dot], typeFullName);
    }

    static Assembly Load(string module)
    {
        try
        {
            return AppDomain.CurrentDomain.GetAssemblies().FirstOrDefault(a => a.GetName().Name == module) ?? Assembly.Load(module);
        }
        catch (Exception e) when (e is IOException or BadImageFormatException)
        {
            throw new TypeLoadException("DLLが見つかりません:" + module, e);
        }
    }

    [GeneratedRegex(@"^\[([a-zA-Z0-9_.]+)\]\s*([a-zA-Z0-9_.]+)$")]
    private static partial Regex ModuleAndName();
}
