/*
 * Runs a component through its update, its drawing and the rendering of its kept picture, and
 * passes the first two on to its children. Drawing comes first in effect: the first visible Draw
 * raises drawCall_, which Update and DynamicRender both test. Refresh only leaves marks in
 * refresh_ and dynamicOnly_, and the next DynamicRender that goes ahead acts on them and clears
 * them. Current, Enable, the font and the keypad are swapped for the duration of a call and put
 * back in finally blocks, so a hook that throws does not leave them changed.
 */
namespace VeltaLibrary;

// Its update, its drawing, and the picture that it may keep.
public abstract partial class UIComponent
{
    const int Opaque = 255;

    /// <summary>
    /// The caller's font and the one this component starts with. They belong to the instance
    /// because children draw inside their parent's Draw and would overwrite a shared buffer.
    /// </summary>
    readonly Font fontBuf_ = new(), fontBuf2_ = new();

    /// <summary>0 until it was drawn for the first time.</summary>
    int drawCall_;

    /// <summary>
    /// Set when Blur goes from on to off; gets the next DynamicRender past all its conditions once.
    /// </summary>
    bool forceRender_;

    /// <summary>What of the picture is to be drawn anew; <see cref="dynamicOnly_"/> leaves out what lasts.</summary>
    bool refresh_, dynamicOnly_;

    public virtual void OnPreUpdate() { }
    public virtual void OnUpdate() { }
    public virtual void OnPreDraw(Graphics g, SurfaceBase? surface) { }
    public virtual void OnDraw(Graphics g, float x, float y, float width, float height) { }
    public virtual void OnOffscreenLayout(ref int width, ref int height, ref Image.Format format, ref Image.Filter filterMode) { }
    public virtual void OnStaticRender(Graphics g, Offscreen offscreen) { }
    public virtual void OnPreDynamicRender(Graphics g, Offscreen offscreen) { }
    public virtual void OnDynamicRender(Graphics g, Offscreen offscreen) { }

    /// <param name="forceUpdate">Even when it is disabled or was never drawn.</param>
    public void Update(bool forceUpdate = false)
    {
        if (KeyInputMode == KeyInputModes.Modal)
            keypad_.DecideKeyState();
        OnPreUpdate();
        PreUpdate?.Invoke(this);
        // The pre-update hooks above run even for a disabled or hidden component. Leaving here
        // skips the children too, and forceUpdate is not handed down to them.
        if (!forceUpdate && !(Enable && visible_ && drawCall_ > 0))
            return;

        var canvas = Canvas.GetInstance();
        var (current, keypad) = (Current, canvas.CurrentKeypad);
        Current = this;
        if (KeyInputMode == KeyInputModes.Modal)
            canvas.CurrentKeypad = keypad_;
        try
        {
            OnUpdate();
        }
        finally
        {
            Current = current;
            canvas.CurrentKeypad = keypad;
        }
        // Counts by index because an update may add or remove children, on which a foreach over
        // the list would throw.
        for (int i = 0; i < Components.Count; i++)
            if (Components[i].DisplayMode != DisplayModes.Float)
                Components[i].Update();
    }

    public void Draw(Graphics g)
    {
        var surface = SurfaceManagerBase.CurrentSurface;
        var (current, enable) = (Current, Enable);
        Current = this;
        g.GetFont(fontBuf_);
        if (!Origin)
            g.PushOrigin(0, 0, false);
        try
        {
            fontBuf2_.Init();
            g.SetFont(fontBuf2_);
            OnPreDraw(g, surface);
            PreDraw?.Invoke(this, g, surface);
            // Below another form, or within something disabled, nothing can be touched.
            if (DisplayMode != DisplayModes.Float)
                Enable = Parent?.Enable ?? (Enable && (Form == null || Form == FormManagerBase.GetInstance()?.GetTopForm()));
            // The two factors add up to 255: an Alpha of 100 pushes 100 and 155.
            if (Alpha != Opaque)
                g.PushRenderMode(Graphics.OP_ADD, Alpha, Opaque - Alpha);
            try
            {
                Draw(g, position_.X, position_.Y, size_.Width, size_.Height, surface);
            }
            finally
            {
                if (Alpha != Opaque)
                    g.PopRenderMode();
            }
        }
        finally
        {
            if (!Origin)
                g.PopOrigin();
            g.SetFont(fontBuf_);
            (Current, Enable) = (current, enable);
        }
    }

