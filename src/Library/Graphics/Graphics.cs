namespace VeltaLibrary;

/// <summary>
/// The drawing context that every screen draws through. The screen's own context draws at once, in call order;
/// within a batching bracket, and on images and off-screen targets, drawing gathers in meshes that are shown by depth.
/// UI thread only.
/// </summary>
public partial class Graphics
{
    static readonly int[] getSharpnessInfo_result = new int[4];
    static GuiTextStyle? defaultGuiStyle_;
    static MaterialManager mateMan_ = null!;
    static bool renderCacheEnable_ = true;

    /// <summary>Shared by all contexts.</summary>
    public static float imageExpand_ = DefaultImageExpand;

    /// <summary>Bits of the depth buffer; below 17 depths are spread wider.</summary>
    public static int DepthBits = 24;

    /// <summary>The context handed out last.</summary>
    public static Graphics? current_;

    public readonly Canvas canvas_ = Canvas.GetInstance();
    public readonly bool isGUI_;
    public readonly Offscreen? offscreen_;
    public Image? render_;

    /// <summary>The target's size in pixels.</summary>
    public int width_;
    public int height_;

    public int flipmode_;
    public int meshId_;
    public MeshManager?[] meshManList_;
    public readonly RenderCache renderCache_ = new();

    readonly GuiTextStyle guiStyle_ = new();
    readonly Matrix backupMatrix_ = new();
    readonly List<StackState> stackState_ = [];
    int stackStateCount_;
    bool linearFilter_;

    /// <summary>Draws to the screen.</summary>
    public Graphics()
    {
        isGUI_ = true;
        meshManList_ = [new(this, null, true)];
        Init((Image?)null);
    }

    /// <summary>Draws into an image.</summary>
    public Graphics(Image? img)
    {
        meshManList_ = [new(this, null, true)];
        Init(img);
    }

    /// <param name="dynamic">False for what stays from frame to frame.</param>
    public Graphics(Offscreen offscreen, bool dynamic)
    {
        render_ = offscreen.Image;
        meshManList_ = [new(this, offscreen, dynamic)];
        if (dynamic)
            offscreen_ = offscreen;
        Init(offscreen.Image);
    }

    public static Graphics? GetCurrent() => current_;

    public bool IsGUI() => isGUI_;

    /// <summary>Whether texts are drawn into the target itself.</summary>
    internal bool WritesTexts => isGUI_ || offscreen_?.WritesTexts == true;

    /// <summary>Whether each call is drawn at once.</summary>
    public bool IsRenderGUIMode() => isGUI_ && !glRender_;

    public bool IsGLRender() => glRender_;
    public object? GetGraphics() => null;
    public void Lock() { }
    public void Unlock(bool forced) { }
    public void SetSharpnessEnable(bool enable) { }
    public void SetSharpnessEnable(bool enable, int quality, int limitedWidth, int limitedHeight) { }
    public static void disposeSharpnessBuffer() { }
    public int[] GetSharpnessInfo() => getSharpnessInfo_result;
    public bool IsRenderModeEnable() => true;
    public static bool CheckAlphaRectEnable() => true;
    public static bool CheckTransparentImageEnable() => true;

    /// <summary>Binds the context to an image, or to the screen, and restores the basic settings.</summary>
    public void Init(Image? img)
    {
        mateMan_ = MaterialManager.GetInstance();
        MeshPainter.HasLeftDepth = true;
        ResetImageExpand();
        render_ = img;
        width_ = img?.GetWidth() ?? (GameHost.IsRunning ? GameHost.Current.Window.Width : DisplayMetrics.WidthPixels);
        height_ = img?.GetHeight() ?? (GameHost.IsRunning ? GameHost.Current.Window.Height : DisplayMetrics.HeightPixels);
        SetArray(renderRect_, 0, 0, width_, height_);
        font_.Init();
        SetFont(font_);
        linearFilter_ = true;
        scale_ = 100;
        UpdateWorldMatrix();
        SetRenderMode(OP_REPL, 255, 0);
        localMatrixIndex_ = -1;
        font_.useFontTexture_ = DefaultUseFontTexture;
        useFontTextureStack_.Clear();
        ResetTransformStacks();
        ClearGravityPoints();
        fontKeep_ = false;

        // A failure inside a fill bracket must not weld the next frame's pictures to old corners.
        beginFill_ = false;
        beginFillCount_ = 0;
    }

    public void Init() => ResetRender();

    /// <summary>Returns all drawing state to its defaults; an open batching bracket and the meshes stay.</summary>
    public void ResetRender()
    {
        if (defaultGuiStyle_ == null)
        {
            defaultGuiStyle_ = new();
            ResetDefaultGUIStyleAlignment();
        }
        isGuiGroupRect_ = false;
        guiStyle_.CopyFont(defaultGuiStyle_);
        Font.UnlockLocalizeSetting();
        Font.ClearLocalizeSettings();

        renderModeStack_.Clear();
        blendModeStack_.Clear();
        originStack_.Clear();
        fontCount_ = 0;
        clipStack_.Clear();
        clipEnableStack_.Clear();
        renderQueueStack_.Clear();
        imageClipStack_.Clear();
        cullingStack_.Clear();
        stackStateCount_ = 0;
        ResetTextState();

        ResetImageExpand();
        imageExpandStack_.Clear();
        ClearImageClip();
        ClearCulling();
        renderCache_.Reset();
        isClipRegionGL = false;
        ClearRenderRect();
        SetRenderMode(OP_REPL, 255, 0);
        flipmode_ = 0;
        SetColor(BLACK);
        ClearClip();
        renderQueue_ = 0;
        clipEnable_ = isGUI_;
        meshId_ = 0;
        SetBlendMode(BLEND_NONE, 0);
        originX_ = originY_ = 0;
        font_.Init();
        depthOffset_ = 0;
        depthOffsetStack_.Clear();
        cameraDepth_ = 0;
        scale_ = 100;
        setFigureClip_ = useFigureClip_ = false;
        localMatrixIndex_ = -1;
        ResetTransformStacks();
        UpdateWorldMatrix();
    }

