namespace VeltaLibrary;

/// <summary>The data ended before everything that was asked for had come.</summary>
public class EOFException : EndOfStreamException
{
    public EOFException() { }

    public EOFException(string? message) : base(message) { }

    internal static EOFException Short(long requested, long read) => new($"request[{requested}] read[{read}]");
}
