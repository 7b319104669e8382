namespace Town;

/// <summary>
/// The friend screen. Each page is a form of its own: it opens the next one on top of itself and closes to go back. What a page shows and
/// does is the business of its <see cref="FriendPage"/>; waiting for the server is the same for all.
/// </summary>
public sealed class FriendForm : ChoiceForm
{
    public const int FORMID_FRIEND = 901;

    public const int TYPE_INPUT_NAME = 0;
    public const int TYPE_RENAME = 1;
    public const int TYPE_FRIEND_LIST = 2;
    public const int TYPE_SEARCH = 3;
    public const int TYPE_APPLY = 4;
    public const int TYPE_APPLY_CONFIRM = 5;
    public const int TYPE_APPROVE = 6;
    public const int TYPE_APPROVE2 = 7;
    public const int TYPE_REFUSE = 8;
    public const int TYPE_REFUSE2 = 9;
    public const int TYPE_ERROR_MSG = 10;
    public const int TYPE_ABOUT_FRIEND = 11;
    public const int TYPE_PLAY_BONUS1 = 12;
    public const int TYPE_PLAY_BONUS2 = 13;
    public const int TYPE_NEW_FRIEND_BONUS1 = 14;
    public const int TYPE_NEW_FRIEND_BONUS2 = 15;
    public const int TYPE_FRIEND_MESSAGE_LIST = 16;
    public const int TYPE_FRIEND_MESSAGE = 17;
    public const int TYPE_FRIEND_MSG_CREATE = 18;
    public const int TYPE_FRIEND_MSG_PARTS = 19;
    public const int TYPE_FRIEND_MSG_SEND_TO = 20;
    public const int TYPE_NAME_AND_KIYAKU = 21;

    public const int RESFRIEND_SEB_OBJ01 = 2;
    public const int RESFRIEND_SEB_EXCLAMATION_MARK00 = 3;
    public const int RESFRIEND_SEB_EFFECT00 = 4;
    public const int RESFRIEND_SEB_FOUNDATION = 5;
    public const int RESFRIEND_SEB_JUMP_ASSIST01 = 7;
    public const int RESFRIEND_SEB_TALK_ASSIST00D = 8;
    public const int RESFRIEND_SEB_TALK_ASSIST01D = 10;
    public const int RESFRIEND_SEB_CLAP_ASSIST00D = 12;
    public const int RESFRIEND_SEB_CLAP_ASSIST01D = 14;
    public const int RESFRIEND_SEB_TICKET = 16;
    public const int RESFRIEND_SEB_GET = 18;

    const string Pictures = "friend.dat";
    const int ResourceFormat = 3;
    const int Square = 240;
    const int SubWindow = 1;
    const string ConnectionFailed = "通信できませんでした。|設定を確認し時間を|おいて挑戦して下さい。&ﾌﾚﾝﾄﾞは<friend_max>人まで登録できます";

    static ResourceManager? resFriend_;

    /// <summary>The page's exchange with the server while it runs.</summary>
    volatile JThread? th_;

    /// <summary>What follows the exchange, on the UI thread.</summary>
    volatile Action? next_;

    public FriendForm(int type) : this(type, FriendPages.Create(type)) { }

    /// <summary>A page that was made with what it is about.</summary>
    public FriendForm(int type, FriendPage page) : base(FORMID_FRIEND)
    {
        type_ = type;
        Page = page;
        page.Join(this);
    }

    public int type_ { get; }
    public FriendPage Page { get; }

    /// <summary>The page's list, if it has one: drags move it.</summary>
    public ScrollList? scrollList_ { get; set; }

    public int loopCounter_ { get; private set; }

    /// <summary>The screen's own pictures; null when they are missing.</summary>
    public static ResourceManager? Resource
    {
        get
        {
            if (resFriend_ == null && Storage.Read(Storage.MEDIA_RESOURCE, false, Pictures) is { } data)
            {
                var pictures = new ResourceManager();
                pictures.Load(data, ResourceFormat);
                resFriend_ = pictures;
            }
            return resFriend_;
        }
    }

