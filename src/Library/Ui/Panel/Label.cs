/*
 * Keeps a label's text, translated once; null becomes empty.
 */
namespace VeltaLibrary;

public class Label(string? text = "") : Component
{
    public readonly string text_ = Language.TranslateText(text) ?? "";

    public string GetText() => text_;
}
