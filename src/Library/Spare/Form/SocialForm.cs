/*
 * Runs a menu for trying out leaderboard and achievement calls, with state_ choosing what Update
 * and Draw do. In STATE_MAINSELECT, Update moves select_ and the chosen ids, and the select key
 * leads to Decide, which makes the platform call. Loading a score takes a longer path: Decide
 * starts the load, switches to STATE_LEADERBOARD_RECV and starts a thread, whose Run polls for the
 * result and pushes a dialog. The two threads meet in dialogForm_, which Run sets and Update
 * reads, and the menu returns once that dialog has been answered.
 */
namespace VeltaLibrary;

/// <summary>For developers: tries the leaderboards and achievements of the platform. Where there is none, it says that nobody is signed in.</summary>
public sealed class SocialForm : LibraryFormBase, JRunnable
{
    public const int STATE_MAINSELECT = 0;
    public const int STATE_LEADERBOARD = 1;
    public const int STATE_ACHIEVEMENT = 2;
    public const int STATE_LEADERBOARD_RECV = 3;

    public const int MENU_SHOW_SCORES = 0;
    public const int MENU_LOAD_SCORE = 1;
    public const int MENU_SEND_SCORE = 2;
    public const int MENU_SHOW_ACHIEVEMENTS = 3;
    public const int MENU_LOG_ACHIEVEMENTS = 4;
    public const int MENU_UNLOCK_ACHIEVEMENT = 5;
    public const int MENU_RESET_ACHIEVEMENT = 6;
    public const int MENU_MAX = 7;

    const string SOFTLABEL_CANCEL = "ｷｬﾝｾﾙ";
    const string TITLE_SOCIAL_MENU = "Game Center";
    const int PollTime = 50;
    const int Width = 152, RowHeight = 28, TitleHeight = 24;
    const int LeftGlyph = 12, RightGlyph = 14;

    static readonly string[] menus_ = ["Show Scores", "Load Scores", "Send Score", "Show Achievements", "Log Achievements", "Unlock Achievement", "Reset Achievement"];

    readonly Leaderboard.LeaderboardData[] leaderboards_ = Leaderboard.GetData() ?? [];
    readonly Achievement.AchievementData[] achievements_ = Achievement.GetData() ?? [];
    int state_ = -1;
    int selectLDB_, selectACV_;
    /// <summary>
    /// Written by Run on its own thread and read by Update, hence volatile. It is null while a load
    /// is pending, and Update clears it on leaving so that the next load does not meet an old
    /// answer.
    /// </summary>
    volatile DialogForm? dialogForm_;

    public SocialForm() : base(FORMID_SOCIAL)
    {
        // A first entry whose key is the text "(null)" is passed over, so the choice starts at
        // index 1; an empty array does not match and leaves it at 0.
        if (achievements_ is [{ key_: "(null)" }, ..])
            selectACV_ = 1;
    }

    public int State => state_;

    public override string ToString() => "SocialForm:" + state_;

    public override bool Init()
    {
        base.Init();
        SetState(STATE_MAINSELECT);
        return true;
    }

    public override bool Finish()
    {
        SetSoftLabel("", "", null, null);
        return base.Finish();
    }

    public void SetState(int state)
    {
        state_ = state;
        SetSoftLabel("", state == STATE_LEADERBOARD_RECV ? SOFTLABEL_CANCEL : BackLabel, null, null);
    }

    public static bool IsLogin() => VeltaPlugin.IsAuthenticateNativeUser();

    /// <summary>
    /// Depends only on whether there is data to act on; the sign-in is tested in Update. A disabled
    /// row can still be selected, but it is drawn grey and Decide is not called for it.
    /// </summary>
    public bool IsEnabledMenu(int menuIndex) => menuIndex switch
    {
        MENU_SHOW_SCORES or MENU_LOAD_SCORE or MENU_SEND_SCORE => leaderboards_.Length > 0,
        MENU_UNLOCK_ACHIEVEMENT => achievements_.Length > 0,
        _ => true,
    };

    /// <summary>What the menu would act on.</summary>
    public string? GetMenuStringID(int menuIndex)
    {
        // ElementAtOrDefault turns an index outside the array, such as 0 in an empty one, into
        // null instead of an exception. DrawMenu takes null as the sign that a row shows no id and
        // no arrows.
        string? key = menuIndex switch
        {
            MENU_LOAD_SCORE or MENU_SEND_SCORE => leaderboards_.ElementAtOrDefault(selectLDB_)?.key_,
            MENU_UNLOCK_ACHIEVEMENT => achievements_.ElementAtOrDefault(selectACV_)?.key_,
            _ => null,
        };
        return string.IsNullOrEmpty(key) ? null : key;
    }

