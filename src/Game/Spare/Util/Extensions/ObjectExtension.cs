using System.Globalization;
using System.Reflection;

namespace Town;

public static class ObjectExtension
{
    /// <summary>Describes an object for the log: the name of its type and its public fields. A part of the name may be left out.</summary>
    public static string ToString2(this object value, string remove)
    {
        string name = value.GetType().Name;
        if (remove.Length > 0)
            name = name.Replace(remove, "");
        var fields = value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public)
            .OrderBy(field => field.MetadataToken)
            .Select(field => $"{field.Name} : {Convert.ToString(field.GetValue(value), CultureInfo.InvariantCulture)}");
        return $"{name} ({string.Join(", ", fields)})";
    }
}
