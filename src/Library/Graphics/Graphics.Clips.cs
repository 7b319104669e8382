namespace VeltaLibrary;

public partial class Graphics
{
    static int clipWarning_;
    static readonly int[] getClip_tmp = new int[4];
    static readonly float[] getRenderRect_tmp = new float[4];
    static readonly RectangleF SetClip_tmp = new();

    readonly StateStack<RectF> clipStack_ = new();
    readonly StateStack<bool> clipEnableStack_ = new();
    readonly StateStack<Vector4> imageClipStack_ = new();
    readonly StateStack<RectF> cullingStack_ = new();

    /// <summary>In the target's pixels, whatever transforms follow.</summary>
    RectF clipRect_;

    readonly Rectangle clipRegion_ = new();

    /// <summary>The area for what has gathered since the last flush.</summary>
    readonly Rectangle clipRegionGL_ = new();

    bool isClipRegionGL;
    bool clipEnable_;
    public bool setFigureClip_;
    public bool useFigureClip_;
    bool isFigureClipMask_;

    /// <summary>x, y, width, height; NaN leaves an axis open.</summary>
    public readonly float[] imageClip_ = [float.NaN, float.NaN, float.NaN, float.NaN];

    public RectF culling_ = RectF.Null;

    internal bool IsSettingFigureClip => setFigureClip_;
    internal bool IsSettingFigureMask => setFigureClip_ && isFigureClipMask_;

    public void SetClip(float x, float y, float w, float h)
    {
        var area = MapClip(x, y, w, h);
        _setClip(area.left, area.top, area.Width(), area.Height());
    }

    public void PushClip() => clipStack_.Push(clipRect_);

    public void PushClip(float x, float y, float w, float h)
    {
        PushClip();
        SetClip(x, y, w, h);
    }

    public void PopClip()
    {
        if (clipStack_.TryPop(out var clip))
            _setClip(clip.X, clip.Y, clip.Width, clip.Height);
    }

    /// <summary>Narrows the clip to what it has in common with the area.</summary>
    public void ClipRect(float x, float y, float width, float height, bool push)
    {
        if (push)
            PushClip();
        var area = MapClip(x, y, width, height);
        float left = Math.Max(area.left, clipRect_.X), top = Math.Max(area.top, clipRect_.Y);
        float right = Math.Min(area.right, clipRect_.X + clipRect_.Width), bottom = Math.Min(area.bottom, clipRect_.Y + clipRect_.Height);
        _setClip(left, top, Math.Max(right - left, 0), Math.Max(bottom - top, 0));
    }

    public void ClipRect(float x, float y, float width, float height) => ClipRect(x, y, width, height, false);

    public void ClearClip() => _setClip(renderRect_[0], renderRect_[1], renderRect_[2], renderRect_[3]);

    /// <summary>x, y, width, height in whole pixels of the application's area; a shared array.</summary>
    public int[] GetClip()
    {
        SetArray(getClip_tmp, Numeric.ToInt(clipRect_.X), Numeric.ToInt(clipRect_.Y), Numeric.ToInt(clipRect_.Width), Numeric.ToInt(clipRect_.Height));
        if (IApplication.screenLimit_)
            getClip_tmp[0] = Numeric.ToInt(clipRect_.X - ((width_ - canvas_.GetWidth()) * 0.5f));
        if (Config.Platform == Platforms.x86 && VeltaPlugin.GetSteamScreenSize().Height < height_)
            getClip_tmp[1] = Numeric.ToInt(clipRect_.Y - ((height_ - canvas_.GetHeight()) * 0.5f));
        return getClip_tmp;
    }

    /// <summary>The clip in the target's pixels; a shared array.</summary>
    public float[] GetRenderRect()
    {
        (getRenderRect_tmp[0], getRenderRect_tmp[1]) = (clipRect_.X, clipRect_.Y);
        (getRenderRect_tmp[2], getRenderRect_tmp[3]) = (clipRect_.Width, clipRect_.Height);
        return getRenderRect_tmp;
    }

    public bool CheckClip()
    {
        if (clipEnable_)
            return true;
        if (clipWarning_++ == 0 && Config.PRINT)
            Log.Info("クリップが無効です");
        return false;
    }

    /// <summary>False when the target can't clip.</summary>
    public bool SetClipEnable(bool enable)
    {
        if (enable && !IsStencil())
            return false;
        isClipRegionGL = false;
        clipEnable_ = enable;
        return true;
    }

    public void PushClipEnable() => clipEnableStack_.Push(clipEnable_);

    public bool PushClipEnable(bool enable)
    {
        PushClipEnable();
        return SetClipEnable(enable);
    }

    public void PopClipEnable()
    {
        if (clipEnableStack_.TryPop(out bool enable))
            SetClipEnable(enable);
    }

