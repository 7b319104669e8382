using System.Reflection;
using System.Runtime.CompilerServices;

namespace Town;

/// <summary>Finds the class of each window kind, once, and makes one object for a window.</summary>
public static class WindowKinds
{
    static readonly Type?[] types_ = FindAll();
    static readonly NeedsAttribute?[] needs_ = Array.ConvertAll(types_, static type => type?.GetCustomAttribute<NeedsAttribute>());

    /// <summary>Finds the classes now, so that a mistake among them shows at the start of the game, not when the first town is entered.</summary>
    public static void Prepare() => RuntimeHelpers.RunClassConstructor(typeof(WindowKinds).TypeHandle);

    /// <returns>Null for a kind that does nothing.</returns>
    public static WindowKind? Create(int kind) =>
        (uint)kind < (uint)types_.Length && types_[kind] is { } type ? (WindowKind)Activator.CreateInstance(type)! : null;

    /// <summary>Whether the window shows anything: what it is good for is offered only then. Without a server, say, some have nothing to show.</summary>
    public static bool Exists(int kind) => (uint)kind < (uint)types_.Length && types_[kind] != null && needs_[kind]?.IsThere != false;

    static Type?[] FindAll()
    {
        var types = new Type?[SubForm.configData.Length];
        foreach (var type in AssemblyUtil.FindTypesBasedOn<WindowKind>())
            foreach (int kind in type.GetCustomAttribute<WindowKindOfAttribute>()?.Types ?? [])
            {
                if ((uint)kind >= (uint)types.Length)
                    throw new InvalidOperationException($"{type.Name} is window kind {kind}, but SubForm.{nameof(SubForm.configData)} has no row for it.");
                if (types[kind] is { } other)
                    throw new InvalidOperationException($"Window kind {kind} is served by {other.Name} and by {type.Name}.");
                types[kind] = type;
            }
        return types;
    }
}
