namespace VeltaLibrary;

public abstract partial class IApplication
{
    const string ConfirmTitle = "確認";

    /// <summary>Hears whether a permission was granted.</summary>
    /// <returns>For a refusal: true when the library shall explain it.</returns>
    public delegate bool OnRequestPermissionResult(bool permited);

    sealed record RequestPermissionRecord(string? name_, bool reboot_, OnRequestPermissionResult? method_);

    // Workers ask and the UI thread answers: one lock for the list.
    readonly Lock permissionLock_ = new();
    readonly List<RequestPermissionRecord> requestPermissionTable_ = [];
    string lastPermitPermissionName_ = "";
    string lastNotPermitPermissionName_ = "";

    public enum Permissions
    {
        WRITE_EXTERNAL_STORAGE = 0,
    }

    public static string GetPermissionName(Permissions permission) =>
        permission == Permissions.WRITE_EXTERNAL_STORAGE ? "android.permission.WRITE_EXTERNAL_STORAGE" : "";

    public string GetLastPermitPermissionName() => lastPermitPermissionName_;
    public string GetLastNotPermitPermissionName() => lastNotPermitPermissionName_;

    public void RequestPermission(Permissions permission, string? message, bool reboot, OnRequestPermissionResult? method) =>
        RequestPermission(GetPermissionName(permission), message, reboot, method);

    /// <summary>Asks for a permission and tells the answer, now or when the player has given it.</summary>
    public void RequestPermission(string? permissionName, string? message, bool reboot, OnRequestPermissionResult? method)
    {
        if (VeltaPlugin.HasPermission(permissionName))
        {
            if (method != null)
                RunOnUiThread(() => method(true), true);
            return;
        }
        if (!string.IsNullOrEmpty(permissionName) && CountRequest(permissionName) > 1 && VeltaPlugin.CheckPermissionConfirmAfter(permissionName))
        {
            // The platform asks no more: only its settings can help.
            if (method != null)
                RunOnUiThread(() =>
                {
                    if (method(false))
                        ShowPermissionError(permissionName, message);
                }, true);
            return;
        }
        if (message != null)
            ShowInformation(ConfirmTitle, message);
        lock (permissionLock_)
            requestPermissionTable_.Add(new(permissionName, reboot, method));
        VeltaPlugin.RequestPermission2(permissionName);
    }

    /// <summary>How often the permission was asked for, this time included, over all runs.</summary>
    static int CountRequest(string permissionName)
    {
        string key = "REQUEST_" + permissionName[(permissionName.LastIndexOf('.') + 1)..];
        int count = PlayerPrefs.GetInt(key, 1);
        PlayerPrefs.SetInt(key, count + 1);
        return count;
    }

    public void OnPermit(string permissionName)
    {
        lastPermitPermissionName_ = permissionName;
        if (TakeRequest(permissionName) is not { } request)
            return;
        request.method_?.Invoke(true);
        if (!request.reboot_)
            return;
        var dialog = new Dialog(Dialog.DIALOG_INFO, ConfirmTitle);
        dialog.SetText("アプリを再起動してください。");
        dialog.Show(_ => EndForms());
    }

    public void OnNotPermit(string permissionName)
    {
        lastNotPermitPermissionName_ = permissionName;
        if (TakeRequest(permissionName)?.method_?.Invoke(false) == true)
            ShowPermissionError(permissionName, null);
    }

    public static void ShowPermissionError(string? permissionName, string? message)
    {
        if (message == null)
        {
            ShowInformation("ｴﾗｰ", "アプリ情報>権限から権限を許可して頂く必要があります。");
            return;
        }
        ShowInformation(ConfirmTitle, message);
        VeltaPlugin.ShowDetailsSettings();
    }

    RequestPermissionRecord? TakeRequest(string permissionName)
    {
        lock (permissionLock_)
        {
            int index = requestPermissionTable_.FindIndex(r => r.name_ == permissionName);
            if (index < 0)
                return null;
            var request = requestPermissionTable_[index];
            requestPermissionTable_.RemoveAt(index);
            return request;
        }
    }

    void EndForms()
    {
        var forms = GetFormManager();
        forms?.RemoveAllForms();
        if (forms == null || forms.GetFormsNum() == 0)
            Terminate();
    }

    static void ShowInformation(string title, string message)
    {
        var dialog = new Dialog(Dialog.DIALOG_INFO, title);
        dialog.SetText(message);
        dialog.ShowSelection();
    }
}
