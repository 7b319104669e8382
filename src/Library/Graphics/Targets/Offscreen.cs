namespace VeltaLibrary;

/// <summary>
/// A target whose picture is an image. It holds lasting content, drawn on demand, and moving content, drawn when its owner has something new;
/// both can be moved and scaled without being drawn again.
/// </summary>
public sealed partial class Offscreen : IDisposable
{
    /// <returns>True when a new picture was drawn.</returns>
    public delegate bool RenderMethod(Graphics g, Offscreen offscreen);

    public delegate void MultiRenderMethod(Graphics g, Offscreen offscreen, int id);

    public delegate void GetLayoutMethod(out int width, out int height, out Image.Format format, out Image.Filter filterMode);

    const int SmallestSize = 32;
    const int SafeSize = 1024;
    const int LargestSize = 8192;

    static readonly List<Offscreen> offscreenList_ = [];
    static bool WARNING;
    static Offscreen? active_;

    /// <summary>A target is being put together.</summary>
    public static bool rendering_;

    /// <summary>Bits of the depth buffer; below 17 depths are spread wider.</summary>
    public static int DepthBits = 24;

    public static float lowDepthScaling_ = 1;

    /// <summary>The largest picture that works; -1 until it is asked for.</summary>
    public static int RESOLUTION_MAX = -1;

    readonly int order_;
    readonly RenderMethod? DynamicRender;
    readonly RenderMethod? StaticRedner;
    readonly GetLayoutMethod? GetLayout;
    readonly int density_;
    Graphics? graDynamics_;
    Graphics? graStatics_;
    bool clear_ = true;
    bool dispose_;

    public bool isEmpty_ = true;
    public int useDensity_;

    /// <summary>Depths are scaled down on a card with few depth bits.</summary>
    public bool useLowDepthScaling_ = true;

    Offscreen(RenderMethod? dynamicRender, RenderMethod? staticRender, GetLayoutMethod? layout, int order, int density)
    {
        DynamicRender = dynamicRender;
        StaticRedner = staticRender;
        GetLayout = layout;
        order_ = order;
        density_ = useDensity_ = Math.Max(density, 1);
        Image = new();
    }

    public Image Image { get; private set; }
    public bool IsEmpty => isEmpty_;
    public int Density => density_;
    public int Width => Image.GetWidth();
    public int Height => Image.GetHeight();
    public static bool IsRendering => rendering_;
    public int GetWidth() => Width;
    public int GetHeight() => Height;
    public static int GetDepthBits() => DepthBits;

    /// <summary>Whether this object lays out one of the targets: a screen that shows a picture larger than itself.</summary>
    public static bool HasLayoutOf(object? owner)
    {
        foreach (var target in offscreenList_)
            if (owner != null && target.GetLayout?.Target == owner)
                return true;
        return false;
    }
    public static void SetLowDepthScaling(float scaling) => lowDepthScaling_ = scaling;
    public static float GetLowDepthScaling() => lowDepthScaling_;

    /// <param name="order">Targets with a smaller number are drawn first.</param>
    /// <param name="density">Pixels for each unit of the layout; lowered when the picture would be too large.</param>
    public static Offscreen CreateOffscreen(
        RenderMethod? dynamicRender, RenderMethod? staticRender, GetLayoutMethod? layout, int order, int density)
    {
        var target = new Offscreen(dynamicRender, staticRender, layout, order, density);
        RunOnUi(() =>
        {
            int index = offscreenList_.FindIndex(o => o.order_ > order);
            offscreenList_.Insert(index < 0 ? offscreenList_.Count : index, target);
            target.ApplyLayout(true);
            target.graStatics_ = new(target, false);
        });
        return target;
    }

    /// <summary>Once a frame, after the game's update.</summary>
    public static void UpdateAll()
    {
        for (int i = offscreenList_.Count - 1; i >= 0; i--)
        {
            var target = offscreenList_[i];
            if (target.GetLayout != null)
                target.ApplyLayout(false);
            target.postRenderLocK_ = false;
        }
    }

    /// <summary>Once a frame, before the screen is drawn.</summary>
    public static void RenderAll()
    {
        for (int i = 0; i < offscreenList_.Count; i++)
            offscreenList_[i].Compose();
    }

    public static void DisposeAll()
    {
        for (int i = offscreenList_.Count - 1; i >= 0; i--)
            offscreenList_[i].Dispose();
    }

    public void Dispose()
    {
        if (dispose_)
            return;
        dispose_ = true;
        RunOnUi(() =>
        {
            offscreenList_.Remove(this);
            Image.Dispose();
            graDynamics_?.Dispose(false);
            graStatics_?.Dispose(false);
            graDynamics_ = graStatics_ = null;
            DisposeBlur();
            isEmpty_ = true;
        });
    }

    /// <summary>Gives the picture another size, a power of two on each side. False when it could stay.</summary>
    public bool Resize(int width, int height, Image.Format format, Image.Filter filterMode, bool force)
    {
        bool isNew = false;
        if (!dispose_)
            RunOnUi(() => isNew = ResizeNow(width, height, format, filterMode, force));
        return isNew;
    }

    /// <summary>Draws the target now, whatever was drawn in this frame.</summary>
    public void Render() => RunOnUi(() =>
    {
        postRenderLocK_ = false;
        Compose();
    });

