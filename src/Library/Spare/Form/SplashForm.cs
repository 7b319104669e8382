/*
 * Steps through start-up states: each Update counts frame_ up and, once the current state's
 * condition holds, calls SetState for the next. Init enters STATE_SPLASHWAIT, which leads after 60
 * frames to STATE_READY, where nextForm takes over; other chains begin wherever SetState is given
 * their first state. Questions go through a dialog held in dialogForm_, pushed on one Update and
 * read by TakeAnswer on a later one. STATE_RESUMECHECK starts a thread instead, and its Run hands
 * the result to CheckResume through two volatile fields.
 */
namespace VeltaLibrary;

/// <summary>The first screen on consoles: a chain of checks before the game begins. Each ends by handing over to the next.</summary>
/// <param name="nextForm">What follows; none closes the screen.</param>
public sealed class SplashForm(FormBase? nextForm = null) : LibraryFormBase(FORMID_SPLASH), JRunnable
{
    public const int STATE_SPLASHWAIT = 0;
    public const int STATE_FADEIN = 1;
    public const int STATE_CHECKBROKEN = 2;
    public const int STATE_TROPHYINIT = 3;
    public const int STATE_CHECKSPACE = 4;
    public const int STATE_CHECKSPACE_C = 5;
    public const int STATE_RESTART = 6;
    public const int STATE_RESTORE = 7;
    public const int STATE_AUTOSAVE = 8;
    public const int STATE_READY = 9;
    public const int STATE_EXITGAME = 10;
    public const int STATE_ARCADESPLASH = 11;
    public const int STATE_CLOUDLOAD = 12;
    public const int STATE_CLOUDWAIT = 13;
    public const int STATE_RESUMECHECK = 14;

    const int FADE_MAX = 8, SplashFrames = 60, AutoSaveFrames = 120, FirstFrame = 3;
    const float ThinOutline = 0.5f;
    const string SOFTLABEL_CANCEL = "ｷｬﾝｾﾙ";
    const string PREF_ARCADE_DISP = "_arcade_disp";
    const string ICLOUD_UPDATE_MESSAGE =
        "別の端末でiCloudのセーブデータが更新されました。<br>iCloudから受信すると現在のこの端末のデータに上書きされます。<br><br>このまま続けてプレイした後にセーブをすると、現在のデータがサーバーに上書きされます。";
    const string ICLOUD_YES_RECEIVE = "データを受信してこの端末に上書きする";
    const string ICLOUD_NO_CONTINUE = "このまま続けてプレイする";

    static readonly int colorBold_ = Graphics.GetColorOfRGB(30, 30, 30);
    static int iCloudDataNum_ = 3;

    int frame_;
    int state_;
    bool trophySkip_;
    volatile bool tagChange_;
    volatile JThread? th_;
    DialogForm? dialogForm_;
    bool saveAutoTextLayout_;

    public int State => state_;

    public static int GetiCloudDataNum() => iCloudDataNum_;
    public static void SetiCloudDataNum(int n) => iCloudDataNum_ = n;

    public override string ToString() => "SplashForm:" + state_;

    public override bool Init()
    {
        base.Init();
        SetState(STATE_SPLASHWAIT);
        SetSoftLabel("", "", null, null);
        // The setting is static, so the old value is kept here and put back by Finish. Each Init
        // needs its Finish, or a second Init would save the false set below.
        saveAutoTextLayout_ = Graphics.IsAutoTextLayout();
        Graphics.SetAutoTextLayout(false);
        return true;
    }

    public override bool Finish()
    {
        SetSoftLabel("", "", null, null);
        Graphics.SetAutoTextLayout(saveAutoTextLayout_);
        return base.Finish();
    }

    public void SetState(int state)
    {
        (state_, frame_) = (state, 0);
        // th_ is assigned before the thread starts. The other way round, a quick Run could set it
        // to null first, and the late assignment would leave CheckResume waiting for a thread that
        // has ended.
        if (state == STATE_RESUMECHECK)
            (th_ = new JThread(this)).Start();
    }

    /// <param name="trophyMax">−1 leaves the achievements out, in a developer's build.</param>
    public void SetTrophyData(int trophyMax)
    {
        // Both conditions are needed: −1 outside a debug build still lets STATE_TROPHYINIT call
        // Trophy.Initialise. To have an effect there, this must be called before that state is
        // reached.
        trophySkip_ = trophyMax == -1 && Config.DEBUG;
        Trophy.SetData(trophyMax);
    }

    /// <summary>Asks whether another device has left a newer save.</summary>
    public void Run()
    {
        // The order matters: CheckResume takes a null th_ as the sign that the check is over and
        // only then reads tagChange_, so the answer must be in place first.
        tagChange_ = VeltaPlugin.iCloudCheckUpdateSync();
        th_ = null;
    }

