namespace VeltaLibrary;

/// <summary>Doubts about the server. The saved player may be known to another server than the one of this build: players are told so, developers choose one.</summary>
public abstract partial class VeltaBase
{
    const string ChoiceTitle = "ﾒｯｾｰｼﾞ";

    /// <returns>False when the developer gives up; the application ends then.</returns>
    bool TellOtherServer(ref bool isDevelopment)
    {
        if (isDevelopment || Config.GUI_DIALOG)
        {
            Ask(Dialog.DIALOG_INFO, isDevelopment
                ? "開発サーバーのユーザーIDです。\n開発サーバーへ接続します。"
                : "本番サーバーのユーザーIDです。\n本番サーバーへ接続します。");
            return true;
        }
        while (true)
        {
            switch (Ask(Dialog.DIALOG_YESNOCANCEL, "本番サーバーのユーザーIDです。\n本番サーバーへ接続しますか？"))
            {
                case Dialog.BUTTON_YES when Ask(Dialog.DIALOG_YESNO, "本番サーバーへ接続します。") == Dialog.BUTTON_YES:
                    return true;
                case Dialog.BUTTON_NO when Ask(Dialog.DIALOG_YESNO, "開発サーバーへ接続します。") == Dialog.BUTTON_YES:
                    accountType_ = AccountDevelopment;
                    return isDevelopment = true;
                case Dialog.BUTTON_CANCEL:
                    return false;
            }
        }
    }

    /// <summary>For developers: some countries let nobody through to a bare number or to a shared host.</summary>
    void WarnOfHost()
    {
        string host = Uri.TryCreate(NormalHost(pubHost_ ?? ""), UriKind.Absolute, out var address) ? address.Host : "";
        if (host.Length > 0 && (host.All(static sign => char.IsAsciiDigit(sign) || sign == '.') || Config.SHARED_HOST.Length > 0 && host.EndsWith(Config.SHARED_HOST, StringComparison.Ordinal)))
            VeltaPlugin.ShowToast($"『{host}』は海外でブロックされる可能性があります。\n別の名前でドメインを登録しましょう。", 0);
    }

    static int Ask(int type, string text)
    {
        var dialog = new Dialog(type, ChoiceTitle);
        dialog.SetText(text);
        return dialog.ShowSelection();
    }
}
