namespace VeltaLibrary.Host;

public interface IWindow
{
    /// <summary>Drawable pixels.</summary>
    int Width { get; }
    int Height { get; }

    /// <summary>Dots per inch of the screen that shows the window.</summary>
    float Dpi { get; }

    bool IsFullscreen { get; set; }
    bool IsFocused { get; }
    string Title { get; set; }

    /// <summary>Frames a second that the host aims at.</summary>
    int TargetFrameRate { get; set; }

    /// <summary>
    /// Asks for another number of drawn pixels than the window has, to spare a weak machine.
    /// False when the host keeps its size; when true, <see cref="Width"/> and <see cref="Height"/> follow within some frames.
    /// </summary>
    bool SetRenderSize(int width, int height);

    /// <summary>Asks the host to end after this frame.</summary>
    void Quit();

    /// <summary>
    /// Runs frames of its own until <paramref name="frame"/> answers true: for a question that must be answered before the caller goes on.
    /// The application isn't called meanwhile; the picture last shown stands behind what the frame draws.
    /// UI thread only. Returns false when the program is closing.
    /// </summary>
    bool RunFramesUntil(Func<bool> frame);

    /// <summary>An answer that a script or a test has prepared for the open question: "ok", "cancel", "yes", "no" or a text. Null when there is none.</summary>
    string? TakeAnswer();
}
