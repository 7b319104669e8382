namespace VeltaLibrary;

public abstract partial class IApplication
{
    const int SupportHoldTime = 4001;
    const int DeveloperHoldTime = 401;

    long beginJoystickTime_;

    /// <summary>Buttons held on a game pad. One timer serves them all.</summary>
    /// <returns>True when the support screen opened, which ends the update step.</returns>
    bool CheckPadShortcuts()
    {
        if (GetFormManager() is not { } forms || forms.GetFormsNum() == 0)
        {
            beginJoystickTime_ = 0;
            return false;
        }
        var canvas = Canvas.GetInstance();
        bool isTitle = forms.GetTopForm()?.GetType().Name.Contains("Title") == true;
        bool isHeld = false;

        if (isTitle && canvas.GetSoftLabelL() == "ｻｲﾄ"
            && (canvas.GetJoystickButton(Canvas.JOYSTICK_INDEX_L) || canvas.GetJoystickButton(Canvas.JOYSTICK_INDEX_ZL)))
        {
            isHeld = true;
            if (HasHeld(SupportHoldTime) && OpenSupportScreen(forms))
                return true;
        }
        if (Config.DEBUG)
            isHeld |= CheckDeveloperShortcuts(canvas, isTitle, forms.GetFormsNum());
        if (!isHeld)
            beginJoystickTime_ = 0;
        return false;
    }

    bool CheckDeveloperShortcuts(Canvas canvas, bool isTitle, int forms)
    {
        bool isHeld = false;
        if (!isTitle && forms == 1 && canvas.assignedKeyCodeZL_ == 0 && canvas.GetJoystickButton(Canvas.JOYSTICK_INDEX_ZL))
        {
            isHeld = true;
            if (HasHeld(DeveloperHoldTime))
            {
                canvas.KeyClick(Canvas.KEY_0);
                beginJoystickTime_ = 0;
                canvas.SetInputGuardJoystick();
            }
        }
        if (canvas.assignedKeyCodeZR_ != 0)
            return isHeld;
        if (canvas.GetJoystickButton(Canvas.JOYSTICK_INDEX_ZR))
        {
            isHeld = true;
            if (HasHeld(DeveloperHoldTime))
            {
                canvas.joystickSkip_ = true;
                beginJoystickTime_ = 0;
            }
        }
        else if (canvas.joystickSkip_)
        {
            canvas.joystickSkip_ = false;
            canvas.inputGuardJoystickAppFrame_ = TotalFrames;
        }
        return isHeld;
    }

    bool HasHeld(int time)
    {
        long now = JSystem.CurrentTimeMillis();
        if (beginJoystickTime_ == 0)
            beginJoystickTime_ = now;
        return now - beginJoystickTime_ >= time;
    }

    /// <summary>The way to the support; null where there is none.</summary>
    protected virtual FormBase? MakeSupportForm() => null;

    bool OpenSupportScreen(FormManagerBase forms) => MakeSupportForm() is { } form && forms.Push(form);
}
