namespace Town;

/// <summary>Looks, names and growth of a character.</summary>
public partial class CharaData
{
    /// <summary>Everybody's look while the mascot's project runs.</summary>
    const int MascotId = 108;

    static readonly int[] ParamKeys =
    [
        Param.EnergyMax, Param.IQ, Param.Lean, Param.Charm, Param.Talent, Param.MoveSpeed, Param.ActArea, Param.PocketMoney, Param.VehicleKeep,
    ];

    /// <summary>The number of the picture; the hero may wear another one's look, who then wears the hero's.</summary>
    public int GetImage(bool orignal)
    {
        if (orignal)
            return baseImg;
        if (TownEventSystem.GetTownEventEffect(TownEventData.TOWN_EV_EFF_FACE_CHANGE) > 0)
            return Data.charaData[MascotId].baseImg;

        int who = evolution_ == -1 ? id_ : evolution_;
        if (who is CHARA_ID_HERO_M or CHARA_ID_HERO_F)
            who = apdat_.GetHeroImageCharaId();
        else if (who == SaveInt(AppData.SAVEI_HERO_FACE_CHARA_ID))
            who = gender switch
            {
                GENDER_FEMALE => CHARA_ID_HERO_F,
                GENDER_MALE => CHARA_ID_HERO_M,
                _ => who,
            };
        return Data.charaData[who].baseImg;
    }

    public int GetAge(bool orignal) => orignal || evolution_ == -1 ? baseAge : Data.charaData[evolution_].baseAge;

    public void ChangeTouristState(int state) => touristState_ = state;

    public string GetPlayerCharaName() => MakeName(familyName_ ?? "", firstName_);

    public string GetDefaultName() => MakeName(baseFamilyName, baseFirstName);

    static string MakeName(string family, string? first)
    {
        if (string.IsNullOrEmpty(first) || first == " ")
            return family;
        return AppData.IsSC() || !AppData.IsLanguageEnglish() ? family + first : $"{Language.LT(first)} {Language.LT(family)}";
    }

    public void AddStatus(int status, int addVal)
    {
        if (status == PARAM_KEY_VEHICLE_KEEP)
        {
            VehicleKeep_ = Add(VehicleKeep_, addVal, HAVE_VEHICLE_MAX);
            return;
        }
        if (status is < PARAM_KEY_STAMINA or > PARAM_KEY_MOVE_AREA)
            return;

        int limit = CharaRankData.GetRankLimitData(charaRank_)[status];
        ref int field = ref EnergyMax_;
        switch (status)
        {
            case PARAM_KEY_IQ: field = ref IQ_; break;
            case PARAM_KEY_LEAN: field = ref Lean_; break;
            case PARAM_KEY_CHARM: field = ref Charm_; break;
            case PARAM_KEY_TALENT: field = ref Talent_; break;
            case PARAM_KEY_MOVE_SPD: field = ref MoveSpeed_; break;
            case PARAM_KEY_MOVE_AREA: field = ref ActArea_; break;
        }
        field = Add(field, addVal, limit);
    }

    static int Add(int value, int add, int max) => (int)Math.Max(0, Math.Min((long)value + add, max));

    public int GetCharaParameter(int status) => status switch
    {
        PARAM_KEY_STAMINA => EnergyMax_,
        PARAM_KEY_IQ => IQ_,
        PARAM_KEY_LEAN => Lean_,
        PARAM_KEY_CHARM => Charm_,
        PARAM_KEY_TALENT => Talent_,
        PARAM_KEY_MOVE_SPD => MoveSpeed_,
        PARAM_KEY_MOVE_AREA => ActArea_,
        PARAM_KEY_VEHICLE_KEEP => VehicleKeep_,
        _ => -1,
    };

    public void RankUp(int add) => charaRank_ += add;

    /// <summary>A character evolves once; a second call changes nothing.</summary>
    public void EvolutionHumanData(int afterId)
    {
        if (evolution_ == -1)
            evolution_ = afterId;
    }

    public void InvitePresentDone() => invitePresent_ = false;

    /// <summary>Answers true when the points just became enough; the caller then lets the resident evolve.</summary>
    public bool AddEvolutionPoint(int add)
    {
        int points = (int)Math.Clamp((long)evoPoint_ + add, 0, NEED_EVOLUTION_POINT);
        if (evoPoint_ < NEED_EVOLUTION_POINT && points == NEED_EVOLUTION_POINT)
            return true;
        evoPoint_ = points;
        return false;
    }

    public void AddClearContest(int id) => contestClear_.Add(id);

    public int GetClearContestCount() => contestClear_.Count;

    public bool IsContestMaster() => GetClearContestCount() >= NEED_CONTEST_MASTER;

    /// <summary>What this one says on the day of moving in, in the player's language.</summary>
    public string GetMoveInComment() => Language.LT(moveInComment) ?? "";

    public static string GetStatusName(int status) => status switch
    {
        PARAM_KEY_STAMINA => Language.LT("体力"),
        PARAM_KEY_IQ => "IQ",
        PARAM_KEY_LEAN => Language.LT("勤勉"),
        PARAM_KEY_CHARM => Language.LT("魅力"),
        PARAM_KEY_TALENT => Language.LT("才能"),
        PARAM_KEY_MOVE_SPD => Language.LT("歩行速度"),
        PARAM_KEY_MOVE_AREA => Language.LT("移動マス"),
        PARAM_KEY_SAVING_MONEY => Language.LT("貯金"),
        PARAM_KEY_VEHICLE_KEEP => Language.LT("乗り物"),
        _ => "",
    } ?? "";

    public static string GetAgeName(int age) => age switch
    {
        AGE_CHILDREN => Language.LT("こども"),
        AGE_ADULT => Language.LT("おとな"),
        AGE_ELDERLY => Language.LT("ねんぱい"),
        _ => "",
    } ?? "";

    public static string GetGenderName(int gender, bool kanji) => gender switch
    {
        GENDER_MALE => Language.LT(kanji ? "男性" : "おとこ"),
        GENDER_FEMALE => Language.LT(kanji ? "女性" : "おんな"),
        _ => "",
    } ?? "";

    /// <summary>From a status key to the parameter of a person on the map.</summary>
    public static int ConvStatusKeyToParamKey(int status) => (uint)status < (uint)ParamKeys.Length ? ParamKeys[status] : -1;

    public static int ConvParamKeyToStatusKey(int param) => Array.IndexOf(ParamKeys, param);

    /// <summary>Diamonds that replace the study points missing for an invitation.</summary>
    public static int CalcMoveinSubstitute(int charaId)
    {
        long missing = 0;
        int[] cost = Data.charaData[charaId].moveInCost;
        for (int kind = 0; kind < cost.Length; kind++)
            missing += Math.Max(0, cost[kind] - apdat_.GetStudyPoint(kind));
        return Math.Max(0, LevelScale.Substitute(Define.BECKON_SUBSTITUTE_RATE, missing));
    }
}
