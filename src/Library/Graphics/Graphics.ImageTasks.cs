namespace VeltaLibrary;

// What the drawing of an image brings with it: its grey copy, and the texts, balloons and touch areas that wait on it.
public partial class Graphics
{
    const int GrayscaleFrames = 20;
    const int GrayscaleSweep = 256;

    static readonly Font _drawBitmapFont = new();
    static readonly Matrix balloonTransform_ = new();

    /// <summary>Grey copies by what they were copied from.</summary>
    readonly Dictionary<(Image Source, int X, int Y, int Width, int Height), Image> grayscaleImages_ = [];

    Image? GetGrayscale(Image image, Image pixels, float sx, float sy, float swidth, float sheight, float left, float top)
    {
        var key = (image, X: Numeric.ToInt(sx + 0.1f), Y: Numeric.ToInt(sy + 0.1f), Width: Numeric.ToInt(swidth + 0.1f), Height: Numeric.ToInt(sheight + 0.1f));
        if (grayscaleImages_.TryGetValue(key, out var known) && !known.IsDisposed)
            return known;
        if (key.Width < 1 || key.Height < 1
            || pixels.GetNativePixels(Numeric.ToInt(left + 0.1f), Numeric.ToInt(top + 0.1f), key.Width, key.Height) is not { } region)
            return null;
        foreach (ref var pixel in region.AsSpan())
        {
            byte grey = (byte)((pixel.R + pixel.G + pixel.B) / 3);
            pixel = new(grey, grey, grey, pixel.A);
        }
        var copy = Image.CreateImage(key.Width, key.Height, Image.Format.ARGB32, Image.Filter.Default);
        copy.SetNativePixels(0, 0, key.Width, key.Height, region);
        copy.SetExpiration(true, GrayscaleFrames);
        copy.SetName(Path.GetFileNameWithoutExtension(image.GetName()) + "_grayscale");
        if (grayscaleImages_.Count >= GrayscaleSweep)
            foreach (var (gone, grey) in grayscaleImages_)
                if (grey.IsDisposed)
                    grayscaleImages_.Remove(gone);
        return grayscaleImages_[key] = copy;
    }

    static void RegisterTouches(Image image, float dx, float dy)
    {
        for (int i = 0; i < image.touchTasksNum_; i++)
        {
            var (surface, component) = (image.touchTasks_[i].Surface, image.touchTasks_[i].Component);
            if (surface.ExistTouchComponent(component))
                continue;
            var copy = new TouchComponent(component) { hasCount = 0 };
            if (copy.option is { } option)
                option.hasCount = 0;
            copy.x = Numeric.ToInt(dx + copy.x);
            copy.y = Numeric.ToInt(dy + copy.y);
            surface.AddTouchComponent(copy);
        }
    }

    /// <summary>Texts and balloons go over the picture, scaled as it is.</summary>
    internal void DrawQueuedTasks(Image image, RectF area, RectF source)
    {
        float scale = Math.Min(area.Width / source.Width, area.Height / source.Height);
        if (image.textRenderTasksNum_ > 0)
        {
            int color = color_;
            bool convert = Language.UnicodeToChanakyaEnable;
            Language.UnicodeToChanakyaEnable = false;
            ClipRect(area.X, area.Y, area.Width, area.Height, true);
            PushFont();
            Font.PushLocalizeSetting(false);
            try
            {
                for (int i = 0; i < image.textRenderTasksNum_; i++)
                {
                    var task = image.textRenderTasks_[i];
                    _drawBitmapFont.Copy(task.Font);
                    _drawBitmapFont.SetSize(Numeric.ToInt((scale * task.Font.GetHeight()) + 0.01f), false);
                    SetFont(_drawBitmapFont);
                    SetColor(task.Color);
                    DrawString((TextFormat?)null, task.Text, area.X + (scale * (task.X - source.X)), area.Y + (scale * (task.Y - source.Y)), task.Anchor);
                }
            }
            finally
            {
                Language.UnicodeToChanakyaEnable = convert;
                Font.PopLocalizeSetting();
                PopFont();
                SetColor(color);
                PopClip();
            }
        }
        if (image.balloonRenderTasksNum_ > 0 && image.IsRenderBalloon)
        {
            ClipRect(area.X, area.Y, area.Width, area.Height, true);
            Font.PushLocalizeSetting(false);
            try
            {
                // Texts come after all frames of a bracket: each balloon has its own, so that it covers the ones behind it, and the texts of signs.
                FlushGLRender(false);
                for (int i = 0; i < image.balloonRenderTasksNum_; i++)
                {
                    DrawQueuedBalloon(image.balloonRenderTasks_[i], area, source, scale);
                    FlushGLRender(false);
                }
            }
            finally
            {
                Font.PopLocalizeSetting();
                PopClip();
            }
        }
    }

    void DrawQueuedBalloon(in Image.BalloonRenderTask task, RectF area, RectF source, float scale)
    {
        // Meshes count heights upwards, balloons downwards.
        var from = task.Offscreen?.dynamicTransform_ ?? Matrix4x4.Identity;
        float[] to = balloonTransform_.Reset().mtx_;
        (to[0], to[1], to[3], to[4], to[6], to[7]) = (from.M11, from.M12, from.M21, from.M22, from.M41, -from.M42);
        float kept = task.Balloon.scale2_;
        task.Balloon.scale2_ *= scale;
        try
        {
            task.Balloon.Draw(this, area.X + (scale * (task.X - source.X)), area.Y + (scale * (task.Y - source.Y)), balloonTransform_);
        }
        finally
        {
            task.Balloon.scale2_ = kept;
        }
    }
}
