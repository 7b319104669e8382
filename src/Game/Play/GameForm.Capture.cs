namespace Town;

// Pictures of the town.
public sealed partial class GameForm
{
    const int FramesBeforeCapture = 3;

    int captureStep_;
    bool captured_;
    int oldDrawLevel_;

    /// <summary>Shows the town without its menus, to take a picture of it.</summary>
    /// <param name="directly">The picture is taken at once, without the button for it.</param>
    public void CaptureMode(bool fromShop, bool directly, bool sharing)
    {
        (captured_, captureStep_) = (false, 0);
        oldDrawLevel_ = apdat_.GetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL);
        apdat_.SetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL, 0);
        ChangeState(directly ? STATE_CAPTURE_EXE : STATE_CAPTURE);
    }

    public void FinishCapture()
    {
        ChangeState(STATE_MAIN);
        apdat_.SetSysSaveI(AppData.SYSSAVEI_DRAW_LEVEL, oldDrawLevel_);
        formMan_.DrawAllForms();
        World.world.systemManager.PauseSystems(false);
    }

    /// <summary>The map is drawn as ever, without steps of the town, until the picture is taken.</summary>
    void UpdateCapture()
    {
        if (captured_)
        {
            // The forms stand still while the picture is taken: it is there, or it failed.
            if (!formMan_.IsPause())
                FinishCapture();
            return;
        }
        World.world.LateUpdate();
        if (captureStep_++ == 0)
            formMan_.DrawAllForms();
        if (captureStep_ <= FramesBeforeCapture)
            return;
        captured_ = true;
        formMan_.Capture(view_, null, null, false, true);
    }

    /// <returns>True when the frame ends with it.</returns>
    bool TakeCaptureKeys()
    {
        if (captured_)
            return true;
        if (!canvas_.CheckKeyPulse(Canvas.KEY_SELECT))
            return false;
        ChangeState(STATE_CAPTURE_EXE);
        return true;
    }
}
