namespace VeltaLibrary;

public static partial class VeltaPlugin
{
    const string SharingTitle = "メッセージ";
    const string SharingText = "写真を保存し、紹介文をコピーしました。\n写真のフォルダを開きますか";
    const string CopiedText = "コピーしました";

    /// <summary>Offers text and picture to other programs. On systems without that, the text is put on the clipboard and the picture stays in its folder.</summary>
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
