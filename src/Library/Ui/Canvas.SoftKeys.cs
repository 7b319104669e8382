/*
 * Keeps the labels of four soft keys and finds the key that a back or menu key of the host should
 * press. Labels live in two arrays: softLabel_ takes what callers set, and UpdateSoftLabel copies
 * it to showSoftLabel_, which the getters and the search read. The search compares shown labels
 * with two lists of registered words, so a soft key leads back only while it shows one of those
 * words.
 */
namespace VeltaLibrary;

// The labelled keys at the edge of the screen. Back and menu keys press the one whose label says so.
public partial class Canvas
{
    public const int SOFT_KEY_1 = 0;
    public const int SOFT_KEY_2 = 1;
    public const int SOFT_KEY_3 = 2;
    public const int SOFT_KEY_4 = 3;

    /// <summary>
    /// Indexed by SOFT_KEY_1 to SOFT_KEY_4, so its order must match theirs: FindSoftKey turns a
    /// label's index into a key code here.
    /// </summary>
    static readonly int[] softKeys_ = [KEY_SOFT1, KEY_SOFT2, KEY_SOFT3, KEY_SOFT4];

    readonly string?[] softLabel_ = ["", "", null, null];
    readonly string?[] showSoftLabel_ = ["", "", null, null];
    readonly List<string> backSoftLabels_ = [];
    readonly List<string> menuSoftLabels_ = [];

    /// <summary>They are shown at the end of the frame.</summary>
    public void SetSoftLabel(string? sk1, string? sk2, string? sk3, string? sk4) =>
        (softLabel_[0], softLabel_[1], softLabel_[2], softLabel_[3]) = (sk1, sk2, sk3, sk4);

    public void SetSoftLabel(int type, string? label)
    {
        softLabel_[type] = label;
        // Copies all four labels, so those left waiting by the other overload appear now as well.
        UpdateSoftLabel();
    }

    public void UpdateSoftLabel() => softLabel_.CopyTo(showSoftLabel_, 0);

    public string? GetSoftLabelL() => showSoftLabel_[SOFT_KEY_1];
    public string? GetSoftLabelR() => showSoftLabel_[SOFT_KEY_2];

    /// <summary>Null while the key has no label.</summary>
    public string? GetSoftLabel(int id) => showSoftLabel_[id];

    public void RegistBackSoftLabel(string label) => Register(backSoftLabels_, label);
    public void RegistMenuSoftLabel(string label) => Register(menuSoftLabels_, label);
    /// <summary>
    /// The lists hold lower-case words only, so the label must be lowered here too or it would not
    /// be found.
    /// </summary>
    public void UnregistBackSoftLabel(string label) => backSoftLabels_.Remove(label.ToLowerInvariant());
    public void UnregistMenuSoftLabel(string label) => menuSoftLabels_.Remove(label.ToLowerInvariant());

    static void Register(List<string> labels, string label)
    {
        label = label.ToLowerInvariant();
        if (!labels.Contains(label))
            labels.Add(label);
    }

    /// <summary>The left or right soft key that leads back; −1 when none does.</summary>
    public int GetShowBackSoftKey() => FindSoftKey(backSoftLabels_, SOFT_KEY_2);

    /// <summary>
    /// Looks at the first two keys only, whereas PressSoftKeyFor searches all four.
    /// </summary>
    public int GetShowMenuSoftKey() => FindSoftKey(menuSoftLabels_, SOFT_KEY_2);

    /// <summary>
    /// The order of registration outranks the order of the keys: with "戻る" registered before
    /// "Back", a left key "Back" and a right key "戻る" give KEY_SOFT2. The index last is included,
    /// and a key whose label is null matches nothing.
    /// </summary>
    int FindSoftKey(List<string> labels, int last)
    {
        foreach (string label in labels)
            for (int i = 0; i <= last; i++)
                if (showSoftLabel_[i]?.ToLowerInvariant() == label)
                    return softKeys_[i];
        return -1;
    }

    void PressSoftKeyFor(HostKey keyCode)
    {
        if (IApplication.GetCurrentApp()?.IsTermination() == true)
            return;
        bool isMenu = keyCode == HostKey.M;
        int softKey = FindSoftKey(isMenu ? menuSoftLabels_ : backSoftLabels_, SOFT_KEY_4);
        // The keypad is told of a back key whether or not a soft key is found for it.
        if (!isMenu)
            GetFocusKeypad().PressBack();
        if (softKey != -1)
        {
            KeyDown(softKey, true);
            // The first two let go by themselves.
            if (softKey is KEY_SOFT3 or KEY_SOFT4)
                heldSoftKeys_[keyCode] = softKey;
        }
        else if (!isMenu && !CheckInputGuard())
        {
            // Reached by a back key only when no shown label matches and no input guard is on. The
            // argument sets Escape apart from the other back keys.
            FormManagerBase.GetInstance()?.ProcessBackKey(keyCode == HostKey.Escape);
        }
    }
}