    /// <summary>A message of the server, or the usual one when it had none.</summary>
    /// <param name="args">What fills the placeholders, separated by tabs.</param>
    public static SubForm MakeErrorDialog(string? message = null, string? args = null)
    {
        string text = string.IsNullOrEmpty(message) ? VeltaText.LT(ConnectionFailed) : message;
        text = text.Replace("<friend_max>", Unit(MyFriend.GetInstance().FRIEND_MAX, false), StringComparison.Ordinal);
        if (args != null)
            text = Replace(text, args);
        return SubForm.MakeDialog(text.Replace("|", "", StringComparison.Ordinal).Replace("&", "<br>", StringComparison.Ordinal), "了解", 0, "メッセージ", 12, false);
    }

    /// <summary>Talks to the server while the page shows the waiting panel.</summary>
    /// <param name="exchange">Runs on a worker.</param>
    /// <param name="done">What follows, when all went well.</param>
    /// <param name="failed">What follows otherwise, with the server's message; null shows that message.</param>
    public void Exchange(Action exchange, Action done, Action<string>? failed = null)
    {
        if (th_ != null)
            return;
        ConnectForm.SetupConnectForm();
        var thread = new JThread(() =>
        {
            try
            {
                exchange();
                next_ = done;
            }
            catch (Exception e) when (e is not JThreadAbortException)
            {
                Log.Info("the friend screen's exchange failed: " + e.Message);
                string message = e is VeltaException ? Http.PopErrorText() : "";
                next_ = () => (failed ?? (text => formMan_.Push(this, MakeErrorDialog(text))))(message);
            }
            finally
            {
                th_ = null;
            }
        });
        th_ = thread;
        thread.Start();
    }

    public override bool Init()
    {
        base.Init();
        apdat_.ResetImageAnimation();
        Page.Init();
        ShowSoftLabels();
        return true;
    }

    public override bool Update()
    {
        try
        {
            base.Update();
            loopCounter_ = (loopCounter_ + 1) % int.MaxValue;
            if (th_ != null)
                return true;
            if (next_ is { } next)
            {
                next_ = null;
                next();
                return true;
            }
            apdat_.UpdateImageAnimations();
            Page.Update();
            return true;
        }
        finally
        {
            ShowSoftLabels();
        }
    }

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        if (IsCovered())
            return;
        g.SetOrigin((view_.GetGameWidth() - Square) / 2, (view_.GetGameHeight() - Square) / 2);
        try
        {
            if (th_ != null)
                ConnectForm.DrawConnect(g, ConnectForm.DISP_TYPE_LOAD, -1);
            else
                Page.Draw(g);
        }
        finally
        {
            g.SetOrigin(0, 0);
        }
    }

    public override bool OnTouchEvent(TouchEvent e)
    {
        if (e.component is not { } touched)
            return true;
        if (touched.id == GameView.ID_LIST)
            scrollList_?.OnTouchList(e.type, touched.value, e);
        if (touched.id != GameView.ID_CAMERA)
            return true;
        scrollList_?.OnTouchCamera(e.type, touched.value, e);
        return false;
    }

    public override bool ProcessBackKey()
    {
        if (base.ProcessBackKey())
            return true;
        if (!Page.BackGoesOn || !apdat_.IsTopForm(this))
            return false;
        canvas_.KeyClick(Canvas.KEY_SELECT);
        return true;
    }

    /// <summary>The next page, or another window with a frame, hides this one.</summary>
    bool IsCovered()
    {
        for (int i = formMan_.GetFormsNum() - 1; i >= 0 && formMan_.GetForm(i) is { } form && form != this; i--)
            if (form is FriendForm or SubForm { winType_: SubWindow })
                return true;
        return false;
    }

    void ShowSoftLabels()
    {
        var (left, right) = th_ != null ? (AppData.SOFT_NONE, AppData.SOFT_NONE) : Page.SoftLabels;
        SetSoftLabel(left, right, -1, -1);
    }

    public override string ToString() => "FriendForm:" + type_;
}
