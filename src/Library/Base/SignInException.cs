namespace VeltaLibrary;

/// <summary>Signing in failed. At start-up only its message is shown.</summary>
public class SignInException : IOException
{
    public SignInException()
        : base(string.Empty)
    {
    }

    public SignInException(string msg)
        : base(msg)
    {
    }
}
