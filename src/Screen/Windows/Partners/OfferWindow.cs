namespace Town;

/// <summary>Opens the vendor's offers, or asks whether to watch a video for diamonds.</summary>
[WindowKindOf(SubForm.TYPE_TAPJOY), NeedsOffers]
public sealed class OfferWindow : WindowKind
{
    const int MostDiamonds = 9998, EventTooMany = 45;
    const int Watch = 0;

    bool isStarted_;

    bool IsMovie => Form.value1_ == MyTapjoy.CONTENT_TYPE_MOVIE;

    public override void Init()
    {
        if (IsMovie || Game.GetCoin() <= MostDiamonds)
            return;
        Game.ExecEvent(EventTooMany);
        Form.PopAtOnce();
    }

    public override void Update()
    {
        if (isStarted_)
        {
            // The video or the offers have gone.
            Form.PopAtOnce();
            return;
        }
        if (IsMovie && !HasAgreed())
            return;
        isStarted_ = true;
        if (IsMovie)
        {
            TapjoyForm.ShowMovieAd();
            return;
        }
        Game.SetSysSaveI(AppData.SYSSAVEI_TAP_JOY_DISP, Game.GetSysSaveI(AppData.SYSSAVEI_TAP_JOY_DISP) + 1);
        SavedGame.Keep(Game);
        TapjoyForm.ShowOfferwall();
    }

    bool HasAgreed()
    {
        if (Form.dialog_ == null)
        {
            Form.dialog_ = SubForm.MakeDialog(Define.TAPJOY_MOVIE_AD_DIALOG_TEXT, Language.LT("動画を見る\t閉じる"), Watch, "メッセージ", 12, false);
            Form.Push(Form.dialog_);
            return false;
        }
        if (Form.dialog_.result_ == Watch)
            return true;
        Form.PopAtOnce();
        return false;
    }
}
