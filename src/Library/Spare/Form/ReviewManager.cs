namespace VeltaLibrary;

/// <summary>Decides when the player is asked to rate the game: once, so many frames after the game has wished for it, and over all runs.</summary>
public static class ReviewManager
{
    public const string PREF_STATE = "@REVIEW_MANAGER_STATE";
    public const string PREF_FRAME = "@REVIEW_MANAGER_WAIT";

    public const int STATE_NONE = 0;
    public const int STATE_START = 1;
    public const int STATE_SHOW = 2;
    public const int STATE_FINISH = 3;

    const int AtOnce = -1;
    const int TouchId = 2;

    static int state_;

    /// <summary>Since the game has wished for it.</summary>
    static int frame_;

    /// <summary>Not stored: after a restart the player is asked with the next frame.</summary>
    static int wait_;

    static ReviewForm? form_;
    static bool initialized_;

    public static void Initialize()
    {
        (state_, frame_) = (PlayerPrefs.GetInt(PREF_STATE), PlayerPrefs.GetInt(PREF_FRAME));
        initialized_ = true;
    }

    /// <param name="wait">Frames until the player is asked; −1 asks at once.</param>
    public static void Start(int wait)
    {
        Ready();
        if (state_ != STATE_NONE)
            return;
        wait_ = wait;
        ChangeState(STATE_START, 0);
        if (wait != AtOnce)
            return;
        Show();
        ChangeState(STATE_FINISH, 0);
    }

    /// <summary>Once a frame.</summary>
    /// <returns>Whether the player is asked now.</returns>
    public static bool Update()
    {
        Ready();
        if (state_ == STATE_START && ++frame_ >= wait_)
            ChangeState(STATE_SHOW, 0);
        if (state_ != STATE_SHOW || form_ != null)
            return false;
        Show();
        return true;
    }

    public static void ChangeState(int state, int frame)
    {
        (state_, frame_) = (state, frame);
        Save();
    }

    /// <summary>The player may be asked once more.</summary>
    public static void Reset()
    {
        Ready();
        form_ = null;
        ChangeState(STATE_NONE, 0);
    }

    public static void Save()
    {
        PlayerPrefs.SetInt(PREF_STATE, state_);
        PlayerPrefs.SetInt(PREF_FRAME, frame_);
        PlayerPrefs.Save();
    }

    public static bool IsFinish() => state_ == STATE_FINISH;

    internal static void ResetForTests() => (state_, frame_, wait_, form_, initialized_) = (STATE_NONE, 0, 0, null, false);

    static void Ready()
    {
        if (!initialized_)
            Initialize();
    }

    static void Show()
    {
        var view = Canvas.GetInstance().GetSurfaceManager()?.GetSurfaceList().FirstOrDefault();
        form_ = new ReviewForm(view?.GetGameWidth() ?? 0, view?.GetGameHeight() ?? 0, TouchId, static () => ChangeState(STATE_FINISH, 0))
        {
            fadeFrame_ = wait_ == AtOnce ? -1 : 0,
        };
        FormManagerBase.GetInstance()?.Push(form_);
    }
}
