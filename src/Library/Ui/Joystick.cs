using System.Globalization;

namespace VeltaLibrary;

/// <summary>Hints beside what a controller's buttons trigger: plain ones, ones that fade, and ones that are shown until they were seen once.</summary>
public static class Joystick
{
    public const string ONCEBUTTON_PREF_KEY = "@ONCE_BUTTONS2";

    /// <summary>Of the glyph's own size, in percent: what a scale of 100 means.</summary>
    const int UsualScale = 34;

    const int TriggerDistance = 12;

    /// <summary>Numbers of the canvas for the buttons that have hints.</summary>
    public enum Buttons
    {
        None = -1,
        A = Canvas.JOYSTICK_INDEX_A,
        B = Canvas.JOYSTICK_INDEX_B,
        X = Canvas.JOYSTICK_INDEX_X,
        Y = Canvas.JOYSTICK_INDEX_Y,
        L = Canvas.JOYSTICK_INDEX_L,
        R = Canvas.JOYSTICK_INDEX_R,
        ZL = Canvas.JOYSTICK_INDEX_ZL,
        ZR = Canvas.JOYSTICK_INDEX_ZR,
    }

    /// <summary>A hint that goes for good once the player has seen its screen.</summary>
    public sealed class OnceButton(Buttons button, string key, bool visible)
    {
        public readonly Buttons button_ = button;

        /// <summary>The class of the form that shows it, and a name within that form.</summary>
        public readonly string key_ = key;

        public bool visible_ = visible;

        /// <summary>Null until it is shown in this run.</summary>
        public FormBase? form_;

        public int lastDrawFrame_;
    }

    static List<OnceButton>? onceButtons_;

    /// <summary>A drawn hint takes its button away from the form's own key.</summary>
    public static bool AutoDisplayAssign { get; set; }

    /// <summary>On a desktop and on a phone a controller is one device of several: the hints come with its use.</summary>
    public static bool IsShown
    {
        get
        {
            bool isFixed = Config.Platform is Platforms.NSwitch or Platforms.PS4 or Platforms.x86;
            if (Config.NEXA_EDITOR)
                return isFixed || Language.IsJoystickEmulation();
            if (Config.JOYSTICK_ENABLE)
                return isFixed;
            var device = Canvas.GetInstance().GetCurrentInputDevice();
            return device == Canvas.InputDevices.Joystick || isFixed && device == Canvas.InputDevices.Unknown;
        }
    }

    /// <summary>Draws a hint here and now.</summary>
    public static void ShowButton(Graphics g, Buttons button, float x, float y, int scaleRatio)
    {
        if (button == Buttons.None || !IsShown)
            return;
        int scale = scaleRatio * UsualScale / 100;
        if (scale != 100)
            g.PushMatrix(Matrix.ScaleTemporary(scale / 100f, scale / 100f, 0, 0));
        Veltalib.DrawButtons(g, (int)x, (int)y, (int)button, 0, true);
        if (scale != 100)
            g.PopMatrix();
    }

    /// <summary>Registers a hint for this frame. It fades as its button is pressed.</summary>
    /// <param name="registerID">Tells hints for one button apart.</param>
    public static void ShowFadeButton(Graphics g, Buttons button, float x, float y, int registerID, int scaleRatio)
    {
        if (button == Buttons.None || !IsShown)
            return;
        var canvas = Canvas.GetInstance();
        canvas.SetSteamOffsetEnable(false);
        canvas.SetJoystickButtonDraw((int)button, ToScreen(g.GetOriginX() + x), ToScreen(g.GetOriginY() + y), registerID, scaleRatio);
        canvas.SetSteamOffsetEnable(true);

        int ToScreen(float place) => (int)(g.GetScale() * place / 100);
    }

    /// <param name="key">Tells the hints of one form apart; without a comma or a line break.</param>
    public static void ShowOnceButton(Graphics g, Buttons button, float x, float y, string key, int scaleRatio)
    {
        if (button == Buttons.None || !IsShown)
            return;
        if (key.AsSpan().ContainsAny(",\r\n"))
            throw new ArgumentException($"A comma or line break in a hint's key: \"{key}\".");
        var form = FormManagerBase.GetInstance()?.GetCurrentForm();
        key = $"{form?.GetTypeName()}_{key}";
        var hint = GetOnceButtons().Find(known => known.key_ == key && known.button_ == button);
        if (hint == null)
        {
            GetOnceButtons().Add(hint = new(button, key, true));
            SaveOnceButtons();
        }
        hint.form_ ??= form;
        if (!hint.visible_)
            return;
        ShowButton(g, button, x, y, scaleRatio);
        hint.lastDrawFrame_ = IApplication.TotalFrames;
    }

    /// <summary>The triggers at both sides of something that they turn.</summary>
    public static void ShowOnceButtonZLZR(Graphics g, float x, float y, float width, string key, int scaleRatio)
    {
        ShowOnceButton(g, Buttons.ZL, x - TriggerDistance, y, key, scaleRatio);
        ShowOnceButton(g, Buttons.ZR, x + width + TriggerDistance, y, key, scaleRatio);
    }

    public static List<OnceButton> GetOnceButtons() => onceButtons_ ??= Load(PlayerPrefs.GetString(ONCEBUTTON_PREF_KEY));

    static List<OnceButton> Load(string text)
    {
        var hints = new List<OnceButton>();
        foreach (string record in text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            if (record.Split(',') is [var button, var key, var visible] && TryRead(button, out int index) && TryRead(visible, out int state))
                hints.Add(new((Buttons)index, key, state == 1));
        return hints;

        static bool TryRead(string number, out int value) => int.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value);
    }

    public static void SaveOnceButtons()
    {
        if (onceButtons_ == null)
            return;
        PlayerPrefs.SetString(ONCEBUTTON_PREF_KEY, string.Join('\n', onceButtons_.Select(hint => $"{(int)hint.button_},{hint.key_},{(hint.visible_ ? 1 : 0)}")));
        PlayerPrefs.Save();
    }

    /// <summary>Once a frame, before anything is drawn: hides what has been seen.</summary>
    public static void UpdateOnceButtons()
    {
        bool isChanged = false;
        foreach (var hint in GetOnceButtons())
            if (hint is { visible_: true, form_: { } form } && (!form.IsAlive() || IsSeen(hint, form)))
                isChanged = !(hint.visible_ = false);
        if (isChanged)
            SaveOnceButtons();
    }

    static bool IsSeen(OnceButton hint, FormBase form) =>
        form.CheckMainWindow() && FormManagerBase.GetInstance() is { } forms && forms.GetTopForm() == form && !forms.IsWait()
        && hint.lastDrawFrame_ < IApplication.TotalFrames;

    /// <summary>All one-time hints will be shown again.</summary>
    public static void ResetOnceButtons()
    {
        PlayerPrefs.DeleteKey(ONCEBUTTON_PREF_KEY);
        PlayerPrefs.Save();
        onceButtons_?.Clear();
    }

    internal static void ResetForTests() => (onceButtons_, AutoDisplayAssign) = (null, false);

    public static bool CheckKeyPulse(Buttons button) => button != Buttons.None && Canvas.GetInstance().CheckKeyPulse(GetKeyCode(button));
    public static bool CheckKeyState(Buttons button) => button != Buttons.None && Canvas.GetInstance().CheckKeyState(GetKeyCode(button));
    public static bool CheckKeyRepeat(Buttons button) => button != Buttons.None && Canvas.GetInstance().CheckKeyRepeat(GetKeyCode(button));

    static int GetKeyCode(Buttons button) => Canvas.GetJoystickKey((int)button);
}
