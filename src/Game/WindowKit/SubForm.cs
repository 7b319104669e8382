using System.Numerics;

namespace Town;

/// <summary>
/// A window over the town. What it shows and does is the business of its kind (<see cref="WindowKind"/>);
/// opening, closing, placing and touching are the same for all.
/// </summary>
public partial class SubForm : MyFormBase
{
    /// <summary>Updates between <see cref="Pop"/> and leaving the stack.</summary>
    public const int FINISH_PRODCTION_TIME = 4;

    const int OpeningSteps = 5;
    const int WindowFrames = 20;
    const int ArrowKeys = Canvas.KEY_UP | Canvas.KEY_DOWN | Canvas.KEY_LEFT | Canvas.KEY_RIGHT;

    static readonly Predicate<FormBase> blursTown_ = static form => form is SubForm { BlursTown: true };

    /// <summary>Behind a battle the town's picture is kept: once blurred, it would stay so after the window.</summary>
    static readonly Predicate<FormBase> keepsTown_ = static form => form.id_ == AppData.FORMID_TOWN_BATTLE;

    /// <summary>One of the TYPE_ numbers.</summary>
    public int type_;

    /// <summary>Moves the window from its usual place.</summary>
    public int x_;
    public int y_;

    /// <summary>One of the game's WINDOW_ numbers: it decides on frame, size and opening.</summary>
    public int winType_;
    public int winW_;
    public int winH_;

    /// <summary>Frames that the window stands still, unseen, before it opens.</summary>
    public int wait_;

    /// <summary>Updates since the window started.</summary>
    public int loopCounter_;

    /// <summary>Counts down while the window closes; −1 while it is open.</summary>
    public int finishFrame_ = -1;

    /// <summary>A short piece to play with the next update; −1 for none.</summary>
    public int jingle_;

    /// <summary>Touches shortly after this moment were not meant for the window.</summary>
    public long touchInvalidTime_;

    bool untilActiveHide_ = true;
    WindowKind? kind_;

    public SubForm() : this(TYPE_TALK) { }
    public SubForm(int type) : base(AppData.FORMID_SUB) => type_ = type;

    public SubForm(int type, int x, int y) : this(type)
    {
        x_ = x;
        y_ = y;
    }

    public int winType => winType_;

    /// <summary>Menus may stand open over each other.</summary>
    public bool IsMenu => type_ is TYPE_MAIN_MENU or TYPE_SAVE_MENU;

    /// <summary>What the window shows and does; null for a kind that does nothing.</summary>
    public WindowKind? Kind
    {
        get => kind_ ?? (Kind = WindowKinds.Create(type_));
        internal set
        {
            kind_ = value;
            value?.Join(this);
        }
    }

    /// <summary>The window has nothing to show: it is not worth opening, and no talk should announce it.</summary>
    public bool IsEmpty => kind_ == null && !WindowKinds.Exists(type_);

    /// <summary>Whether this window's kept picture is blurred, while another window covers it.</summary>
    public bool Blur
    {
        get => backOffscreen_?.Blur == true;
        set
        {
            if (backOffscreen_ != null)
                backOffscreen_.Blur = value;
        }
    }

    public override bool Init()
    {
        base.Init();
        jingle_ = -1;
        frame_ = loopCounter_ = 0;
        int[] config = configData[type_];
        SetSoftLabel(config[CONFIG_SOFT_L], config[CONFIG_SOFT_R], -1, -1);
        winType_ = config[CONFIG_WINDOW_TYPE];
        winW_ = AppData.WINDOW_SIZES[winType_][0];
        winH_ = AppData.WINDOW_SIZES[winType_][1];
        AppData.windowFrame_ = 0;
        apdat_.ResetImageAnimation();
        Kind?.Init();
        return true;
    }

    public override bool Update()
    {
        base.Update();
        if (finishFrame_ >= 0)
        {
            UpdateFinishProduction();
            return true;
        }

        if (Kind == null)
        {
            // Nobody could see it, and without soft keys nobody could close it.
            Log.Info($"Windows of kind {type_} have nothing to show.");
            return PopAtOnce();
        }

        untilActiveHide_ = false;
        if (wait_ > 0)
        {
            formMan_.DrawAllForms();
            if (--wait_ > 0)
                return true;
        }
        UpdateFrame();
        if (!IsDrawWindowEnd())
            return true;

        apdat_.UpdateImageAnimations();
        Kind?.Update();
        if (apdat_.IsPushSoftLabel(AppData.SOFT_MODORU) || apdat_.IsPushSoftLabel(AppData.SOFT_CLOSE))
            Pop();
        return true;
    }

