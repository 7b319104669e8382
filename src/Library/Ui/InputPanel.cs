namespace VeltaLibrary;

/// <summary>Asks the player for a text.</summary>
public partial class InputPanel(string label, string defaultText, int maxLength, int inputMode, string itemName)
{
    /// <summary>The panel that waits for its answer.</summary>
    public static InputPanel? shown_;

    public readonly string label_ = label;
    public readonly string defaultText_ = defaultText;
    public readonly int maxLength_ = maxLength;
    public readonly int inputMode_ = inputMode;
    public readonly string itemName_ = itemName;

    Action<string?>? callback_;

    public void Show(Canvas? canvas, Action<string?> callback)
    {
        callback_ = callback;
        shown_ = this;
    }

    /// <summary>Closes the panel with the entered text; null when the player gave up.</summary>
    public void Close(string? text)
    {
        if (shown_ == this)
            shown_ = null;
        callback_?.Invoke(text);
    }
}
