namespace Town;

/// <summary>How wide a field is in a save: 1, 2 or 8 bytes, anything else 4; for arrays also the width of the count.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class BytesAttribute(int size, int arrayLengthBytes) : Attribute
{
    public int size { get; } = size is 1 or 2 or 8 ? size : 4;
    public int arrayLengthBytes { get; } = arrayLengthBytes;
}
