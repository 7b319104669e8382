namespace Town;

// What the title shows of a move: the button that begins one, then the code, until the new device has the saves.
public partial class Migration
{
    const int ButtonValue = 20180622;
    const int PollMillis = 10_000;

    /// <summary>From the panel's upper edge to the bottom of a low window: the title's own lines stand there.</summary>
    const int AboveLines = 118;

    const string Waiting = "移行先の端末を起動して、\nﾃﾞｰﾀｺｰﾄﾞを入力してください。\n\nﾃﾞｰﾀｺｰﾄﾞ『<co=255,255,0><0></co>』";
    const string Done = "データの移行が完了しました。\nこちらのアプリは削除して下さい。\nﾃﾞｰﾀｺｰﾄﾞ『<0>』";

    static readonly int panel_ = Graphics.GetColorOfRGB(0, 60, 120);

    long migrationCheckTime_;

    /// <summary>Calls the saves back; too late once the new device has them.</summary>
    public void Cancel()
    {
        int state = State;
        FormManager.GetInstance().Push(new HttpForm(
            (_, _) => state = VeltaBase.OfflineMode ? throw new VeltaException(Language.LT("通信に失敗しました")) : VeltaBase.ConnectMigrationCancel(Code),
            (_, _) => SetState(state)));
    }

    /// <summary>Asks every ten seconds whether the new device has the saves. Without an answer the next question follows.</summary>
    public void Poll()
    {
        long now = JSystem.CurrentTimeMillis();
        if (migrationCheckTime_ == 0)
            migrationCheckTime_ = now;
        if (VeltaBase.OfflineMode || Math.Abs(now - migrationCheckTime_) <= PollMillis)
            return;
        migrationCheckTime_ = now;
        string code = Code;
        new JThread(() =>
        {
            try
            {
                int state = VeltaBase.ConnectMigrationState(code);
                IApplication.GetCurrentApp().RunOnUiThread(() =>
                {
                    if (code == Code && IsWaiting)
                        SetState(state);
                }, true);
            }
            catch (Exception e) when (e is not JThreadAbortException)
            {
                Log.Info("the move's state is unknown: " + e.Message);
            }
        }).Start();
    }

    public void Draw(Graphics g)
    {
        if (!IsMigrationStarted())
            return;
        var view = GameView.GetInstance();
        int middle = view.GetGameWidth() / 2, top = Math.Min((view.GetGameHeight() + 80) / 2, view.GetGameHeight() - AboveLines);
        g.FillRoundRect(middle - 105, top, 210, 80, 3, Graphics.WHITE);
        g.FillRoundRect(middle - 103, top + 2, 206, 76, 2, panel_);
        TextLayout.Draw(g, StringUtil.Replace(Language.LT(IsWaiting ? Waiting : Done), Code) ?? "", middle - 100, top + 5, 200, 70, AppData.ColorWhite, 6,
            Graphics.ANCHOR_CENTER | Graphics.ANCHOR_MIDDLE, false);
    }

    /// <summary>Its middle stands at the point. Without a server there is none.</summary>
    public static void DrawButton(Graphics g, int x, int y)
    {
        if (VeltaBase.OfflineMode || Veltalib.ButtonMigration is not { } seb)
            return;
        var (width, height) = Veltalib.DrawHalved(g, seb, x, y, GameView.GetInstance().CheckTouch(GameView.ID_DLGSEL, ButtonValue));
        GameView.AddTouch(g, GameView.ID_DLGSEL, x - width / 2, y - height / 2, width, height, ButtonValue);
    }

    /// <returns>False when the touch was for the button.</returns>
    public static bool OnTouchEvent(TouchEvent e)
    {
        if (e.component is not { id: GameView.ID_DLGSEL, value: ButtonValue })
            return true;
        if (e.type == TouchEvent.TYPE_UP)
            FormManager.GetInstance().Push(new MigrationForm());
        return false;
    }
}
