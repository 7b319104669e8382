namespace VeltaLibrary;

/// <summary>Ends a worker's thread while the program closes. Let it pass: the thread then ends quietly.</summary>
public sealed class JThreadAbortException : Exception
{
    public JThreadAbortException()
        : base("The program is closing.")
    {
    }
}
