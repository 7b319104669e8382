namespace VeltaLibrary;

// A context that draws into an image leaves texts, balloons and touch areas to the moment when the image is shown on the screen.
public sealed partial class Image
{
    public TextRenderTask[] textRenderTasks_ = [];
    public int textRenderTasksNum_;
    public BalloonRenderTask[] balloonRenderTasks_ = [];
    public int balloonRenderTasksNum_;
    public TouchTask[] touchTasks_ = [];
    public int touchTasksNum_;

    /// <summary>Off: queued balloons are not drawn with the image.</summary>
    public bool IsRenderBalloon { get; set; } = true;

    public void AddTextRenderTask(TextRenderTask task) => Add(ref textRenderTasks_, ref textRenderTasksNum_, task);
    public void AddBalloonRenderTask(BalloonRenderTask task) => Add(ref balloonRenderTasks_, ref balloonRenderTasksNum_, task);

    // Balloons move with those who speak, and are queued anew in every frame.
    /// <summary>Queues a copy of the balloon. The copies of earlier frames serve again.</summary>
    internal Balloon QueueBalloon(Balloon balloon, float x, float y, Offscreen? offscreen)
    {
        if (balloonRenderTasksNum_ == balloonRenderTasks_.Length || balloonRenderTasks_[balloonRenderTasksNum_].Balloon is not { } copy)
        {
            AddBalloonRenderTask(new(balloon, x, y, offscreen));
            return balloonRenderTasks_[balloonRenderTasksNum_ - 1].Balloon;
        }
        copy.Init(balloon);
        ref var task = ref balloonRenderTasks_[balloonRenderTasksNum_++];
        (task.X, task.Y, task.Offscreen) = (x, y, offscreen);
        return copy;
    }

    /// <summary>The font of an earlier frame that the next text to be queued may overwrite.</summary>
    internal Font? SpareTextFont => textRenderTasksNum_ < textRenderTasks_.Length ? textRenderTasks_[textRenderTasksNum_].Font : null;

    public void AddTouchTask(SurfaceBase surface, TouchComponent component) => Add(ref touchTasks_, ref touchTasksNum_, new(surface, component));

    static void Add<T>(ref T[] tasks, ref int count, T task)
    {
        if (count == tasks.Length)
            Array.Resize(ref tasks, count + 1);
        tasks[count++] = task;
    }

    void ReleaseTouchTasks()
    {
        foreach (var task in touchTasks_)
        {
            task.Component.hasCount--;
            if (task.Component.option is { } option)
                option.hasCount--;
        }
        touchTasks_ = [];
        touchTasksNum_ = 0;
    }

    /// <summary>A text to be written when the image is shown on the screen.</summary>
    public struct TextRenderTask(string text, float x, float y, int anchor, int color, Font font)
    {
        public string Text = text;
        public float X = x;
        public float Y = y;
        public int Anchor = anchor;
        public int Color = color;
        public Font Font = font;
    }

    /// <summary>A balloon to be drawn when the image is shown on the screen.</summary>
    /// <param name="balloon">Copied: later changes don't reach the task.</param>
    public struct BalloonRenderTask(Balloon balloon, float x, float y, Offscreen? offscreen)
    {
        public Balloon Balloon = new(balloon);
        public float X = x;
        public float Y = y;
        public Offscreen? Offscreen = offscreen;
    }

    /// <summary>A touch area that counts while the image is shown on the screen.</summary>
    public struct TouchTask
    {
        public SurfaceBase Surface;
        public TouchComponent Component;

        public TouchTask(SurfaceBase surface, TouchComponent component)
        {
            (Surface, Component) = (surface, component);
            float scale = surface.scaleRatio / 100f;
            component.x = Numeric.ToInt((component.x * scale) + 0.01f);
            component.y = Numeric.ToInt((component.y * scale) + 0.01f);
            component.width = Numeric.ToInt((component.width * scale) + 0.01f);
            component.height = Numeric.ToInt((component.height * scale) + 0.01f);
        }
    }
}
