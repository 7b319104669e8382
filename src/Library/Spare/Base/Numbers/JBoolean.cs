/*
 * Wraps a bool in an immutable object that converts implicitly both ways and compares by content,
 * so two separate boxes of true are equal through Equals.
 */
namespace VeltaLibrary;

/// <summary>A boxed truth value.</summary>
public class JBoolean
{
    readonly bool value_;

    public JBoolean(bool value) => value_ = value;

    public bool BooleanValue() => value_;

    public static implicit operator bool(JBoolean value) => value.value_;

    public static implicit operator JBoolean(bool value) => new(value);

    public override bool Equals(object? obj) => obj is JBoolean other && other.value_ == value_;

    public override int GetHashCode() => value_.GetHashCode();

    public override string ToString() => value_ ? "True" : "False";
}
