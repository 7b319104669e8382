namespace Town;

public partial class SubForm
{
    /// <returns>Null when that sub-menu offers nothing: nothing is to be shown then.</returns>
    public static SubForm? MakeSubMenu(int value, int index) =>
        WindowKinds.Exists(TYPE_SUB_MENU) ? new(TYPE_SUB_MENU) { value1_ = value, value2_ = index } : null;

    const int MENU_TYPE_FRIEND = 1002;
    const int MENU_TYPE_MAIL = 1003;

    /// <summary>The main menu, in the order of the menu numbers: name, the window that opens, and 1 for a menu that never shows a new mark.</summary>
    public static readonly object[][] NEW_MENU_STATES =
    [
        ["街情報", 92, 0],
        ["産業情報", 91, 0],
        ["ﾆｭｰｽ", 90, 0],
        ["ﾗﾝｸｲﾍﾞﾝﾄ", 94, 1],
        ["週間ﾗﾝｷﾝｸﾞ", 76, 0],
        ["ﾌﾚﾝﾄﾞ", MENU_TYPE_FRIEND, 0],
        ["ﾒｰﾙ", MENU_TYPE_MAIL, 0],
        ["職業ｽﾀﾝﾌﾟ", 62, 0],
        ["専門街辞典", 23, 0],
        ["お知らせ", 103, 1],
        ["街づくり称号", 129, 0],
        ["ﾄｯﾌﾟﾗﾝｷﾝｸﾞ", 127, 0],
        ["ｲﾍﾞﾝﾄﾗﾝｷﾝｸﾞ", 128, 0],
        ["協力地価", 139, 0],
        ["着替える", 133, 0],
        ["ｽﾍﾟｼｬﾙ像", 138, 0],
        ["設定", 4, 1],
        ["遊び方", 5, 1],
        ["ｹﾞｰﾑ終了", 21, 1],
        ["", 0, 0], // the maker's portal, reached by a key
        ["", 0, 0], // the maker's store page, reached by a key
    ];
}
