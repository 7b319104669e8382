namespace Town;

/// <summary>Walks all conditions and scripts of the loaded tables and names what they ask for and the tables do not have.</summary>
public static class ScriptChecker
{
    /// <summary>How many arguments a code needs, and which of them name a row of which table.</summary>
    sealed record Rule(int Arguments, params (int Index, Func<BaseData?[]?> Table)[] Rows);

    static readonly Rule None = new(0);
    static readonly Rule Value = new(2);

    static readonly Dictionary<int, Rule> Conditions = MakeConditions();

    static readonly Dictionary<int, Rule> Commands = new()
    {
        [8] = new(1),
        [9] = new(1),
        [10] = new(2),
        [33] = new(1, (1, () => Data.jobData)),
        [36] = new(2, (1, () => Data.itemData)),
        [45] = new(1, (1, () => Data.talkData)),
        [46] = new(1),
        [47] = new(1, (1, () => Data.eventData)),
        [48] = new(1, (1, () => Data.eventMsgData)),
        [49] = new(3, (1, () => Data.mapChipData), (3, () => Data.eventMsgData)),
        [50] = new(2, (1, () => Data.charaData), (2, () => Data.eventMsgData)),
        [51] = new(2, (1, () => Data.townEventData), (2, () => Data.eventMsgData)),
        [52] = new(1, (1, () => Data.combinationData)),
        [53] = new(1, (1, () => Data.charaData)),
        [54] = new(4, (1, () => Data.mapChipData), (4, () => Data.eventMsgData)),
        [55] = new(3, (3, () => Data.eventMsgData)),
        [59] = None,
        [64] = new(1, (1, () => Data.shopData)),
        [67] = new(1, (1, () => Data.newsData)),
        [68] = new(1),
        [69] = new(1),
        [70] = new(1, (1, () => Data.groupAreaData)),
        [73] = new(2),
        [75] = new(1),
        [76] = new(1),
        [77] = new(1, (1, () => Data.eventData)),
        [79] = None,
    };

    static Dictionary<int, Rule> MakeConditions()
    {
        var rules = new Dictionary<int, Rule>();
        for (int kind = 0; kind <= 86; kind++)
            if (EventConditions.Find(kind) != null)
                rules[kind] = Value;
        rules[6] = new(1);
        rules[10] = new(3);
        rules[11] = new(1, (1, () => Data.eventData));
        rules[13] = new(1, (1, () => Data.charaData));
        rules[16] = new(3, (1, () => Data.mapChipData));
        rules[20] = new(1, (1, () => Data.groupAreaData));
        rules[22] = new(1, (1, () => Data.trophyData));
        rules[26] = new(1, (1, () => Data.vehicleData));
        rules[28] = new(1, (1, () => Data.animalData));
        rules[31] = new(1, (1, () => Data.combinationData));
        rules[33] = new(1, (1, () => Data.jobData));
        rules[36] = new(3, (1, () => Data.itemData));
        rules[39] = new(2, (1, () => Data.mapChipData), (2, () => Data.mapChipData));
        rules[71] = new(1, (1, () => Data.contestData));
        rules[86] = new(1);
        return rules;
    }

    /// <summary>One line for each mistake: table, id, column, line and what is wrong.</summary>
    public static List<string> Check()
    {
        var mistakes = new List<string>();
        Walk(Data.eventData, Conditions, ("termScript", row => row.termScript));
        Walk(Data.eventData, Commands, ("execScript", row => row.execScript));
        Walk(Data.tutorialData, Conditions, ("startTermScript", row => row.startTermScript), ("endTermScript", row => row.endTermScript));
        Walk(Data.noticeBoardData, Conditions, ("condScript", row => row.condScript));
        Walk(Data.upgradeBuildingData, Conditions, ("termScr", row => row.termScr));
        Walk(Data.trophyData, Conditions, ("findCond", row => row.findCond), ("clearCond", row => row.clearCond));
        Walk(Data.trophyData, Commands, ("clearReward", row => row.clearReward));
        Walk(Data.missionData, Conditions, ("challengeScr", row => row.challengeScr));
        Walk(Data.shopData, Conditions, ("saleDay", row => row.saleDay), ("weekTeam", row => row.weekTeam));
        Walk(Data.loginBonusData, Commands, ("rewardScr", row => row.rewardScr));
        Walk(Data.happeningSlotData, Commands, ("execScript", row => row.execScript));
        Walk(Data.contestData, Commands, ("bonusItem", row => row.bonusItem), ("bonusItem2", row => row.bonusItem2));
        Walk(Data.pvPTownBattleData, Commands, ("bonusItem", row => row.bonusItem));
        Walk(Data.eventMapData, Conditions, ("completeCond", row => Goals(row.completeCond)), ("completeCondLv2", row => Goals(row.completeCondLv2)),
            ("completeCondLv3", row => Goals(row.completeCondLv3)));
        Walk(Data.eventMapData, Commands, ("bonusItem", row => Goals(row.bonusItem)), ("bonusItemLv2", row => Goals(row.bonusItemLv2)),
            ("bonusItemLv3", row => Goals(row.bonusItemLv3)));
        return mistakes;

        void Walk<T>(T?[]? table, Dictionary<int, Rule> rules, params (string Column, Func<T, int[][]?> Script)[] columns) where T : BaseData
        {
            foreach (T? row in table ?? [])
                foreach (var (column, script) in columns)
                    if (row != null && script(row) is { } lines)
                        for (int line = 0; line < lines.Length; line++)
                            if (Fault(lines[line], rules) is { } fault)
                                mistakes.Add($"{typeof(T).Name} {row.id}, {column}, line {line}: {fault}");
        }
    }

    /// <summary>An event town has a list for each of its goals.</summary>
    static int[][] Goals(int[][][] lists) => [.. lists.SelectMany(list => list)];

    static string? Fault(int[] line, Dictionary<int, Rule> rules)
    {
        if (line.Length == 0)
            return "is empty";
        if (!rules.TryGetValue(line[0], out var rule))
            return $"{line[0]} means nothing";
        if (line.Length <= rule.Arguments)
            return $"{line[0]} needs {rule.Arguments} arguments and has {line.Length - 1}";
        foreach (var (index, source) in rule.Rows)
            if (source() is not { } table || (uint)line[index] >= (uint)table.Length || table[line[index]] == null)
                return $"{line[0]} names {line[index]}, which is not there";
        return null;
    }
}
