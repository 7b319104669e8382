namespace VeltaLibrary;

// Drawing, and the clock that shows a text character by character.
public sealed partial class TextLayout
{
    const int Step = 50;
    const int Green = unchecked((int)0xFF00FF00);
    const int Red = unchecked((int)0xFFFF0000);

    static bool renderRectVisible_;
    internal static bool pictographVisible_ = true;
    internal static bool buttonVisible_ = true;

    static readonly RectangleF squeezed_ = new();

    readonly Font fontBuf_ = new();
    int pos_;
    int speed_;
    long beginTime_;
    long timeOffset_;
    long lastAppFrame_;
    int frame_;
    int draw_;
    int textCheckSize_;

    public void Draw(Graphics g, float dx, float dy) => Draw(g, dx, dy, 0);

    /// <summary>Draws the part that the clock has shown, moved up by <paramref name="scrollV"/>.</summary>
    public void Draw(Graphics g, float dx, float dy, float scrollV)
    {
        using var sample = Profiler.BeginSample("TextLayout");
        if (g.scale_ != scaleRatio_)
            ChangeScale(g.scale_);
        var squeezed = PushSqueeze(g);
        g.BeginLocalCoordination(ref dx, ref dy);
        Graphics.PushAutoTextLayout(false);
        var clipped = false;
        Font.PushLocalizeSetting(false);
        try
        {
            DrawFrames(g, dx, dy);
            if (overArea_)
            {
                var extra = Language.Japanese() || height_ <= 0 ? 0 : 2;
                g.ClipRect(dx, dy, width_, height_ + extra, true);
                clipped = true;
            }
            var left = pos_ / 1000;
            foreach (var block in textBlocks_)
            {
                if (left <= 0)
                    break;
                left -= block.Draw(g, dx, dy - scrollV, dy, height_, left);
            }
        }
        finally
        {
            if (clipped)
                g.PopClip();
            Font.PopLocalizeSetting();
            Graphics.PopAutoTextLayout();
            g.EndLocalCoordination();
            if (squeezed)
                g.PopMatrix();
        }
        if (draw_ < int.MaxValue)
            draw_++;
    }

    /// <summary>Other pixels can break the lines elsewhere, and a blank at a break doesn't count: a whole text stays whole.</summary>
    void ChangeScale(float scaleRatio)
    {
        var shown = IsEnd();
        scaleRatio_ = scaleRatio;
        LayOut();
        if (shown && pos_ != -1)
            pos_ = length_ * 1000;
    }

    /// <summary>Keeps a text under a stretched matrix from getting wider than its height allows.</summary>
    bool PushSqueeze(Graphics g)
    {
        if (!g.CheckLocalMatrix() || font_.GetHeight() <= 0)
            return false;
        var box = g.GetTransRectGUI(0, 0, font_.GetWidth(), font_.GetHeight(), squeezed_);
        var ratio = box.Height() / font_.GetHeight() / (box.Width() / font_.GetWidth());
        if (!(ratio < 1))
            return false;
        g.PushMatrix(Matrix.ScaleTemporary(ratio, 1, 0, 0));
        return true;
    }

    void DrawFrames(Graphics g, float x, float y)
    {
        if (width_ == -1 || height_ == -1)
            return;
        if (renderRectVisible_)
        {
            g.SetColor(Green);
            g.DrawRect2(x - 2, y - 2, width_ + 4, height_ + 4);
        }
        var checkedSize = textCheckSize_ == -1 ? font_.GetHeight() : textCheckSize_;
        var size = GetRenderingFontSize();
        if (textCheckSize_ == 0 || !autoScale_ || size == -1 || size >= checkedSize || size == font_.GetHeight())
            return;
        g.SetColor(Red);
        g.DrawRect2(x - 2, y - 2, width_ + 4, height_ + 4);
        g.DrawRect2(x - 3, y - 3, width_ + 6, height_ + 6);
    }

    /// <summary>Moves the clock on. Further calls in the same frame hurry it.</summary>
    public void Frame()
    {
        var now = JSystem.CurrentTimeMillis();
        if (beginTime_ == 0)
            beginTime_ = now - Step;
        var frame = IApplication.TotalFrames;
        if (frame == lastAppFrame_)
            timeOffset_ += Step;
        lastAppFrame_ = frame;
        pos_ = (int)Math.Min((long)length_ * 1000, Shown(now + timeOffset_));
        foreach (var block in textBlocks_)
            block.Blink();
        if (IApplication.commonFramesUpdate_ && frame_ < int.MaxValue)
            frame_++;
    }

    /// <summary>Thousandths of characters that are due at a time.</summary>
    long Shown(long now) => Math.Max(0, speed_ * (now - (beginTime_ == 0 ? now - Step : beginTime_)) / Step);

    public void Reset()
    {
        pos_ = 0;
        beginTime_ = 0;
        lastAppFrame_ = 0;
        timeOffset_ = 0;
    }

    /// <summary>Thousandths of a character every 50 ms; languages with longer words run half as fast again.</summary>
    public void SetSpeed(int speed) => speed_ = Language.IsShortWords() ? speed : speed * 3 / 2;

    public int GetSpeed() => speed_;

    /// <summary>Shows the whole text at once.</summary>
    public void Flush()
    {
        pos_ = length_ * 1000;
        beginTime_ = JSystem.CurrentTimeMillis() - (speed_ == 0 ? 0 : (long)length_ * 1000 * 1000 / speed_ / 20) - Step;
    }

    public bool IsEnd() => pos_ == -1 || pos_ >= length_ * 1000;

    /// <summary>Height of what is shown by now.</summary>
    public int GetNextHeight()
    {
        var left = Math.Min(length_, Shown(JSystem.CurrentTimeMillis()) / 1000);
        var height = 0;
        foreach (var block in textBlocks_)
        {
            if (left <= 0)
                break;
            if (block.text_.Length == 0)
                continue;
            height = Math.Max(height, (int)(block.y_ + block.font_.GetHeight()));
            left -= block.text_.Length;
        }
        return height;
    }

    /// <summary>Width of what is shown by now.</summary>
    public int StringWidth()
    {
        if (pos_ < 1000 || textBlocks_.Length == 0)
            return 0;
        var left = pos_ / 1000;
        var end = textBlocks_[0].x_;
        foreach (var block in textBlocks_)
        {
            if (left <= 0)
                break;
            var (used, width) = block.StringWidth(left);
            left -= used;
            end = block.x_ + width;
        }
        return (int)(end - textBlocks_[0].x_);
    }

    public void SetTextCheckSize(int size)
    {
        if (Config.DEBUG)
            textCheckSize_ = size;
    }

    public static void SetRenderRectVisible(bool visible) => renderRectVisible_ = visible;

    public static bool GetRenderRectVisible() => renderRectVisible_;

    public static void SetPictographVisible(bool visible) => pictographVisible_ = visible;

    public static bool IsPictographVisible() => pictographVisible_;

    public static void SetButtonVisible(bool visible) => buttonVisible_ = visible;

    public static bool IsButtonVisible() => buttonVisible_;
}
