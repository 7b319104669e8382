/*
 * Puts an Offscreen's picture together from lasting and moving content, each kept as meshes with
 * its own transform. Compose redraws lasting content whose meshes broke or were altered, then asks
 * the owner for moving content through DynamicRender. Only if that brings something new does Draw
 * lay both into the image; otherwise the old picture and its queued tasks stay. Blur comes last.
 * postRenderLocK_ holds a target to one composition until UpdateAll or Render releases it. The
 * task counters on Image are shared with the painting code, so they are saved, zeroed and restored
 * around it.
 */
namespace VeltaLibrary;

public sealed partial class Offscreen
{
    /// <summary>
    /// Materials of the last picture drawn, kept so that frames which reuse that picture can still
    /// mark them as used.
    /// </summary>
    readonly List<Material> lastRenderMaterials_ = [];
    Matrix4x4[] staticTransform_ = [Matrix4x4.Identity];
    /// <summary>
    /// Stands in for parts of the lasting content that have no entry of their own in
    /// staticTransform_.
    /// </summary>
    Matrix4x4 staticTransformGen_ = Matrix4x4.Identity;
    MeshPainter.Source[] sources_ = new MeshPainter.Source[2];
    TouchComponent[] touchComponentBuffer_ = [];
    bool staticRenderd_;

    /// <summary>The picture of this frame is done.</summary>
    bool postRenderLocK_;

    /// <summary>Where the moving content lies, with heights counted upwards.</summary>
    public Matrix4x4 dynamicTransform_ = Matrix4x4.Identity;

    public void SetStaticsTransform(float x, float y, float depth, float scaleX, float scaleY) =>
        SetStaticsTransform(MakeTransform(x, y, depth, scaleX, scaleY));

    /// <summary>
    /// Overwrites the transforms of single parts too, so those must be set after this call.
    /// </summary>
    public void SetStaticsTransform(in Matrix4x4 matrix)
    {
        staticTransformGen_ = matrix;
        Array.Fill(staticTransform_, matrix);
    }

    public void SetMultiStaticsTransform(int id, int x, int y, int depth, float scaleX, float scaleY) =>
        SetMultiStaticsTransform(id, MakeTransform(x, y, depth, scaleX, scaleY));

    public void SetMultiStaticsTransform(int id, in Matrix4x4 matrix)
    {
        int known = staticTransform_.Length;
        // The gap gets the general transform: with one entry known and id 3, entries 1 and 2 are
        // filled and entry 3 is set below.
        if (id >= known)
        {
            Array.Resize(ref staticTransform_, id + 1);
            Array.Fill(staticTransform_, staticTransformGen_, known, id + 1 - known);
        }
        staticTransform_[id] = matrix;
    }

    public void SetDynamicsTransform(float x, float y, float depth, float scaleX, float scaleY) =>
        dynamicTransform_ = MakeTransform(x, y, depth, scaleX, scaleY);

    public void SetDynamicsTransform(in Matrix4x4 matrix) => dynamicTransform_ = matrix;

    /// <summary>Draws the lasting content anew.</summary>
    public void RenderStatics()
    {
        if (graStatics_ == null || dispose_)
            return;
        if (StaticRedner != null)
            Paint(graStatics_, -1, false, g => StaticRedner(g, this));
        // Set even without a StaticRedner, or UpdateStatics would come back here in every frame.
        staticRenderd_ = true;
        isEmpty_ = true;
    }

    /// <summary>Adds to the lasting content, and takes out what was deleted.</summary>
    public void RenderAlterStatics(RenderMethod? method)
    {
        if (graStatics_ == null || dispose_)
            return;
        Paint(graStatics_, -1, true, g => method?.Invoke(g, this));
        isEmpty_ = false;
    }

    /// <summary>Draws one part of the lasting content anew.</summary>
    public void RenderMultiStatics(int id, MultiRenderMethod method)
    {
        if (graStatics_ == null || dispose_)
            return;
        Paint(graStatics_, id, false, g => method(g, this, id));
        isEmpty_ = true;
    }

