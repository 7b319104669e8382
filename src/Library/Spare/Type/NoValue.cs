namespace VeltaLibrary;

/// <summary>The type of a plain <c>null</c> beside a value type, so that <c>point == null</c> asks for the empty flag. It has no instances.</summary>
public sealed class NoValue
{
    NoValue()
    {
    }
}
