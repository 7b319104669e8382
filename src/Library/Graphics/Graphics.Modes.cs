/*
 * Keeps the state that decides how later drawing is combined with the target: render mode, blend
 * mode, a forced material, depth and render queue. Setters for all but depth store their values
 * and reset renderCache_, so that nothing cached under the old state is used again. Depth goes
 * straight to the mesh manager instead. Push methods save the current values, and pops on an empty
 * stack change nothing, so each push needs its own pop to restore what the caller had.
 */
namespace VeltaLibrary;

public partial class Graphics
{
    readonly StateStack<(int Operator, int Source, int Destination)> renderModeStack_ = new();
    readonly StateStack<(int Mode, int Color)> blendModeStack_ = new();
    readonly StateStack<float> depthOffsetStack_ = new();
    readonly StateStack<int> renderQueueStack_ = new();

    int renderOperator_;
    int renderSrcRatio_ = 255;
    int renderDstRatio_;

    /// <summary>Draws like plain replacement.</summary>
    public bool renderIsReplace_ = true;

    public int blendMode_;
    int blendRgba_;
    Vector4 blendColor_;
    public Material? renderForceMaterial_;

    float depthOffset_;
    float depthScale_ = 100;
    float setDepthValue_;
    public int renderQueue_;

    /// <summary>result = destination × dstRatio / 255, plus or minus source × srcRatio / 255.</summary>
    public void SetRenderMode(int op, int srcRatio, int dstRatio)
    {
        renderOperator_ = op;
        renderSrcRatio_ = srcRatio;
        // Halves given as 128 and 128 add up to 256, one more than full strength, so the
        // destination becomes 127 and the sum 255.
        renderDstRatio_ = op == OP_ADD && srcRatio + dstRatio == 256 ? dstRatio - 1 : dstRatio;
        // Looks at the corrected destination: adding with 255 and 1 has become 255 and 0 above,
        // and so counts as replacement.
        renderIsReplace_ = srcRatio >= 255 && (op == OP_REPL || (op == OP_ADD && renderDstRatio_ == 0));
        renderCache_.Reset();
    }

    public void SetRenderMode() => SetRenderMode(OP_REPL, 255, 0);
    /// <summary>
    /// For OP_ADD the two ratios share 255, so a source of 100 leaves 155 for the destination.
    /// Other operators keep the destination whole.
    /// </summary>
    public void SetRenderMode(int op, int srcRatio) => SetRenderMode(op, srcRatio, op == OP_ADD ? 255 - srcRatio : 255);
    public int GetRenderModeOperator() => renderOperator_;
    public int GetRenderModeSrcRatio() => renderSrcRatio_;
    public int GetRenderModeDstRatio() => renderDstRatio_;
    public void PushRenderMode() => renderModeStack_.Push((renderOperator_, renderSrcRatio_, renderDstRatio_));

    public void PushRenderMode(int op, int srcRatio, int dstRatio)
    {
        // The old mode must be saved before the new one is set, or the pop would bring back the
        // new one.
        PushRenderMode();
        SetRenderMode(op, srcRatio, dstRatio);
    }

    public void PopRenderMode()
    {
        // Goes through the setter, so that renderIsReplace_ is worked out again and the cache is
        // reset. The saved destination is already corrected and no longer adds up to 256, so it
        // isn't lowered twice.
        if (renderModeStack_.TryPop(out var mode))
            SetRenderMode(mode.Operator, mode.Source, mode.Destination);
    }

    public void SetBlendMode(int mode, int color)
    {
        // Checked before anything is stored, so a mode out of range leaves the current one in
        // force.
        if (mode is < BLEND_NONE or > BLEND_GRAYSCALE)
            throw new ArgumentException($"There is no blend mode {mode}.", nameof(mode));
        blendMode_ = mode;
        // The packed number is kept beside its vector form because GetBlendColor and the stack
        // hand it back unchanged.
        blendRgba_ = color;
        blendColor_ = ArgbToColor(color);
        renderCache_.Reset();
    }

    public void SetBlendMode(int mode, int r, int g, int b, int a) => SetBlendMode(mode, GetColorOfRGB(r, g, b, a));
    public int GetBlendMode() => blendMode_;
    public int GetBlendColor() => blendRgba_;
    public void PushBlendMode() => blendModeStack_.Push((blendMode_, blendRgba_));

    public void PushBlendMode(int mode, int color)
    {
        PushBlendMode();
        SetBlendMode(mode, color);
    }

    public void PushBlendMode(int mode, int r, int g, int b, int a)
    {
        PushBlendMode();
        SetBlendMode(mode, r, g, b, a);
    }

    public void PopBlendMode()
    {
        if (blendModeStack_.TryPop(out var mode))
            SetBlendMode(mode.Mode, mode.Color);
    }

    /// <summary>Draws everything with this material; null ends it.</summary>
    public void SetMaterial(Material? material)
    {
        // There is no stack for this: whoever sets a material has to pass null when done.
        renderForceMaterial_ = material;
        renderCache_.Reset();
    }

    /// <summary>The depth of what is batched from now on: a greater number is nearer.</summary>
    public void SetDepth(float depth)
    {
        // The mesh gets offset plus depth, but GetDepth returns the bare depth: with an offset of
        // 2, SetDepth(3) puts the mesh at 5 and GetDepth gives 3.
        SetMeshDepth(depthOffset_ + depth);
        setDepthValue_ = depth;
    }

    public float GetDepth() => setDepthValue_;

    public void SetDepthOffset(float offset)
    {
        // Replaces the offset instead of adding to it, and starts again from depth 0.
        depthOffset_ = offset;
        SetMeshDepth(offset);
        setDepthValue_ = 0;
    }

    public float GetDepthOffset() => depthOffset_;
    public void PushDepthOffset() => depthOffsetStack_.Push(depthOffset_);

    public void PushDepthOffset(float offset)
    {
        PushDepthOffset();
        // Nested offsets add up: pushing 2 and then 3 from zero gives 5. The mesh moves to the
        // offset alone, without the depth set before.
        depthOffset_ += offset;
        SetMeshDepth(depthOffset_);
    }

    /// <summary>Takes the last offset back. The depth that follows from it holds until it is set again.</summary>
    public void PopDepthOffset()
    {
        if (depthOffsetStack_.TryPop(out float offset))
            depthOffset_ = offset;
    }

    /// <summary>
    /// Acts from the next depth or offset that is set; the mesh depth in force is not recalculated.
    /// </summary>
    public void SetDepthScale(float scale) => depthScale_ = scale;
    public int GetDepthBits() => render_ != null ? Offscreen.DepthBits : DepthBits;

    public void SetRenderQueue(int queue)
    {
        renderQueue_ = queue;
        renderCache_.Reset();
    }

    public int GetRenderQueue() => renderQueue_;
    public void PushRenderQueue() => renderQueueStack_.Push(renderQueue_);

    public void PushRenderQueue(int queue)
    {
        PushRenderQueue();
        SetRenderQueue(queue);
    }

    public void PopRenderQueue()
    {
        if (renderQueueStack_.TryPop(out int queue))
            SetRenderQueue(queue);
    }

    /// <summary>
    /// Depths become whole numbers after scaling: at the initial scale of 100, a depth of 0.25 is
    /// passed on as 25, and depths much closer together than 0.01 can fall on the same number.
    /// </summary>
    void SetMeshDepth(float depth) => GetMeshManager().SetDepth(Numeric.ToInt(depthScale_ * depth), false);
}
