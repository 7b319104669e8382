namespace Town;

/// <summary>The present is opened: a research shows what it has found, one thing after the other, and who has come along.</summary>
[WindowKindOf(SubForm.TYPE_INDUSTRY_DISCOVER)]
public sealed partial class ResearchResultWindow : SceneKind
{
    const int Drums = 12, Fanfare = 28, Told = 40, GoesOn = 50, BeforeVisitor = -20;
    const int ChangeSound = 85, Changed = 130;

    ResearchResult result_ = null!;
    int shown_, frame_;

    /// <summary>Frames since a visitor in disguise began to change; −1 before.</summary>
    int change_;

    bool ShowsVisitor => shown_ >= result_.Finds.Count;
    bool IsNew => ShowsVisitor || result_.Finds[shown_].IsNew;
    int Count => result_.Finds.Count + (result_.Visitor == -1 ? 0 : 1);

    public override void Init()
    {
        if (ResearchResult.Take(Form.value1_) is not { } result || result.Finds.Count == 0 && result.Visitor == -1)
        {
            Form.PopAtOnce();
            return;
        }
        result_ = result;
        (shown_, frame_, change_) = (0, 0, -1);
        WriteTexts();
        Form.InitConfetti();
        Game.PlayBgm(AppData.RESSOUND_SND_BGM_SPECIAL_EVENT);
    }

    public override void Update()
    {
        if (result_ == null)
            return;
        frame_++;
        if (change_ != -1 && ++change_ == ChangeSound)
            Game.PlayJingle(AppData.RESSOUND_SND_SE_LVUP2);
        if (frame_ >= Told)
            Form.UpdateConfetti();
        if (frame_ == Drums && IsNew)
            Game.PlaySe(AppData.RESSOUND_SND_SE_ATTACK02);
        if (frame_ == Fanfare)
            PlayFanfare();
        if (!Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (frame_ < Told)
            SkipToText();
        else if (frame_ >= GoesOn)
            GoOn();
    }

    void PlayFanfare()
    {
        if (IsNew)
            Game.PlayJingle(AppData.RESSOUND_SND_SE_LVUP3);
        else
            Game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN2);
    }

    void SkipToText()
    {
        if (frame_ < Fanfare)
        {
            Game.StopAllSe();
            PlayFanfare();
        }
        frame_ = Told;
    }

    void GoOn()
    {
        if (shown_ + 1 < Count)
        {
            if (result_.Finds[shown_].IsUnlocked)
                Game.ExecEvent(AppData.EVENT_LEVEL_UNLOCKED);
            shown_++;
            frame_ = ShowsVisitor ? BeforeVisitor : 0;
            WriteTexts();
            Form.InitConfetti();
            return;
        }
        if (ShowsVisitor && result_.Visitor == HappeningSlotData.TYPE_MINI_ANGEL2)
        {
            if (change_ == -1)
                change_ = 0;
            if (change_ < Changed)
                return;
        }
        Game.SetAutoSave();
        Form.Pop();
    }
}
