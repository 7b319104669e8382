using System.Globalization;

namespace Town;

/// <summary>
/// The way to the support: sends the saves with a report, or fetches saves that were repaired, by a code. After a failure of the game it shows
/// the error, too.
/// </summary>
public sealed partial class SpForm : ChoiceForm
{
    public const int STATE_MAIN = 0;
    public const int STATE_SEND = 1;
    public const int STATE_RECV = 2;
    public const int STATE_SEND_LIGHT = 3;
    public const int STATE_RECV_BACKUP = 4;

    const int SendAll = -1, ShowError = -3, EnterCode = -4, EnterBackupCode = -6;
    const int NoSize = -1;
    const int WindowWidth = 220, FrameHeight = 48, RowHeight = 19, MiddleX = 120;

    static readonly int marker_ = Graphics.GetColorOfRGB(200, 200, 255), ink_ = Graphics.GetColorOfRGB(30, 30, 30);
    static readonly int line_ = Graphics.GetColorOfRGB(206, 187, 153), hint_ = Graphics.GetColorOfRGB(60, 100, 200);

    readonly record struct Command(int Id, string Label, long Size);

    readonly List<Command> commands_ = [];

    /// <summary>What went wrong in the game; null when the player came here alone.</summary>
    readonly string? text_;

    /// <summary>The game had failed: nothing personal goes out with the report.</summary>
    bool crashReport_;

    int state_;
    int frame_;

    public SpForm() : base(AppData.FORMID_RANK) { }

    public SpForm(Exception error) : this() => text_ = SupportTransfer.Describe(error);

    /// <summary>Where the support's server is within reach.</summary>
    public static bool IsOffered => !VeltaBase.OfflineMode && Config.HOST_SUPPORT.Length > 0;

    internal int State => state_;

    /// <summary>In place of all other screens.</summary>
    public static void Show(Exception error)
    {
        var forms = FormManager.GetInstance();
        forms.RemoveAllForms();
        forms.Push(new SpForm(error) { crashReport_ = true });
    }

    /// <summary>Sends the report at once and closes.</summary>
    public void SetInfoSendMode() => (crashReport_, state_) = (true, STATE_SEND_LIGHT);

    public override bool Init()
    {
        base.Init();
        commands_.Clear();
        if (state_ == STATE_SEND_LIGHT)
        {
            Begin(STATE_SEND_LIGHT);
            return true;
        }
        ChangeState(STATE_MAIN);
        commands_.Add(new(SendAll, LT("全てのﾃﾞｰﾀを送信"), SumUpRecords()));
        if (text_ != null)
            commands_.Add(new(ShowError, LT("エラー内容を表示する"), NoSize));
        // A town that is open would be saved over the one that comes.
        if (IsTownOpen())
            return true;
        if (!crashReport_)
            commands_.Add(new(EnterCode, VeltaText.LT("お問合せコードを入力"), NoSize));
        commands_.Add(new(EnterBackupCode, LT("管理コードを入力"), NoSize));
        return true;
    }

    bool IsTownOpen() => formMan_.EnumerateForms().Any(static form => form is TownView);

    static long SumUpRecords()
    {
        try
        {
            using var store = RecordStore.OpenRecordStore(AppData.RS_SYSTEM);
            return Enumerable.Range(0, store.GetNumRecords()).Sum(record => (long)store.GetRecordSize(record));
        }
        catch (Exception e)
        {
            Log.Info("unknown size", e);
            return 0;
        }
    }

    void ChangeState(int state)
    {
        state_ = state;
        SetSoftLabel(AppData.SOFT_NONE, state == STATE_MAIN ? AppData.SOFT_MODORU : AppData.SOFT_NONE, -1, -1);
    }

