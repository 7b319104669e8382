using System.Text;

namespace Town;

// Packages on the way, and what becomes of those that arrive.
public sealed partial class SpForm
{
    const int PieceSize = 5_120_000;
    const int LongestCode = 12;
    const string DeveloperFile = "save";
    const string Retry = "エラーが発生しました\nリトライしますか？";

    string recvDataId_ = "";
    byte[] recv_ = [];

    /// <summary>Stays after a failure: the next try goes on with it.</summary>
    SupportTransfer? transfer_;

    bool succeed_;

    /// <summary>Set to null last by the worker: the rest may be read then.</summary>
    volatile JThread? th_;

    static string Version => VeltaBase.MakeQuery("ver", AppData.APPLI_VERSION);

    void AskCode(int state) => new InputPanel(
        VeltaText.LT("サポート専用\nお問合せｺｰﾄﾞを入力して下さい").Replace("<br>", "\n", StringComparison.Ordinal), recvDataId_, LongestCode, TextBox.NUMBER, VeltaText.LT("お問合せｺｰﾄﾞ"))
        .Show(canvas_, code =>
        {
            if (!string.IsNullOrEmpty(code))
                Receive(state, code);
        });

    /// <param name="code">Empty for the file that developers leave for each other.</param>
    void Receive(int state, string code)
    {
        recvDataId_ = code;
        Begin(state);
    }

    static bool AskForDeveloperFile()
    {
        var dialog = new Dialog(Dialog.DIALOG_YESNOCANCEL, "※デバッグ※");
        dialog.SetText("'save.bin'をダウンロードしますか？");
        return dialog.ShowSelection() == Dialog.BUTTON_YES;
    }

    void Begin(int state)
    {
        transfer_ = null;
        ChangeState(state);
        Run(state);
    }

    /// <summary>Does one transfer on a worker, or what is left of it.</summary>
    void Run(int state)
    {
        var thread = new JThread(() =>
        {
            try
            {
                if (state is STATE_SEND or STATE_SEND_LIGHT)
                    Upload(isReport: state == STATE_SEND_LIGHT);
                else
                    recv_ = (transfer_ ??= new(PieceSize)).Receive(state == STATE_RECV ? AddressOf("load") : BackupAddress);
                succeed_ = true;
            }
            catch (Exception e) when (e is not JThreadAbortException)
            {
                Log.Info("support: " + e.Message);
                succeed_ = false;
            }
            finally
            {
                th_ = null;
            }
        });
        th_ = thread;
        thread.Start();
    }

    void Upload(bool isReport)
    {
        string package = VeltaPlugin.GetPackageName(), folder = !crashReport_ ? "" : (isReport ? "info_crash_" : "crash_") + package;
        if (transfer_ == null)
        {
            transfer_ = new SupportTransfer(PieceSize).Add("info", Encoding.UTF8.GetBytes(SupportPackage.Describe(isReport ? "save1" : "system", isPersonal: !crashReport_)));
            if (!isReport)
                transfer_.Add("save", SupportPackage.Pack());
        }
        transfer_.Send(Config.URL_SP + Version + VeltaBase.MakeQuery("folder", folder), VeltaBase.MakeQuery("date", $"({Lib.FormatDateString(apdat_.GetTimeMillis(), "yyyy.MM.dd_HH.mm.ss")})")
            + VeltaBase.MakeQuery("uid", crashReport_ ? "" : VeltaBase.GetInstance().GetUserId()) + VeltaBase.MakeQuery("country", JLocale.GetDefault().GetCountry()));
    }

    string AddressOf(string command) => Config.URL_SP + Version + VeltaBase.MakeQuery(command, (recvDataId_.Length == 0 ? DeveloperFile : recvDataId_) + ".bin");

    string BackupAddress => $"{Config.HOST_SUPPORT}{Config.SUPPORT_FOLDER}/gm{Config.PID}/backup_test.php?ver={AppData.APPLI_VERSION}" + VeltaBase.MakeQuery("load", recvDataId_ + ".dat");

