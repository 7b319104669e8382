namespace Town;

/// <summary>Events that have ended since the player last looked may have brought title points: these are shown before anything else.</summary>
static class TitleCheck
{
    static bool hasPoints_;

    /// <param name="titles">What the server tells of the ended events; null when there was nothing to ask for, or no answer.</param>
    public static void Prepare(TitlePoints? titles)
    {
        hasPoints_ = titles is { Places.Count: > 0 };
        if (titles is { Places.Count: 0 })
            titles.Book();
    }

    public static void Run(AppData game)
    {
        if (!hasPoints_ || !GameForm.IsMainMode())
            return;
        hasPoints_ = false;
        game.Push(SubForm.MakeEventDegree());
    }
}
