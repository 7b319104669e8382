using System.Globalization;

namespace Town;

/// <summary>A contest in which residents compare one status with two rivals.</summary>
public class ContestData : BaseData
{
    public const int CONTEST_PARAM_IQ = 0;
    public const int CONTEST_PARAM_LEAN = 1;
    public const int CONTEST_PARAM_CHARM = 2;
    public const int CONTEST_PARAM_TALENT = 3;

    public const int FLAG_PVP = 1;
    public const int FLAG_ONECE = 2;
    public const int FLAG_ENABLE_MASTER = 4;

    public int clearCount_;
    public int challengeCount_;

    int[]? cahcheMonth;
    string? cahcheContestName;

    public string title { get; set; } = "";
    public int paramType { get; set; }
    public int condContest { get; set; }
    public int condTownRank { get; set; }
    public string condMonth { get; set; } = "";
    public int condParamValue { get; set; }
    public int cost { get; set; }
    public int[][] bonusItem { get; set; } = [];
    public int[][] bonusItem2 { get; set; } = [];
    public string npcName { get; set; } = "";
    public string res { get; set; } = "";
    public int npcImg { get; set; }
    public int npcPower { get; set; }
    public string npcName2 { get; set; } = "";
    public int npcImg2 { get; set; }
    public int npcPower2 { get; set; }

    public bool IsClearContest => clearCount_ > 0;

    /// <summary>The months in which the contest is held, 1 to 12.</summary>
    public int[] condMonth_ => cahcheMonth ??= Array.ConvertAll(
        StringUtil.Split(condMonth, ",", true, true, false), month => int.Parse(month, CultureInfo.InvariantCulture));

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        title = row.GetString();
        paramType = row.GetInt();
        condContest = row.GetInt();
        condTownRank = row.GetInt();
        condMonth = row.GetString();
        condParamValue = row.GetInt();
        cost = row.GetInt();
        bonusItem = row.GetIntDoubleArray() ?? [];
        bonusItem2 = row.GetIntDoubleArray() ?? [];
        npcName = row.GetString();
        res = row.GetString();
        npcImg = row.GetInt();
        npcPower = row.GetInt();
        npcName2 = row.GetString();
        npcImg2 = row.GetInt();
        npcPower2 = row.GetInt();
        flag_ = row.GetInt();
    }

    public override void NewGame()
    {
        clearCount_ = 0;
        challengeCount_ = 0;
    }

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, clearCount_);
        StreamUtil.WriteInt(stream, challengeCount_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        clearCount_ = StreamUtil.ReadInt(stream);
        challengeCount_ = StreamUtil.ReadInt(stream);
    }

    public string GetParamName() => paramType is >= CONTEST_PARAM_IQ and <= CONTEST_PARAM_TALENT ? CharaData.GetStatusName(paramType + 1) : "";

    /// <summary>The status of another player's resident that the contest compares.</summary>
    public static int GetContestParameter(int id, GameNetwork.activeChara_t chara) => Data.contestData[id].paramType switch
    {
        CONTEST_PARAM_IQ => chara.iQ,
        CONTEST_PARAM_LEAN => chara.lean,
        CONTEST_PARAM_CHARM => chara.charm,
        CONTEST_PARAM_TALENT => chara.talent,
        _ => 0,
    };

    /// <summary>The title with its number among the contests of the same status. It is built once, in the language of that moment.</summary>
    public string GetContestName()
    {
        if (cahcheContestName != null)
            return cahcheContestName;

        int number = 1;
        for (int i = 0; i < id_; i++)
            if (Data.contestData[i] is { } earlier && earlier.paramType == paramType)
                number++;
        return cahcheContestName = Language.LT(title, $"{GetParamName()}\t{number}");
    }

    public string GetRaivalName1() => Language.LT(npcName, GetParamName() + "\t#1");

    public string GetRaivalName2() => Language.LT(npcName2, GetParamName() + "\t#2");

    public void ClearContest() => clearCount_++;

    public int GetClearCount() => clearCount_;

    public void AddChallengeCount() => challengeCount_++;

    public int GetChallengeCount() => challengeCount_;
}
