namespace VeltaLibrary;

/// <summary>What triangles are drawn with: a shader, the image that gives the texture, and a place in the drawing order.</summary>
public class Material
{
    readonly IShader shader_;
    readonly Image? image_;
    readonly int shaderQueue_;
    readonly int hashCode_;
    HostMaterial? material_;
    bool isDisposed_;
    int renderQueueOffset_;
    int renderQueue_;

    public string key_;

    /// <summary>Sweeps for stale materials since this one was last used.</summary>
    public int NotAccessFrame;

    /// <summary>The shader takes no colours from the vertices.</summary>
    public bool UntiColor;

    // The drawing state that chose this material; found by comparing numbers, not texts.
    internal int nameBits_ = -1;
    internal int blendRgba_;

    // The last mesh manager that asked for this material's builder, and the answer.
    internal MeshManager? lastManager_;
    internal MeshBuilder? lastBuilder_;

    public Material(IShader shader, Image? image)
    {
        shader_ = shader;
        image_ = image;
        key_ = shader.Name;
        hashCode_ = HashCode.Combine(shader.Name, RuntimeHelpers.GetHashCode(image));
        shaderQueue_ = ShaderManager.GetInstance().GetRenderQueue(shader);
        IsBlended = ShaderManager.IsBlended(shader);
        RenderQueueOffset = 0;
    }

    /// <summary>Takes over the values of another material for an image of its own.</summary>
    public Material(HostMaterial material, Image? image)
        : this(material.Shader, image) => material_ = new(material) { MainTexture = image?.GetImage() };

    public int RenderQueueOffset
    {
        get => renderQueueOffset_;
        set
        {
            renderQueueOffset_ = value;
            renderQueue_ = shaderQueue_ + value;
        }
    }

    public int RenderQueue => renderQueue_;
    public bool IsDisposed => isDisposed_;

    /// <summary>Mixes with what lies behind it without leaving a depth, so it must be drawn from back to front.</summary>
    internal bool IsBlended { get; }

    /// <summary>
    /// The place in the drawing order. A pass that darkens what a second pass then lights belongs to one picture with it,
    /// though its shader's queue is one lower: both are sorted in among the other pictures by depth.
    /// </summary>
    internal int DrawQueue => shaderQueue_ == ShaderBuilder.QUEUE_TRANSPARENT - 1 ? renderQueue_ + 1 : renderQueue_;

    public IShader GetShader() => shader_;
    public Image? GetImage() => image_;

    public HostMaterial GetMaterial()
    {
        material_ ??= new(shader_);
        if (image_ != null)
            material_.MainTexture = image_.GetImage();
        isDisposed_ = false;
        return material_;
    }

    /// <summary>Makes the material's values current.</summary>
    public void SetPass(int pass) => GetMaterial().Apply();

    public void Dispose()
    {
        material_ = null;
        isDisposed_ = true;
    }

    public override int GetHashCode() => hashCode_;

    public override string ToString() => key_;

    /// <summary>Draws a part of the mesh. A picture that has lost its texture since it was placed gets it back, or is left out.</summary>
    internal void Draw(IGraphicsDevice device, IMesh mesh, int firstIndex, int indexCount, in Matrix4x4 transform)
    {
        if (image_ != null && image_.GetImage() == null)
        {
            image_.CheckUse();
            if (image_.GetImage() == null)
                return;
        }
        NotAccessFrame = 0;
        SetPass(0);
        device.Draw(mesh, firstIndex, indexCount, shader_, material_!.MainTexture, transform);
        if (Log.IsLoggingDrawCall)
            Log.AddLogDrawCall(image_?.GetName() ?? shader_.Name, 1);
    }
}
