namespace Town;

// Translations by players: fetched from their address, or begun with a file that holds every text.
public sealed partial class LanguageForm
{
    const int LongestAddress = 200;
    const string OriginalFile = "orgFile", CopyFile = "copyFile";

    /// <summary>What was typed last in this run.</summary>
    static string? langDownloadUrl_;

    static string? GetPackAddress() => langDownloadUrl_ ??= Language.GetCustomLanguagePackLocation();

    void AskPackAddress()
    {
        var panel = new InputPanel(LT("言語パックのアドレスを入力してください"), GetPackAddress() ?? "https://", LongestAddress, TextBox.ALPHA, LT("アドレス"));
        panel.SetProhibition(null);
        panel.Show(canvas_, address =>
        {
            if (!string.IsNullOrEmpty(address))
                FetchPack(address);
        });
    }

    void FetchPack(string address)
    {
        langDownloadUrl_ = address;
        byte[] pack = [];
        formMan_.Push(new HttpForm((_, _) => pack = Http.Connect(address, null, false), (_, result) =>
        {
            if (result.Succeed)
            {
                Change(address, pack);
                return;
            }
            formMan_.Push(new LanguageForm(ModeFailed));
            ShowDialog(result.Error ?? "", LT("了解"));
        })
        { ProcessError = false });
    }

    /// <summary>Makes the file that a translator begins with, and opens the page from which it can be had.</summary>
    void SendTemplate(bool japanese) => formMan_.Push(new HttpForm((_, result) =>
    {
        Language.MakeLangPackTemplate(japanese, AppData.APPLI_VERSION, out string file, out string original, out string? copy, separate: true);
        string name = Path.GetFileNameWithoutExtension(file);
        result.Add(OriginalFile, copy == null ? file : name + "(org).csv");
        Send((string)result.Get(OriginalFile)!, original);
        if (copy == null)
            return;
        result.Add(CopyFile, name + "(cpy).csv");
        Send((string)result.Get(CopyFile)!, copy);
    }, static (_, result) => VeltaBase.ConnectLangPackWeb((string)result.Get(OriginalFile)!, (string?)result.Get(CopyFile))));

    static void Send(string file, string text)
    {
        int hash = (int)CRC64.GetValue(System.Text.Encoding.UTF8.GetBytes(text));
        if (VeltaBase.ConnectLangPackCheck(file, AppData.APPLI_VERSION, hash))
            VeltaBase.ConnectLangPackSet(file, AppData.APPLI_VERSION, hash, text);
    }
}
