namespace Town;

/// <summary>Residents who ask for advice, and what it costs to let them dare.</summary>
public partial class SubForm
{
    public const int CONSULTATION_TYPE_MARRIGE = 1;
    public const int CONSULTATION_TYPE_CONCOURS = 2;

    const int PointKinds = 4;
    const int CostPerRank = 5;

    /// <summary>Someone asks for advice about marrying another person, or about entering a contest.</summary>
    /// <param name="value">The contest.</param>
    public static SubForm MakeConsultationConfirm(Entity myHuman, Entity? targetHuman, int type, int value) =>
        new(TYPE_CONSULTATION) { entity_ = myHuman, entity2_ = targetHuman, value5_ = type, value6_ = value };

    /// <summary>A proposal; its outcome is drawn here.</summary>
    /// <param name="dearPoint">How much the proposer likes the other one: none succeeds up to 66, all do at 100.</param>
    public static SubForm MakeProposeProduction(Entity myHuman, Entity targetHuman, int dearPoint) =>
        new(TYPE_PROPOSE_PRODUCTION) { entity_ = myHuman, entity2_ = targetHuman, value1_ = dearPoint, bool1_ = Lib.Hits(3 * dearPoint - 200) };

    /// <summary>Where a couple lives, and under which name.</summary>
    public static SubForm MakeMarriedSetting(Entity myHuman, Entity targetHuman) =>
        myHuman.human.GetChara().gender == CharaData.GENDER_MALE
            ? new(TYPE_MARRIED_SETTING) { entity_ = myHuman, entity2_ = targetHuman }
            : new(TYPE_MARRIED_SETTING) { entity_ = targetHuman, entity2_ = myHuman };

    /// <summary>The kind of study points that advice costs.</summary>
    public static int GetConsultationCostType(int type, Entity hum1, Entity? hum2) =>
        type is CONSULTATION_TYPE_MARRIGE or CONSULTATION_TYPE_CONCOURS ? hum1.human.dataId % PointKinds : 0;

    public static int GetConsultationCostValue(int type, Entity hum1, Entity? hum2, int dataid) => type switch
    {
        CONSULTATION_TYPE_MARRIGE => hum1.human.GetChara().charaRank_ * hum2!.human.GetChara().charaRank_ * CostPerRank,
        CONSULTATION_TYPE_CONCOURS => Data.contestData[dataid].cost,
        _ => 0,
    };

    /// <summary>Diamonds in place of the study points.</summary>
    public static int CalcConsultationSubstituteCost(int type, int cost) => type switch
    {
        CONSULTATION_TYPE_MARRIGE => Math.Max(0, LevelScale.Substitute(Define.PROPOSE_SUBSTITUTE_RATE, cost)),
        CONSULTATION_TYPE_CONCOURS => Math.Max(0, LevelScale.Substitute(Define.BECKON_SUBSTITUTE_RATE, cost)),
        _ => 0,
    };
}
