namespace Town;

/// <summary>Events that have ended since the player last looked have brought title points: these are shown first.</summary>
static class TitleCheck
{
    /// <summary>The schedule for which this run has shown them. A server that doesn't answer must not keep the player at home.</summary>
    static int shownFor_ = -1;

    /// <returns>True when the titles have taken the place of all windows.</returns>
    public static bool Run(AppData game)
    {
        int now = GameNetwork.eventSchedleData.eventId;
        if (!GameForm.IsMainMode() || !TitlePoints.ArePending || shownFor_ == now)
            return false;
        shownFor_ = now;
        game.PopAllSubForms();
        game.Push(SubForm.MakeEventDegree());
        return true;
    }
}
