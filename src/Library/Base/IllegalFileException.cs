/*
 * Signals a damaged stored file as an IOException, so handlers of those catch it.
 */
namespace VeltaLibrary;

/// <summary>A stored file is damaged.</summary>
public class IllegalFileException : IOException
{
    public IllegalFileException()
        : base(string.Empty)
    {
    }

    public IllegalFileException(string msg)
        : base(msg)
    {
    }
}