    /// <summary>What goes on from the first moment, also while the window opens.</summary>
    void UpdateFrame()
    {
        AppData.windowFrame_ = Math.Min(AppData.windowFrame_ + 1, WindowFrames);
        // Two directions at once would move a selection to and fro.
        if (BitOperations.PopCount((uint)(canvas_.GetKeyState() & ArrowKeys)) >= 2)
            canvas_.ClearKeyBuffer();
        loopCounter_ = (loopCounter_ + 1) % int.MaxValue;
        if (jingle_ != -1)
            apdat_.PlayJingle(jingle_);
        jingle_ = -1;
        SpritePart.FindSeb(apdat_.resCom_, AppData.RESCOM_SEB_FINGER_L)?.Frame();
        SpritePart.FindSeb(apdat_.resCom_, AppData.RESCOM_SEB_FINGER_R)?.Frame();
        if (BlursTown && (ShowsTown || apdat_.CheckMainBlurDraw()) && apdat_.IsPriorityDrawing() && !formMan_.ExistsFormInBack(this, keepsTown_))
            apdat_.UpdateMainBlur();
    }

    /// <summary>One step of closing; with the last one the window leaves.</summary>
    /// <returns>Whether it has left.</returns>
    public bool UpdateFinishProduction() => --finishFrame_ <= 0 && PopAtOnce();

    /// <summary>Whether the window has opened: only then does its kind run. Full and frameless windows are open from the start.</summary>
    public bool IsDrawWindowEnd() => winType_ is AppData.WINDOW_FULL or AppData.WINDOW_NONE || (finishFrame_ < 0 && loopCounter_ > OpeningSteps);

    /// <summary>Starts the closing; the window leaves with its fourth update from here.</summary>
    public new bool Pop()
    {
        var game = AppData.GetInstance();
        // The town stays blurred for a window below: its picture is kept, and would be blurred once more with every dialog that closes.
        if (!formMan_.ExistsFormInBack(this, blursTown_))
            game.FinishMainBlur();
        Blur = false;
        finishFrame_ = FINISH_PRODCTION_TIME;
        if (game.frmGame_ != null)
            game.frmGame_.updateStaticRenderCount_ = 1;
        return true;
    }

    /// <summary>Behind a full window nobody sees the town. It is blurred as soon as a smaller one shows it.</summary>
    bool ShowsTown => winType_ != AppData.WINDOW_FULL && !formMan_.ExistsFullWindow();

    bool BlursTown => type_ is not (TYPE_SCREEN_SHOT or TYPE_RANK_UP_CHALLENGE_OPEN or TYPE_MENU_OPEN_PRODUCTION);

    /// <summary>Leaves without closing first.</summary>
    public bool PopAtOnce() => base.Pop();

    public override bool ProcessBackKey()
    {
        if (Kind?.KeepsPlayer == true || base.ProcessBackKey())
            return true;
        if (Kind?.BackGoesOn != true || !apdat_.IsTopForm(this))
            return false;
        canvas_.KeyClick(Canvas.KEY_SELECT);
        return true;
    }

    /// <summary>The window has left the stack. It may be shown again, and then opens anew.</summary>
    public override bool Finish()
    {
        base.Finish();
        ForgetPicture();
        kind_?.Finish();
        switch (type_)
        {
            case TYPE_BUILD:
                apdat_.DeleteNew(Data.mapChipData);
                apdat_.DeleteNew(Data.buildingData);
                break;
            case TYPE_TOWN_PROJECT_LIST:
                apdat_.DeleteNew(Data.townEventData);
                break;
            case TYPE_INDUSTRY_SELECT:
                apdat_.DeleteNew(Data.shopData);
                break;
            case TYPE_EXPERT_SHOP_LIST:
                apdat_.DeleteNew(Data.combinationData);
                break;
        }
        finishFrame_ = -1;
        untilActiveHide_ = true;
        IsDrawn_ = false;
        return true;
    }

    /// <summary>Closes at once all windows above the highest one of that kind.</summary>
    public static void BackTo(int subformType)
    {
        var forms = FormManager.GetInstance();
        for (int i = forms.Count - 1; i >= 0; i--)
        {
            if (forms.GetForm(i) is not SubForm { id_: AppData.FORMID_SUB } window)
                continue;
            if (window.type_ == subformType)
                return;
            forms.Pop(window);
        }
    }

    public override string ToString() => $"SubForm:{type_}, {errFunc_}, {errLine_}";
}
