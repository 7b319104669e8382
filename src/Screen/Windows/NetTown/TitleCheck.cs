namespace Town;

/// <summary>Events that have ended since the player last looked have brought title points: these are shown first.</summary>
static class TitleCheck
{
    const int CorrectedEvent = 60;

    /// <summary>The schedule for which this run has shown them. A server that doesn't answer must not keep the player at home.</summary>
    static int shownFor_ = -1;

    /// <returns>True when the titles have taken the place of all windows.</returns>
    public static bool Run(AppData game)
    {
        int now = GameNetwork.eventSchedleData.eventId, last = game.GetSysSaveI(AppData.SYSSAVEI_DEGREE_LAST_CHECK_EVID);
        bool isCorrected = last == CorrectedEvent && game.GetPatchFlag(GameForm.PATCH_DEGREE_CHECK_ID_UPDATE) && !game.GetPatchFlag(GameForm.PATCH_DEGREE_CHECK_ID_SARVER);
        if (!GameForm.IsMainMode() || !(now - last > 1 || isCorrected) || shownFor_ == now || !WindowKinds.Exists(SubForm.TYPE_EVENT_DEGREE))
            return false;
        shownFor_ = now;
        game.PopAllSubForms();
        game.Push(Open(SubForm.TYPE_EVENT_DEGREE));
        return true;
    }

    static SubForm Open(int kind) => new(kind);
}
