/*
 * Numbers the four sides, with None as the zero default.
 */
namespace VeltaLibrary;

public enum Alignment
{
    None = 0,
    Left = 1,
    Top = 2,
    Right = 3,
    Bottom = 4,
}
