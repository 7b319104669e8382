namespace VeltaLibrary;

/// <summary>The text being entered. The mark of a text that the player wrote is not shown.</summary>
public class TextBox(string? text) : Component
{
    public const int NUMBER = 0;
    public const int ALPHA = 1;
    public const int KANA = 2;

    public string text_ = (text ?? "").Replace("\b", "");
    public int mode_ = KANA;
    public int maxLength_;

    public string GetText() => text_;
    public void SetInputMode(int mode) => mode_ = mode;
    public void SetMaxLength(int maxLength) => maxLength_ = maxLength;
}
