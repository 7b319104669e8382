namespace Town;

/// <summary>Somebody proposes. The answer is known from the start; after a yes the couple's new life is planned.</summary>
[WindowKindOf(SubForm.TYPE_PROPOSE_PRODUCTION)]
public sealed partial class ProposalWindow : SceneKind
{
    const int FadeFrames = 40, AnswerFrame = 260, EmbraceFrame = 300, EndFrame = 320;

    static readonly string[] openings_ = ["生まれた時から好きでした!", "遺伝子レベルで好きです!", "あなたとずっと一緒にいたい!"];

    readonly Hearts hearts_ = new(10, 50, 32, 112, 30, 87, 16);
    int frame_;
    string opening_ = "", heading_ = "", toWhom_ = "", outcome_ = "";

    Entity Proposer => Form.entity_!;
    Entity Partner => Form.entity2_!;
    bool Succeeds => Form.bool1_;

    public override void Init()
    {
        frame_ = 0;
        opening_ = openings_[Lib.Random(openings_.Length)];
        heading_ = Language.LT("<0>の挑戦", Proposer.human.GetName())!;
        toWhom_ = Language.LT("<0>さんに告白…", Partner.human.GetName())!;
        outcome_ = Language.LT("告白<0>", AppData.LT(Succeeds ? "成功!!" : "失敗…"))!;
        Game.PlayBgm(AppData.RESSOUND_SND_BGM_SPECIAL_EVENT);
    }

    public override void Update()
    {
        if (Form.loopCounter_ <= FadeFrames)
            return;
        frame_++;
        if (frame_ > EmbraceFrame)
            hearts_.Step();
        if (frame_ == AnswerFrame)
            Game.PlayJingle(Succeeds ? AppData.RESSOUND_SND_SE_LVUP2 : AppData.RESSOUND_SND_SE_GAME_OVER);
        if (frame_ <= EndFrame || !Keys.CheckKeyPulse(Canvas.KEY_SELECT))
            return;
        if (Succeeds)
        {
            // Shown in this order.
            Game.Push(SubForm.MakeNewsEvent(Proposer.human.GetChara(), Partner.human.GetChara(), SubForm.NEWS_EVENT_TYPE_MARRIAGE, 0, 0, null, null));
            Game.Push(SubForm.MakeMarriedSetting(Proposer, Partner));
        }
        Game.CurrentGameForm()?.PlayBgm(false);
        Form.PopAtOnce();
    }
}