    void Draw(Graphics g, float x, float y, float width, float height, SurfaceBase? surface)
    {
        if (!visible_)
            return;
        // Goes through the property setters, so PositionChanged and SizeChanged run at each
        // visible draw, even when the values are the same.
        SetPosition(x, y, width, height);
        // The count goes up before Update is called, since Update would return early at 0. The
        // picture is rendered after that, from updated state.
        if (drawCall_++ == 0)
        {
            Update();
            Offscreen.Object?.Render();
        }
        // At Alpha 0 the first update has still taken place; only OnDraw and the children are left
        // out.
        if (Alpha < 1)
            return;
        // A disabled component draws with touch registration off. The old setting returns before
        // the children draw.
        bool regists = surface?.registTouch == true;
        if (surface != null && !Enable)
            surface.registTouch = false;
        try
        {
            OnDraw(g, x, y, width, height);
        }
        finally
        {
            if (surface != null && !Enable)
                surface.registTouch = regists;
        }
        for (int i = 0; i < Components.Count; i++)
            if (Components[i].DisplayMode == DisplayModes.Form)
                Components[i].Draw(g);
    }

    /// <summary>Has the kept picture drawn anew. What lasts in it stays with <paramref name="dynamicOnly"/>, unless somebody else wants all of it.</summary>
    public void Refresh(bool dynamicOnly = false)
    {
        if (RefreshLock)
            return;
        // One full request outweighs the others until the next rendering: Refresh(), then
        // Refresh(true), leaves dynamicOnly_ false. This has to read refresh_ before the next line
        // sets it.
        dynamicOnly_ = dynamicOnly && (!refresh_ || dynamicOnly_);
        refresh_ = true;
    }

    public bool Blur
    {
        get => Offscreen.Object?.Blur ?? false;
        set
        {
            if (Offscreen.Object is not { } target)
                return;
            // Compares with the old value, so it must stand before the assignment; |= keeps a mark
            // that is still waiting.
            forceRender_ |= target.Blur && !value;
            target.Blur = value;
        }
    }

    internal void OffscreenLayout(out int width, out int height, out Image.Format format, out Image.Filter filterMode)
    {
        (width, height, format, filterMode) = ((int)size_.Width, (int)size_.Height, Image.Format.ARGB32, Image.Filter.Point);
        OnOffscreenLayout(ref width, ref height, ref format, ref filterMode);
    }

    internal bool StaticRender(Graphics g, Offscreen offscreen)
    {
        OnStaticRender(g, offscreen);
        return true;
    }

    internal bool DynamicRender(Graphics g, Offscreen offscreen)
    {
        OnPreDynamicRender(g, offscreen);
        // A component of the top form is due at each call; the others wait for a Refresh or an
        // empty picture.
        bool isDue = refresh_ || offscreen.IsEmpty || Form == FormManagerBase.GetInstance()?.GetTopForm();
        if (!forceRender_ && !(Form != null && drawCall_ > 0 && RenderEnable && isDue))
            return false;
        forceRender_ = false;
        offscreen.Clear(BackColor);
        // Without a full Refresh the statics are not rendered here, even when the picture is drawn
        // because its form is on top.
        if (refresh_ && !dynamicOnly_)
            offscreen.RenderStatics();
        OnDynamicRender(g, offscreen);
        refresh_ = dynamicOnly_ = false;
        return true;
    }
}
