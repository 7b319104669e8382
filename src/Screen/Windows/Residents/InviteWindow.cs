/*
 * Lines up at most five candidates for the plot at Form.value1_, Form.value2_ and lets the player
 * invite one. Init fills the row off to the right, and Update first walks it in through WalkIn,
 * then moves the selection and passes a confirmed candidate to Decide. Decide either accepts at
 * once or pushes a question about diamonds, whose answer a later Update picks up from
 * Form.dialog_. Both ways end in Invite, which hands over to Invitation.Accept and closes the
 * window.
 */
namespace Town;

/// <summary>The people who would like to live on a plot come and stand in a row: the player invites one of them, for study points or diamonds.</summary>
[WindowKindOf(SubForm.TYPE_MOVEIN)]
public sealed partial class InviteWindow : WindowKind
{
    const int MostCandidates = 5;
    const int StageLeft = 16, StageWidth = 208, Entrance = 300, EntranceGap = 20, WalkSpeed = 6;

    readonly List<Candidate> candidates_ = [];
    /// <summary>
    /// While this is true ChosenCandidate is null, so nobody can be picked or invited before the
    /// whole row stands still.
    /// </summary>
    bool isWalking_;
    /// <summary>
    /// The price set by Decide when it asks its question; Update needs it again when the answer
    /// comes back.
    /// </summary>
    int diamonds_;

    /// <summary>The place of each candidate on the stage.</summary>
    public IEnumerable<int> Places => candidates_.Select(static candidate => candidate.X);

    public CharaData? Chosen => ChosenCandidate?.Chara;

    /// <summary>
    /// The unsigned comparison turns the -1 of "nobody selected" into a huge number, so one test
    /// rejects both negative and too large indexes.
    /// </summary>
    Candidate? ChosenCandidate => !isWalking_ && (uint)Form.select_ < (uint)candidates_.Count ? candidates_[Form.select_] : null;

    /// <summary>
    /// Looked up anew at each use, so it becomes null as soon as the cell no longer holds a chip of
    /// TYPE_INVITE.
    /// </summary>
    Entity? Plot => MapSystem.GetMapChipBuild(Form.value1_, Form.value2_) is { hasMapChip: true } plot && plot.mapChip.GetData().type == MapChipData.TYPE_INVITE ? plot : null;

    public override void Init()
    {
        Form.select_ = -1;
        isWalking_ = true;
        candidates_.Clear();
        if (Plot == null)
        {
            Form.PopAtOnce();
            return;
        }
        int[] charas = [.. Form.ary1_!.Take(MostCandidates)];
        // Targets split the stage evenly: with one candidate 208 / 2 + 16 = 120, with three 68,
        // 120 and 172. The starting places are 20 apart from 300 on, so they come in one behind
        // the other.
        for (int i = 0; i < charas.Length; i++)
            candidates_.Add(new(Data.charaData[charas[i]]) { X = Entrance + EntranceGap * i, Target = StageWidth / (charas.Length + 1) * (i + 1) + StageLeft });
    }

    public override void Update()
    {
        if (Form.dialog_ is SubForm answer)
        {
            // Cleared before the answer is read, so that one answer is handled only once.
            Form.dialog_ = null;
            if (answer.result_ == SubForm.ButtonResultYes && ChosenCandidate is { } invited)
            {
                Invite(invited.Chara, diamonds_);
                return;
            }
        }
        if (isWalking_)
        {
            WalkIn(Keys.CheckKeyPulse(Canvas.KEY_SELECT));
            return;
        }
        if (ChosenCandidate is { } chosen)
        {
            chosen.Frame++;
            if (Keys.CheckKeyPulse(Canvas.KEY_USER1) || Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            {
                Decide(chosen);
                return;
            }
        }
        // Right wins if both keys are down. The first press of either arrow selects candidate 0;
        // after that the selection wraps, so left from 0 among five gives (0 - 1 + 5) % 5 = 4.
        int step = Keys.CheckKeyRepeat(Canvas.KEY_RIGHT) ? 1 : Keys.CheckKeyRepeat(Canvas.KEY_LEFT) ? -1 : 0;
        if (step != 0)
            Form.select_ = Form.select_ < 0 ? 0 : (Form.select_ + step + candidates_.Count) % candidates_.Count;
    }

    void WalkIn(bool atOnce)
    {
        // Assumes that all have arrived, then any candidate still right of the target sets it back
        // to true. Math.Max stops the last step of 6 at the target instead of beyond it.
        isWalking_ = false;
        foreach (var candidate in candidates_)
        {
            candidate.X = atOnce ? candidate.Target : Math.Max(candidate.X - WalkSpeed, candidate.Target);
            candidate.Frame++;
            isWalking_ |= candidate.X > candidate.Target;
        }
    }

    void Decide(Candidate chosen)
    {
        if (Invitation.CanPay(chosen.Chara))
        {
            Invite(chosen.Chara, 0);
            return;
        }
        diamonds_ = CharaData.CalcMoveinSubstitute(chosen.Chara.id);
        var question = SubForm.MakeDaiyaRecoverDialog(SubForm.DAIA_DIALOG_TYPE_MOVEIN, SubForm.CreateRecoverText(AppData.LT("招待"), diamonds_, AppData.LT("ダイヤ")), diamonds_,
            SubForm.ButtonHaiIIe, SubForm.ButtonResultNo, "メッセージ", 0);
        Form.dialog_ = question;
        Form.Push(question);
    }

    /// <param name="diamonds">They replace all study points; 0 to pay with these.</param>
    void Invite(CharaData chara, int diamonds)
    {
        // The plot is fetched again here, and if it is gone nobody is accepted, but the window
        // closes all the same.
        if (Plot is { } plot)
            Invitation.Accept(chara, plot, diamonds);
        Form.PopAtOnce();
    }

    /// <summary>Somebody on the stage, with the texts about him.</summary>
    sealed class Candidate(CharaData chara)
    {
        readonly JobData job_ = Data.jobData[chara.firstJob];

        public readonly CharaData Chara = chara;
        public readonly string Name = chara.GetPlayerCharaName();
        public readonly string Age = CharaData.GetAgeName(chara.age), Gender = CharaData.GetGenderName(chara.gender, false);
        /// <summary>
        /// X only falls until it meets Target. Frame advances during the walk and afterwards just
        /// for the chosen candidate, so the others stand still.
        /// </summary>
        public int X, Target, Frame;

        /// <summary>Someone who has grown up is no pupil any more.</summary>
        public string Job => (Chara.evolution_ != -1 && job_.IsStudent ? Data.jobData[JobData.ID_FREETER] : job_).name;

        public string Salary { get; } = AppData.YEN(Data.jobData[chara.firstJob].GetSalary());
    }
}
