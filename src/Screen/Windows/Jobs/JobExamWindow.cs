namespace Town;

/// <summary>An exam for a job: the effort, the result, and after a pass what the new job changes.</summary>
[WindowKindOf(SubForm.TYPE_JOB_CHALLENGE)]
public sealed partial class JobExamWindow : WindowKind, IUnfinished
{
    const int Effort = 0, Result = 1, Changes = 2;
    const int EffortFrames = 81, LeastFrames = 41;

    readonly List<(string Name, string Value, int Change, string ChangeText)> changes_ = [];
    JobData job_ = null!;
    int oldJob_, step_, frame_;
    string heading_ = "", effort_ = "";

    Entity Resident => Form.entity_!;

    /// <summary>The exam is decided from its first moment; after a pass the new job is still owed until the player has seen the result.</summary>
    bool owesJob_;

    public bool HasPassed { get; private set; }

    /// <summary>Nobody runs away from an exam.</summary>
    public override bool KeepsPlayer => true;

    public override void Init()
    {
        Form.select_ = -1;
        (step_, frame_) = (Effort, 0);
        job_ = Data.jobData[Form.value1_];
        oldJob_ = Resident.parameter[Param.Job].value;
        HasPassed = JobExam.Sit(Resident, job_, fullPower: Form.bool1_);
        owesJob_ = HasPassed;
        heading_ = Language.LT("<0>から<1>に挑戦", $"{Data.jobData[oldJob_].name}\t{job_.name}")!;
        effort_ = Language.LT("<0>に挑戦中…", job_.name)!;
        changes_.Clear();
        if (HasPassed)
            ListChanges();
        // Written when the windows are closed: the payment and what it brought belong together.
        Game.SetAutoSave();
        Form.InitConfetti();
        Game.PlaySe(AppData.RESSOUND_SND_SE_WAVE);
    }

    void ListChanges()
    {
        int salary = job_.GetSalary();
        int bonus = Resident.human.IsMarried() ? Define.MARRIAGE_BONUS_SALARY : 0;
        Add("給料", AppData.YEN(salary + bonus), salary - Data.jobData[oldJob_].GetSalary());
        int[] statuses = HumanSystem.GetPrimaryStatusList(Resident, false);
        for (int key = 0; key < statuses.Length; key++)
        {
            int own = Resident.human.GetChara().GetCharaParameter(key);
            Add(CharaData.GetStatusName(key), NumberTexts.Of(statuses[key]), JobData.GetStatus(job_.id, key, own) - JobData.GetStatus(oldJob_, key, own));
        }

        void Add(string name, string value, int change) => changes_.Add((name, value, change, change > 0 ? $"+{change}" : $"{change}"));
    }

    public override void Update()
    {
        frame_++;
        if (HasPassed && step_ != Effort)
            Form.UpdateConfetti();
        if (step_ == Effort)
        {
            if (frame_ < EffortFrames)
                return;
            (step_, frame_) = (Result, 0);
            Game.PlayJingle(HasPassed ? AppData.RESSOUND_SND_SE_LVUP2 : AppData.RESSOUND_SND_SE_GAME_OVER);
        }
        else if (frame_ >= LeastFrames && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            if (HasPassed && step_ == Result)
            {
                (step_, frame_) = (Changes, 0);
                return;
            }
            Settle(false);
            Form.Pop();
        }
    }

    public void Settle(bool ends)
    {
        if (!owesJob_)
            return;
        owesJob_ = false;
        NewJob.Begin(Resident, job_);
    }
}
