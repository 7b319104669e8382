/*
 * Joins a job's fixed table values with the progress that its residents share. Load fills the
 * fixed part, NewGame resets level, points and mastery, and Serialize and Deserialize carry the
 * progress through the save. AddJobPoint gathers points and calls levelUp when they are full,
 * while Master pays its bonuses separately. Salary and point rate are worked out from the current
 * level on each call, so nothing needs refreshing after a rise. The static methods take a job id
 * and use it as the index into Data.jobData, so ids must match positions there.
 */
namespace Town;

/// <summary>A job. All residents who hold it share its level and master points.</summary>
public class JobData : BaseData
{
    public const int ID_FREETER = 0;
    public const int ID_STUDENT = 3;

    public const int FLAG_FIRST_OPEN = 1;
    public const int FLAG_STUDENT = 2;
    public const int FLAG_UNUSE = 4;

    public const int JOB_MAX_LEVEL = 10;

    /// <summary>
    /// Points that fill one level. AddJobPoint clamps to it, so masterPoint_ stays within 0 to 100
    /// there.
    /// </summary>
    const int MasterPointMax = 100;

    public int level_;
    public int masterPoint_;
    public int jobChengeCount_;
    public bool master_;

    public string name { get; set; } = "";
    public int townLevel { get; set; }
    public int jobChangeCost { get; set; }
    public int workBonusRate { get; set; }
    public int workBonusRateMax { get; set; }
    public int workBonusPointMax { get; set; }
    public int salary { get; set; }
    public int salaryMax { get; set; }
    public int addAuraRate { get; set; }
    /// <summary>
    /// Percentages by status key, applied in GetStatus; 100 leaves a status as it is.
    /// </summary>
    public int[] param { get; set; } = [];
    /// <summary>
    /// The status values wanted for a change into this job, by status number; 0 asks for nothing.
    /// </summary>
    public int[] successParam { get; set; } = [];
    public int[] masterBonus { get; set; } = [];
    public int[] trasureCond { get; set; } = [];

