namespace VeltaLibrary;

/// <summary>A view of an element list. Two vectors are equal when they show the same list.</summary>
public interface IVector
{
    List<object?> List { get; }
}
