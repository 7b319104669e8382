/*
 * Writes attribute values in the invariant culture, so a decimal point stays a point.
 */
using System.Globalization;
using System.Xml;

namespace Town;

public static class XmlElementExtension
{
    public static void SetAttribute(this XmlElement element, string name, float value, string format) =>
        element.SetAttribute(name, value.ToString(format, CultureInfo.InvariantCulture));

    /// <summary>
    /// The inner call binds to XmlElement's own method, so it doesn't recurse.
    /// </summary>
    public static void SetAttribute<T>(this XmlElement element, string name, T value) =>
        element.SetAttribute(name, Convert.ToString(value, CultureInfo.InvariantCulture));
}
