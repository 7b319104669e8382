namespace VeltaLibrary;

// Outside a batching bracket the screen shows each call at once. The calls still go to the card in runs of one material:
// whatever could tell the difference flushes them first.
public partial class Graphics
{
    struct Run
    {
        public Material? Material;
        public ITexture? Texture;
        public int First;
        public int Count;
    }

    const int LabelBits = ShaderBuilder.NAMEBIT_GUI | ShaderBuilder.NAMEBIT_TEXTURE;

    static readonly int[] quadIndices_ = [0, 1, 2, 0, 2, 3];

    readonly TriangleStream immediate_ = new();
    Run[] runs_ = new Run[16];
    int runCount_;

    /// <summary>Draws one textured quad: at once, or into the material's mesh.</summary>
    /// <param name="corners">Upper left, upper right, lower right, lower left, as <see cref="GetTransRectGL(RectangleF, Vector3[], RectangleF)"/> gives them.</param>
    internal void AddQuad(Material material, ReadOnlySpan<Vector3> corners, float tu, float tv, float tw, float th, Vector4 color)
    {
        if (!IsRenderGUIMode())
        {
            GetMeshManager().GetMeshBuilder(material).AddQuad(corners, tu, tv, tw, th, color);
            return;
        }
        ReadOnlySpan<Vector2> texCoords = [new(tu, tv + th), new(tu + tw, tv + th), new(tu + tw, tv), new(tu, tv)];
        AddRun(material, null, corners, texCoords, [color], quadIndices_);
    }

    /// <summary>Draws triangles: at once, or into the material's mesh.</summary>
    /// <param name="texCoords">None for shapes.</param>
    /// <param name="colors">One for each vertex, or one for all.</param>
    internal void AddTriangles(
        Material material, ReadOnlySpan<Vector3> vertices, ReadOnlySpan<Vector2> texCoords, ReadOnlySpan<Vector4> colors, ReadOnlySpan<int> indices)
    {
        if (IsRenderGUIMode())
        {
            AddRun(material, null, vertices, texCoords, colors, indices);
            return;
        }
        var builder = GetMeshManager().GetMeshBuilder(material);
        builder.ReadyAddition();
        for (int i = 0; i < vertices.Length; i++)
        {
            var texCoord = texCoords.IsEmpty ? default : texCoords[i];
            builder.AddVertex(vertices[i], texCoord.X, texCoord.Y, colors[colors.Length == 1 ? 0 : i]);
        }
        builder.AddIndicies(indices);
    }

    /// <summary>
    /// Draws a texture upright into a rectangle in GUI coordinates, cut at the clip: for texts and plain pictures on the screen.
    /// </summary>
    /// <param name="source">Texture coordinates: left, the lower v as top, right, the upper v as bottom.</param>
    internal void DrawGuiTexture(ITexture texture, float x, float y, float width, float height, RectangleF source, Vector4 color)
    {
        x += guiGroupRect_.left;
        y += guiGroupRect_.top;
        float left = Math.Max(x, guiGroupRect_.left), right = Math.Min(x + width, guiGroupRect_.right);
        float top = Math.Max(y, guiGroupRect_.top), bottom = Math.Min(y + height, guiGroupRect_.bottom);
        if (right <= left || bottom <= top)
            return;
        float perX = source.Width() / width, perY = source.Height() / height;
        float u0 = source.left + ((left - x) * perX), u1 = source.left + ((right - x) * perX);
        float v1 = source.bottom - ((top - y) * perY), v0 = source.bottom - ((bottom - y) * perY);
        ReadOnlySpan<Vector3> corners =
        [
            new(left, height_ - top, 0), new(right, height_ - top, 0), new(right, height_ - bottom, 0), new(left, height_ - bottom, 0),
        ];
        AddRun(null, texture, corners, [new(u0, v1), new(u1, v1), new(u1, v0), new(u0, v0)], [color], quadIndices_);
    }

    /// <summary>Sends to the card what immediate drawing has gathered.</summary>
    internal void FlushImmediate()
    {
        if (runCount_ == 0)
            return;
        var device = GameHost.Current.Graphics;
        device.SetViewport(0, 0, width_, height_);
        device.SetProjection(MeshPainter.MakeProjection(width_, height_, 2));
        ApplyGLClip(device);
        var mesh = immediate_.Upload(device);
        for (int i = 0; i < runCount_; i++)
        {
            ref var run = ref runs_[i];
            if (run.Material != null)
            {
                MeshPainter.HasLeftDepth |= run.Material.GetShader().State.DepthWrite;
                run.Material.Draw(device, mesh, run.First, run.Count, Matrix4x4.Identity);
            }
            else if (!run.Texture!.IsDisposed)
            {
                device.Draw(mesh, run.First, run.Count, GetLabelShader(), run.Texture, Matrix4x4.Identity);
            }
            run = default;
        }
        immediate_.Clear();
        runCount_ = 0;
    }

    void AddRun(
        Material? material, ITexture? texture,
        ReadOnlySpan<Vector3> corners, ReadOnlySpan<Vector2> texCoords, ReadOnlySpan<Vector4> colors, ReadOnlySpan<int> triangles)
    {
        if (runCount_ == 0 || runs_[runCount_ - 1].Material != material || runs_[runCount_ - 1].Texture != texture)
        {
            if (runCount_ == runs_.Length)
                Array.Resize(ref runs_, runCount_ * 2);
            runs_[runCount_++] = new() { Material = material, Texture = texture, First = immediate_.IndexCount };
        }
        runs_[runCount_ - 1].Count += triangles.Length;

        int head = immediate_.VertexCount;
        var vertices = immediate_.AddVertices(corners.Length);
        var first = MeshBuilder.ToBytes(colors[0]);
        for (int i = 0; i < vertices.Length; i++)
        {
            vertices[i].Position = new(corners[i].X, corners[i].Y, 0);
            vertices[i].TexCoord = texCoords.IsEmpty ? default : texCoords[i];
            vertices[i].Color = colors.Length == 1 ? first : MeshBuilder.ToBytes(colors[i]);
        }
        var indices = immediate_.AddIndices(triangles.Length);
        for (int i = 0; i < indices.Length; i++)
            indices[i] = triangles[i] + head;
    }

    static IShader GetLabelShader()
    {
        var shaders = ShaderManager.GetInstance();
        if (shaders.Find(ShaderBuilder.GetName(LabelBits)) is { } known)
            return known;
        var shader = GameHost.Current.Graphics.CreateShader(
            ShaderBuilder.GetName(LabelBits), ShaderBuilder.GetVertexCode(LabelBits), ShaderBuilder.GetFragmentCode(LabelBits),
            ShaderBuilder.GetState(LabelBits));
        shaders.Regist(shader, ShaderBuilder.GetRenderQueue(LabelBits));
        return shader;
    }
}
