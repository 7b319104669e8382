namespace VeltaLibrary;

/// <summary>The device denies a permission that the game needs.</summary>
public class NotPermitException : VeltaException
{
    readonly PermissionType type_;
    readonly string? permissionText_;

    public NotPermitException(PermissionType type, string? message, string? displayMessage, Exception? exception)
        : base(message, displayMessage, exception)
    {
        type_ = type;
    }

    public NotPermitException(PermissionType type, string? message, Exception? exception)
        : base(message, string.Empty, exception)
    {
        type_ = type;
        string text = type == PermissionType.Storage
            ? "デバイスに設定済みのメインアカウントに切り替えてゲームを再起動してください。"
            : "アプリの設定画面から「アプリの権限」をすべてオンにして再起動して下さい。";
        permissionText_ = $"{Language.LT(text, (string?)null)}<br>{message}";
    }

    public enum PermissionType
    {
        /// <summary>Access to the device's storage.</summary>
        Storage = 0,
    }

    public PermissionType Type => type_;

    public override string? DisplayMessage => permissionText_ ?? base.DisplayMessage;

    /// <summary>The platform's own failure, when there is one: that is what a log must show.</summary>
    public override string ToString() => InnerException?.ToString() ?? base.ToString();
}