    public bool IsClipEnable() => clipEnable_;

    /// <summary>Whether the clip leaves anything out.</summary>
    internal bool IsClipping => clipEnable_ && (setFigureClip_ || useFigureClip_ || !IsClipWhole);

    /// <summary>Whether drawing has to ask the stencil.</summary>
    internal bool IsFigureClipping => setFigureClip_ || useFigureClip_;

    bool IsClipWhole => clipRegion_.left <= 0 && clipRegion_.top <= 0 && clipRegion_.right >= width_ && clipRegion_.bottom >= height_;

    // Every target that the host makes has a stencil.
    public bool IsStencil() => true;

    /// <summary>Makes the clip rectangle that of the device, when it has changed since the last draw. What was drawn before keeps the old one.</summary>
    public void UpdateGLClip()
    {
        if (setFigureClip_ || useFigureClip_ || IsClipWhole || (isClipRegionGL && SameArea(clipRegionGL_, clipRegion_)))
            return;
        if (clipEnable_ && (isGUI_ || offscreen_ != null))
        {
            if (!IsRenderGUIMode())
                FlushMeshes();
            GLClear(true, false, false, -1);
        }
        clipRegionGL_.Set(clipRegion_);
        isClipRegionGL = true;
    }

    /// <summary>Before the device draws what has gathered: other targets have clips of their own.</summary>
    internal void ApplyGLClip(IGraphicsDevice device) =>
        device.SetClip(clipRegionGL_.left, height_ - clipRegionGL_.bottom, clipRegionGL_.Width(), clipRegionGL_.Height());

    /// <summary>What is drawn from now on is not seen: it becomes the area that later drawing is limited to.</summary>
    /// <param name="clear">Starts with nothing instead of the clip rectangle.</param>
    public void SetFigureClipBegin(bool clear)
    {
        if (!CheckClip())
            return;
        FlushMeshes();
        setFigureClip_ = true;
        isFigureClipMask_ = false;
        GLClear(true, false, true, -1);
        if (!clear)
            DrawClipArea(clipRegion_);
        renderCache_.Reset();
    }

    /// <param name="clip">True adds to the visible area, false takes away from it.</param>
    public void SetFigureClipMode(bool clip) => isFigureClipMask_ = !clip;

    public void SetFigureClipEnd()
    {
        if (!CheckClip())
            return;
        FlushMeshes();
        setFigureClip_ = false;
        useFigureClip_ = true;
        isFigureClipMask_ = false;
        renderCache_.Reset();
    }

    public void ClearFigureClip()
    {
        if (!CheckClip())
            return;
        useFigureClip_ = false;
        isClipRegionGL = false;
        renderCache_.Reset();
    }

    public void SetImageClip(float x, float y, float width, float height) =>
        (imageClip_[0], imageClip_[1], imageClip_[2], imageClip_[3]) = (x, y, width, height);

    public void PushImageClip() => imageClipStack_.Push(new(imageClip_));

    public void PushImageClip(float x, float y, float width, float height)
    {
        PushImageClip();
        SetImageClip(x, y, width, height);
    }

    public void PopImageClip()
    {
        if (imageClipStack_.TryPop(out var clip))
            SetImageClip(clip.X, clip.Y, clip.Z, clip.W);
    }

    public float[]? GetImageClip() => float.IsNaN(imageClip_[0]) ? null : imageClip_;
    public void ClearImageClip() => SetImageClip(float.NaN, float.NaN, float.NaN, float.NaN);

    public void SetCulling(float x, float y, float width, float height) => culling_ = new(x, y, width, height);
    public void PushCulling() => cullingStack_.Push(culling_);

    public void PushCulling(float x, float y, float width, float height)
    {
        PushCulling();
        SetCulling(x, y, width, height);
    }

    public void PopCulling()
    {
        if (cullingStack_.TryPop(out var culling))
            culling_ = culling;
    }

    public RectF GetCulling() => culling_;
    public void ClearCulling() => culling_ = RectF.Null;

    RectangleF MapClip(float x, float y, float w, float h)
    {
        BeginRenderMatrix(ref x, ref y);
        try
        {
            return GetTransRect(x, y, w, h, SetClip_tmp);
        }
        finally
        {
            EndRenderMatrix();
        }
    }

    void _setClip(float x, float y, float w, float h)
    {
        CheckClip();
        clipRect_ = new(x, y, w, h);
        clipRegion_.Set(
            Numeric.ToInt(x + 0.01f), Numeric.ToInt(y + 0.01f), Numeric.ToInt(x + w + 0.01f), Numeric.ToInt(y + h + 0.01f));
        renderCache_.Reset();
    }

    static bool SameArea(Rectangle a, Rectangle b) => a.left == b.left && a.top == b.top && a.right == b.right && a.bottom == b.bottom;
}
