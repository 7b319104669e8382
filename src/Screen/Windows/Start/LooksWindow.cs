namespace Town;

/// <summary>What the mayor wears. Looks are won by lot, for diamonds or for free, and can be changed at any time.</summary>
[WindowKindOf(SubForm.TYPE_HERO_RESOURCE_CHANGE)]
public sealed partial class LooksWindow : WindowKind
{
    const int PageLooks = 15, Nothing = -1;
    const int WinQuestion = 100, WearQuestion = 200;
    const int DrawnSound = 39, WheelSound = 31, StopSound = 17, ShowSound = 9, WonSound = 41;
    const int WheelFrames = 80, RevealFrames = 41, CheerFrame = 20;

    enum Step { Choosing, Drawing, Revealing }

    /// <summary>Every look for the mayor's gender.</summary>
    readonly List<HeroChangeData> looks_ = [];

    /// <summary>Those that take part in the lottery that runs.</summary>
    HeroChangeData[] lots_ = [];

    Step step_;
    HeroChangeData? prize_, lit_;

    /// <summary>Frames of the step, and since the wheel last moved.</summary>
    int stepFrame_, moveFrame_;

    string title_ = "";

    /// <summary>The arrow keys choose: their cursor is shown, and Return takes what it is on.</summary>
    bool showsCursor_;

    int cursor_;

    int Pages => Math.Max(1, (looks_.Count + PageLooks - 1) / PageLooks);
    bool HasClosedLook => looks_.Exists(static look => !look.open_);
    HeroChangeData? Selected => (uint)Form.select_ < (uint)looks_.Count ? looks_[Form.select_] : null;

    public override void Init()
    {
        int own = Game.GetSaveI(AppData.SAVEI_HERO_FACE_CHARA_ID), gender = Game.GetHeroGender();
        looks_.Clear();
        foreach (var look in Data.heroChangeData)
        {
            if (look == null || look.Check(HeroChangeData.UNAVAILABLE) || look.GetCharaData().gender != gender)
                continue;
            looks_.Add(look);
            if (look.target == own)
                look.Complate();
        }
        Form.select_ = Nothing;
        showsCursor_ = false;
        Choose();
        Show(0);
    }

    void Show(int page)
    {
        Form.page_ = page;
        title_ = Language.LT("住民の見た目変更 <0>/<1>", $"{page + 1}\t{Pages}")!;
    }

    void ShowPageOf(HeroChangeData look) => Show(looks_.IndexOf(look) / PageLooks);

    void Choose()
    {
        step_ = Step.Choosing;
        prize_ = lit_ = null;
        stepFrame_ = moveFrame_ = 0;
    }

    public override void Update()
    {
        Form.frame_ = (Form.frame_ + 1) % int.MaxValue;
        if (step_ != Step.Choosing)
            stepFrame_++;
        if (Form.dialog_ is { } question)
        {
            Form.dialog_ = null;
            if (question.GetResult() == SubForm.ButtonResultYes && question.dialogId_ == WinQuestion)
                Win();
            else if (question.GetResult() == SubForm.ButtonResultYes && question.dialogId_ == WearQuestion)
                Wear();
        }
        switch (step_)
        {
            case Step.Drawing:
                Turn();
                break;
            case Step.Revealing:
                Reveal();
                break;
            default:
                TakeKeys();
                break;
        }
    }

