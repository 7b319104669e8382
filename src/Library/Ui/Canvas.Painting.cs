namespace VeltaLibrary;

public partial class Canvas
{
    /// <summary>The screen's one context, kept from frame to frame.</summary>
    static Graphics? graphicsBuffer_;

    /// <summary>The screen's context while a pass is open.</summary>
    Graphics? graphics_;

    readonly Font defaultFont_ = new();

    public int background_ = Graphics.BLACK;

    public Graphics? GetGraphicsInstance() => graphics_;
    public void SetBackground(int color) => background_ = color;
    public void SetBackColor(int color) => background_ = color;
    public int GetBackColor() => background_;

    // Pixel art is drawn without smoothing of edges, and the host paces the frames itself.
    public bool IsLinearFilterEnable() => false;
    public int GetSyncMillSecound(int framerate) => 0;
    public void LockAndUnlock() { }
    public void Paint(object? g) { }

    /// <summary>Opens the screen's pass of this frame. None when one is open already.</summary>
    public Graphics? BeginPaint() => BeginPaint(null, -1);

    /// <param name="g">None for the screen.</param>
    /// <param name="meshId">The one mesh manager to fill; -1 for all.</param>
    public Graphics? BeginPaint(Graphics? g, int meshId) => Begin(g, meshId, true);

    /// <summary>Opens a pass that adds to lasting meshes, or takes from them.</summary>
    public Graphics? BeginAlterStaticRender(Graphics? g, int meshId) => Begin(g, meshId, false);

    public void EndPaint() => EndPaint(graphics_, -1);
    public void EndPaint(Graphics? g, int meshId) => End(g, meshId, false);
    public void EndAlterStaticRender(Graphics? g, int meshId) => End(g, meshId, true);

    Graphics? Begin(Graphics? g, int meshId, bool beginsMeshes)
    {
        if (g == null)
        {
            if (graphics_ != null)
                return null;
            g = graphics_ = graphicsBuffer_ ??= new();
            g.Init((Image?)null);
        }
        bool isBatched = !g.IsRenderGUIMode();
        if (isBatched && beginsMeshes)
            for (int i = 0; i < g.meshManList_.Length; i++)
                if (meshId == -1 || meshId == i)
                    g.meshManList_[i]?.BeginMesh();
        g.ResetRender();
        g.SetFont(defaultFont_);
        if (meshId != -1 && isBatched)
            g.SetCurrentMeshManager(meshId);
        return Graphics.current_ = g;
    }

    void End(Graphics? g, int meshId, bool isAlteration)
    {
        if (g == null)
            return;
        if (!g.IsRenderGUIMode())
        {
            for (int i = 0; i < g.meshManList_.Length; i++)
            {
                if (g.meshManList_[i] is not { } manager)
                    continue;
                if (meshId == -1 || meshId == i)
                {
                    if (isAlteration)
                        manager.EndAlterRender();
                    else
                        manager.EndMesh();
                }
                manager.ClearChanges();
            }
        }
        g.EndGLRender(true);
        if (g != graphics_)
            return;
        g.FlushImmediate();
        g.Dispose(true);
        graphics_ = null;
        MaterialManager.GetInstance().RemoveInvalidMaterials();
    }
}
