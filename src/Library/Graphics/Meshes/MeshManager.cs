namespace VeltaLibrary;

/// <summary>The meshes of one target for one frame: a builder for each material, and the depth that the next primitive takes.</summary>
public class MeshManager
{
    /// <summary>A frame's depths lie between 0 and this; smaller is nearer.</summary>
    public const int DEPTH_MAX = 1_500_000;

    const int DepthMiddle = DEPTH_MAX / 2;
    const int MaxEmptyFrames = 100;
    const int LayerStride = 100_000;
    const int MaxSpareBuilders = 64;

    /// <summary>One depth layer of one material in the order of drawing.</summary>
    public sealed class LayerMesh
    {
        public Material Material = null!;
        public MeshBuilder.Layer Layer = null!;
        public int Queue;
    }

    public readonly Graphics graphics_;
    public readonly bool dynamic_;
    public readonly Dictionary<Material, MeshBuilder> meshList_ = [];
    public readonly List<(Material Material, MeshBuilder Builder)> sortedMeshList_ = [];
    public readonly Offscreen? offscreen_;
    public readonly bool isLowDepth_;

    /// <summary>The nearest depth that was current since the frame began.</summary>
    public float frontDepth_;

    public float CurrentDepth = MeshBuilder.Layer.DEPTH_MAX;
    public int CurrentDepthLayer;

    /// <summary>A lasting mesh has lost triangles, which are still in it.</summary>
    public bool AlterStaticMesh;

    public LayerMesh[] layerMeshes_ = [];
    public int layerMeshesNum_;
    public MeshRecord? meshRecord_;
    public readonly List<MeshRecord> meshRecordList_ = [];

    internal int primitiveCount_;

    // The depths in use. On the screen they may leave the frame's range: the projection follows them.
    internal float nearest_ = float.MaxValue;
    internal float farthest_ = float.MinValue;

    /// <summary>Disposed ones. Materials come and go with the people in view.</summary>
    readonly Stack<MeshBuilder> spareBuilders_ = [];

    long[] sortKeys_ = [];
    int agedFrame_;

    public MeshManager(Graphics g, Offscreen? offscreen, bool dynamic)
    {
        graphics_ = g;
        offscreen_ = offscreen;
        dynamic_ = dynamic;
        isLowDepth_ = g.GetDepthBits() < 17;
    }

    public MeshManager(MeshManager meshMan)
    {
        graphics_ = meshMan.graphics_;
        offscreen_ = meshMan.offscreen_;
        dynamic_ = meshMan.dynamic_;
        isLowDepth_ = meshMan.isLowDepth_;
    }

    public bool IsDynamic() => dynamic_;
    public Graphics GetGraphics() => graphics_;

    // Runs for every draw: the last answer stands on the material.
    public MeshBuilder GetMeshBuilder(Material material)
    {
        if (material.lastManager_ == this)
            return material.lastBuilder_!;
        if (!meshList_.TryGetValue(material, out var builder))
            builder = AddBuilder(material);
        (material.lastManager_, material.lastBuilder_) = (this, builder);
        return builder;
    }

    public void BeginMesh()
    {
        RemoveInvalidMeshes();
        for (int i = 0; i < sortedMeshList_.Count; i++)
            sortedMeshList_[i].Builder.Reset();
        foreach (var record in meshRecordList_)
            record.Dispose();
        meshRecordList_.Clear();
        CurrentDepthLayer = 0;
        frontDepth_ = CurrentDepth = MeshBuilder.Layer.DEPTH_MAX;
        primitiveCount_ = 0;
        nearest_ = float.MaxValue;
        farthest_ = float.MinValue;
    }

    public void EndMesh()
    {
        AlterStaticMesh = false;
        RemoveIdleBuilders();
        UpdateLayerMeshes(false);
    }

    /// <summary>Ends a change of lasting meshes: takes out what was deleted and hands over only what changed.</summary>
    public void EndAlterRender()
    {
        AlterStaticMesh = false;
        UpdateLayerMeshes(true);
    }

    /// <summary>
    /// Whether something drawn here has lost its material or its image. Meshes without triangles don't count:
    /// their materials age, and would have a picture that stays as it is drawn again for nothing.
    /// </summary>
    public bool CheckBrokenMesh()
    {
        for (int i = 0; i < sortedMeshList_.Count; i++)
            if (IsBroken(sortedMeshList_[i].Material) && sortedMeshList_[i].Builder.GetTriangleCount() > 0)
                return true;
        return false;
    }

    public void RemoveInvalidMeshes()
    {
        for (int i = sortedMeshList_.Count - 1; i >= 0; i--)
            if (IsBroken(sortedMeshList_[i].Material))
                RemoveBuilder(i);
    }

    public void Clear()
    {
        foreach (var (_, builder) in sortedMeshList_)
            builder.Dispose();
        meshList_.Clear();
        sortedMeshList_.Clear();
        layerMeshesNum_ = 0;
    }

    public int GetDepthMin() => -(DepthMiddle - 1);
    public int GetDepthMax() => DepthMiddle;
    public int GetDepthBack() => UsesLowDepthScaling ? Numeric.ToInt(-DepthMiddle / Offscreen.lowDepthScaling_) : -DepthMiddle;

    /// <summary>Sets the depth of what follows: a greater number is nearer.</summary>
    /// <param name="back">Counts from the very back.</param>
    public void SetDepth(int depth, bool back)
    {
        if (back)
            depth += GetDepthBack();
        if (UsesLowDepthScaling)
            depth = Numeric.ToInt(Offscreen.lowDepthScaling_ * depth);
        if (CurrentDepth < frontDepth_)
            frontDepth_ = CurrentDepth;
        CurrentDepth = DepthMiddle - depth;
    }

