namespace Town;

// Pictures of the town.
public sealed partial class GameForm
{
    int captureStep_;
    bool captured_;
    bool isCaptureFromShop_;
    bool isSharing_;
    int oldDrawLevel_;

    /// <summary>Shows the town without its menus, to take a picture of it.</summary>
    public void CaptureMode(bool fromShop, bool directly, bool sharing)
    {
        (captured_, captureStep_) = (false, 0);
        (isCaptureFromShop_, isSharing_) = (fromShop, sharing);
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

    void UpdateCapture() => FinishCapture();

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
