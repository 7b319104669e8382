namespace VeltaLibrary;

/// <summary>An error with a second text, meant for the player.</summary>
public class VeltaException : Exception
{
    readonly string? displayMessage_;

    /// <summary>The log says what the player reads.</summary>
    public VeltaException(string? displayMessage) : base(displayMessage) => displayMessage_ = displayMessage;

    public VeltaException(string? message, string? displayMessage, Exception? exception)
        : base(message, exception)
    {
        displayMessage_ = displayMessage;
    }

    public virtual string? DisplayMessage => displayMessage_;
}
