/*
 * Works out a person's statuses and keeps the values on the map in step with the character behind
 * them. GetJobStatus gives the base with items and job, GetStatus adds pet and town project, and
 * the list and total build on these two. Changes to a resident go to the character first, and
 * SysncCharacterStatus then copies values and limits into the person's parameters. Tourists have
 * no such record, so their statuses are read from and changed in the parameters directly.
 */
namespace Town;

/// <summary>The statuses of a person with all their bonuses, its rank and its growing up.</summary>
public partial class HumanSystem
{
    /// <summary>
    /// 7 is left out because pocket money is kept in the person's parameters alone, and a copy from
    /// the character would overwrite it.
    /// </summary>
    static readonly int[] RecordKeys = [0, 1, 2, 3, 4, 5, 6, 8];

    /// <summary>A status with the percentage of the job.</summary>
    public static int GetJobStatus(Entity entHum, int status, int calcAdd)
    {
        // A tourist's missing parameter counts as 0.
        int value = entHum.human.isTourism()
            ? entHum.parameter.paramSet.Get(CharaData.ConvStatusKeyToParamKey(status))?.value ?? 0
            : entHum.human.GetChara().GetCharaParameter(status);
        // calcAdd and the item bonus are added before the job is applied, so its percentage covers
        // them too.
        return JobData.GetStatus(JobOf(entHum), status, calcAdd + value + SpecialItemSystem.GetSpEffectParam(status));
    }

    /// <summary>A status as it counts for the resident now: with job, pet and town project.</summary>
    public static int GetStatus(Entity entHum, int status, int calcAdd, bool calcTownEvent)
    {
        int value = GetJobStatus(entHum, status, calcAdd);
        if (status is < 0 or >= PrimaryStatuses)
            return value;
        // A pet helps one status, found by its distance from the stamina effect. Whole-number
        // percentages round down: 57 with 10 percent gains 5 and becomes 62.
        if (entHum.human.animalPet.IsAlive() && Data.animalData[entHum.human.animalPet.monster.dataId] is var pet
            && pet.effectType == AnimalData.EFFECT_TYPE_STAMINA_UP + status)
            value += value * pet.effectValue / 100;
        // The project's value is the full percentage, applied after the pet: 120 turns 62 into 74.
        // Below 1 there is no effect.
        int effect = calcTownEvent ? TownEventSystem.GetTownEventEffect(TownEventData.TOWN_EV_EFF_STATUS_UP) : 0;
        return effect >= 1 ? value * effect / 100 : value;
    }

    public static int GetTotalStatus(Entity entHum, bool jobOnly) => GetPrimaryStatusList(entHum, jobOnly).Sum();

    public static int[] GetPrimaryStatusList(Entity entHum, bool jobOnly)
    {
        int[] values = new int[PrimaryStatuses];
        for (int key = 0; key < values.Length; key++)
            values[key] = jobOnly ? GetJobStatus(entHum, key, 0) : GetStatus(entHum, key, 0, true);
        return values;
    }

    static bool HasRecord(Entity person) => !person.human.isTourism() && !person.hasOwnerPlayer;

    /// <summary>Copies what the character has become into the person on the map.</summary>
    public static void SysncCharacterStatus(Entity entHum)
    {
        if (!HasRecord(entHum))
            return;
        var chara = entHum.human.GetChara();
        int[] limits = CharaRankData.GetRankLimitData(chara.charaRank_);
        var set = entHum.parameter;
        set[Param.Rank].Set(chara.charaRank_);
        foreach (int key in RecordKeys)
        {
            int value = chara.GetCharaParameter(key);
            // A negative value leaves the person's old parameter as it is.
            if (value < 0)
                continue;
            var parameter = set[CharaData.ConvStatusKeyToParamKey(key)];
            parameter.Set(value);
            // The limit for vehicles is fixed, while the others depend on the rank.
            parameter.SetMaxValue(key == CharaData.PARAM_KEY_VEHICLE_KEEP ? CharaData.HAVE_VEHICLE_MAX : limits[key], false);
            // The ceiling of energy is the stamina reached, not the limit of the rank.
            if (key == CharaData.PARAM_KEY_STAMINA)
                set[Param.Energy].SetMaxValue(parameter.value, false);
        }
    }

