namespace VeltaLibrary;

/// <summary>One key of the host that went down or up.</summary>
public sealed class KeyEvent(int action, HostKey keyCode)
{
    public const int ACTION_DOWN = 0;
    public const int ACTION_UP = 1;
    public const int KEYCODE_BACK = (int)HostKey.Escape;
    public const int KEYCODE_HOME = (int)HostKey.Home;
    public const int KEYCODE_FOCUS = 311;

    public int GetAction() => action;
    public HostKey GetKeyCode() => keyCode;
    public int GetRepeatCount() => 0;
}