    /// <summary>Draws what the moving content has gathered so far.</summary>
    public void Flush()
    {
        if (graDynamics_ == null)
            return;
        using var sample = Profiler.BeginSample("Offscreen.Flush");
        var outer = Activate();
        foreach (var manager in graDynamics_.meshManList_)
        {
            if (manager == null)
                continue;
            // Meshes must be closed to be drawn, and are opened again so that the painting under
            // way can go on.
            manager.EndMesh();
            manager.RenderMesh(dynamicTransform_);
            manager.BeginMesh();
        }
        Deactivate(outer);
    }

    void Compose()
    {
        if (dispose_ || postRenderLocK_ || Image.GetImage() == null || graDynamics_ == null
            || FormManagerBase.GetInstance()?.IsFormChanging() == true)
            return;
        using var sample = Profiler.BeginSample("Offscreen");
        // Set before any painting, so a Compose of the same target from within its own callbacks
        // returns at once.
        postRenderLocK_ = true;
        // Saved rather than reset to false, because one target may be composed while another is
        // being painted.
        bool wasRendering = rendering_;
        rendering_ = true;
        var current = Graphics.current_;
        var outer = Activate();
        try
        {
            if (clear_)
                Clear(0, 0, 0, 0);
            // Colour is cleared only after the image was created anew; otherwise the old picture
            // must survive in case the owner has nothing new.
            clear_ = false;
            UpdateStatics();
            if (PaintDynamics())
                Draw();
            ApplyBlur();
        }
        finally
        {
            Deactivate(outer);
            Graphics.current_ = current;
            rendering_ = wasRendering;
        }
    }

    void UpdateStatics()
    {
        isEmpty_ |= graDynamics_!.GetMeshManager().CheckBrokenMesh();
        bool isAltered = false;
        foreach (var manager in graStatics_?.meshManList_ ?? [])
        {
            if (manager == null)
                continue;
            isAltered |= manager.AlterStaticMesh;
            if (!manager.CheckBrokenMesh())
                continue;
            staticRenderd_ = false;
            isEmpty_ = true;
        }
        // Drawing everything anew takes precedence over an alteration. The null method adds
        // nothing and only runs the pass that takes out deleted content.
        if (!staticRenderd_)
            RenderStatics();
        else if (isAltered)
            RenderAlterStatics(null);
    }

    /// <returns>True when there is a new picture to put together.</returns>
    bool PaintDynamics()
    {
        int touches = Image.touchTasksNum_, texts = Image.textRenderTasksNum_, balloons = Image.balloonRenderTasksNum_;
        if (touchComponentBuffer_.Length < touches)
            touchComponentBuffer_ = new TouchComponent[touches];
        // Copied out because DynamicRender may fill the same task array from its start.
        for (int i = 0; i < touches; i++)
            touchComponentBuffer_[i] = Image.touchTasks_[i].Component;
        Image.touchTasksNum_ = Image.textRenderTasksNum_ = Image.balloonRenderTasksNum_ = 0;
        GameHost.Current.Graphics.Clear(ClearBuffers.Depth | ClearBuffers.Stencil, default);

        bool isNew = true;
        WritesTexts = blur_;
        var canvas = Canvas.GetInstance();
        var g = canvas.BeginPaint(graDynamics_, -1)!;
        try
        {
            if (useDensity_ > 1)
                g.Scale(useDensity_ * 100);
            // Without a DynamicRender the picture counts as new each time, so lasting content
            // alone still gets drawn.
            isNew = DynamicRender?.Invoke(g, this) ?? true;
        }
        catch (Exception e)
        {
            // A failing owner loses this picture only: Draw is skipped and the other targets are
            // still composed.
            Log.Info(e);
            return false;
        }
        finally
        {
            WritesTexts = false;
            canvas.EndPaint(g, -1);
            isEmpty_ = false;
        }

        // Only the counts are put back, not the entries, so a DynamicRender that returns false
        // must not have queued tasks over the old ones.
        if (!isNew)
        {
            (Image.touchTasksNum_, Image.textRenderTasksNum_, Image.balloonRenderTasksNum_) = (touches, texts, balloons);
            foreach (var material in lastRenderMaterials_)
                KeepAlive(material);
            AgeBlur();
            return false;
        }
        RenewBlur();
        // The old picture's hold on its touch components ends only now that a new one replaces it.
        for (int i = 0; i < touches; i++)
            touchComponentBuffer_[i].hasCount--;
        return true;
    }

