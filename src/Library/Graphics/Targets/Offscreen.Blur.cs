namespace VeltaLibrary;

public sealed partial class Offscreen
{
    Blur? blurObject_;
    bool blur_;
    int blurFrame_;

    /// <summary>Texts and balloons keep the places they had before the blur.</summary>
    bool guiSkip_;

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
            blurObject_ ??= new();
            blurObject_.iterations = 1;
            blurObject_.blurSpread = 1;
            blurObject_.Enabled = value;
            blurFrame_ = 0;
            if (!value)
                return;
            guiSkip_ = true;
            Image.textRenderTasksNum_ = Image.balloonRenderTasksNum_ = Image.touchTasksNum_ = 0;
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
        if (!blur_)
        {
            guiSkip_ = false;
            return;
        }
        if (blurObject_!.Enabled)
            return;
        blurObject_.Enabled = true;
        blurFrame_ = 0;
    }

    void ApplyBlur()
    {
        if (blurObject_ is { Enabled: true })
            blurObject_.Apply((IRenderTarget)Image.GetImage()!);
    }

    void DisposeBlur() => blurObject_?.Dispose();
}