    static DialogForm MakeDialog(string message) => new(Dialog.DIALOG_INFO, LT("メッセージ"), message, null, false);

    public static DialogForm MakeInductionDialog() => MakeDialog(LT("この機能を利用するにはGame Centerへのログインが必要です。<br><br>設定アプリ > Game Center"));

    public override bool Update()
    {
        base.Update();
        if (state_ != STATE_MAINSELECT)
        {
            // While receiving, the dialog's answer ends the state: as long as dialogForm_ is null
            // the pattern does not match, and the form waits for Run. The other states end with
            // the back label or key.
            if (state_ == STATE_LEADERBOARD_RECV ? dialogForm_ is { result_: not DialogForm.Unanswered } : IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK))
            {
                dialogForm_ = null;
                SetState(STATE_MAINSELECT);
            }
            return true;
        }
        // Adding MENU_MAX before the remainder keeps the index from going negative: up from row 0
        // gives (0 + 7 − 1) % 7 = 6.
        if (canvas_!.CheckKeyRepeat(Canvas.KEY_UP))
            select_ = (select_ + MENU_MAX - 1) % MENU_MAX;
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_DOWN))
            select_ = (select_ + 1) % MENU_MAX;
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_LEFT))
            MoveChoice(-1);
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_RIGHT))
            MoveChoice(1);

        if (canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            // The sign-in is tested first, so a signed-out player gets the explanation even on a
            // disabled row.
            if (!IsLogin())
                Push(MakeInductionDialog());
            else if (IsEnabledMenu(select_))
                Decide();
        }
        else if (IsPushSoftLabel(BackLabel, Canvas.KEY_B_BACK))
        {
            return Pop();
        }
        return true;
    }

    void MoveChoice(int step)
    {
        // Rows 0 to 2 share the leaderboard choice and the rest share the achievement choice, so
        // an id picked on one row holds for its whole group.
        if (select_ <= MENU_SEND_SCORE)
            selectLDB_ = Wrap(selectLDB_, leaderboards_.Length);
        else
            selectACV_ = Wrap(selectACV_, achievements_.Length);

        // With 3 entries, value 0 and step −1 give (0 − 1 + 3) % 3 = 2. Math.Max counts an empty
        // array as one entry, which avoids a division by zero and gives 0.
        int Wrap(int value, int count) => (value + step + Math.Max(count, 1)) % Math.Max(count, 1);
    }

    void Decide()
    {
        switch (select_)
        {
            case MENU_SHOW_SCORES:
                Leaderboard.Show();
                break;
            case MENU_LOAD_SCORE:
                // The load has to be started before the thread, since Run takes any code but
                // RESULT_CONNECTING, even at its first poll, as the outcome.
                Leaderboard.StartRankingLoad();
                SetState(STATE_LEADERBOARD_RECV);
                new JThread(this).Start();
                break;
            case MENU_SEND_SCORE:
                // The remainder is taken before Math.Abs, which would throw on int.MinValue. It
                // lies between −99 and 99, so the score is 0 to 99: a draw of −250 gives −50 and
                // then 50.
                int score = Math.Abs(new JRandom(JSystem.CurrentTimeMillis()).NextInt() % 100);
                Leaderboard.Send(selectLDB_, score);
                Log.Info($"{GetMenuStringID(MENU_SEND_SCORE)}へ\n{score}点 を送信しました。");
                break;
            case MENU_SHOW_ACHIEVEMENTS:
                Achievement.Show();
                break;
            case MENU_LOG_ACHIEVEMENTS:
                Achievement.LoadAll();
                break;
            case MENU_UNLOCK_ACHIEVEMENT:
                Achievement.Unlock(selectACV_, 100, true);
                break;
            case MENU_RESET_ACHIEVEMENT:
                Achievement.ResetAll();
                break;
        }
    }

    /// <summary>Waits for the player's place and shows it.</summary>
    public void Run()
    {
        int code;
        while ((code = Leaderboard.IsEndRankingLoad()) == Leaderboard.RESULT_CONNECTING)
        {
            Log.Info($"SocialForm.Run({code})");
            JThread.Sleep(PollTime);
        }
        Log.Info($"SocialForm.Run({code})");
        // The named errors are matched first; another positive code takes its text from
        // GetResultRankingLoad, and what is left is shown with its number.
        string message = code switch
        {
            Leaderboard.RESULT_ERROR_CLOSE => LT("このランキングは現在開催していません。"),
            Leaderboard.RESULT_ERROR_NODATA => LT("このランキングにはまだ登録していません。"),
            Leaderboard.RESULT_ERROR_OS => LT("この機能をご利用になるには[iOS 14～]が必要です。"),
            > 0 => Leaderboard.GetResultRankingLoad(),
            _ => $"{LT("順位を取得できませんでした。")}\n\n({code})",
        };
        Log.Info("SocialForm.Run(Push)");
        var dialog = MakeDialog(message);
        dialog.SetDrawBG(false);
        Push(dialog);
        // Set last, when the dialog is complete and pushed, because from then on Update looks at
        // its result_.
        dialogForm_ = dialog;
    }

    /// <summary>A button's picture around its middle, larger and lighter while it is chosen.</summary>
    public static void DrawButtonImage(Graphics g, Image image, float x, float y, float w, float h, bool focus)
    {
        float scale = focus ? 1.1f : 1;
        if (focus)
            g.PushBlendMode(Graphics.BLEND_COLOR, 255, 255, 255, 128);
        g.DrawScaledImage(image, x - w * scale / 2, y - h * scale / 2, w * scale, h * scale, 0, 0, image.Width, image.Height);
        if (focus)
            g.PopBlendMode();
    }

    public override bool ProcessBackKey() => state_ != STATE_MAINSELECT || Pop();

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        g.PushOrigin(0, 0, false);
        var (width, height) = GetScreenSize();
        if (state_ == STATE_LEADERBOARD_RECV)
        {
            Dim(g, 64);
            Veltalib.DrawConnectingAnim(g, width / 2, height / 2 + 12, false);
        }
        else if (state_ == STATE_MAINSELECT)
        {
            int x = width / 2 - Width / 2, y = height / 2 - (RowHeight * MENU_MAX + TitleHeight) / 2;
            DrawWindow(g, x, y, Width, RowHeight * MENU_MAX + TitleHeight);
            TextLayout.Draw(g, $"{LT(TITLE_SOCIAL_MENU)}({LT(IsLogin() ? "ログイン済み" : "未ログイン")})", x + 3, y + 4, 146, 13, titleColor_, 6, Centre, false);
            for (int i = 0; i < MENU_MAX; i++)
                DrawMenu(g, i, x, y + TitleHeight + RowHeight * i);
        }
        else
        {
            DrawList(g, width / 2, height);
        }
        g.PopOrigin();
    }

    void DrawMenu(Graphics g, int i, int x, int y)
    {
        bool isEnabled = IsEnabledMenu(i);
        if (!isEnabled)
            g.PushBlendMode(Graphics.BLEND_COLOR, 128, 128, 128, 255);
        DrawStrip(g, x + 16, y + 6, 118, i == select_);
        if (!isEnabled)
            g.PopBlendMode();
        string? key = GetMenuStringID(i);
        TextLayout.Draw(g, key == null ? LT(menus_[i]) : $"<si=8>{LT(menus_[i])}<br>({key})</si>", x + 20, y + 4, 110, 20, i == select_ ? selectedColor_ : textColor_, 0, Centre, false);
        // The row's index is packed into the touch value. Disabled rows get an area too, since
        // Update decides whether a row acts.
        AddTouch(ID_DLGCMD, x, y, 150, RowHeight, VALUE_SELECT | i, null);
        if (key == null)
            return;
        DrawArrow(g, LeftGlyph, x, y, Canvas.KEYID_LEFT);
        DrawArrow(g, RightGlyph, x + 150, y, Canvas.KEYID_RIGHT);
    }

    static void DrawArrow(Graphics g, int glyph, int x, int y, int key)
    {
        const int half = 7;
        g.PushMatrix(Matrix.ScaleTemporary(0.3f, 0.3f, 0, 0));
        Veltalib.DrawButtons(g, x - half, y + RowHeight / 2 - half, glyph, 0, false, true);
        g.PopMatrix();
        AddTouch(ID_ARROW, x - RowHeight / 2, y, RowHeight, RowHeight, VALUE_KEY | key, null);
    }

    void DrawList(Graphics g, int cx, int height)
    {
        const int listWidth = 224, rowHeight = 32, listEnd = 1248;
        int windowHeight = Math.Min(height, 320), x = cx - 120, y = (height - windowHeight) / 2;
        DrawWindow(g, x, y, 240, windowHeight);
        g.DrawString(LT(menus_[state_ % 3]), cx, y + 5, Graphics.ANCHOR_CENTER, titleColor_);
        g.FillRect(x + 8, y + TitleHeight, listWidth, windowHeight - 40, titleColor_);
        g.ClipRect(x + 8, y + TitleHeight, listWidth, windowHeight - 40, true);
        // Draws 1248 / 32 = 39 outlines whatever the window's height; the clip set above cuts them
        // off at the list area, which is at most 320 − 40 = 280 high.
        for (int row = 0; row < listEnd; row += rowHeight)
            g.DrawRect(x + 8, y + TitleHeight + row, listWidth, rowHeight, textColor_);
        g.PopClip();
    }
}