    public override bool Update()
    {
        base.Update();
        frame_ = (frame_ + 1) % int.MaxValue;
        if (dialog_ is { } question)
        {
            dialog_ = null;
            Answer(question.result_ == SubForm.ButtonResultYes);
        }
        else if (state_ != STATE_MAIN)
        {
            UpdateTransfer();
        }
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_UP))
        {
            select_ = (select_ + commands_.Count - 1) % commands_.Count;
        }
        else if (canvas_.CheckKeyRepeat(Canvas.KEY_DOWN))
        {
            select_ = (select_ + 1) % commands_.Count;
        }
        else if (canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
        {
            Choose(commands_[select_].Id);
        }
        else if (apdat_.IsPushSoftLabel(AppData.SOFT_MODORU))
        {
            Pop();
        }
        return true;
    }

    void Choose(int command)
    {
        switch (command)
        {
            case SendAll:
                ShowDialog(LT("全てのデータを送信します"), SubForm.ButtonHaiIIe);
                break;
            case ShowError:
                canvas_.ImeOnBlock(text_!, 0, 1);
                break;
            case EnterCode when Config.DEBUG && AskForDeveloperFile():
                Receive(STATE_RECV, "");
                break;
            case EnterCode:
                AskCode(STATE_RECV);
                break;
            case EnterBackupCode:
                AskCode(STATE_RECV_BACKUP);
                break;
        }
    }

    static void Tell(string title, string text)
    {
        var dialog = new Dialog(Dialog.DIALOG_INFO, LT(title));
        dialog.SetText(text);
        dialog.Show();
    }

    public override void Draw(Graphics g)
    {
        const int Square = 240;

        base.Draw(g);
        if (!apdat_.IsTopForm(this))
            return;
        g.PushOrigin((view_.GetGameWidth() - Square) / 2, (view_.GetGameHeight() - Square) / 2, false);
        try
        {
            int rows = Math.Max(commands_.Count, 3);
            int[] places = DrawWindow(g, WindowWidth, FrameHeight + RowHeight * rows, LT("お問合せﾃﾞｰﾀの送信"), 6, 6, 21, 80, WNDFLAG_BOX, 0, -1);
            if (state_ == STATE_MAIN)
                DrawCommands(g, places);
            else
                DrawProgress(g, (places[WNDRET_BOX_TOP] + places[WNDRET_BOX_BOTTOM] - 12) / 2);
        }
        finally
        {
            g.PopOrigin();
        }
    }

    void DrawCommands(Graphics g, int[] places)
    {
        int left = places[WNDRET_BOX_LEFT], right = places[WNDRET_BOX_RIGHT], y = places[WNDRET_BOX_TOP] + 6;
        for (int i = 0; i < commands_.Count; i++, y += RowHeight)
        {
            if (i == select_)
                g.FillRect(left + 4, y - 2, right - left - 8, 16, marker_);
            GameView.AddTouch(g, GameView.ID_DLGSEL, left + 4, y - 2, right - left - 8, 16, GameView.VALUE_SELECT | i, TouchOption.Create().Margin(0, 0, 10, 10));
            g.DrawString(commands_[i].Label, left + 10, y, Graphics.ANCHOR_LEFT, ink_);
            if (commands_[i].Size != NoSize)
                g.DrawString(string.Create(CultureInfo.InvariantCulture, $"{(commands_[i].Size + 1023) / 1024}k"), right - 10, y, Graphics.ANCHOR_RIGHT, ink_);
            if (i < commands_.Count - 1)
                g.FillRect(left + 2, y + 15, right - left - 5, 1, line_);
        }
        g.DrawString(LT("送る内容を選んでください"), MiddleX, places[WNDRET_BOX_BOTTOM] + 4, Graphics.ANCHOR_CENTER, hint_);
    }

    void DrawProgress(Graphics g, int y)
    {
        string text = state_ is STATE_RECV or STATE_RECV_BACKUP ? LT("データの受信中") : VeltaText.LT("データの送信中");
        int half = g.StringWidth(text) / 2;
        g.DrawString(text + new string('.', frame_ / 4 % 4), 105 - half, y, Graphics.ANCHOR_LEFT, ink_);
        g.DrawString(string.Create(CultureInfo.InvariantCulture, $"{transfer_?.Progress.Value ?? 0}%"), 105 + half + 19, y, Graphics.ANCHOR_LEFT, ink_);
    }

    public override string ToString() => "SpForm:" + state_;
}
