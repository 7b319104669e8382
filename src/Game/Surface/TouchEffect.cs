namespace Town;

/// <summary>The short answer to a tap: the pressed picture swells and fades.</summary>
public sealed class TouchEffect
{
    public const int ID_BUTTON = 0;
    public const int ID_BUILDTAB = 1;
    public const int ID_HUMAN = 2;
    public const int ID_MAPCHIP = 3;
    public const int ID_TAB = 4;
    public const int ID_IMAGE = 5;

    const int LifeTime = 400;
    const int StepTime = 50;
    const int Steps = 8;
    const int BuildTabSeb = 17;

    /// <summary>A part of an image and the size it is drawn at.</summary>
    public sealed record Picture(Image Image, float Width, float Height, float SourceX, float SourceY, float SourceWidth, float SourceHeight);

    long time_;
    long lastFrameTime_;

    public SurfaceBase surface_ = null!;
    public int id_;
    public float x_;
    public float y_;
    public float vx_;
    public float vy_;
    public float ax_;
    public float ay_;

    /// <summary>Of the area that caused it; 0 for none.</summary>
    public long key_;

    public object? arg_;

    public void Init(SurfaceBase surface, int id, float x, float y, TouchComponent? component, object? arg = null)
    {
        (surface_, id_, x_, y_, arg_) = (surface, id, x, y, arg);
        time_ = lastFrameTime_ = JSystem.CurrentTimeMillis();
        key_ = component?.GetKey() ?? 0;
        vx_ = vy_ = ax_ = ay_ = 0;
    }

    /// <summary>Moves on; true when it is over.</summary>
    public bool Frame()
    {
        long now = JSystem.CurrentTimeMillis();
        if ((int)(now - time_) >= LifeTime)
            return true;
        float seconds = (now - lastFrameTime_) / 1000f;
        Move(ref x_, ref vx_, ax_, seconds);
        Move(ref y_, ref vy_, ay_, seconds);
        lastFrameTime_ = now;
        return false;

        static void Move(ref float place, ref float speed, float acceleration, float seconds)
        {
            place += speed * seconds;
            float changed = speed + (acceleration * seconds);
            speed = speed * changed < 0 ? 0 : changed;
        }
    }

    public void Draw(Graphics g)
    {
        int step = (int)((JSystem.CurrentTimeMillis() - time_) / StepTime);
        if (step > Steps)
            return;
        if (id_ == ID_BUTTON && arg_ is Picture picture)
            Draw(g, picture, x_, y_, step, 2.5f, 160 - (18 * step));
        else if (id_ == ID_BUILDTAB && AppData.GetInstance().resCom_ is { } common
            && common.seb is { Length: > BuildTabSeb } animations && animations[BuildTabSeb]?.GetSpriteLocal(0, 0) is { } cell
            && common.GetImage(cell[Seb.SP_TEX_ID]) is { } image)
        {
            float width = cell[Seb.SP_W], height = cell[Seb.SP_H];
            Draw(
                g, new(image, width, height, cell[Seb.SP_U], cell[Seb.SP_V], width, height),
                x_ + cell[Seb.SP_TRANS_X], y_ + cell[Seb.SP_TRANS_Y], step, 3, 180 - (20 * step));
        }
    }

    void Draw(Graphics g, Picture picture, float x, float y, int step, float growth, int alpha)
    {
        float scale = surface_.GetScaleRatio() / 100;
        float more = scale * step * growth;
        g.SetRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        g.DrawScaledImage(
            picture.Image, (x * scale) + surface_.GetX() - (more / 2), (y * scale) + surface_.GetY() - (more / 2),
            (scale * picture.Width) + more, (scale * picture.Height) + more,
            Round(picture.SourceX), Round(picture.SourceY), Round(picture.SourceWidth), Round(picture.SourceHeight));
        g.SetRenderMode();

        static int Round(float value) => (int)(value + 0.5f);
    }
}
