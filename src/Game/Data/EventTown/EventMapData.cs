/*
 * Describes an event on a map of its own: its dates, its kind of town, and its goals and rewards
 * at three difficulties. Most decisions lead through playTown, which GetEventSetting uses as an
 * index into the settings table; those settings then decide which chips may be built, which
 * pictures are used and which words are replaced. ConvEvantMapWord is static and works on the
 * event that NetTownSystem currently holds.
 */
namespace Town;

/// <summary>An event that friends play together on a map of its own.</summary>
public class EventMapData : BaseData
{
    public const int PLAY_TOWN_NORMAL = 0;
    public const int PLAY_TOWN_EDO = 1;
    public const int PLAY_TOWN_OFFICE = 2;
    public const int PLAY_TOWN_SCHOOL = 3;
    public const int PLAY_TOWN_FANTASY = 4;
    public const int PLAY_TOWN_PRIMITIVE = 5;

    /// <summary>The maps' own chips for roads, stone and wide roads.</summary>
    const int RoadChip = Define.CHIP_DATA_ID_ROAD_1, StoneChip = Define.CHIP_DATA_ID_ROAD_3, RoadWayChip = Define.CHIP_DATA_ID_ROAD_4;

    public int[][] holdingDate { get; set; } = [];
    public int holdingDays { get; set; }
    public int type { get; set; }
    public int playTown { get; set; }
    public string title { get; set; } = "";
    public string mapData { get; set; } = "";
    public int[][][] completeCond { get; set; } = [];
    public int[][][] completeCondLv2 { get; set; } = [];
    public int[][][] completeCondLv3 { get; set; } = [];
    public int[][][] bonusItem { get; set; } = [];
    public int[][][] bonusItemLv2 { get; set; } = [];
    public int[][][] bonusItemLv3 { get; set; } = [];

    /// <summary>
    /// Needs a playTown that has a settings row, since GetEventSetting may return null and the
    /// result is used unchecked.
    /// </summary>
    public int eventSetting => GetEventSetting()!.id;
    public bool isBattleEvent => IsBattleEvent();

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        // A column that reads as null becomes an empty array, so the goals, rewards and dates can
        // be looped over without a null check.
        holdingDate = row.GetIntDoubleArray() ?? [];
        holdingDays = row.GetInt();
        type = row.GetInt();
        playTown = row.GetInt();
        title = row.GetString();
        mapData = row.GetString();
        completeCond = row.GetIntTripleArray() ?? [];
        completeCondLv2 = row.GetIntTripleArray() ?? [];
        completeCondLv3 = row.GetIntTripleArray() ?? [];
        bonusItem = row.GetIntTripleArray() ?? [];
        bonusItemLv2 = row.GetIntTripleArray() ?? [];
        bonusItemLv3 = row.GetIntTripleArray() ?? [];
    }

    public bool IsBattleEvent() => playTown != PLAY_TOWN_NORMAL;

    /// <summary>
    /// The cast to uint turns a negative playTown into a huge number, so one comparison covers both
    /// ends: -1 becomes 4294967295 and yields null instead of an index error.
    /// </summary>
    public EventMapSettingData? GetEventSetting() =>
        (uint)playTown < (uint)Data.eventMapSettingData.Length ? Data.eventMapSettingData[playTown] : null;

    /// <summary>The goals at a difficulty; -1 takes the chosen one.</summary>
    public int[][][] GetCompleteCond(int difficulty) => ByDifficulty(difficulty, completeCond, completeCondLv2, completeCondLv3);

    /// <summary>A reward script for each goal.</summary>
    public int[][][] GetBonusItem(int difficulty) => ByDifficulty(difficulty, bonusItem, bonusItemLv2, bonusItemLv3);

    /// <summary>
    /// First resolves -1 to the chosen difficulty, then picks the list. Only 0 and 2 are matched by
    /// value, so 1 and any unexpected number get the normal list.
    /// </summary>
    static int[][][] ByDifficulty(int difficulty, int[][][] easy, int[][][] normal, int[][][] hard) =>
        (difficulty == -1 ? EventMapSettingData.ChosenDifficulty : difficulty) switch
        {
            0 => easy,
            2 => hard,
            _ => normal,
        };

    /// <summary>The folder with the pictures of the town, or -1.</summary>
    public int GetResourceId() => GetEventSetting() is { res.Length: >= 2 } setting ? apdat_.GetResourceManagerID(setting.res) : -1;

    /// <summary>Whether the town lets the player build a kind.</summary>
    public bool EnableChip(MapChipData chip)
    {
        // Demolishing and replacing are tools and not buildings, so they pass before any rule
        // about kinds can refuse them.
        if (chip.type is MapChipData.TYPE_DESTRUCT or MapChipData.TYPE_REPLACE)
            return true;
        if (chip.Check(MapChipData.FLAG_NET_TOWN_DISABLE))
            return false;
        // A kind without a row in the event building table passes this test; only a row for a
        // different town refuses it.
        if (chip.getEventMapBuilData() is { } building && building.playTown != playTown)
            return false;
        // Chips made for event towns need not have been found by the player, but ordinary ones
        // must be.
        bool eventChip = chip.Check(MapChipData.FLAG_EX_NET_TOWN_CHIP);
        if (!eventChip && !chip.isFound)
            return false;

        var setting = GetEventSetting()!;
        // Each flag admits one kind of chip, and a match returns at once, so these chips are
        // allowed whatever the normal flag below says.
        if (setting.Check(EventMapSettingData.FLAG_ENABLE_PLANT) && chip.type == MapChipData.TYPE_PLANT
            || setting.Check(EventMapSettingData.FLAG_ENABLE_ROAD) && chip.id == RoadChip
            || setting.Check(EventMapSettingData.FLAG_ENABLE_STONE) && chip.id == StoneChip
            || setting.Check(EventMapSettingData.FLAG_ENABLE_ROAD_WAY) && chip.id == RoadWayChip)
            return true;
        // The comparison works as an either-or. With the normal flag set, ordinary chips are
        // allowed and event chips refused; without it, event chips are allowed and ordinary ones
        // refused.
        return setting.Check(EventMapSettingData.FLAG_ENABLE_NORMAL) != eventChip;
    }

    /// <summary>Puts the words of the event town into a text.</summary>
    public static string ConvEvantMapWord(string text)
    {
        // Outside an event town, or without a current event and its settings, the text comes back
        // unchanged.
        if (!TownView.IsNetMode() || NetTownSystem.nowEvent?.GetEventSetting() is not { } setting)
            return text;
        // Pairs are applied in turn to the result of the one before, so a later pair can also
        // change words that an earlier one put in; their order matters.
        foreach (string[] pair in setting.GetConvertWordList())
            text = StringUtil.Replace(text, pair[0], pair[1]);
        return text;
    }
}
