namespace Town;

/// <summary>Events that have ended since the player last looked have brought title points: these are shown before anything else.</summary>
static class TitleCheck
{
    /// <summary>The schedule for which this run has shown them: a server that doesn't answer would bring them again and again.</summary>
    static int shownFor_ = -1;

    public static void Run(AppData game)
    {
        int now = GameNetwork.eventSchedleData.eventId;
        if (!GameForm.IsMainMode() || !TitlePoints.ArePending || shownFor_ == now)
            return;
        shownFor_ = now;
        game.Push(SubForm.MakeEventDegree());
    }
}
