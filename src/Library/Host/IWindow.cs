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
    /// Runs whole frames until <paramref name="finished"/> answers true: for a question that must be answered before the caller goes on.
    /// UI thread only. Returns false when the program is closing.
    /// </summary>
    bool RunFramesUntil(Func<bool> finished);
}
