/*
 * Holds one whole number that can be read and set, without any check.
 */
namespace VeltaLibrary;

public class Progress
{
    public int Value { get; set; }
}
