namespace Town;

/// <summary>The window of a <see cref="WindowKind"/> can do nothing without a server: offline it is never offered.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class NeedsServerAttribute : Attribute;
