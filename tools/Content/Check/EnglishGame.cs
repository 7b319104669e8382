using System.Text;
using ContentBuilder.Tables;
using VeltaLibrary;

namespace ContentBuilder.Check;

/// <summary>The game's own lookup as an English player has it, until it is disposed.</summary>
public sealed class EnglishGame : IDisposable
{
    readonly (int Language, bool HasEnglish, bool Translates) before_ = (Config.LANGUAGE, Config.LANG_EN_ENABLE, Config.TRANSLATE);

    public EnglishGame(TextSet texts)
    {
        Language.InitStaticFields();
        (Config.LANGUAGE, Config.LANG_EN_ENABLE, Config.TRANSLATE) = (Language.ENGLISH, true, true);
        Language.SetSoftLabelTable(Rows(texts.BuildSoftKeys(true)));
        Language.SetTextTable(Rows(texts.BuildTexts()));
    }

    static string[][] Rows(byte[] lines) => Array.ConvertAll(Encoding.UTF8.GetString(lines).Split('\n'), line => line.Replace("\\n", "\n", StringComparison.Ordinal).Split('\t'));

    public string Translate(string text) => Language.TranslateText(text);

    public void Dispose()
    {
        (Config.LANGUAGE, Config.LANG_EN_ENABLE, Config.TRANSLATE) = before_;
        Language.InitStaticFields();
    }
}
