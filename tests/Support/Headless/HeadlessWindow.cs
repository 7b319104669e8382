using VeltaLibrary.Host;

namespace Support;

/// <summary>A window of a given size that nobody sees.</summary>
public sealed class HeadlessWindow : IWindow
{
    const int MostFrames = 10_000;

    public int Width { get; set; } = 1280;
    public int Height { get; set; } = 800;
    public float Dpi { get; set; } = 96;
    public bool IsFullscreen { get; set; }
    public bool IsFocused { get; set; } = true;
    public string Title { get; set; } = "";
    public int TargetFrameRate { get; set; } = 60;
    public bool HasQuit { get; private set; }

    /// <summary>Whether a wish for another render size is granted (at once).</summary>
    public bool CanChangeRenderSize { get; set; } = true;

    /// <summary>What questions are answered with, in this order.</summary>
    public Queue<string> Answers { get; } = new();

    public bool SetRenderSize(int width, int height)
    {
        if (CanChangeRenderSize)
            (Width, Height) = (width, height);
        return CanChangeRenderSize;
    }

    public void Quit() => HasQuit = true;

    /// <summary>What the player does while a question is open, by frame.</summary>
    public Action<int>? InQuestion { get; set; }

    public bool RunFramesUntil(Func<bool> frame)
    {
        for (int i = 0; i < MostFrames && !HasQuit; i++)
        {
            InQuestion?.Invoke(i);
            if (frame())
                return true;
        }
        return HasQuit ? false : throw new TimeoutException("Nobody answered: put an answer into HeadlessWindow.Answers.");
    }

    public string? TakeAnswer() => Answers.TryDequeue(out string? answer) ? answer : null;
}