    /// <summary>Gives up the meshes, unless they are to be kept.</summary>
    public void Dispose(bool keep)
    {
        if (keep)
            return;
        for (int i = meshManList_.Length - 1; i >= 0; i--)
            meshManList_[i]?.Clear();
        meshManList_ = [null];
    }

    /// <summary>Darkens the target and draws into an area in its middle from then on.</summary>
    public void Screen(int w, int h)
    {
        int width = render_?.GetWidth() ?? 1024, height = render_?.GetHeight() ?? 1024;
        backupMatrix_.Set(worldMatrix_);
        worldMatrix_.Reset();
        UpdateScreenMatrix();
        SetRenderMode(OP_ADD, 128, 127);
        SetColor(BLACK);
        FillRect(0, 0, width, height);
        SetRenderMode();
        worldMatrix_.Set(backupMatrix_);
        SetMatrix(backupMatrix_);
        SetRenderRect((width - w) / 2, (height - h) / 2, w, h);
    }

    public void SetCurrentMeshManager(int id)
    {
        meshId_ = id;
        if (id >= meshManList_.Length)
            Array.Resize(ref meshManList_, id + 1);
        if (meshManList_[id] != null)
            return;
        var manager = new MeshManager(meshManList_[0]!);
        meshManList_[id] = manager;
        manager.BeginMesh();
    }

    public MeshManager GetMeshManager() => meshManList_[meshId_]!;
    public MeshManager? GetMeshManager(int id) => meshManList_[id];

    /// <summary>From now on it is written down which triangles are added.</summary>
    public void BeginMeshRecord()
    {
        var manager = GetMeshManager();
        manager.meshRecord_ = new();
        manager.meshRecordList_.Add(manager.meshRecord_);
    }

    public MeshRecord? EndMeshRecord()
    {
        var manager = GetMeshManager();
        var record = manager.meshRecord_;
        manager.meshRecord_ = null;
        return record;
    }

    /// <summary>Remembers how much state is pushed; <see cref="EndState"/> pops what came after.</summary>
    public void BeginState()
    {
        if (stackStateCount_ == stackState_.Count)
            stackState_.Add(new());
        var state = stackState_[stackStateCount_++];
        state.Clip = clipStack_.Count;
        state.Font = fontCount_;
        state.RenderMode = renderModeStack_.Count;
        state.Matrix = localMatrixIndex_;
        state.BlendMode = blendModeStack_.Count;
        state.ClipEnable = clipEnableStack_.Count;
        state.Origin = originStack_.Count;
        state.RenderQueue = renderQueueStack_.Count;
        state.ImageClip = imageClipStack_.Count;
        state.Culling = cullingStack_.Count;
        state.ImageExpand = imageExpandStack_.Count;
    }

    public void EndState()
    {
        if (stackStateCount_ < 1)
            return;
        var state = stackState_[--stackStateCount_];
        while (clipStack_.Count > state.Clip)
            PopClip();
        while (fontCount_ > state.Font)
            PopFont();
        while (renderModeStack_.Count > state.RenderMode)
            PopRenderMode();
        while (localMatrixIndex_ > state.Matrix)
            PopMatrix();
        while (blendModeStack_.Count > state.BlendMode)
            PopBlendMode();
        while (clipEnableStack_.Count > state.ClipEnable)
            PopClipEnable();
        while (originStack_.Count > state.Origin)
            PopOrigin();
        while (renderQueueStack_.Count > state.RenderQueue)
            PopRenderQueue();
        while (imageClipStack_.Count > state.ImageClip)
            PopImageClip();
        while (cullingStack_.Count > state.Culling)
            PopCulling();
        while (imageExpandStack_.Count > state.ImageExpand)
            PopImageExpand();
    }

    public void SetFlipMode(int flipmode) => flipmode_ = flipmode;
    public void LinearFilter(bool enable) => linearFilter_ = enable;
    public bool IsLinearFilter() => linearFilter_;
    public static void SetRenderCache(bool enable) => renderCacheEnable_ = enable;
    public static bool IsRenderCache() => renderCacheEnable_;

    static void SetArray(int[] array, int x, int y, int width, int height) =>
        (array[0], array[1], array[2], array[3]) = (x, y, width, height);

    sealed class StackState
    {
        public int Clip, Font, RenderMode, Matrix, BlendMode, ClipEnable, Origin, RenderQueue, ImageClip, Culling;
        public float ImageExpand;
    }

    /// <summary>What the last picture was drawn with, for the next one of the same image.</summary>
    public sealed class RenderCache
    {
        public Image? Image;
        public int AlphaType;
        public readonly float[] Source = new float[4];
        public readonly RectangleF SourceRect = new();
        public float VisibleArea;
        public bool Valid;
        public readonly MeshBuilder?[] Meshes = new MeshBuilder?[5];
        public readonly Vector4[] Colors = new Vector4[5];
        public int Count;
        public bool Empty = true;

        public void Reset() => Empty = true;
    }

    /// <summary>A colour by its four bytes.</summary>
    public struct ARGB
    {
        public int A { get; set; }
        public int R { get; set; }
        public int G { get; set; }
        public int B { get; set; }
    }
}
