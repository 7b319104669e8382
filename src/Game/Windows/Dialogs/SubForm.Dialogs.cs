namespace Town;

/// <summary>Questions, messages and talks.</summary>
public partial class SubForm
{
    /// <summary>Ends a wait at once, for money or for diamonds.</summary>
    public const int DIALOG_CONSTRUCT_END = 2;

    public static SubForm MakeDialog(string text, string buttons, int defaultSelect, string title, int fontSize, bool noSoftKey) =>
        MakeDialog(0, text, buttons, defaultSelect, title, 0, fontSize, noSoftKey);

    /// <summary>A question whose buttons follow its type.</summary>
    public static SubForm MakeDialog(int type, string text, string buttons, int defaultSelect, string title, object? arg, int fontSize, bool noSoftKey) =>
        new(TYPE_DIALOG)
        {
            dialogType_ = type,
            text_ = text,
            selectButtons_ = StringUtil.Split(buttons, "\t"),
            select_ = defaultSelect,
            title_ = title,
            arg_ = arg,
            bool3_ = noSoftKey,
        };

    public static SubForm MakeTalkForm(int talkId, string arg) => new(TYPE_TALK) { value1_ = talkId, arg_ = arg };

    /// <summary>The same spoken by a resident.</summary>
    public static SubForm MakeTalkForm(int talkId, Entity human, string arg) => new(TYPE_TALK) { value1_ = talkId, arg_ = arg, entity_ = human };
}
