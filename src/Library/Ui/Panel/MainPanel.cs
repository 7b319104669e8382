using System.Globalization;

namespace VeltaLibrary;

/// <summary>
/// Asks the player for a text and checks it; one that can't be accepted is asked for again. A changed text ends with a mark (a backspace character)
/// by which the game knows that it is the player's own and not to be translated.
/// </summary>
public class MainPanel : FepPanel
{
    /// <param name="result">Null when the player gave up.</param>
    public delegate void OnFinishMethod(string? result);

    public const int TB_OK = 0;
    public const int TB_NG_OVER = 1;
    public const int TB_NG_SYMBOL = 2;
    public const int TB_NG_EMPTY = 3;
    public const int TB_NG_SYMBOL2 = 4;
    public const int TB_NG_WORD = 5;

    const char EndMark = '\b';
    const string ForbiddenSequence = "';";
    const int InputGuard = 100;
    const int ShortLength = 3;

    char[] prohibition_ = ['/', '|', '<', '>'];
    string itemName_ = "名前";
    string originalText_ = "";
    string defaultText_ = "";
    int maxLength_;
    int inputMode_ = TextBox.KANA;
    bool endMark_ = true;
    bool trim_;

    Canvas? bkCanvas_;
    readonly string?[] bkSoftLabels_ = new string?[4];
    OnFinishMethod? onFinishMethod_;
    string? result_;
    bool end_;

    public MainPanel() { }

    public MainPanel(string? label, string? defaultText, int maxLength, int inputMode, string? itemName) =>
        Init(label, defaultText, maxLength, inputMode, itemName);

    public void Init(string? label, string? defaultText, int maxLength, int inputMode, string? itemName)
    {
        originalText_ = defaultText ?? "";
        (maxLength_, inputMode_, itemName_) = (maxLength, inputMode, itemName ?? itemName_);
        if (inputMode != TextBox.KANA)
            (endMark_, trim_) = (false, true);
        var box = new TextBox(Language.Japanese() ? originalText_ : Fit(originalText_, GetMaxWidth(maxLength)));
        box.SetInputMode(inputMode);
        box.SetMaxLength(maxLength);
        defaultText_ = box.text_;
        (btn1_, btn2_) = (null, null);
        foreach (Component part in (Component[])[new Label(label), box, new Button("決定"), new Button("戻る")])
            Add(part);
    }

    static string Fit(string text, int width)
    {
        int length = 0;
        while (length < text.Length && GetStringWidth(text[..(length + 1)]) <= width)
            length++;
        return text[..length];
    }

    public void SetProhibition(char[]? chars) => prohibition_ = [.. chars ?? []];
    public void SetItemName(string name) => itemName_ = name;
    public void SetEndMark(bool enable) => endMark_ = enable;
    public void SetTrim(bool enable) => trim_ = enable;

    public static int GetStringWidth(string str) => new Font().StringWidth(str);

    /// <summary>Asks and waits until the player has given an acceptable text or given up.</summary>
    public virtual string? Show(Canvas? canvas)
    {
        Open(canvas);
        while (!end_)
            Show();
        return result_;
    }

    /// <summary>Asks while the frames go on; the answer comes by the callback.</summary>
    public virtual void Show(Canvas? canvas, OnFinishMethod? onFinishMethod)
    {
        Open(canvas);
        onFinishMethod_ = onFinishMethod;
        for (int i = 0; i < bkSoftLabels_.Length; i++)
            bkSoftLabels_[i] = canvas?.GetSoftLabel(i);
        canvas?.SetSoftLabel("", "", null, null);
        canvas?.UpdateSoftLabel();
        Start();
    }

    public void ReStart() => Start();

    void Open(Canvas? canvas)
    {
        bkCanvas_ = canvas;
        onFinishMethod_ = null;
        result_ = null;
        end_ = false;
    }