    public bool IsMaster => master_;
    public bool IsStudent => Check(FLAG_STUDENT);

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        name = row.GetString();
        townLevel = row.GetInt();
        jobChangeCost = row.GetInt();
        workBonusRate = row.GetInt();
        workBonusRateMax = row.GetInt();
        workBonusPointMax = row.GetInt();
        salary = row.GetInt();
        salaryMax = row.GetInt();
        addAuraRate = row.GetInt();
        param = row.GetIntArray() ?? [];
        successParam = row.GetIntArray() ?? [];
        masterBonus = row.GetIntArray() ?? [];
        trasureCond = row.GetIntArray() ?? [];
        flag_ = row.GetInt();
    }

    public override void NewGame()
    {
        // Jobs without this flag are not found here. Levels count from 1, so a fresh job starts at
        // 1 and not at 0.
        if (Check(FLAG_FIRST_OPEN))
            Find(false);
        master_ = false;
        level_ = 1;
        masterPoint_ = 0;
    }

    public override void Serialize(OutputStream stream)
    {
        // The values are written without names or tags, so Deserialize must read the same types in
        // the same order, the base part first. A change on one side alone shifts whatever follows
        // in the save.
        base.Serialize(stream);
        StreamUtil.WriteInt(stream, level_);
        StreamUtil.WriteInt(stream, masterPoint_);
        StreamUtil.WriteInt(stream, jobChengeCount_);
        StreamUtil.WriteBoolean(stream, master_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        level_ = StreamUtil.ReadInt(stream);
        masterPoint_ = StreamUtil.ReadInt(stream);
        jobChengeCount_ = StreamUtil.ReadInt(stream);
        master_ = StreamUtil.ReadBoolean(stream);
    }

    public int GetSalary() => GetSalary(id_, level_);

    public int GetSalary(int level) => GetSalary(id_, level);

    /// <summary>
    /// Uses the job with the given id, not this object, and takes the level from the caller, so a
    /// salary can be asked for at a level not yet reached.
    /// </summary>
    public int GetSalary(int jobId, int level)
    {
        var job = Data.jobData[jobId];
        return LevelScale.Job(job.salary, job.salaryMax, level);
    }

    /// <summary>What a resident earns in a month.</summary>
    public static int GetSalary(Entity resident)
    {
        // The level comes from the job itself, so two residents with the same job start from the
        // same salary. The marriage bonus and the item effect are added afterwards as flat amounts
        // and do not grow with the level.
        int salary = Data.jobData[resident.parameter[Param.Job].value].GetSalary();
        if (resident.human.IsMarried())
            salary += Define.MARRIAGE_BONUS_SALARY;
        return salary + SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_SLARY);
    }

    /// <summary>The chance in percent that a visit to work earns master points.</summary>
    public int GetJobPointRate() => LevelScale.Job(workBonusRate, workBonusRateMax, level_);

    /// <summary>A status as it counts in this job.</summary>
    public static int GetStatus(int jobId, int statusKey, int value)
    {
        int[] percent = Data.jobData[jobId].param;
        // The cast turns a negative key into a huge number, so one comparison covers both ends. A
        // key without a percentage returns the value unchanged. The division drops the fraction:
        // 33 at 50 percent counts as 16.
        return (uint)statusKey < (uint)percent.Length ? value * percent[statusKey] / 100 : value;
    }

    /// <summary>The chance in percent that the resident changes into the job: up to 17 for each of five statuses.</summary>
    public static int CalcJobChangeRate(Entity resident, int jobId)
    {
        int[] needed = Data.jobData[jobId].successParam;
        int rate = 0;
        for (int status = 0; status < needed.Length; status++)
        {
            int ratio = needed[status] == 0 ? 100 : Lib.GetRatio(HumanSystem.GetStatus(resident, status, 0, true), needed[status]);
            // A ratio of 50 gives 8.5 and counts as 8; 200 gives 34 and is cut to 17. Even a ratio
            // of 0 adds 1, so five statuses give between 5 and 85.
            rate += Math.Clamp((int)(ratio / 100f * 17f), 1, 17);
        }
        return rate;
    }

    /// <summary>Answers true when the job rose a level.</summary>
    public bool AddJobPoint(int point)
    {
        // The sum is made as a long because an int could wrap before the clamp. Negative points
        // stop at 0.
        masterPoint_ = (int)Math.Clamp((long)masterPoint_ + point, 0, MasterPointMax);
        if (level_ >= GetMaxJobLevel())
        {
            // Under a cap lower than 10 the points wait at 99, so if the cap rises later, one more
            // point brings the next level. Only at level 10 may they stay at 100.
            masterPoint_ = Math.Min(masterPoint_, level_ == JOB_MAX_LEVEL ? MasterPointMax : MasterPointMax - 1);
            return false;
        }
        if (masterPoint_ < MasterPointMax)
            return false;
        // One call raises one level at most, and the surplus is lost: 95 points plus 20 are
        // clamped to 100, then start again at 0.
        levelUp();
        return true;
    }

    /// <summary>
    /// Worked out anew on each call, because the item effect can move the cap. The clamp keeps it
    /// within 0 to 10.
    /// </summary>
    public static int GetMaxJobLevel() =>
        Math.Clamp(Define.JOB_LEVEL_MAX_BASE + SpecialItemSystem.GetSpEffect(SpecialItemSystem.SP_EFFECT_JOB_LEVEL), 0, JOB_MAX_LEVEL);

    /// <summary>
    /// Does not look at the cap; AddJobPoint does so before it calls this.
    /// </summary>
    public void levelUp()
    {
        level_++;
        masterPoint_ = 0;
    }

    public void AddJobChangeCount() => jobChengeCount_++;

    /// <summary>Marks the job mastered. That raises the limits of money and study points, once.</summary>
    public void Master()
    {
        if (master_)
            return;
        // Set before the bonuses are paid; together with the check above it keeps a second call
        // from raising the limits again.
        master_ = true;
        for (int i = 0; i < masterBonus.Length; i++)
        {
            // The first entry raises the money limit, and entry i the limit of study kind i - 1.
            // So [500, 10, 20] adds 500 to money, 10 to kind 0 and 20 to kind 1.
            if (i == 0)
                apdat_.AddMaxMoney(masterBonus[i]);
            else
                apdat_.AddStudyMaxPoint(masterBonus[i], i - 1);
        }
    }

    public bool IsMax() => master_ || level_ == GetMaxJobLevel() && masterPoint_ == MasterPointMax - 1;

    /// <summary>Diamonds that replace the money missing for the change.</summary>
    public static int CalcRestCost(int JobId) => Math.Max(0, LevelScale.Substitute(
        Define.JOBCHANGE_SUBSTITUTE_RATE, Data.jobData[JobId].jobChangeCost - Math.Max(apdat_.GetMoney(), 0)));

    /// <summary>Diamonds for trying with full power, the missing money included.</summary>
    public static int CalcFullPowerCost(int JobId) =>
        Define.JOBCHANGE_FULLPOWER_COST + (apdat_.GetMoney() >= Data.jobData[JobId].jobChangeCost ? 0 : CalcRestCost(JobId));
}
