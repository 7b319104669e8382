namespace Town;

/// <summary>The field, or the whole type, is in no save.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class NotSerializedAttribute : Attribute;
