using System.Globalization;

namespace VeltaLibrary;

/// <summary>How often something happened, until the server has been told.</summary>
public sealed class AccessCount(string? name, long value)
{
    public readonly string? name_ = name;
    public long value_ = value;

    public override string ToString() => name_ + (value_ >= 0 ? "+" : "") + value_.ToString(CultureInfo.InvariantCulture);
}
