namespace Town;

/// <summary>The bar with the state of the town.</summary>
public partial class StatusRenderSystem
{
    public const int ADD_TOWN_PT_DEBUG = 0;
    public const int ADD_TOWN_PT_MOVIN = 1;
    public const int ADD_TOWN_PT_PLACE = 2;
    public const int ADD_TOWN_PT_SHOP_BUY = 3;
    public const int ADD_TOWN_PT_STATUDY = 4;
    public const int ADD_TOWN_PT_JOB_CHANGE = 5;

    /// <summary>Points that the town rank has not received yet.</summary>
    static int addTownPoint_;

    /// <summary>The value that moves because it has just grown: 0 money, 1 to 4 the study points.</summary>
    internal static int Animation { get; private set; } = -1;

    public static void SetAnimetion(int num) => Animation = num;

    public static void AddTownPoint(int addval, int type) => addTownPoint_ += addval;

    /// <summary>Draws the bar. Nothing of it can be seen yet.</summary>
    public static void Draw(Graphics g, int x, int y) { }
}