    void TakeKeys()
    {
        if (Form.select_ != cursor_)
            showsCursor_ = false; // touched
        if (Keys.CheckKeyRepeat(Canvas.KEY_RIGHT))
            Show((Form.page_ + 1) % Pages);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_LEFT))
            Show((Form.page_ + Pages - 1) % Pages);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_DOWN))
            MoveCursor(1);
        else if (Keys.CheckKeyRepeat(Canvas.KEY_UP))
            MoveCursor(-1);
        bool takes = showsCursor_ && Keys.CheckKeyPulse(Canvas.KEY_SELECT);
        if (Keys.CheckKeyPulse(Canvas.KEY_USER1) || takes && cursor_ == Nothing)
            AskToWin();
        else if (Keys.CheckKeyPulse(Canvas.KEY_USER2) || takes)
            AskToWear();
    }

    /// <summary>From open look to open look; after the last comes the button for a new one.</summary>
    void MoveCursor(int step)
    {
        int stops = looks_.Count + 1, stop = cursor_ = Form.select_;
        do
            stop = (stop + 1 + step + stops) % stops - 1;
        while (stop == Nothing ? !HasClosedLook : !looks_[stop].open_);
        (Form.select_, cursor_, showsCursor_) = (stop, stop, true);
        if (stop != Nothing)
            Show(stop / PageLooks);
    }

    void AskToWin()
    {
        if (!HasClosedLook)
            return;
        if (LooksLottery.FreeOpenings > 0)
            Ask(AppData.LT("無料で<br>新しい衣装を一つ開放します"), WinQuestion);
        else if (LooksLottery.CanPay)
            Ask(Language.LT("<0><1>個で<br>新しい衣装を一つ開放します", $"{AppData.LT("ダイヤ")}\t{Define.HERO_CHANGE_COST}")!, WinQuestion);
        else
            Form.Push(AppData.LT("費用が足りません"));
    }

    void AskToWear()
    {
        if (Selected is { } look && look.target != Game.GetHeroImageCharaId())
            Ask(AppData.LT("住民の衣装を変更します"), WearQuestion);
    }

    void Ask(string text, int id)
    {
        Form.dialog_ = SubForm.MakeDialog(text, SubForm.ButtonHaiIIe, SubForm.ButtonResultNo, "メッセージ", DialogWindow.UsualFontSize, false);
        Form.dialog_.dialogId_ = id;
        Form.formMan_.Push(Form, Form.dialog_);
    }

    /// <summary>The prize is drawn, paid and saved; the wheel only shows it.</summary>
    void Win()
    {
        var lots = looks_.FindAll(static look => !look.open_);
        if (!LooksLottery.CanPay)
        {
            Form.Push(SubForm.MakeDiamondShortage());
            return;
        }
        if (LooksLottery.Draw(lots) is not { } prize)
            return;
        lots_ = [.. lots];
        prize_ = prize;
        step_ = Step.Drawing;
        Game.PlaySe(DrawnSound);
        SavedGame.Keep(Game);
    }

    /// <summary>The light wanders over the closed looks, slower and slower, until it stays on the prize.</summary>
    void Turn()
    {
        moveFrame_++;
        if (stepFrame_ == 2)
            Game.PlaySe(WheelSound);
        if (moveFrame_ <= Graph.Easing(2, 10, WheelFrames, Math.Min(stepFrame_, WheelFrames), -100))
            return;
        moveFrame_ = 0;
        if (stepFrame_ >= WheelFrames)
        {
            lit_ = prize_;
        }
        else if (lots_.Length > 1)
        {
            int next = AppData.Random(lots_.Length);
            lit_ = lots_[next] == lit_ ? lots_[(next + 1) % lots_.Length] : lots_[next];
        }
        else
        {
            stepFrame_ = WheelFrames - 2;
        }
        ShowPageOf(lit_ ?? prize_!);
        if (stepFrame_ <= WheelFrames)
            return;
        stepFrame_ = 0;
        step_ = Step.Revealing;
        Game.PlaySe(StopSound);
    }

    void Reveal()
    {
        if (stepFrame_ == CheerFrame)
            Game.PlaySe(ShowSound);
        if (stepFrame_ < RevealFrames)
            return;
        Choose();
        Form.formMan_.Push(Form, SubForm.MakeMessageDialog(AppData.LT("新しい衣装を手に入れた!"), WonSound));
    }

    /// <summary>From now on the mayor is seen like that, also by friends.</summary>
    void Wear()
    {
        if (Selected is not { } look)
            return;
        Game.SetSaveI(AppData.SAVEI_HERO_FACE_COSTUME_ID, look.target);
        Form.select_ = Nothing;
        Game.SetAutoSave();
        if (GameNetwork.IsLoggedIn)
            Form.formMan_.Push(Form, ConnectForm.MakeConnectForm(static () => GameNetwork.GetInstance().UserGameData(null), 0, ConnectForm.DISP_TYPE_LOAD, true));
    }
}
