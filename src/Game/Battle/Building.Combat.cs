namespace Town;

/// <summary>What the economy of a building is worth in a battle, and how it stands there.</summary>
public sealed partial class Building
{
    public const int MAX_ATTACK_CHARGE = 6000;
    public const int PARAMETAR_HP_MAX = 99999;
    public const int PARAMETAR_ATK_MAX = 50000;

    public const int STATE_WAITING = 0;
    public const int STATE_CHARGING = 1;
    public const int STATE_ATTACKING = 2;
    public const int STATE_DEFEATING = 3;
    public const int STATE_DEAD = 4;
    public const int STATE_STOPPING = 5;

    public const int SUB_STATE_NONE = 0;
    public const int SUB_STATE_DAMAGING = 1;
    public const int SUB_STATE_EVADING = 2;

    const int DrawSteps = 5;

    public int Hp;
    public int Frame;
    public int SubFrame;
    public int AttackUpRate;
    public int AttackSpeedUpRate;
    public bool IsSkillUsed;
    public int RemainingStopFrames;
    public int State;
    public int SubState;

    /// <summary>For each fifth of the hit points whether its draw for an item has been made.</summary>
    public bool[] lottedArray = new bool[DrawSteps];

    public int AttackCharge;

    public Building() { }

    /// <summary>A building of the player's town.</summary>
    public Building(Entity entity, int townType)
    {
        var values = entity.parameter.paramSet;
        MapChipDataId = entity.mapChip.dataId;
        Level = entity.mapChip.data.level_;
        LandPrice = Value(values, Param.LandPrices);
        BuyPrice = Value(values, Param.BuyPrice);
        Popularity = Value(values, Param.Popularity);
        TotalVisitors = Value(values, Param.VisitTotal);
        YearlyProfit = Value(values, Param.YearlyProfit);
        TownType = townType;
        EntityId = entity.id;
    }

    static int Value(ParamSet values, int key) => values.Get(key)?.value ?? 0;

    public MapChipData MapChipData => Data.mapChipData[MapChipDataId];
    public BuildingData BuildingData => MapChipData.getBuildingData()!;
    public int Rank => BuildingData.rank;

    public int MaxHp => CalcMaxHp(LandPrice, YearlyProfit);
    public int Attack => (int)(CalcAttack(BuyPrice, YearlyProfit) * (100L + AttackUpRate) / 100);
    public int Defense => CalcDefense(TotalVisitors);
    public int AttackSpeed => CalcAttackSpeed(Popularity, YearlyProfit) * (100 + AttackSpeedUpRate) / 100;
    public int HpRate => (int)Math.Clamp(Hp * 100L / MaxHp, 0, 100);
    public int AttackChargeRate => Math.Clamp(AttackCharge * 100 / MAX_ATTACK_CHARGE, 0, 100);
    public bool IsDead => State == STATE_DEAD;
    public bool IsAlive => !IsDead;
    public bool IsStopping => RemainingStopFrames > 0;

    public static int CalcMonthlyProfit(int yearlyProfit) => yearlyProfit / (AppData.GetInstance().GetMonth() + 1);

    public static int CalcMaxHp(int landPrice, int yearlyProfit) => (int)Math.Clamp(landPrice + CalcMonthlyProfit(yearlyProfit) * 40L / 100, 1, PARAMETAR_HP_MAX);

    public static int CalcAttack(int buyPrice, int yearlyProfit) => (int)Math.Clamp(buyPrice + CalcMonthlyProfit(yearlyProfit) * 40L / 100, 1, PARAMETAR_ATK_MAX);

    public static int CalcDefense(int totalVisitors) => Graph.Easing(0, 30, 1000, totalVisitors, 0);

    public static int CalcAttackSpeed(int popularity, int yearlyProfit) =>
        (int)Math.Clamp(Math.Clamp(popularity, 0, 100) + CalcMonthlyProfit(yearlyProfit) * 20L / 100 + 100, 100, 200);

    public void Init()
    {
        Hp = MaxHp;
        AttackCharge = MAX_ATTACK_CHARGE / 2;
        lottedArray = new bool[DrawSteps];
    }

    public void ChangeState(int state) => (State, Frame) = (state, 0);
    public void ChangeSubState(int state) => (SubState, SubFrame) = (state, 0);

    public void AddAttackCharge() => AttackCharge = Math.Clamp(AttackCharge + AttackSpeed, 0, MAX_ATTACK_CHARGE);
    public void FullAttackCharge() => AttackCharge = MAX_ATTACK_CHARGE;
    public void ResetAttackCharge() => AttackCharge = 0;
}