    /// <summary>Draws once into an image that exists.</summary>
    public static void Render(Image image, RenderMethod render) => RunOnUi(() =>
    {
        if (IApplication.GetCurrentApp()?.IsRendering() == true)
        {
            Log.Info("Offscreen#Render:アプリケーションがレンダリング中の為、この関数は実行出来ません。");
            return;
        }
        int width = image.GetWidth(), height = image.GetHeight();
        if (image.GetImage() is not { } texture || width < 1 || height < 1)
            return;
        using var target = new Offscreen(render, null, null, 0, 1);
        target.ResizeNow(width, height, Image.Format.ARGB32, (Image.Filter)texture.Filter, true);
        target.Image.SetAlphaType(image.GetAlphaType());
        target.Compose();

        var pixels = new Rgba32[width * height];
        var outer = target.Activate();
        GameHost.Current.Graphics.ReadPixels(0, target.Height - height, width, height, pixels);
        Deactivate(outer);
        texture.SetPixels(0, 0, width, height, pixels);
    });

    public void Clear(int color) => Clear((color >> 16) & 0xFF, (color >> 8) & 0xFF, color & 0xFF, color >>> 24);

    public void Clear(int r, int g, int b, int a)
    {
        // Most targets are cleared in every frame: no allocation on the thread that draws.
        if (IApplication.GetCurrentApp()?.CheckUiThread() != false)
            ClearNow(r, g, b, a);
        else
            ClearFromOtherThread(r, g, b, a);
    }

    /// <summary>The density at which a picture of this size still works.</summary>
    public static int AdjustDensity(int width, int height, int density)
    {
        if (RESOLUTION_MAX == -1)
        {
            if (Math.Max(width, height) * (long)density <= SafeSize)
                return density;
            int most = Math.Clamp(GameHost.Current.Graphics.MaxTextureSize, SafeSize, LargestSize);
            RESOLUTION_MAX = (int)(BitOperations.RoundUpToPowerOf2((uint)most + 1) / 2);
        }
        int applied = density;
        while (applied > 1 && Math.Max(width, height) * (long)applied > RESOLUTION_MAX)
            applied--;
        if (Config.DEBUG && applied != density && !WARNING)
        {
            WARNING = true;
            Log.Info($"オフスクリーンの解像度が最大サイズを超えたため、density が {density} から {applied} へ低下しました。");
        }
        return applied;
    }

    /// <summary>Makes this the target that the host draws into.</summary>
    /// <returns>What to hand to <see cref="Deactivate"/>.</returns>
    internal Offscreen? Activate()
    {
        var outer = active_;
        if (outer == null)
            Canvas.GetInstance().GetGraphicsInstance()?.FlushImmediate();
        if (outer != this)
            SetActive(this);
        return outer;
    }

    internal static void Deactivate(Offscreen? outer)
    {
        if (outer != active_)
            SetActive(outer);
    }

    static void SetActive(Offscreen? target)
    {
        active_ = target;
        GameHost.Current.Graphics.SetTarget((IRenderTarget?)target?.Image.GetImage());
    }

    void ApplyLayout(bool force)
    {
        int width = 1, height = 1;
        var format = Image.Format.ARGB32;
        var filter = Image.Filter.Default;
        GetLayout?.Invoke(out width, out height, out format, out filter);
        useDensity_ = AdjustDensity(width, height, density_);
        ResizeNow(width * useDensity_, height * useDensity_, format, filter, force);
        if (useDensity_ > 1)
            Image.SetStandardResolution(Width / useDensity_, Height / useDensity_);
    }

    bool ResizeNow(int width, int height, Image.Format format, Image.Filter filterMode, bool force)
    {
        width = Math.Max(Image.GetPowerOf2Value(width), SmallestSize);
        height = Math.Max(Image.GetPowerOf2Value(height), SmallestSize);
        if (format == Image.Format.Default)
            format = Image.Format.ARGB32;
        var filter = filterMode == Image.Filter.Default ? TextureFilter.Point : (TextureFilter)filterMode;
        var pixels = GetPixelFormat(format);
        int alphaType = Image.IsAlphaFormat(format) ? Image.ALPHATYPE_ALPHATEST : Image.ALPHATYPE_OPAQUE;
        if (!force && Width == width && Height == height && Image.GetImage() is { } texture && texture.Format == pixels)
        {
            texture.Filter = filter;
            Image.SetAlphaType(alphaType);
            return false;
        }

        var target = GameHost.Current.Graphics.CreateTarget(width, height, pixels);
        target.Filter = filter;
        Image.Dispose();
        Image = new(target);
        Image.SetName("Offscreen");
        Image.SetAlphaType(alphaType);
        graDynamics_?.Dispose(false);
        graDynamics_ = new(this, true);
        graStatics_?.Init(Image);
        isEmpty_ = clear_ = true;
        return true;
    }

    void ClearFromOtherThread(int r, int g, int b, int a) => RunOnUi(() => ClearNow(r, g, b, a));

    void ClearNow(int r, int g, int b, int a)
    {
        if (dispose_ || Image.GetImage() is not { } texture)
            return;
        bool isOpaque = texture.Format is HostPixelFormat.Rgb24 or HostPixelFormat.Rgb565;
        var outer = Activate();
        GameHost.Current.Graphics.Clear(ClearBuffers.Color, new(r / 255f, g / 255f, b / 255f, isOpaque ? 1 : a / 255f));
        Deactivate(outer);
        isEmpty_ = true;
    }

    static HostPixelFormat GetPixelFormat(Image.Format format) => format switch
    {
        Image.Format.ARGB4444 => HostPixelFormat.Argb4444,
        Image.Format.RGB24 => HostPixelFormat.Rgb24,
        Image.Format.RGB565 => HostPixelFormat.Rgb565,
        _ => HostPixelFormat.Argb32,
    };

    static void RunOnUi(Action action)
    {
        if (IApplication.GetCurrentApp() is { } app)
            app.RunOnUiThread(action, true);
        else
            action();
    }
}
