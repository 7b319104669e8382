using System.Text.RegularExpressions;

namespace Town;

/// <summary>Names that the player enters.</summary>
public sealed partial class AppData
{
    public const int FAMILY_NAME_MAX_LENGTH = 6;
    public const int FIRST_NAME_MAX_LENGTH = 6;
    public const int TOWN_NAME_MAX_LENGTH = 14;

    const int InputMode = 2;

    /// <summary>The family name and the given name that <see cref="InputFullName"/> asked for.</summary>
    public string[] tmpNameStr_ = ["", ""];

    /// <summary>Asks for the names of a resident, the family name first. An empty answer ends it.</summary>
    public void ChangeFullName(Entity resident)
    {
        var chara = resident.human.GetChara();
        AskFullName(chara.familyName_ ?? "", chara.firstName_ ?? "", family => chara.familyName_ = family, first => chara.firstName_ = first);
    }

    public void InputFullName(string family, string first)
    {
        tmpNameStr_ = [family, first];
        AskFullName(family, first, name => tmpNameStr_[0] = name, name => tmpNameStr_[1] = name);
    }

    public void ChangeTownName() =>
        AskName("街の名前を入力", GetSaveS(SAVES_NAME), TOWN_NAME_MAX_LENGTH, name => SetSaveS(SAVES_NAME, name));

    static void AskFullName(string family, string first, Action<string> setFamily, Action<string> setFirst) =>
        AskName("苗字を入力", family, FAMILY_NAME_MAX_LENGTH, name =>
        {
            setFamily(name);
            AskName("名前を入力", first, FIRST_NAME_MAX_LENGTH, setFirst);
        });

    static void AskName(string prompt, string old, int length, Action<string> accept)
    {
        string label = VeltaText.LT(prompt) + (Language.Japanese() ? VeltaText.LT("(全角<0>文字)", length / 2) : "");
        // A name that the game gave is read, and so edited, in the player's language.
        string shown = VeltaText.LT(old);
        new InputPanel(label, shown, length, InputMode, null).Show(canvas_, name =>
        {
            if (string.IsNullOrWhiteSpace(name))
                return;
            name = name.Trim(); // A long name may have been cut off after a blank.
            if (name == shown)
                name = old;
            if (IsUsableName(name.TrimEnd('\b')))
                accept(name);
            else
                GetInstance().Push(SubForm.MakeDialog(VeltaText.LT(", % \" は利用できません"), "了解", 0, "メッセージ", 12, false));
        });
    }

    /// <summary>Names stand in marked-up texts, in arguments separated by tabs and in records of the server.</summary>
    internal static bool IsUsableName(string name) =>
        FriendData.IsEffectiveRegistName(name) && !name.Any(char.IsControl) && name.IndexOfAny(['<', '>']) < 0;

    public static string ConvRegexEscape(string text) => Regex.Escape(text.Replace("\"", ""));
}
