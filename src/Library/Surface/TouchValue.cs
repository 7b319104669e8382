/*
 * Carries an int together with a flag that tells whether it counts; the implicit conversions let a
 * method return a plain number or a plain bool as a TouchValue.
 */
using System.Globalization;

namespace VeltaLibrary;

/// <summary>A number that may be missing.</summary>
public readonly struct TouchValue(int value, bool active)
{
    public static readonly TouchValue Empty;

    public readonly int Value = value;

    /// <summary>Whether there is a number.</summary>
    public readonly bool Active = active;

    public TouchValue(int value) : this(value, true) { }
    public TouchValue(bool active) : this(0, active) { }

    public static implicit operator TouchValue(int value) => new(value);
    public static implicit operator TouchValue(bool active) => new(active);
    /// <summary>
    /// Drops Active, so Empty reads as 0 just as a real 0 does.
    /// </summary>
    public static implicit operator int(TouchValue value) => value.Value;
    public static bool operator true(TouchValue value) => value.Active;
    public static bool operator false(TouchValue value) => !value.Active;

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