    /// <summary>The player has answered whether to send, or whether to try again.</summary>
    void Answer(bool isYes)
    {
        if (state_ == STATE_MAIN)
        {
            if (isYes)
                Begin(STATE_SEND);
        }
        else if (isYes)
        {
            Run(state_);
        }
        else
        {
            ChangeState(STATE_MAIN);
        }
    }

    void UpdateTransfer()
    {
        if (th_ != null)
            return;
        if (!succeed_)
            Fail();
        else if (state_ is STATE_SEND or STATE_SEND_LIGHT)
            EndSending();
        else
            Apply();
    }

    void Fail()
    {
        if (state_ == STATE_SEND_LIGHT)
        {
            // The error stays in the system save, for a later report.
            Pop();
        }
        else if (transfer_?.ErrorCode == SupportTransfer.NothingThere)
        {
            Refuse("該当するデータが存在しません。");
        }
        else
        {
            ShowDialog(LT(Retry), SubForm.ButtonHaiIIe);
        }
    }

    void Refuse(string reason)
    {
        Tell("失敗", LT(reason));
        ChangeState(STATE_MAIN);
    }

    void EndSending()
    {
        apdat_.SetSysSaveS(AppData.SYSSAVES_ERROR, "");
        apdat_.SetSysSaveS(AppData.SYSSAVES_SAVE_ERROR, "");
        try
        {
            apdat_.SaveSystem();
        }
        catch (Exception e)
        {
            Log.Info("the sent errors are kept", e);
        }
        if (state_ == STATE_SEND)
            Tell("完了", LT(crashReport_
                ? "送信ありがとうございました。\n調査完了まで時間がかかる場合がございます。\n\n※ストアで最新版をご確認ください。\n※アプリは削除しないでください。"
                : "送信を完了しました。\nご協力ありがとうございます。\nサポートへのご連絡も\nお願い致します。"));
        Pop();
    }

    /// <summary>The saves that came take the place of the player's own, once they have proved to be good.</summary>
    void Apply()
    {
        if (recv_.Length == 0)
        {
            Refuse("ファイルが見つかりません。");
            return;
        }
        ReceivedSaves saves;
        bool keepsIdentity = false;
        try
        {
            saves = state_ == STATE_RECV ? SupportPackage.Read(recv_) : ReceivedSaves.ReadPair(VeltaBase.Expand(recv_));
            if (state_ == STATE_RECV && saves.HasSystemSave && !Ask("システムデータも上書きしますか"))
            {
                if (!Ask("ﾌﾚﾝﾄﾞID以外を上書きしますか"))
                {
                    ChangeState(STATE_MAIN);
                    return;
                }
                keepsIdentity = true;
            }
            saves.Replace(apdat_, keepsIdentity);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("the support's data can't be used", e);
            Refuse("データを受け取れませんでした。<br>この端末のセーブデータはそのままです。");
            return;
        }
        if (state_ == STATE_RECV && recvDataId_.Length > 0)
            ForgetServersCopy(AddressOf("delete"));
        Tell("完了", LT("受信完了しました。<0>", saves.HasSystemSave ? LT("\nｱﾌﾟﾘを終了します") : ""));
        if (saves.HasSystemSave)
            formMan_.RemoveAllForms();
        else
            Pop();
    }

    static bool Ask(string question)
    {
        var dialog = new Dialog(Dialog.DIALOG_YESNO, LT("ﾒｯｾｰｼﾞ"));
        dialog.SetText(LT(question));
        return dialog.ShowSelection() == Dialog.BUTTON_YES;
    }

    /// <summary>In the background: whether it succeeds does not concern the player.</summary>
    static void ForgetServersCopy(string address) => new JThread(() =>
    {
        try
        {
            Http.Connect(address, null, true);
        }
        catch (Exception e) when (e is not JThreadAbortException)
        {
            Log.Info("the support keeps its copy: " + e.Message);
        }
    }).Start();
}
