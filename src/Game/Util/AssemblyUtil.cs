namespace Town;

public static class AssemblyUtil
{
    /// <summary>The game's types that can stand in for T, without T itself. They are searched while the caller walks over them.</summary>
    public static IEnumerable<Type> FindTypesBasedOn<T>() => Search<T>.Types;

    static class Search<T>
    {
        public static readonly IEnumerable<Type> Types =
            typeof(AssemblyUtil).Module.GetTypes().Where(type => type != typeof(T) && typeof(T).IsAssignableFrom(type));
    }
}