    public override bool Update()
    {
        base.Update();
        // Counted before the tests and set to 0 by SetState, so STATE_SPLASHWAIT ends on its 60th
        // Update.
        frame_++;
        switch (state_)
        {
            case STATE_SPLASHWAIT when frame_ >= SplashFrames:
                Graphics.outlineWidth_ = ThinOutline;
                SetState(STATE_READY);
                break;
            case STATE_FADEIN when frame_ >= FADE_MAX:
                SetState(STATE_TROPHYINIT);
                break;
            case STATE_TROPHYINIT:
                if (!trophySkip_)
                    Trophy.Initialise();
                SetState(STATE_CHECKBROKEN);
                break;
            // The guard below belongs to STATE_AUTOSAVE alone, which waits 120 frames; these three
            // move on at their first Update.
            case STATE_CHECKSPACE or STATE_CLOUDLOAD or STATE_CLOUDWAIT:
            case STATE_AUTOSAVE when frame_ >= AutoSaveFrames:
                SetState(STATE_READY);
                break;
            case STATE_ARCADESPLASH when VeltaPlugin.IsEndArcadeSplash():
                Graphics.outlineWidth_ = ThinOutline;
                PlayerPrefs.SetInt(PREF_ARCADE_DISP, 1);
                PlayerPrefs.Save();
                SetState(STATE_CLOUDLOAD);
                break;
            case STATE_READY:
                if (nextForm != null)
                    formManager_!.ChangeCurrentForm(nextForm, false);
                return Pop();
            case STATE_CHECKBROKEN:
                // Asks nothing itself: with no dialog left in dialogForm_ the answer is null, and
                // the chain goes on to STATE_READY.
                SetState(TakeAnswer() switch { null => STATE_READY, Dialog.BUTTON_YES => STATE_RESTORE, _ => STATE_RESTART });
                break;
            case STATE_RESTORE:
                SetState(TakeAnswer() == null ? STATE_READY : STATE_RESTART);
                break;
            case STATE_RESTART:
                // A refusal leads to STATE_EXITGAME, whose message leads back here, so the two
                // take turns until the player says yes.
                Ask(Dialog.DIALOG_YESNO, "破損したセーブデータを削除して<br>ゲームを開始しますか？", answer => SetState(answer == Dialog.BUTTON_YES ? STATE_READY : STATE_EXITGAME));
                break;
            case STATE_EXITGAME:
                Ask(Dialog.DIALOG_INFO, "ゲームを終了してください。", _ => SetState(STATE_RESTART));
                break;
            case STATE_RESUMECHECK:
                return CheckResume();
        }
        return true;
    }

    /// <summary>What was chosen in the message box, once it has closed.</summary>
    int? TakeAnswer()
    {
        // Null means that no dialog was shown. Otherwise result_ is handed over whatever it holds,
        // which relies on Update not running while the dialog is on top. Clearing the field makes
        // each answer count once; if it stayed, the next Ask would act on the old answer instead
        // of showing its question.
        int? answer = dialogForm_?.result_;
        dialogForm_ = null;
        return answer;
    }

    /// <summary>Shows a message box, and acts on its answer when this form is back on top.</summary>
    void Ask(int type, string message, Action<int> answered)
    {
        if (TakeAnswer() is { } answer)
            answered(answer);
        else
            Push(dialogForm_ = new DialogForm(type, LT("メッセージ"), LT(message), null, false));
    }

    bool CheckResume()
    {
        // tagChange_ stays set after the question has been shown, so the answer must be looked for
        // before it, or the question would be asked again.
        if (TakeAnswer() is { } answer)
        {
            if (answer != Dialog.BUTTON_YES)
                return Pop();
            formManager_!.RemoveAllForms();
        }
        else if (th_ != null)
        {
            // Cancelling pops the form without stopping the thread; Run then still writes its two
            // fields when the check returns.
            return !IsPushSoftLabel(SOFTLABEL_CANCEL, Canvas.KEY_B_BACK) || Pop();
        }
        else if (tagChange_)
        {
            dialogForm_ = new DialogForm(Dialog.DIALOG_YESNO, LT("メッセージ"), LT(ICLOUD_UPDATE_MESSAGE), $"{LT(ICLOUD_YES_RECEIVE)},{LT(ICLOUD_NO_CONTINUE)}", true);
            dialogForm_.SetDrawBG(false);
            Push(dialogForm_);
        }
        else
        {
            return Pop();
        }
        return true;
    }

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        g.PushOrigin(0, 0, false);
        var (width, height) = GetScreenSize();
        g.FillRect(0, 0, width, height, Graphics.BLACK);
        if (state_ != STATE_RESUMECHECK && (state_ != STATE_SPLASHWAIT || frame_ >= FirstFrame))
        {
            if (Veltalib.Darizuru is { } guide)
                Veltalib.DrawHalved(g, guide, width - 24, height - 28, false);
            g.SetColor(Graphics.WHITE);
            g.DrawStringBold(LT("システム準備中"), width - 48, height - 14, colorBold_, Graphics.ANCHOR_RIGHT | Graphics.ANCHOR_BOTTOM);
        }
        if (state_ == STATE_AUTOSAVE)
        {
            g.PushFont(10);
            TextLayout.Draw(g, LT("このゲームはオートセーブに対応しています。<br><br>このアイコンが表示されている間は<br>電源を切らないでください。"), 0, 0, width, height / 2 - 12, Graphics.WHITE, 6,
                Graphics.ANCHOR_CENTER | Graphics.ANCHOR_BOTTOM, false);
            g.PopFont();
        }
        else if (state_ == STATE_RESUMECHECK)
        {
            Veltalib.DrawConnectingAnim(g, width / 2, height / 2 + 12, false);
        }
        else if (state_ == STATE_FADEIN)
        {
            Dim(g, Graph.Easing(255, 0, FADE_MAX, frame_, 0));
        }
        g.PopOrigin();
    }
}