    void Draw()
    {
        using var sample = Profiler.BeginSample("DrawMesh");
        int cameraDepth = graDynamics_!.CameraDepth;
        // With 16 depth bits or fewer, a camera depth of 1000 and a scaling of 0.5 give 500.
        if (DepthBits <= 16 && useLowDepthScaling_)
            cameraDepth = Numeric.ToInt(lowDepthScaling_ * cameraDepth);
        var depth = Matrix4x4.CreateTranslation(0, 0, cameraDepth);
        var up = Matrix4x4.CreateTranslation(0, Height, 0);
        var statics = graStatics_?.meshManList_ ?? [];
        int count = statics.Length + 1;
        if (sources_.Length < count)
            sources_ = new MeshPainter.Source[count];

        // The moving content comes first where queues are equal.
        sources_[0] = new() { Manager = graDynamics_.GetMeshManager(0), Transform = depth * dynamicTransform_ };
        for (int i = 0; i < statics.Length; i++)
        {
            // Matrices apply from left to right: camera depth, then the lift by the picture's
            // height, then the part's own transform.
            var transform = i < staticTransform_.Length ? staticTransform_[i] : staticTransformGen_;
            sources_[i + 1] = new() { Manager = statics[i], Transform = depth * up * transform };
        }
        lastRenderMaterials_.Clear();
        // sources_ never shrinks, so the span keeps out entries left from a time with more parts.
        MeshPainter.Draw(sources_.AsSpan(0, count), Width, Height, lastRenderMaterials_);
        graDynamics_.WriteQueuedTexts();
        foreach (var material in lastRenderMaterials_)
            KeepAlive(material);
        // Runs once for each new picture. Tasks restored for a reused picture were moved already
        // and would otherwise shift twice.
        MoveTasks();
    }

    /// <summary>Texts and balloons follow the moving content.</summary>
    void MoveTasks()
    {
        for (int i = 0; i < Image.textRenderTasksNum_; i++)
            Move(ref Image.textRenderTasks_[i].X, ref Image.textRenderTasks_[i].Y);
        for (int i = 0; i < Image.balloonRenderTasksNum_; i++)
            Move(ref Image.balloonRenderTasks_[i].X, ref Image.balloonRenderTasks_[i].Y);
    }

    void Move(ref float x, ref float y)
    {
        // Tasks count y downwards and the matrix upwards, hence both negations: a matrix that
        // moves by (20, -40) takes (5, 5) to (25, 45).
        var point = Vector3.Transform(new(x, -y, 0), dynamicTransform_);
        (x, y) = (point.X, -point.Y);
    }

    void Paint(Graphics graphics, int meshId, bool isAlteration, Action<Graphics> draw)
    {
        var canvas = Canvas.GetInstance();
        var g = (isAlteration ? canvas.BeginAlterStaticRender(graphics, meshId) : canvas.BeginPaint(graphics, meshId))!;
        try
        {
            if (useDensity_ > 1)
                g.Scale(useDensity_ * 100);
            draw(g);
        }
        finally
        {
            // Each begin needs its matching end, also when the callback throws.
            if (isAlteration)
                canvas.EndAlterStaticRender(g, meshId);
            else
                canvas.EndPaint(g, meshId);
        }
    }

    /// <summary>
    /// Scaling comes first, so the offset is not scaled: x 10 and scale 2 at density 1 take point 5
    /// to 20. The offset is in layout units and becomes pixels through the density.
    /// </summary>
    Matrix4x4 MakeTransform(float x, float y, float depth, float scaleX, float scaleY) =>
        Matrix4x4.CreateScale(scaleX, scaleY, 1) * Matrix4x4.CreateTranslation(x * useDensity_, -y * useDensity_, -depth);

    /// <summary>
    /// Also called when the old picture is reused, since no drawing touches its materials then.
    /// </summary>
    static void KeepAlive(Material material)
    {
        material.NotAccessFrame = 0;
        if (material.GetImage() is { } image)
            image.checkCount_ = Config.checkCount_;
    }
}
