namespace Town;

// The part of the map that is seen, its zoom, and the cursor in the middle of it.
public abstract partial class TownView
{
    public const int HighestScale = 200;

    /// <summary>The map's place on the screen.</summary>
    public static int VIEW_X;
    public static int VIEW_Y;
    public static int VIEW_W = 240;
    public static int VIEW_H = 240;

    /// <summary>The upper left corner of what is seen, in map pixels at full size.</summary>
    public int camX_;
    public int camY_;

    /// <summary>The zoom in percent.</summary>
    public int scale_ = 100;

    public int scaleMin_ = 70;
    public int zoomOutScale_;

    public int GetGameWidth() => (int)((view_.GetGameWidth() - VIEW_X) * 100 / ExactScale);
    public int GetGameHeight() => (int)((view_.GetGameHeight() - VIEW_Y) * 100 / ExactScale);
    public int GetViewOffsetX() => VIEW_X - camX_;
    public int GetViewOffsetY() => VIEW_Y - camY_;

    /// <summary>Where something on the map is drawn, in map pixels from the upper left corner of the view.</summary>
    public (int X, int Y) ToView(PositionComponent position) =>
        (Numeric.ToInt(position.drawOffsetX) + Numeric.ToInt(AppData.TransormIsometricViewX(position.x, position.z)) - camX_,
        Numeric.ToInt(position.drawOffsetZ) + Numeric.ToInt(AppData.TransormIsometricViewY(position.x, position.z) - position.y) - camY_);

    /// <summary>
    /// The zoom as it is drawn. The saved one is a whole percentage; where that stands for a whole number of screen pixels to a map pixel, it is
    /// that number exactly, and the picture stays crisp.
    /// </summary>
    public float ExactScale
    {
        get
        {
            float ratio = view_.GetScaleRatio(), whole = MathF.Round(scale_ * ratio / 10_000);
            float exact = whole * 10_000 / ratio;
            return whole >= 1 && Math.Abs(exact - scale_) < 1 ? exact : scale_;
        }
    }

    /// <summary>Moves the camera. The middle of the view stays over the map; the cursor is there.</summary>
    public void SetCameraPosition(int x, int y)
    {
        int width = GetGameWidth(), height = GetGameHeight();
        if (World.world.map is { } map)
        {
            int right = map.width * map.stepX, left = map.height * map.stepZ;
            x = Math.Max(Math.Min(x, right + width / 2 - width), -left - width / 2);
            y = Math.Max(Math.Min(y, (right + left) / 2 + height / 2 - height), -(height / 2));
        }
        (camX_, camY_) = (x, y);
        apdat_.SetSaveI(AppData.SAVEI_CURSOR_X, x + width / 2);
        apdat_.SetSaveI(AppData.SAVEI_CURSOR_Y, y + height / 2);
        UpdateStaticRender(1);
    }

    /// <summary>Puts the cursor somewhere, and the camera over it.</summary>
    public void SetCursor(int x, int y)
    {
        apdat_.SetSaveI(AppData.SAVEI_CURSOR_X, x);
        apdat_.SetSaveI(AppData.SAVEI_CURSOR_Y, y);
        SetCameraPosition(x - GetGameWidth() / 2, y - GetGameHeight() / 2);
    }

    protected void MoveCursorBy(int dx, int dy) =>
        SetCursor(apdat_.GetSaveI(AppData.SAVEI_CURSOR_X) + dx, apdat_.GetSaveI(AppData.SAVEI_CURSOR_Y) + dy);

    protected void SetCursorToCentre() => SetCursor(camX_ + GetGameWidth() / 2, camY_ + GetGameHeight() / 2);

    /// <summary>Zooms about the middle of the view, to the nearest size that keeps the picture crisp.</summary>
    public void SetScale(int scale)
    {
        scale = FindAllowedScale(scale);
        if (scale == scale_)
            return;
        apdat_.SetSaveI(AppData.SAVEI_SCALE, scale);
        Zoom(scale);
    }

    protected int FindAllowedScale(int scale) => FindCrispScale(Math.Max(Math.Min(scale, GetScaleMax()), GetScaleMin()));

    protected void Zoom(int scale)
    {
        int oldWidth = GetGameWidth(), oldHeight = GetGameHeight();
        scale_ = scale;
        SetCameraPosition(camX_ - (GetGameWidth() - oldWidth) / 2, camY_ - (GetGameHeight() - oldHeight) / 2);
    }

    public int GetScaleMin() => scaleMin_ - zoomOutScale_;
    public int GetScaleMax() => HighestScale;
    public void SetScaleMin(int value) => scaleMin_ = value;
    public void SetZoomOutScale(int value) => zoomOutScale_ = value;

    /// <summary>The smallest zoom of all: the lower limit, or the crisp size just below it when that is nearer than the one above.</summary>
    public int GetSmallestScale() => Math.Min(GetScaleMin(), FindCrispScale(GetScaleMin(), 1));

    int FindCrispScale(int scale) => FindCrispScale(scale, GetSmallestScale());

    /// <summary>The size nearest to a zoom at which a map pixel covers a whole number of screen pixels; the zoom itself when none is allowed.</summary>
    int FindCrispScale(int scale, int smallest)
    {
        float ratio = view_.GetScaleRatio();
        int near = (int)(scale * ratio / 10_000), best = scale;
        float distance = float.MaxValue;
        for (int pixels = Math.Max(near, 1); pixels <= near + 1; pixels++)
        {
            int crisp = ScaleOf(pixels);
            // By ratio: twice as large is as far away as half as large.
            float off = crisp > scale ? (float)crisp / scale : (float)scale / crisp;
            if (crisp < smallest || crisp > GetScaleMax() || off >= distance)
                continue;
            (best, distance) = (crisp, off);
        }
        return best;
    }

    /// <summary>The whole percentage that stands for a number of screen pixels to a map pixel.</summary>
    protected int ScaleOf(int pixels) => (int)(pixels * 10_000 / view_.GetScaleRatio() + 0.01f);
}
