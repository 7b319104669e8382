/*
 * Wraps one UTF-16 unit in an immutable object that compares by content, and answers questions
 * about characters by Unicode's rules, not just ASCII's.
 */
namespace VeltaLibrary;

/// <summary>A boxed character, and questions about characters.</summary>
public class JCharacter
{
    public const char MAX_VALUE = '\uFFFF';
    public const char MIN_VALUE = '\0';

    readonly char value_;

    public JCharacter(char value) => value_ = value;

    public char CharValue() => value_;

    public static implicit operator char(JCharacter value) => value.value_;

    public static implicit operator JCharacter(char value) => new(value);

    /// <summary>
    /// True for decimal digits of other scripts too, such as the full-width '５'.
    /// </summary>
    public static bool IsDigit(char ch) => char.IsDigit(ch);

    public static bool IsLowerCase(char ch) => char.IsLower(ch);

    public static bool IsUpperCase(char ch) => char.IsUpper(ch);

    /// <summary>
    /// Invariant rules, so 'I' becomes 'i' even under a Turkish culture.
    /// </summary>
    public static char ToLowerCase(char ch) => char.ToLowerInvariant(ch);

    public static char ToUpperCase(char ch) => char.ToUpperInvariant(ch);

    public override bool Equals(object? obj) => obj is JCharacter other && other.value_ == value_;

    public override int GetHashCode() => value_.GetHashCode();

    public override string ToString() => value_.ToString();
}