    public override void ComponentAction(Component? component, int type, int param)
    {
        if (type == BUTTON_PRESSED)
        {
            if (component != btn1_)
            {
                result_ = null;
                end_ = true;
                Canvas.GetInstance().SetInputGuard(InputGuard);
            }
            else if (!Accept())
            {
                return;
            }
        }
        Close();
    }

    void Close()
    {
        if (!end_)
        {
            // Asked with a callback, the panel opens again by itself; the blocking form asks again in its loop.
            if (onFinishMethod_ != null)
                Start();
            return;
        }
        var method = onFinishMethod_;
        onFinishMethod_ = null;
        if (method != null)
            bkCanvas_?.SetSoftLabel(bkSoftLabels_[0], bkSoftLabels_[1], bkSoftLabels_[2], bkSoftLabels_[3]);
        method?.Invoke(result_);
    }

    /// <returns>False when a warning on the form stack opens the panel again later.</returns>
    bool Accept()
    {
        string text = text_!.text_.Replace('\n', ' ');
        if (trim_)
            text = text.Trim();
        int verdict = Check(text);
        if (verdict == TB_OK)
        {
            result_ = text == defaultText_ ? originalText_ : text + EndMark;
            if (!endMark_)
                result_ = result_.TrimEnd(EndMark);
            end_ = true;
            return true;
        }
        var dialog = new Dialog(Dialog.DIALOG_WARNING, "ﾒｯｾｰｼﾞ");
        dialog.SetText(GetWarning(verdict));
        if (Config.GUI_DIALOG)
        {
            dialog.Show(_ => Start());
            return false;
        }
        dialog.Show();
        return true;
    }

    internal int Check(string text)
    {
        if (Config.CHECK_NGWORD_PANEL && text != originalText_.Replace("\b", "") && VeltaPlugin.CheckNgWord(text))
            return TB_NG_WORD;
        if (text.Contains(ForbiddenSequence, StringComparison.Ordinal))
            return TB_NG_SYMBOL2;
        if (text.Trim(EndMark).Trim().Length == 0)
            return TB_NG_EMPTY;
        if (text.IndexOfAny(prohibition_) >= 0)
            return TB_NG_SYMBOL;
        return !Fits(text, maxLength_) && !(Config.DEBUG && inputMode_ == TextBox.NUMBER) ? TB_NG_OVER : TB_OK;
    }

    /// <summary>
    /// Whether the text is short enough. A short limit counts characters; a longer one counts full-width characters twice in Japanese, and in other
    /// languages it is a width.
    /// </summary>
    public static bool Fits(string text, int maxLength) =>
        maxLength <= ShortLength ? text.Length <= maxLength
        : Language.Japanese() ? GetStringLength(text) <= maxLength
        : GetStringWidth(text) <= GetMaxWidth(maxLength);

    static int GetMaxWidth(int maxLength) => (int)(GetStringWidth(new string('w', maxLength)) * 1.3);

    internal string GetWarning(int verdict)
    {
        static string Fill(string text, object argument) =>
            (Language.TranslateText(text) ?? text).Replace("<0>", Convert.ToString(argument, CultureInfo.InvariantCulture));
        return verdict switch
        {
            TB_NG_OVER when !Language.Japanese() => Fill("内容を短くして下さい", ""),
            TB_NG_OVER when inputMode_ == TextBox.KANA && maxLength_ > ShortLength => Fill("全角<0>文字以内にして下さい", maxLength_ / 2),
            TB_NG_OVER => Fill("<0>文字以内にして下さい", maxLength_),
            TB_NG_SYMBOL => Fill("システムの都合上 <0> は使えません", string.Join(' ', prohibition_)),
            TB_NG_EMPTY => Fill("<0>を入力して下さい", itemName_),
            TB_NG_SYMBOL2 => Fill("システムの都合上 <0> は使えません", ForbiddenSequence),
            _ => Fill("入力された言葉（単語）はご使用になれません。", ""),
        };
    }
}
