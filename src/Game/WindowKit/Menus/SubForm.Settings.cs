/*
 * Describes the settings rows in parallel tables that share one index, the CONFIG_ number of the
 * row. Name, value labels, the GameView value behind the row and the number of choices are all
 * found at that same position. A row that is added, removed or moved must change in the constants
 * and in all four tables alike, or a label ends up on another setting's value.
 */
namespace Town;

// The rows of the settings window.
public partial class SubForm
{
    public const int CONFIG_QUALITY = 0;
    public const int CONFIG_RESOLUTION = 1;
    public const int CONFIG_DRAW_FUKIDASHI_HUMAN = 2;
    public const int CONFIG_INFO = 3;
    public const int CONFIG_DRAW_NIGHT = 4;
    public const int CONFIG_DRAW = 5;
    public const int CONFIG_AUTO_SAVE = 6;
    public const int CONFIG_ORIENTATION = 7;
    public const int CONFIG_SCREEN = 8;
    public const int CONFIG_SEASON_IMG = 9;
    public const int CONFIG_ZOOM = 10;
    public const int CONFIG_ANGEL = 11;
    public const int CONFIG_BGM = 12;
    public const int CONFIG_SE = 13;
    public const int CONFIG_END = 14;

    public static readonly string[] CONFIG_NAMES =
        ["画面", "解像度", "人", "情報", "夜演出", "描画", "ｵｰﾄｾｰﾌﾞ", "回転", "ｽｸﾘｰﾝ", "季節画像", "ズーム", "天使", "BGM", "効果音"];

    /// <summary>The label of each value; none for the volumes, which are numbers.</summary>
    public static readonly string[][] CONFIG_VALUE_NAMES =
    [
        ["描画優先", "速度優先"], ["高", "中", "低"], ["ﾌｷﾀﾞｼON", "ﾌｷﾀﾞｼOFF"], ["ON", "OFF"], ["ON", "OFF"], ["高", "低"], ["多め", "少なめ"], ["自動", "固定"],
        ["ﾌﾙ", "ﾉｰﾏﾙ"], ["通常", "ｽﾑｰｽﾞ", "固定"], ["ON", "OFF"], ["通常", "自動"], [], [],
    ];

    /// <summary>What each row reads and writes.</summary>
    public static readonly int[] CONFIG_VALUES =
    [
        GameView.VALUE_QUALITY, GameView.VALUE_RESOLUTION, GameView.VALUE_DRAW_FUKIDASHI_HUMAN, GameView.VALUE_DRAW_INFO, GameView.VALUE_DRAW_NIGHT,
        GameView.VALUE_DRAW, GameView.VALUE_AUTO_SAVE, GameView.VALUE_ORIENTATION, GameView.VALUE_SCREEN, GameView.VALUE_SEASON_IMG, GameView.VALUE_ZOOM_OUT,
        GameView.VALUE_ANGEL_EVENT, GameView.VALUE_BGM_VOLUME, GameView.VALUE_SE_VOLUME,
    ];

    /// <summary>
    /// For rows with labels this is their count, so the highest label index is one less:
    /// CONFIG_RESOLUTION has 3, with labels 0 to 2. The two volume rows have no labels to match.
    /// </summary>
    public static readonly int[] CONFIG_VALUE_MAX = [2, 3, 2, 2, 2, 2, 2, 2, 2, 3, 2, 2, 6, 6];
}
