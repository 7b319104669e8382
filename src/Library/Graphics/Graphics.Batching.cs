namespace VeltaLibrary;

public partial class Graphics
{
    static readonly Rectangle guiGroupRect_ = new();
    static bool isGuiGroupRect_;
    static bool guiBeginGroup_;

    /// <summary>A batching bracket is open.</summary>
    public bool glRender_;

    int glRenderCount_;
    Matrix4x4 glMatrix_ = Matrix4x4.Identity;
    int cameraDepth_;
    int glTextCount_;
    readonly List<GLText> glTextList_ = [];

    internal int CameraDepth => cameraDepth_;

    /// <summary>From now on drawing gathers and is sorted by depth. What was gathered before is drawn first.</summary>
    public void BeginGLRender(bool clipEnable)
    {
        if (offscreen_ != null || !isGUI_)
            return;
        if (glRender_)
        {
            FlushGLRender(false);
        }
        else
        {
            FlushImmediate();
            foreach (var manager in meshManList_)
                manager?.BeginMesh();
            glTextCount_ = 0;
            glRender_ = true;
        }
        glRenderCount_++;
        glMatrix_ = Matrix4x4.Identity;
        renderCache_.Reset();
        PushClipEnable(clipEnable);
    }

    /// <param name="force">Closes all brackets that are open.</param>
    public void EndGLRender(bool force)
    {
        if (offscreen_ != null || !glRender_ || !isGUI_)
            return;
        PopClipEnable();
        if (--glRenderCount_ < 1 || force)
        {
            FlushGLRender(false);
            glRenderCount_ = 0;
            glRender_ = false;
        }
        renderCache_.Reset();
    }

    /// <summary>Draws what has gathered: the meshes, then the texts.</summary>
    public void FlushGLRender(bool meshOnly)
    {
        if (offscreen_ != null || !glRender_ || !isGUI_)
            return;
        using var sample = Profiler.BeginSample("FlushGLRender");
        var model = glMatrix_ * Matrix4x4.CreateTranslation(0, 0, cameraDepth_ * -100 / MeshManager.DEPTH_MAX);
        foreach (var manager in meshManList_)
        {
            if (manager == null)
                continue;
            manager.EndMesh();
            manager.RenderMesh(model);
        }
        if (!meshOnly)
            WriteQueuedTexts();
        GLClear(true, false, false, -1);
        foreach (var manager in meshManList_)
            manager?.BeginMesh();
    }

    public void SetGLMatrix(in Matrix4x4 matrix) => glMatrix_ = matrix;
    public void SetCameraDepth(int depth) => cameraDepth_ = depth;

    /// <summary>Clears the chosen buffers of the whole target; the colour -1 is black.</summary>
    public void GLClear(bool clearDepth, bool clearColor, bool clearStencil, int color)
    {
        FlushImmediate();
        var buffers = (clearDepth ? ClearBuffers.Depth : 0) | (clearColor ? ClearBuffers.Color : 0) | (clearStencil ? ClearBuffers.Stencil : 0);
        if (isGUI_ && clearDepth)
        {
            // A frame has many brackets, and clearing a whole screen is dear where the processor draws.
            if (buffers == ClearBuffers.Depth && !MeshPainter.HasLeftDepth)
                return;
            MeshPainter.HasLeftDepth = false;
        }
        if (buffers != ClearBuffers.None)
            GameHost.Current.Graphics.Clear(buffers, ArgbToColor(color == -1 ? BLACK : color));
    }

    public static void InitGUIGroup()
    {
        isGuiGroupRect_ = false;
        guiBeginGroup_ = false;
    }

    public static void EndGUIGroup() => InitGUIGroup();

    /// <summary>Limits texts and plain pictures to the clip.</summary>
    public void UpdateGUIGroup()
    {
        if (setFigureClip_ || useFigureClip_ || (isGuiGroupRect_ && SameArea(guiGroupRect_, clipRegion_)))
            return;
        guiGroupRect_.Set(clipRegion_);
        isGuiGroupRect_ = true;
        guiBeginGroup_ = true;
    }

    /// <summary>Draws the meshes gathered so far, so that what follows can change how the target is clipped.</summary>
    void FlushMeshes()
    {
        // The clip often changes between the choice of a depth and the draw that it is for.
        var manager = GetMeshManager();
        float depth = manager.CurrentDepth;
        int layer = manager.CurrentDepthLayer;
        if (offscreen_ != null)
            offscreen_.Flush();
        else
            FlushGLRender(true);
        manager.CurrentDepth = depth;
        manager.CurrentDepthLayer = layer;
    }

    internal void WriteQueuedTexts()
    {
        if (glTextCount_ == 0)
            return;
        int left = clipRegion_.left, top = clipRegion_.top, right = clipRegion_.right, bottom = clipRegion_.bottom;
        try
        {
            for (int i = 0; i < glTextCount_; i++)
            {
                var text = glTextList_[i];
                clipRegion_.Set(text.Clip);
                UpdateGUIGroup();
                DrawLabel(text);
            }
            FlushImmediate();
        }
        finally
        {
            glTextCount_ = 0;
            clipRegion_.Set(left, top, right, bottom);
            UpdateGUIGroup();
        }
    }
}
