namespace Town;

/// <summary>Says which windows a <see cref="WindowKind"/> serves: one or several of the TYPE_ numbers of <see cref="SubForm"/>.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class WindowKindOfAttribute(params int[] types) : Attribute
{
    public int[] Types { get; } = types;
}
