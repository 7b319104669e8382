namespace Town;

/// <summary>An in-play window. Its kind says what it shows; the factories make one of each.</summary>
public partial class SubForm : MyFormBase
{
    public const int TYPE_TALK = 0;
    public const int TYPE_DIALOG = 1;
    public const int TYPE_MENU = 2;
    public const int TYPE_EVENT = 3;
    public const int TYPE_NEWS = 7;
    public const int TYPE_PAY_COST = 83;
    public const int TYPE_MENU_OPEN_PRODUCTION = 118;

    /// <summary>Menus may stand open over each other.</summary>
    public virtual bool IsMenu => type_ == TYPE_MENU;

    public int type_;

    /// <summary>The shape of its frame; 4 hides the whole town.</summary>
    public int winType_;

    /// <summary>Touches shortly after this moment were not meant for the window.</summary>
    public long touchInvalidTime_;

    public int value1_;
    public int value2_;

    public string? title_;
    public string? text_;

    /// <summary>Fills the placeholders of the text; its parts are separated by tabs.</summary>
    public string? arg_;

    public int[]? scr_;
    public PaidCostMethod? OnPaidCost;
    public Entity? human_;

    public SubForm(int type) : base(AppData.FORMID_SUB) => type_ = type;

    public static SubForm MakeDialog(string text, string buttons, int defaultSelect, string title, int fontSize, bool noSoftKey) =>
        new(TYPE_DIALOG) { text_ = text, title_ = title };

    public static SubForm MakeTalkForm(int talkId, string arg) => new(TYPE_TALK) { value1_ = talkId, arg_ = arg };

    /// <summary>The same spoken by a resident.</summary>
    public static SubForm MakeTalkForm(int talkId, Entity human, string arg) => new(TYPE_TALK) { value1_ = talkId, arg_ = arg, human_ = human };

    /// <summary>The event notice of a message row. <paramref name="scr"/> chooses its picture.</summary>
    public static SubForm MakeEvent(int id, string arg, int[]? scr, bool save) => new(TYPE_EVENT) { value1_ = id, arg_ = arg, scr_ = scr };

    public static SubForm MakeNews(int id, string arg) => new(TYPE_NEWS) { value1_ = id, arg_ = arg };

    public static SubForm CreatePayCost(int cost, int currency, PaidCostMethod paidCostMethod) =>
        new(TYPE_PAY_COST) { value1_ = cost, value2_ = currency, OnPaidCost = paidCostMethod };

    public static SubForm MakeMenuOpenProduction(int menu) => new(TYPE_MENU_OPEN_PRODUCTION) { value1_ = menu };
}
