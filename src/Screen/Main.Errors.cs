using System.Text;

namespace Town;

// A failure that reached the frame: the player is told, and the system save keeps the report. Out of a town the way leads to the title, where the
// last save waits; elsewhere the screens close.
public partial class Main
{
    void HandleError(FormManager forms, Exception error)
    {
        var town = forms.EnumerateForms().OfType<GameForm>().FirstOrDefault();
        bool isDiskFull = town == null && Storage.IsDiskFull(error);
        GameHost.Current.Machine.WriteLog(isDiskFull ? error.GetBaseException().Message : error.ToString());
        if (isDiskFull)
        {
            Tell(VeltaText.LT("確認"), VeltaText.LT("ディスクがいっぱいです。<br>空きを作って、もう一度始めてください。"));
        }
        else if (town == null && Storage.IsDenied(error))
        {
            Tell(VeltaText.LT("確認"), VeltaText.LT("起動できません。<br>権限：ストレージを許可して起動し直してください。\n※ゲームの保存に必要となります。"));
        }
        else
        {
            // Money that was spent since the last save must not be written without what it has bought.
            if (town != null)
                AppData.GetInstance().ForgetUnsaved();
            KeepReport(forms, error);
            bool isWanted = AskForReport(error);
            if (town != null && !IsTermination())
            {
                town.GiveUpTown(null);
                if (isWanted)
                    forms.Push(MakeReport(error));
                return;
            }
            if (isWanted)
            {
                SpForm.Show(error);
                return;
            }
        }
        forms.RemoveAllForms();
        if (forms.GetFormsNum() == 0)
            Terminate();
    }

    /// <summary>Tells of the failure. With a support to send it to, the player may agree to that.</summary>
    static bool AskForReport(Exception error)
    {
        if (!SpForm.IsOffered || !VeltaBase.GetInstance().IsStart() || JLocale.GetDefault().GetCountry() == "CN")
        {
            Tell(VeltaText.LT("ｴﾗｰ"), VeltaText.LT("エラーが発生しました。") + (Config.DEBUG ? "\n" + error : ""));
            return false;
        }
        var question = new Dialog(Dialog.DIALOG_YESNO, VeltaText.LT("ｴﾗｰ"));
        question.SetText(VeltaText.LT("エラーが発生しました\n問題解決の為にエラー情報を送信して頂けませんか？\n（※個人情報は送信されません）"));
        return question.ShowSelection() == Dialog.BUTTON_YES;
    }

    static SpForm MakeReport(Exception error)
    {
        var report = new SpForm(error);
        report.SetInfoSendMode();
        return report;
    }

    static void Tell(string title, string text)
    {
        var dialog = new Dialog(Dialog.DIALOG_INFO, title);
        dialog.SetText(text);
        dialog.Show();
    }

    /// <summary>The error with the forms that were open. Nothing is sent without a yes.</summary>
    internal static void KeepReport(FormManager forms, Exception error)
    {
        var data = AppData.GetInstance();
        if (data.sysSave_ == null)
            return;
        var report = new StringBuilder().Append(error).Append(':');
        foreach (var form in forms.EnumerateForms())
            report.Append(form).Append('\n');
        data.AddErrorLog(report.ToString());
    }
}