    /// <summary>The next draws cover all that was drawn so far.</summary>
    public void SetDepthFront()
    {
        if (frontDepth_ < CurrentDepth)
            CurrentDepth = frontDepth_;
    }

    public void SetDepthLayer(int layer) => CurrentDepthLayer = layer;
    public int GetDepthLayer() => CurrentDepthLayer;

    /// <summary>Draws the finished meshes into the active target.</summary>
    public void RenderMesh(in Matrix4x4 matrix)
    {
        if (offscreen_ == null)
        {
            RenderMeshGL(matrix);
            return;
        }
        using var sample = Profiler.BeginSample("RenderMesh");
        MeshPainter.Draw(this, matrix, offscreen_.GetWidth(), offscreen_.GetHeight());
    }

    /// <summary>Draws straight to the screen, where no matrix applies.</summary>
    public void RenderMeshGL(in Matrix4x4 matrix)
    {
        using var sample = Profiler.BeginSample("RenderMeshGL");
        MeshPainter.Draw(this, Matrix4x4.Identity, graphics_.width_, graphics_.height_);
    }

    /// <summary>Forgets which draws were added or taken away: they have been shown.</summary>
    internal void ClearChanges()
    {
        for (int i = 0; i < sortedMeshList_.Count; i++)
            foreach (var layer in sortedMeshList_[i].Builder.layers.Values)
                for (int n = 0; n < layer.groups.Count; n++)
                    layer.groups[n].change = false;
    }

    internal void Include(float depth)
    {
        if (depth < nearest_)
            nearest_ = depth;
        if (depth > farthest_)
            farthest_ = depth;
    }

    bool UsesLowDepthScaling => isLowDepth_ && offscreen_?.useLowDepthScaling_ != false;

    static bool IsBroken(Material material) => material.IsDisposed || material.GetImage()?.IsDisposed == true;

    MeshBuilder AddBuilder(Material material)
    {
        if (spareBuilders_.TryPop(out var builder))
            builder.Reuse(material);
        else
            builder = new(this, !material.UntiColor, material);
        meshList_.Add(material, builder);
        int index = 0;
        while (index < sortedMeshList_.Count && sortedMeshList_[index].Material.RenderQueue < material.RenderQueue)
            index++;
        sortedMeshList_.Insert(index, (material, builder));
        return builder;
    }

    void RemoveIdleBuilders()
    {
        // One frame may hold many flushes; a builder ages once in it.
        int frame = IApplication.TotalFrames;
        if (frame != 0 && frame == agedFrame_ || FormManagerBase.GetInstance()?.GetTopForm()?.CheckMainWindow() != true)
            return;
        agedFrame_ = frame;
        for (int i = sortedMeshList_.Count - 1; i >= 0; i--)
        {
            var builder = sortedMeshList_[i].Builder;
            builder.emptyFrames = builder.GetTriangleCount() > 0 ? 0 : builder.emptyFrames + 1;
            if (builder.emptyFrames >= MaxEmptyFrames)
                RemoveBuilder(i);
        }
    }

    void RemoveBuilder(int index)
    {
        var (material, builder) = sortedMeshList_[index];
        builder.Dispose();
        // Records may still point at the triangles of a lasting one.
        if (dynamic_ && spareBuilders_.Count < MaxSpareBuilders)
            spareBuilders_.Push(builder);
        sortedMeshList_.RemoveAt(index);
        meshList_.Remove(material);

        int kept = 0;
        for (int i = 0; i < layerMeshesNum_; i++)
            if (layerMeshes_[i].Material != material)
                (layerMeshes_[kept++], layerMeshes_[i]) = (layerMeshes_[i], layerMeshes_[kept - 1]);
        layerMeshesNum_ = kept;
    }

    void UpdateLayerMeshes(bool isAlteration)
    {
        layerMeshesNum_ = 0;
        for (int i = 0; i < sortedMeshList_.Count; i++)
        {
            var (material, builder) = sortedMeshList_[i];
            foreach (var layer in builder.layers.Values)
                AddLayer(material, builder, layer, isAlteration);
        }
        SortLayers();
    }

    void AddLayer(Material material, MeshBuilder builder, MeshBuilder.Layer layer, bool isAlteration)
    {
        if (isAlteration)
            foreach (var group in layer.groups)
                if (group.change)
                    group.UpdateRemoveMesh(meshRecordList_);
        if (layer.GetIndexCount() < 1)
            return;

        // What is drawn anew in every frame goes to the card together; only lasting meshes are worth a place there.
        if (!dynamic_ && !material.IsBlended)
            foreach (var group in layer.groups)
                if (group.indexCount > 0 && (!isAlteration || group.change))
                    builder.ConvertMesh(group);

        if (layerMeshesNum_ == layerMeshes_.Length)
            Array.Resize(ref layerMeshes_, Math.Max(layerMeshesNum_ * 2, 16));
        var entry = layerMeshes_[layerMeshesNum_++] ??= new();
        entry.Material = material;
        entry.Layer = layer;
        entry.Queue = material.DrawQueue + (layer.layer * LayerStride);
    }

    void SortLayers()
    {
        bool isSorted = true;
        for (int i = 1; i < layerMeshesNum_ && isSorted; i++)
            isSorted = layerMeshes_[i - 1].Queue <= layerMeshes_[i].Queue;
        if (isSorted)
            return;
        if (sortKeys_.Length < layerMeshesNum_)
            sortKeys_ = new long[layerMeshes_.Length];
        for (int i = 0; i < layerMeshesNum_; i++)
            sortKeys_[i] = ((long)layerMeshes_[i].Queue << 32) + i;
        Array.Sort(sortKeys_, layerMeshes_, 0, layerMeshesNum_);
    }
}
