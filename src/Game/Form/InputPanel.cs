namespace Town;

/// <summary>Asks the player for a name, a code or a comment.</summary>
public class InputPanel(string label, string defaultText, int maxLength, int inputMode, string? itemName)
    : MainPanel(label, defaultText, maxLength, inputMode, itemName);
