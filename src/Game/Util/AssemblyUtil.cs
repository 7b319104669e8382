using System.Reflection;

namespace Town;

public static class AssemblyUtil
{
    const string ScreenAssembly = "Town.Screen";

    /// <summary>The game's types that can stand in for T, without T itself. They are searched while the caller walks over them.</summary>
    public static IEnumerable<Type> FindTypesBasedOn<T>() => Search<T>.Types;

    /// <summary>What an assembly of the game says about itself.</summary>
    public static T? FindAttribute<T>() where T : Attribute => GameAssemblies().Select(static assembly => assembly.GetCustomAttribute<T>()).FirstOrDefault(static found => found != null);

    static class Search<T>
    {
        public static readonly IEnumerable<Type> Types =
            GameAssemblies().SelectMany(assembly => assembly.GetTypes()).Where(type => type != typeof(T) && typeof(T).IsAssignableFrom(type));
    }

    /// <summary>The rules, and the screens above them, which nothing here refers to. Tools do without screens.</summary>
    static IEnumerable<Assembly> GameAssemblies()
    {
        yield return typeof(AssemblyUtil).Assembly;
        Assembly screen;
        try
        {
            screen = Assembly.Load(ScreenAssembly);
        }
        catch (FileNotFoundException)
        {
            yield break;
        }
        yield return screen;
    }
}
