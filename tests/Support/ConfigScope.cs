using System.Reflection;
using VeltaLibrary;

namespace Support;

/// <summary>Puts every setting back to what it was before the test.</summary>
public sealed class ConfigScope : IDisposable
{
    readonly (FieldInfo Field, object? Value)[] saved_ =
        [.. typeof(Config).GetFields(BindingFlags.Static | BindingFlags.Public)
            .Where(f => !f.IsLiteral && !f.IsInitOnly)
            .Select(f => (f, f.GetValue(null)))];

    public void Dispose()
    {
        foreach (var (field, value) in saved_)
            field.SetValue(null, value);
    }
}
