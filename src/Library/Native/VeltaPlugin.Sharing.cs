namespace VeltaLibrary;

public static partial class VeltaPlugin
{
    const string SharingTitle = "メッセージ";
    const string SharingText = "写真を保存し、紹介文をコピーしました。\n写真のフォルダを開きますか";
    const string CopiedText = "コピーしました";

    /// <summary>Where other programs can't be offered, the text waits on the clipboard and the picture in its folder.</summary>
    public static void ShowShareChooser(string text, string url, string? imagePath)
    {
        GameHost.Current.Input.Clipboard = text + url;
        if (Path.GetDirectoryName(imagePath) is not { Length: > 0 } folder)
        {
            ShowToast(Language.LT(CopiedText), 0);
            return;
        }
        var question = new Dialog(Dialog.DIALOG_YESNO, Language.LT(SharingTitle));
        question.SetText(Language.LT(SharingText));
        if (question.Show() == Dialog.BUTTON_YES)
            GameHost.Current.Machine.ShowFolder(folder);
    }
}
