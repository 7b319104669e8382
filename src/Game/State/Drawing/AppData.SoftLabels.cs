namespace Town;

/// <summary>Labels of the soft keys.</summary>
public sealed partial class AppData
{
    public const int SOFT_NONE = 0;
    public const int SOFT_KETTEI = 1;
    public const int SOFT_SYURYOU = 2;
    public const int SOFT_MODORU = 3;
    public const int SOFT_HAI = 4;
    public const int SOFT_IIE = 5;
    public const int SOFT_KAKUNIN = 6;
    public const int SOFT_SAVE = 7;
    public const int SOFT_MENU = 8;
    public const int SOFT_MY = 9;
    public const int SOFT_HIGH_RANK = 10;
    public const int SOFT_SITE = 11;
    public const int SOFT_FLOOR = 12;
    public const int SOFT_PASSWORD = 13;
    public const int SOFT_RENAME = 14;
    public const int SOFT_ROTATE = 15;
    public const int SOFT_REMOVE = 16;
    public const int SOFT_SWITCH = 17;
    public const int SOFT_CANCEL = 18;
    public const int SOFT_NEXT = 19;
    public const int SOFT_CLOSE = 20;
    public const int SOFT_SUPPORT = 21;
    public const int SOFT_INFO = 22;
    public const int SOFT_TRACE = 23;
    public const int SOFT_DREAM = 24;
    public const int SOFT_TREASURE = 25;
    public const int SOFT_ALL = 26;
    public const int SOFT_RANDOM = 27;
    public const int SOFT_HISTORY = 28;
    public const int SOFT_UNLOCK = 29;
    public const int SOFT_ANNUL = 30;
    public const int SOFT_SORT = 31;
    public const int SOFT_DEBUG_CLEAR = 32;
    public const int SOFT_SKIP = 33;
    public const int SOFT_RESTORE = 34;
    public const int SOFT_RANKING = 35;
    public const int SOFT_GIVEUP = 36;

    public static readonly string[] softLabels_ =
    [
        "", "決定", "終了", "戻る", "はい", "いいえ", "確認", "セーブ", "メニュー", "自分",
        "上位", "ｻｲﾄ", "階層", "ﾊﾟｽﾜｰﾄﾞ", "改名", "回転", "外す", "切替", "ｷｬﾝｾﾙ", "次へ",
        "閉じる", "ｻﾎﾟｰﾄ", "情報", "追跡", "夢", "宝", "全部", "ﾗﾝﾀﾞﾑ", "履歴", "解除",
        "解約", "並び順", "[d] ｸﾘｱ", "ｽｷｯﾌﾟ", "復元", "ﾗﾝｷﾝｸﾞ", "諦める",
    ];
}
