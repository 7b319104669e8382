namespace Town;

/// <summary>The windows that the people of the town bring up.</summary>
public partial class SubForm
{
    public const int TYPE_MOVEIN_PRODUCTION = 41;
    public const int TYPE_JOB_BINGO = 62;
    public const int TYPE_HAPPENING_SLOT = 88;
    public const int TYPE_GIVEUP_MOVEIN = 93;
    public const int TYPE_TOWN_PROJECT_LIST = 104;

    public CharaData? character_;

    public static SubForm MakeMoveinPro(Entity human) => new(TYPE_MOVEIN_PRODUCTION) { human_ = human };

    /// <summary>Someone who found no house goes away again.</summary>
    public static SubForm MakeGiveUpMovein(CharaData chara) => new(TYPE_GIVEUP_MOVEIN) { character_ = chara };

    public static SubForm MakeJobBingo(Entity? human) => new(TYPE_JOB_BINGO) { human_ = human };

    public static SubForm MakeHappeningSlot(int type) => new(TYPE_HAPPENING_SLOT) { value1_ = type };
}
