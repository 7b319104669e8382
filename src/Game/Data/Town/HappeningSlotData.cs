namespace Town;

/// <summary>A field on the wheel of a heavenly or less heavenly visitor.</summary>
public class HappeningSlotData : BaseData
{
    public const int TYPE_ANGEL = 0;
    public const int TYPE_MINI_ANGEL = 1;
    public const int TYPE_DEVIL = 2;
    public const int TYPE_MINI_ANGEL2 = 3;

    public const int IMG_NUM_ANGEL = 22;
    public const int IMG_NUM_MINI_ANGEL = 21;
    public const int IMG_NUM_DEVIL = 23;
    public const int IMG_NUM_MINI_ANGEL2 = 9;

    // All lists go by the type of the visitor.
    public static readonly string[] NAME_LIST = [Define.ANGEL_NAME[0], Define.MINI_ANGEL_NAME[0], Define.DEVIL_NAME[0], Define.MINI_ANGEL2_NAME[0]];
    public static readonly string[] NAME_OMISSION_LIST = [Define.ANGEL_NAME[1], Define.MINI_ANGEL_NAME[1], Define.DEVIL_NAME[1], Define.MINI_ANGEL2_NAME[1]];
    public static readonly int[] NAME_TALK_IMG_NUM_LIST = [IMG_NUM_ANGEL, IMG_NUM_MINI_ANGEL, IMG_NUM_DEVIL, IMG_NUM_MINI_ANGEL2];

    /// <summary>The pictures of the game's set, from which their sprites are cut.</summary>
    public static readonly int[] IMAGE_LIST = [196, 197, 198, 241];

    /// <summary>What happens when one of them comes for the first time.</summary>
    public static readonly int[] FIRST_EVENT_LIST =
    [
        AppData.EVENT_FIRST_ANGEL, AppData.EVENT_FIRST_MINI_ANGEL,
        AppData.EVENT_FIRST_DEVIL, AppData.EVENT_FIRST_MINI_ANGEL2,
    ];

    public static readonly int[] TOUCH_EVENT_LIST =
    [
        AppData.EVENT_TOUCH_ANGEL, AppData.EVENT_TOUCH_MINI_ANGEL,
        AppData.EVENT_TOUCH_DEVIL, AppData.EVENT_TOUCH_MINI_ANGEL2,
    ];
    public static readonly int[] SLOT_EVENT_BEFORE_LIST =
    [
        AppData.EVENT_ANGEL_SLOT_BEFORE, AppData.EVENT_MINI_ANGEL_SLOT_BEFORE,
        AppData.EVENT_DEVIL_SLOT_BEFORE, AppData.EVENT_MINI_ANGEL2_SLOT_BEFORE,
    ];
    public static readonly int[] SLOT_EVENT_AFTER_LIST =
    [
        AppData.EVENT_ANGEL_SLOT_AFTER, AppData.EVENT_MINI_ANGEL_SLOT_AFTER,
        AppData.EVENT_DEVIL_SLOT_AFTER, AppData.EVENT_MINI_ANGEL2_SLOT_AFTER,
    ];

    public string name { get; set; } = "";
    public int type { get; set; }
    public int rate { get; set; }
    public int[][] execScript { get; set; } = [];

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        name = row.GetString();
        type = row.GetInt();
        rate = row.GetInt();
        execScript = row.GetIntDoubleArray() ?? [];
    }

    /// <summary>The name with the amount that the field gives or takes.</summary>
    public string GetSlotTitle() => execScript is [{ Length: >= 2 } first, ..] ? Language.LT(name, Math.Abs((long)first[^1]).ToString()) : name;
}
