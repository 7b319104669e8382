namespace Desktop;

// Draws are recorded first, and drawn when the picture is complete: only its parts that have changed since the last one.
// On other targets than the screen this begins when their depths are cleared.
abstract partial class GraphicsDevice
{
    /// <summary>With more parts than these, the screen counts as new all over.</summary>
    const int MostNews = 256;

    readonly PictureLog screenLog_ = new(), targetLog_ = new();

    /// <summary>The parts of the screen that have changed since the window got them.</summary>
    readonly List<Area> news_ = [];

    long contents_;

    /// <summary>Where drawing is written down just now; null while it is done at once.</summary>
    PictureLog? OpenLog => (Target == Screen ? screenLog_ : targetLog_) is { Target: not null } log ? log : null;

    /// <summary>The screen is drawn anew from here on.</summary>
    public void BeginPicture()
    {
        End(screenLog_);
        screenLog_.Begin(Screen);
    }

    /// <summary>Draws what is new.</summary>
    /// <returns>False when the screen shows it all already.</returns>
    public bool EndPicture()
    {
        End(targetLog_);
        return screenLog_.Target == null || End(screenLog_);
    }

    /// <summary>Draws a picture as far as it is written down; what follows is drawn at once.</summary>
    /// <returns>False when nothing has changed.</returns>
    bool End(PictureLog log)
    {
        if (log.Target is not { } target || !log.FindChanges())
            return false;
        target.Change();
        target.KeepTiles();
        if (target == Screen)
            AddNews(log.Areas);
        Draw(log, target);
        return true;
    }

    void AddNews(List<Area> areas)
    {
        if (news_.Count + areas.Count > MostNews)
            AddNews();
        else
            news_.AddRange(areas);
    }

    void AddNews()
    {
        news_.Clear();
        news_.Add(Screen.Whole);
    }

    /// <summary>All of a target is drawn anew, without a log.</summary>
    void Change(Texture target)
    {
        target.Change();
        if (target == Screen)
            AddNews();
    }

    /// <summary>Somebody wants to see the pixels.</summary>
    internal void Finish(Texture texture)
    {
        if (targetLog_.Target == texture)
            End(targetLog_);
    }

    /// <summary>Pixels are about to change. Pictures that show the old ones are drawn before.</summary>
    internal long BeginContent(Texture texture, in Area part)
    {
        if (targetLog_.Shows(texture, part))
            End(targetLog_);
        if (screenLog_.Shows(texture, part))
            End(screenLog_);
        return ++contents_;
    }
}
