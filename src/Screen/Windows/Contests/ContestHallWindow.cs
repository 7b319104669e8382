namespace Town;

/// <summary>The contest in the hall: everybody performs for points, the host announces them, and the winner is cheered.</summary>
[WindowKindOf(SubForm.TYPE_CONTEST_HALL)]
public sealed partial class ContestHallWindow : SceneKind
{
    const int Welcome = 0, FirstTurn = 1, LastTurn = FirstTurn + ContestMatch.Own, Announcement = LastTurn + 1, Victory = Announcement + 1, Farewell = Victory + 1;

    const int FastSteps = 4;
    const int WelcomeFrames = 90, VictoryFrames = 80, FarewellFrames = 60, LeastTurnFrames = 60;
    const int AppealFrame = 12, PauseFrame = 20, PauseEnd = 38;
    const int FirstDigitFrame = 40, DigitFrames = 10;
    const int FallFrame = 10, FallDepth = 100;
    const float FallWeight = 4.9f;

    readonly Podium[] podiums_ = new Podium[ContestMatch.Entrants];

    /// <summary>How far each loser has sunk.</summary>
    readonly int[] falls_ = new int[ContestMatch.Entrants];

    readonly Crowd crowd_ = new();
    ContestMatch match_ = null!;
    int step_, frame_, victoryFrame_;

    bool IsTurn => step_ is >= FirstTurn and <= LastTurn;
    bool IsOver => step_ == Farewell;

    public override void Init()
    {
        match_ = (ContestMatch)Form.arg_!;
        Go(Welcome);
        victoryFrame_ = 0;
        Array.Clear(falls_);
        for (int i = 0; i < podiums_.Length; i++)
        {
            int[]? place = SpritePart.FindSeb(Game.resGame_, Hall)?.GetSprite(0, i + 1);
            podiums_[i] = new((place?[Seb.SP_TRANS_X] ?? 0) + 40, (place?[Seb.SP_TRANS_Y] ?? 0) + 8, match_.GetScore(i));
        }
        crowd_.Gather(match_.Resident);
        WriteTexts();
        Form.InitConfetti();
        Game.PlayBgm(AppData.RESSOUND_SND_BGM_CONCOUR);
    }

    public override void Update()
    {
        if (IsOver && frame_ > FarewellFrames && Keys.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            Form.Pop();
            return;
        }
        for (int steps = Keys.CheckKeyState(Canvas.KEY_USER1 | Canvas.KEY_SELECT) ? FastSteps : 1; steps > 0; steps--)
            Step();
    }

    void Go(int step) => (step_, frame_) = (step, 0);

    void Step()
    {
        frame_++;
        switch (step_)
        {
            case Welcome when frame_ > WelcomeFrames:
                Go(FirstTurn);
                break;
            case >= FirstTurn and <= LastTurn:
                Perform(podiums_[step_ - FirstTurn]);
                break;
            case Announcement:
                Announce();
                break;
            case Victory:
                Cheer();
                break;
            case Farewell when match_.IsWon:
                Form.UpdateConfetti();
                break;
        }
    }

    void Perform(Podium podium)
    {
        if (frame_ == AppealFrame)
            Game.PlaySe(AppData.RESSOUND_SND_SE_MISS);
        if (podium.Step(SpritePart.FindSeb(Game.resCom_, Sparkle)?.GetMaxFrame() ?? 1))
            Game.PlaySe(AppData.RESSOUND_SND_SE_KIRAN1);
        if (frame_ is <= AppealFrame or >= PauseFrame and <= PauseEnd)
            return;
        if (podium.HasMore)
            podium.Throw();
        else if (podium.IsStill && frame_ > LeastTurnFrames)
        {
            podium.ShowAll();
            Go(step_ + 1);
        }
    }

    /// <summary>The boards show one digit after another; the last one of the winner is its victory.</summary>
    void Announce()
    {
        if (frame_ == 1)
            Game.PlayJingle(AppData.RESSOUND_SND_SE_DRUM_ROLL);
        if ((frame_ - FirstDigitFrame) / DigitFrames + 2 < NumberTexts.Of(podiums_[match_.Winner].Shown).Length)
            return;
        Game.PlayJingle(AppData.RESSOUND_SND_SE_KIRAN2);
        Go(Victory);
    }

    void Cheer()
    {
        victoryFrame_++;
        if (victoryFrame_ == FallFrame + 2)
            Game.PlaySe(AppData.RESSOUND_SND_SE_FALL);
        if (victoryFrame_ > FallFrame)
        {
            bool landed = false;
            int fall = AppData.GravityMoving(0, FallDepth, 0, victoryFrame_ - FallFrame, ref landed, 0, FallWeight);
            for (int i = 0; i < falls_.Length; i++)
                falls_[i] = i == match_.Winner ? 0 : fall;
        }
        if (match_.IsWon)
        {
            if (frame_ == 30)
                Game.PlaySe(AppData.RESSOUND_SND_SE_SHOUT);
            Form.UpdateConfetti();
        }
        if (frame_ > VictoryFrames)
            Go(Farewell);
    }
}
