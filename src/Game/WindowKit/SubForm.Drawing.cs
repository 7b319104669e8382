namespace Town;

// Where a window stands, and the picture that stands in for one that another window covers.
public partial class SubForm
{
    const int LayoutSize = 240;
    const int TitleDrop = 40;
    const int SaveMenuRoom = 310;
    const int ConfigHeight = 238;
    const int ConfigRoom = 235;

    static readonly Predicate<FormBase> coversWindow_ = form => form is SubForm { winType_: AppData.WINDOW_BASE };

    /// <summary>The window as it was when another one came to stand over it.</summary>
    Offscreen? backOffscreen_;

    /// <summary>The screen for which the picture was laid out.</summary>
    (int Width, int Height) pictureSize_;

    /// <summary>The kind has been drawn.</summary>
    public bool IsDrawn_;

    public override void Draw(Graphics g)
    {
        base.Draw(g);
        bool isTop = formMan_.GetTopForm() == this;
        if (!isTop && winType_ == AppData.WINDOW_BASE && formMan_.ExistsFormInFront(this, coversWindow_))
            return;
        KeepPicture(isTop);
        if (type_ == TYPE_MAIN_MENU && !isTop)
            return;

        if (!isTop && backOffscreen_ is { IsEmpty: false } picture)
        {
            g.PushOrigin(0, 0, false);
            g.DrawImage(picture.Image, 0, 0);
            g.PopOrigin();
            return;
        }
        var (x, y) = GetPlace();
        g.PushOrigin(x, y, false);
        g.BeginGLRender(true);
        try
        {
            _draw(g);
        }
        finally
        {
            g.EndGLRender(false);
            g.PopOrigin();
        }
    }

    /// <summary>A covered window is drawn once and blurred; on top again it is drawn as ever.</summary>
    void KeepPicture(bool isTop)
    {
        if (isTop)
        {
            ForgetPicture();
            return;
        }
        if (backOffscreen_ != null && pictureSize_ != (view_.GetGameWidth(), view_.GetGameHeight()))
            ForgetPicture();
        if (backOffscreen_ == null)
            app_?.RunOnUiThread(TakePicture, false);
    }

    void TakePicture()
    {
        // The window may have left, or come back to the top, since it asked.
        if (backOffscreen_ != null || !IsAlive() || formMan_.GetTopForm() == this)
            return;
        pictureSize_ = (view_.GetGameWidth(), view_.GetGameHeight());
        // Once drawn, nothing is new: else it would be blurred again in every frame until nothing is left of it.
        // Lasting content can't clip: scenes would hang out of their window.
        backOffscreen_ = Offscreen.CreateOffscreen((g, picture) => picture.IsEmpty && StaticRender(g, picture), null, GetLayoutMethod, 0, 1);
        Blur = true;
    }

    void ForgetPicture()
    {
        backOffscreen_?.Dispose();
        backOffscreen_ = null;
    }

    public bool StaticRender(Graphics g, Offscreen offscreen)
    {
        // What is covered can't be touched.
        bool regists = view_.registTouch;
        view_.registTouch = false;
        var (x, y) = GetPlace();
        g.PushOrigin(x, y, false);
        g.PushClipEnable(true);
        try
        {
            _draw(g);
        }
        finally
        {
            g.PopClipEnable();
            g.PopOrigin();
            view_.registTouch = regists;
        }
        return true;
    }

    public void GetLayoutMethod(out int width, out int height, out Image.Format format, out Image.Filter filterMode)
    {
        width = view_.GetGameWidth();
        height = view_.GetGameHeight();
        format = Image.Format.ARGB32;
        filterMode = Image.Filter.Default;
    }

    /// <summary>Draws what the kind shows.</summary>
    public void _draw(Graphics g)
    {
        if (untilActiveHide_ || wait_ > 0)
            return;
        IsDrawn_ = true;
        Kind?.Draw(g);
    }

    public override bool CheckDraw() => IsDrawn_;

    /// <summary>Where the upper left corner of the 240 × 240 area lies in which windows are laid out.</summary>
    internal (int X, int Y) GetPlace()
    {
        int bottom = formMan_.GetDownForm()?.id_ ?? -1;
        int w = view_.GetGameWidth(), h = view_.GetGameHeight();
        int x = x_, y = bottom == AppData.FORMID_GAME ? y_ + configData[type_][CONFIG_OFFSET] : y_;
        if (w <= LayoutSize && h <= LayoutSize || bottom == AppData.FORMID_GAME && type_ is TYPE_MAIN_MENU or TYPE_SAVE_MENU)
            return (x, y);

        x += (w - LayoutSize) / 2;
        if (bottom == AppData.FORMID_TITLE && h > LayoutSize)
            return (x, y + TitleDrop - (type_ == TYPE_SAVE_MENU ? Math.Clamp(SaveMenuRoom - h, 0, TitleDrop) : 0));
        if (bottom == AppData.FORMID_TITLE && type_ == TYPE_SAVE_MENU)
            return (x, y);
        y += (h - LayoutSize) / 2;
        return (x, type_ == TYPE_CONFIG && y + ConfigRoom >= h ? (h - ConfigHeight) / 2 : y);
    }

    public override void OnOrientationChange()
    {
        base.OnOrientationChange();
        if (scrollList_ == null || winType_ != AppData.WINDOW_FULL)
            return;
        int height = view_.GetGameHeight();
        scrollList_.UpdateListAreaHeight(apdat_.IsPortrait() ? GetMaxListHeight() : type_ switch
        {
            TYPE_INDUSTRY_SELECT => height - 86,
            TYPE_BUILD or TYPE_RESIDENT_LIST => height - 106,
            _ => GetMaxListHeight(),
        });
    }

    /// <summary>The room that a full window has for its list.</summary>
    public int GetMaxListHeight() => view_.GetGameHeight() - 126;
}
