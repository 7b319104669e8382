namespace VeltaLibrary;

/// <summary>Calls methods and reads fields of a phone's classes by name. A desktop has none, so every call fails and says which one.</summary>
public static class PluginBase
{
    public static void CallStatic(object javaClass, string methodName, params object?[] args) => throw NoSuchSide(methodName);

    public static void Call(object javaObject, string methodName, params object?[] args) => throw NoSuchSide(methodName);

    public static T CallStatic<T>(object javaClass, string methodName, params object?[] args) => throw NoSuchSide(methodName);

    public static T Call<T>(object javaObject, string methodName, params object?[] args) => throw NoSuchSide(methodName);

    public static T GetStatic<T>(object javaClass, string fieldName) => throw NoSuchSide(fieldName);

    public static T Get<T>(object javaObject, string fieldName) => throw NoSuchSide(fieldName);

    static PlatformNotSupportedException NoSuchSide(string member) =>
        new($"There is no Android side to ask for \"{member}\".");
}
