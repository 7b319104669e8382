namespace Town;

/// <summary>What the host of a shared town decides for all: how hard it is, who may join, and what the town says about itself.</summary>
public static class HostSettings
{
    // Who may join.
    public const int Everybody = 0, FriendsOnly = 1;

    const int FirstEvent = 12, FirstEventWithRanges = 19;

    /// <summary>Earlier events had no such settings.</summary>
    public static bool Exist => AppData.GetInstance().CheckEventIdPassed(FirstEvent);

    public static bool HasRanges => AppData.GetInstance().CheckEventIdPassed(FirstEventWithRanges);

    // Indexes come from other players, too: unknown ones have no text.
    public static string Comment(int index) => At(Define.EVENT_MAP_COMMENT, index);
    public static string Difficulty(int index) => At(Define.NET_TOWN_DIFFICULT_LIST, index);
    public static string DifficultyExplained(int index) => At(Define.NET_TOWN_DIFFICULT_EXPLAIN, index);
    public static string Range(int index) => At(Define.NET_TOWN_HELP_TARGET_LIST, index);

    /// <summary>Who may join, in a sentence.</summary>
    public static string RangeExplained(int index) => Language.LT(At(Define.NET_TOWN_HELP_TARGET_LIST_TEXT, index), StatuesToJoin(index))!;

    /// <summary>How many special statues a helper must have.</summary>
    public static int StatuesToJoin(int index) => Lib.CheckLength(Define.NET_TOWN_HELP_TARGET_LIST_COST, index) ? Define.NET_TOWN_HELP_TARGET_LIST_COST[index] : 0;

    static string At(string[] texts, int index) => Lib.CheckLength(texts, index) ? AppData.LT(texts[index]) : "";
}
