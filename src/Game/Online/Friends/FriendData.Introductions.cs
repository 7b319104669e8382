namespace Town;

// Mails that the player writes to friends outside of the game.
public abstract partial class FriendData
{
    /// <summary>Tells somebody about the player's application.</summary>
    public static string INTRODUCTION_APPLY_SUBJECT => INTRODUCTION_SUBJECT;

    public static string INTRODUCTION_APPLY_TEXT => Mail("ミルハナポリスで\nフレンド申請したよ!\n承認してね。");

    /// <summary>Invites somebody to the game; &lt;0&gt; is the player's friend id.</summary>
    public static string INTRODUCTION_SUBJECT => Mail("フレンド申請 ミルハナポリス");

    /// <inheritdoc cref="INTRODUCTION_SUBJECT"/>
    public static string INTRODUCTION_TEXT => Config.HOST_APP_PORTAL.Length == 0
        ? Mail("ミルハナポリスをインストールして\nフレンドで\nID：「<0>」\nを探してね。")
        : Mail("ミルハナポリスをインストールして\nフレンドで\nID：「<0>」\nを探してね。\n#テサバン\n\nDLはこっちだよ\n") + $"{Config.HOST_APP_PORTAL}?gid={Config.PID}&lh=ja&r=friend";

    /// <summary>Opens the mail program. False when there is none.</summary>
    public static bool ActionSendMail(string subject, string text) => GameHost.Current.Machine.WriteMail(subject, text);

    static string Mail(string text) => VeltaText.LT(text).Replace("<br>", "\n", StringComparison.Ordinal);
}
