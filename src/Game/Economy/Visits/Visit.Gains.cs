/*
 * Rolls for the gains of one visit and shows each as an effect of the town. Gain calls the four
 * kinds in a fixed order, and delay_ moves on between them so that their effects appear one after
 * the other. Whatever is worth seeing sets eventful_, by which MoveOn decides between a plain
 * ending and a dream come true. Draw picks one kind from a table of amounts and serves the
 * meetings too.
 */
namespace Town;

/// <summary>What a resident may take along from a visit: better statuses, points of study, of the job, of growing up.</summary>
partial struct Visit
{
    /// <summary>From here on a status can fall.</summary>
    const int LeastToLose = 11;

    const int PointMax = 100;

    void Gain()
    {
        // A negative event effect counts as 0, so events can raise the chance but never lower it.
        if (Lib.Hits(data_.addParamRate + Math.Max(0, TownEventSystem.GetTownEventEffect(TownEventData.TOWN_EV_EFF_STATUS_GET_UP))))
            GainStatus();
        if (Lib.Hits(data_.addPointRate + Math.Max(0, TownEventSystem.GetTownEventEffect(TownEventData.TOWN_EV_EFF_STATUDY_GET_UP))))
            GainStudyPoints();
        if (data_.Check(BuildingData.FLAG_JOB_POINT))
            GainJobPoints();
        if (data_.Check(BuildingData.FLAG_EVOLUTION_POINT))
            GrowUp();
    }

    void GainStatus()
    {
        // With this lower limit negative amounts take part as well, so a visit can also cost a
        // status.
        int key = Draw(data_.addPointParam, int.MinValue);
        if (key == -1)
            return;
        int range = data_.addPointParam[key];
        // A draw of 0 turns into 1 with the sign of the range. A range of 5 thus gives 1 to 4,
        // with 1 twice as likely as the others.
        int add = AppData.Random(range);
        if (add == 0)
            add = Math.Sign(range);
        if (add < 0 && human_.GetChara().GetCharaParameter(key) < LeastToLose)
            return;
        int before = HumanSystem.GetStatus(person_, key, 0, true);
        int after = HumanSystem.GetStatus(person_, key, add, true);
        if (after != before)
            Show(QueueSystem.EFFECT_STATUS_POINT, 0, 0, after - before, after, key, delay_);
        // Set rather than added to, so this gain has to stay the first of the four; a later place
        // would throw away the waits of the others.
        delay_ = stay_ + 85;
        eventful_ |= add >= 1;
    }

    void GainStudyPoints()
    {
        int kind = Draw(data_.addPointStudy, 1);
        if (kind == -1)
            return;
        QueueSystem.CreateTownEffect(person_.cell.xi, person_.cell.yi, QueueSystem.EFFECT_STATUDY_POINT,
            AppData.Random(data_.addPointStudy[kind]) + 1, 0, kind, delay_, person_, building_, couple_);
        delay_ += 40;
        eventful_ = true;
    }

    void GainJobPoints()
    {
        var job = Data.jobData[Value(person_, Param.Job)];
        if (!Lib.Hits(job.GetJobPointRate()) || job.IsMax())
            return;
        // The points belong to the job in the shared data, not to the person. The effect gets the
        // old and the new state, at most 100: from 95, 10 points lead to 100.
        int points = Lib.Random(1, job.workBonusPointMax);
        Show(QueueSystem.EFFECT_JOB_POINT, -4, -3, job.masterPoint_, Math.Clamp(job.masterPoint_ + points, 0, PointMax), 0, delay_);
        delay_ += 50;
        eventful_ = true;
    }

    /// <summary>
    /// Only for children whose evolution_ is still −1. With full points nothing is shown, but the
    /// child still speaks.
    /// </summary>
    void GrowUp()
    {
        var chara = human_.GetChara();
        if (chara.age != CharaData.AGE_CHILDREN || chara.evolution_ != -1)
            return;
        int points = Lib.Random(Define.EVOLUTION_PT_GET_VALUE);
        if (chara.evoPoint_ < PointMax)
        {
            Show(QueueSystem.EFFECT_EVOLUTION, -4, -3, chara.evoPoint_, Math.Clamp(chara.evoPoint_ + points, 0, PointMax), 0, delay_);
            eventful_ = true;
        }
        Say(FukidashiData.FLAG_EVO_POINT_AFTER);
    }

    /// <summary>One of the kinds that give something, at least <paramref name="least"/>; −1 when none does.</summary>
    public static int Draw(int[] amounts, int least)
    {
        // First counts the kinds that qualify, then walks to the drawn one. For 0, 3, 0, 5 and
        // least 1 there are two; drawing 1 passes index 1 and returns 3. An empty table gives −1.
        int count = 0;
        foreach (int amount in amounts)
            if (amount != 0 && amount >= least)
                count++;
        if (count == 0)
            return -1;
        int drawn = AppData.Random(count);
        for (int i = 0; i < amounts.Length; i++)
            if (amounts[i] != 0 && amounts[i] >= least && drawn-- == 0)
                return i;
        return -1;
    }
}
