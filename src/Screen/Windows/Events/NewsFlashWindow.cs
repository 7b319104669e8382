namespace Town;

/// <summary>The town's television tells what a resident has achieved, or of a new town corner.</summary>
[WindowKindOf(SubForm.TYPE_NEWS_EVENT)]
public sealed partial class NewsFlashWindow : SceneKind
{
    const int Announces = 12, Reports = 58;
    const int TurnFrames = 20, TurnedFrame = 10;
    const int TouchFrame = 80, TouchFrameOutside = 30;
    const int SampleMaster = 25, SamplePartner = 85, SampleJob = 5;

    int frame_, frameOutside_, turn_;
    bool outside_, turning_;
    CharaData person_ = null!, other_ = null!;
    string report_ = "", outsideReport_ = "", comment_ = "";

    int News => Form.value5_;

    /// <summary>What the news is about: a job, a town corner or a status.</summary>
    int Subject => Form.value1_;

    /// <summary>A town corner is shown, and then visited.</summary>
    bool HasOutside => News == SubForm.NEWS_EVENT_TYPE_EXPERT;

    public override void Init()
    {
        (frame_, frameOutside_, turn_) = (0, 0, 0);
        outside_ = turning_ = false;
        if (Form.character_ == null)
        {
            Form.character_ = Data.charaData[SampleMaster];
            Form.character2_ = Data.charaData[SamplePartner];
            Form.value1_ = SampleJob;
        }
        person_ = Form.character_;
        other_ = Form.character2_ ?? person_;
        report_ = WriteReport();
        if (!HasOutside)
            return;
        outsideReport_ = Language.LT("現地でも温かく迎えられています。<br><0>", Data.combinationData[Subject].GetGains())!;
        comment_ = AppData.LT(Define.EXPART_SHOP_INTERVIEW_COMMENT[person_.id % Define.EXPART_SHOP_INTERVIEW_COMMENT.Length]);
    }

    string WriteReport()
    {
        string name = person_.GetPlayerCharaName();
        return News switch
        {
            SubForm.NEWS_EVENT_TYPE_MASTER => Language.LT("<0>さんが<br>職業「<1>」を極めました!!", $"{name}\t{Data.jobData[Subject].name}"),
            SubForm.NEWS_EVENT_TYPE_MARRIAGE => Language.LT("<0>さんと<1>さんが<br>結婚しました!!", $"{name}\t{other_.GetPlayerCharaName()}"),
            SubForm.NEWS_EVENT_TYPE_EVOLUTION => Language.LT("<0>さんが<br>勉学に励み成長しました!!", name) + Language.LT("<br>能力も大きく向上したようです!!"),
            SubForm.NEWS_EVENT_TYPE_DREAM => Language.LT("<0>さん<br>全ての夢を叶えました!!", name),
            SubForm.NEWS_EVENT_TYPE_EXPERT => Language.LT("<0>に<br>新しい専門街が登場しました!!", Game.GetSaveS(AppData.SAVES_NAME)),
            SubForm.NEWS_EVENT_TYPE_HIGH_PARAM => Language.LT("<0>さん<br>この街で初 <1> <2>突破!!", $"{name}\t{CharaData.GetStatusName(Subject)}\t{Form.value2_}"),
            _ => "",
        } ?? "";
    }

    public override void Update()
    {
        frame_++;
        if (frame_ == Announces)
            Game.PlayJingle(AppData.RESSOUND_SND_SE_ALERT);
        else if (frame_ == Reports)
            Game.PlayJingle(News == SubForm.NEWS_EVENT_TYPE_MARRIAGE ? AppData.RESSOUND_SND_SE_MARIAGE : AppData.RESSOUND_SND_JINGLE_HAPPY);
        if (outside_)
            frameOutside_++;
        if (turning_)
        {
            turn_++;
            outside_ |= turn_ == TurnedFrame;
            turning_ = turn_ <= TurnFrames;
        }
        else if (Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            if (HasOutside && !outside_)
                (turning_, turn_) = (true, 0);
            else
                GoOn();
        }
    }

    void GoOn()
    {
        if (News == SubForm.NEWS_EVENT_TYPE_MASTER)
        {
            // What the job has brought comes at once, before other windows that wait.
            Form.Push(SubForm.MakeJobBonusPointUp(person_, Data.jobData[Subject]));
            Form.PopAtOnce();
            return;
        }
        if (News == SubForm.NEWS_EVENT_TYPE_EVOLUTION && Game.IsFirstExecEvent(AppData.EVENT_FIRST_EVOLUTION_TALK))
            Game.ExecEvent(AppData.EVENT_FIRST_EVOLUTION_TALK, null, "", Form.entity_);
        Form.Pop();
    }
}
