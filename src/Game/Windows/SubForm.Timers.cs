namespace Town;

public partial class SubForm
{
    public const int TYPE_MISSION = 46;
    public const int TYPE_SHOP_LEVEL_UP = 63;
    public const int TYPE_DAIA_DIALOG = 87;
    public const int TYPE_MISSION_CLEAR = 105;

    /// <summary>Ends a wait at once, for money or for diamonds.</summary>
    public const int DIALOG_CONSTRUCT_END = 2;

    public const int DAIA_DIALOG_TYPE_NOT_ENOUGH = 4;

    public int dialogType_;

    /// <summary>The labels of the buttons, separated by tabs.</summary>
    public string? buttons_;

    /// <summary>A question whose buttons follow its type.</summary>
    public static SubForm MakeDialog(int type, string text, string buttons, int defaultSelect, string title, int arg, int fontSize, bool noSoftKey)
    {
        var window = MakeDialog(text, buttons, defaultSelect, title, fontSize, noSoftKey);
        window.dialogType_ = type;
        window.buttons_ = buttons;
        window.value1_ = arg;
        window.result_ = -1;
        return window;
    }

    /// <summary>Offers ways to get diamonds.</summary>
    public static SubForm MakeDaiyaRecoverDialog(int type, string text, int cost, string buttons, int defaultSelect, string title, int value) =>
        new(TYPE_DAIA_DIALOG) { dialogType_ = type, text_ = text, value1_ = cost, buttons_ = buttons, title_ = title, value2_ = value };

    public static SubForm MakeShopLevelUp(Entity shop) => new(TYPE_SHOP_LEVEL_UP) { entity_ = shop };

    public static SubForm MakeMission() => new(TYPE_MISSION);

    public static SubForm MakeMissionClear() => new(TYPE_MISSION_CLEAR);
}
