/*
 * Keeps a button's caption, translated once when it is made.
 */
namespace VeltaLibrary;

public class Button(string text) : Component
{
    public readonly string label_ = Language.TranslateSoftLabel(Language.TranslateText(text)) ?? "";

    public string GetLabel() => label_;
}
