namespace VeltaLibrary;

public sealed partial class Offscreen
{
    Blur? blurObject_;
    bool blur_;
    int blurFrame_;

    /// <summary>Blurred once, a picture stays so until another one is drawn: windows that follow each other would leave nothing of it.</summary>
    bool isBlurred_;

    /// <summary>How often the same picture is blurred before it stays.</summary>
    public int BlurCount { get; set; } = 2;

    public bool Blur
    {
        get => blur_;
        set
        {
            if (blur_ == value)
                return;
            blur_ = value;
            blurObject_ ??= new(GameHost.Current.Graphics);
            blurObject_.iterations = 1;
            blurObject_.blurSpread = 1;
            blurObject_.Enabled = value && !isBlurred_;
            blurFrame_ = 0;
            if (value)
                Image.touchTasksNum_ = 0;
        }
    }

    /// <summary>Nothing new was drawn.</summary>
    void AgeBlur()
    {
        if (blur_ && blurObject_!.Enabled && ++blurFrame_ == BlurCount + 1)
            blurObject_.Enabled = false;
    }

    /// <summary>A new picture comes, which is sharp.</summary>
    void RenewBlur()
    {
        isBlurred_ = false;
        if (!blur_ || blurObject_!.Enabled)
            return;
        blurObject_.Enabled = true;
        blurFrame_ = 0;
    }

    void ApplyBlur()
    {
        if (blurObject_ is not { Enabled: true })
            return;
        WriteTasks();
        isBlurred_ = true;
        blurObject_.Apply((IRenderTarget)Image.GetImage()!);
    }

    /// <summary>Texts and balloons of a picture that was sharp until now: they become a part of it and blur with it.</summary>
    void WriteTasks()
    {
        if (Image.textRenderTasksNum_ == 0 && Image.balloonRenderTasksNum_ == 0)
            return;
        var canvas = Canvas.GetInstance();
        var g = canvas.BeginPaint(graDynamics_, -1)!;
        WritesTexts = true;
        try
        {
            var whole = new RectF(0, 0, Width, Height);
            g.DrawQueuedTasks(Image, whole, whole);
        }
        finally
        {
            WritesTexts = false;
            canvas.EndPaint(g, -1);
        }
        MeshPainter.Draw(g.GetMeshManager(0)!, Matrix4x4.Identity, Width, Height);
        g.WriteQueuedTexts();
        Image.textRenderTasksNum_ = Image.balloonRenderTasksNum_ = 0;
    }

    /// <summary>Texts go into the picture, because it will be blurred. For a sharp picture they are written on the screen, over it.</summary>
    internal bool WritesTexts { get; private set; }

    void DisposeBlur() => blurObject_?.Dispose();
}