    /// <summary>Raises a status of a resident; 7 is the pocket money.</summary>
    public static void UpdateStatus(Entity entHum, int status, int addVal)
    {
        if (!HasRecord(entHum))
            return;
        // Pocket money is raised in the parameters, as the copying below does not touch it.
        if (status == CharaData.PARAM_KEY_SAVING_MONEY)
            entHum.parameter.paramSet.Get(Param.PocketMoney)?.Add(addVal);
        else
            entHum.human.GetChara().AddStatus(status, addVal);
        SysncCharacterStatus(entHum);
    }

    /// <summary>Raises a status of a visitor.</summary>
    public static void UpdateParameterValue(Entity entHum, int status, int addVal)
    {
        // Does nothing for residents, whose changes go through UpdateStatus.
        if (entHum.human.isTourism())
            entHum.parameter.paramSet.Get(CharaData.ConvStatusKeyToParamKey(status))?.Add(addVal);
    }

    public static void RankUp(Entity human, int add)
    {
        var chara = human.human.GetChara();
        // The rank has to change first, as the limits below are looked up by it.
        chara.RankUp(add);
        int[] limits = CharaRankData.GetRankLimitData(chara.charaRank_);
        var set = human.parameter;
        // Runs up to pocket money as well, whose limit SysncCharacterStatus does not set.
        for (int key = 0; key <= CharaData.PARAM_KEY_SAVING_MONEY; key++)
            set[CharaData.ConvStatusKeyToParamKey(key)].SetMaxValue(limits[key], false);
        set[Param.Energy].SetMaxValue(set[Param.EnergyMax].value, false);
        SysncCharacterStatus(human);
    }

    /// <summary>A resident grows into another form.</summary>
    public static void EvolutionHuman(Entity ent, int afterId)
    {
        var chara = ent.human.GetChara();
        // Comes before chara.img is read, so that the picture is taken after the change of form.
        chara.EvolutionHumanData(afterId);
        int[] img = [chara.img];
        int[] res = [AppData.RSRES_CHARA];
        ent.AddImage(img, res, null, null, null, null);
        ent.human.ChangeHuman(ent.human.dataId, res, img, res, img);
        ent.parameter[Param.Job].Set(JobData.ID_FREETER);
        // Adds a fifth, rounded down: 57 gains 11, while 4 gains nothing.
        for (int key = 0; key <= CharaData.PARAM_KEY_MOVE_SPD; key++)
            chara.AddStatus(key, chara.GetCharaParameter(key) * 20 / 100);
        chara.AddStatus(CharaData.PARAM_KEY_MOVE_AREA, 4);
        chara.AddStatus(CharaData.PARAM_KEY_VEHICLE_KEEP, 1);
        SysncCharacterStatus(ent);
        apdat_.SetSaveI(AppData.SAVEI_EVOLUTION_COUNT, apdat_.GetSaveI(AppData.SAVEI_EVOLUTION_COUNT) + 1);
    }

    /// <summary>The aura that a resident takes along: −1 for none, else its level.</summary>
    public static int CalcAuraHappen(Entity entHum)
    {
        int talent = GetStatus(entHum, CharaData.PARAM_KEY_TALENT, 0, true);
        // The chance is the rate of the job plus 1 for each full 50 of talent, so a talent of 250
        // adds 5.
        if (!Lib.Hits(Data.jobData[JobOf(entHum)].addAuraRate + talent / 50))
            return -1;
        // Scales talent to 0 to 100; below 10 it gives 0, and the aura is then 0 without a draw.
        int level = Math.Clamp(talent * 100 / 999, 0, 100);
        // The draw stays below the level, so talent also caps the aura: 500 gives level 50 and
        // reaches 2 at best, and 4 needs a talent of at least 810.
        return level == 0 ? 0 : AppData.Random(level) switch { > 79 => 4, > 49 => 3, >= 30 => 2, _ => 1 };
    }

    /// <summary>How many residents have each job.</summary>
    public static int[] GetTownJobCount()
    {
        int[] count = new int[Data.jobData.Length];
        // Read as unsigned, a negative job becomes a huge number, so one comparison skips jobs on
        // both sides of the array.
        foreach (var person in EnumerateHumans())
            if ((uint)JobOf(person) < (uint)count.Length)
                count[JobOf(person)]++;
        return count;
    }
}
