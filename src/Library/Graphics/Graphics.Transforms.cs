/*
 * Maps drawing coordinates to the target's pixels and on to the coordinates of texts and meshes.
 * The render rectangle, scale and origin make up worldMatrix_; matrices pushed on the local stack
 * act before it, and screenMatrix_ caches the product of both. The mapping methods read that cache
 * alone, so a change to any input must end in UpdateWorldMatrix or UpdateScreenMatrix. The GUI
 * variants then subtract the clip area's corner, and the GL variants turn y upside down.
 */
namespace VeltaLibrary;

public partial class Graphics
{
    /// <summary>The part of the target that is drawn into: x, y, width, height in its pixels.</summary>
    public readonly int[] renderRect_ = new int[4];

    /// <summary>
    /// The rectangle as SetRenderRect received it, before the scale is applied.
    /// </summary>
    readonly int[] renderRectOrigin_ = new int[4];
    readonly StateStack<Vector2> originStack_ = new();
    float originX_;
    float originY_;

    /// <summary>Percent.</summary>
    internal float scale_ = 100;

    readonly Matrix worldMatrix_ = new();
    readonly Matrix screenMatrix_ = new();

    /// <summary>Each level holds its own matrix and the product of all levels below.</summary>
    Matrix[][] localMatrixStack_ = [];

    /// <summary>
    /// -1 means that nothing is pushed. Levels above the index stay allocated, and later pushes
    /// overwrite them.
    /// </summary>
    public int localMatrixIndex_ = -1;

    /// <summary>
    /// Replaces the scale and does not multiply it. renderRect_ keeps the scale that held when
    /// SetRenderRect ran, so set the scale first.
    /// </summary>
    public void Scale(float scaleRatio)
    {
        scale_ = scaleRatio;
        UpdateWorldMatrix();
    }

    public float GetScale() => scale_;

    public void SetOrigin(float x, float y)
    {
        (originX_, originY_) = (x, y);
        UpdateWorldMatrix();
    }

    public int GetOriginX() => Numeric.ToInt(originX_);
    public int GetOriginY() => Numeric.ToInt(originY_);
    public float GetOriginFX() => originX_;
    public float GetOriginFY() => originY_;

    public void PushOrigin() => originStack_.Push(new(originX_, originY_));

    /// <param name="concat">Moves on from the current origin.</param>
    public void PushOrigin(float x, float y, bool concat)
    {
        PushOrigin();
        // From origin (10, 20), the values (5, 5) lead to (15, 25) with concat and to (5, 5)
        // without.
        SetOrigin(concat ? originX_ + x : x, concat ? originY_ + y : y);
    }

    public void PopOrigin()
    {
        if (originStack_.TryPop(out var origin))
            SetOrigin(origin.X, origin.Y);
    }

    public void SetRenderRect(int x, int y, int w, int h)
    {
        SetArray(renderRectOrigin_, x, y, w, h);
        ClearRenderRect();
        // At scale 50 an x of 30 becomes 15. The added 0.01 lifts a float product that landed just
        // below a whole number.
        for (int i = 0; i < 4; i++)
            renderRect_[i] = Numeric.ToInt((scale_ * renderRectOrigin_[i] / 100) + 0.01f);
        // Rebuilds the world matrix from the new rectangle; the rebuild inside ClearRenderRect
        // still saw the whole target.
        SetOrigin(0, 0);
        ClearClip();
    }

    public void ClearRenderRect()
    {
        SetArray(renderRect_, 0, 0, width_, height_);
        SetOrigin(0, 0);
        ClearClip();
    }

    public void UpdateWorldMatrix()
    {
        // A point is moved by the origin, then scaled, then moved by the render rectangle, whose
        // values are pixels already. With rectangle x 100, scale 50 and origin 20, x 10 lands at
        // 100 + 0.5 * (20 + 10) = 115.
        worldMatrix_.Reset().PreTranslate(renderRect_[0], renderRect_[1]).PreScale(scale_ / 100, scale_ / 100, 0, 0).PreTranslate(originX_, originY_);
        UpdateScreenMatrix();
    }

    public void UpdateScreenMatrix()
    {
        if (localMatrixIndex_ < 0)
        {
            screenMatrix_.Set(worldMatrix_);
            return;
        }
        // The top level is enough, since its second matrix already combines those below it.
        var level = localMatrixStack_[localMatrixIndex_];
        screenMatrix_.SetConcat(level[0], level[1]).PostConcat(worldMatrix_);
    }

    /// <summary>Adds a transform that acts before those pushed earlier, about the place of each thing drawn.</summary>
    public void PushMatrix(Matrix? matrix)
    {
        if (++localMatrixIndex_ == localMatrixStack_.Length)
        {
            Array.Resize(ref localMatrixStack_, localMatrixIndex_ + 1);
            localMatrixStack_[localMatrixIndex_] = [new(), new()];
        }
        // Must come before SetMatrix, which builds the screen matrix from this product. A reused
        // level still holds old values until then.
        UpdateProduct(localMatrixIndex_);
        SetMatrix(matrix);
    }

    public void PopMatrix()
    {
        // One pop too many takes the index from -1 to -2; it is set back, so the next push starts
        // at level 0 again.
        if (--localMatrixIndex_ < -1)
        {
            localMatrixIndex_ = -1;
            if (Config.PRINT)
                Log.Info("PopMatrix の呼び出し回数が PushMatrix を超えています");
        }
        UpdateScreenMatrix();
    }

    /// <summary>Replaces the matrix pushed last, or the world's when none is.</summary>
    public void SetMatrix(Matrix? m)
    {
        // With nothing pushed this is the world matrix itself, and what is written there lasts
        // only until UpdateWorldMatrix next runs, for example through SetOrigin or Scale.
        var target = TopMatrix;
        if (m == null)
            target.Reset();
        else
            target.Set(m);
        UpdateScreenMatrix();
    }

    public Matrix GetMatrix(Matrix? dst) => (dst ?? new()).Set(TopMatrix);

    public void InsertMatrix(int index, Matrix matrix)
    {
        PushMatrix(null);
        // Runs from the top down, so each matrix is copied before it is overwritten: X inserted at
        // 1 into A, B, C gives A, X, B, C.
        for (int i = localMatrixIndex_; i > index; i--)
            localMatrixStack_[i][0].Set(localMatrixStack_[i - 1][0]);
        localMatrixStack_[index][0].Set(matrix);
        UpdateProducts(index);
    }

    public void RemoveMatrix(int index)
    {
        // Expects an index from 0 to localMatrixIndex_. Runs upwards: removing 0 from A, B, C
        // leaves B, C.
        for (int i = index; i < localMatrixIndex_; i++)
            localMatrixStack_[i][0].Set(localMatrixStack_[i + 1][0]);
        localMatrixIndex_--;
        UpdateProducts(index);
    }

    public void ClearLocalMatrix()
    {
        localMatrixIndex_ = -1;
        UpdateScreenMatrix();
    }

    /// <summary>All pushed transforms as one.</summary>
    public Matrix GetLocalMatrix(Matrix? dst)
    {
        dst ??= new();
        return localMatrixIndex_ < 0 ? dst.Reset() : dst.SetConcat(localMatrixStack_[localMatrixIndex_][0], localMatrixStack_[localMatrixIndex_][1]);
    }

    public Matrix GetScreenMatrix(Matrix? dst) => (dst ?? new()).Set(screenMatrix_);

    /// <summary>Maps a point to the target's pixels.</summary>
    public float[] GetTransPoint(float x, float y, float[]? output)
    {
        output ??= new float[2];
        screenMatrix_.MapPoints(ref x, ref y);
        (output[0], output[1]) = (x, y);
        return output;
    }

    public RectangleF GetTransRect(float x, float y, float width, float height, RectangleF? dst)
    {
        dst ??= new();
        dst.Set(x, y, x + width, y + height);
        return GetTransRect(dst, dst);
    }

    public RectangleF GetTransRect(RectangleF rect, RectangleF? output)
    {
        output ??= new();
        // Copied first because rect and output may be the same object, as in the overload above.
        // Only two corners are mapped, so under a rotation the result is not the bounding box.
        float left = rect.left, top = rect.top, right = rect.right, bottom = rect.bottom;
        screenMatrix_.MapPoints(ref left, ref top);
        screenMatrix_.MapPoints(ref right, ref bottom);
        output.Set(left, top, right, bottom);
        return output;
    }

    /// <summary>Maps a point to pixels from the clip area's corner, as texts are placed.</summary>
    public float[] GetTransPointGUI(float x, float y, float[]? output)
    {
        output = GetTransPoint(x, y, output);
        output[0] -= clipRegion_.left;
        output[1] -= clipRegion_.top;
        return output;
    }

    public RectangleF GetTransRectGUI(float x, float y, float width, float height, RectangleF? dst)
    {
        dst ??= new();
        dst.Set(x, y, x + width, y + height);
        return GetTransRectGUI(dst, dst);
    }

    public RectangleF GetTransRectGUI(RectangleF rect, RectangleF? output)
    {
        output = GetTransRect(rect, output);
        output.Set(output.left - clipRegion_.left, output.top - clipRegion_.top, output.right - clipRegion_.left, output.bottom - clipRegion_.top);
        return output;
    }

    /// <summary>Maps a point to the coordinates of meshes, which count upwards.</summary>
    public float[] GetTransPointGL(float x, float y, float[]? output)
    {
        output = GetTransPoint(x, y, output);
        // With a height of 600, pixel y 100 becomes 500; when the mesh manager is not dynamic,
        // FlipHeight is 0 and it becomes -100.
        output[1] = FlipHeight - output[1];
        return output;
    }

    public void GetTransPointGL(Span<Vector3> vertices)
    {
        int flip = FlipHeight;
        foreach (ref var vertex in vertices)
        {
            screenMatrix_.MapPoints(ref vertex.X, ref vertex.Y);
            vertex.Y = flip - vertex.Y;
        }
    }

    // Runs for every picture: no allocation when the caller brings the array.
    /// <summary>The corners in the order upper left, upper right, lower right, lower left.</summary>
    /// <param name="transform">False: only turned upside down.</param>
    /// <param name="gravityPoints">Where the corners lie for the welding of a fill bracket; the rectangle itself when none.</param>
    public Vector3[] GetTransRectGL(
        float x, float y, float width, float height, Vector3[]? output, bool transform, RectangleF? gravityPoints)
    {
        output ??= new Vector3[4];
        output[0] = new(x, y, 0);
        output[1] = new(x + width, y, 0);
        output[2] = new(x + width, y + height, 0);
        output[3] = new(x, y + height, 0);
        int flip = FlipHeight;
        bool isWelded = beginFill_ && callDrawBitmap_;
        for (int i = 0; i < 4; i++)
        {
            ref var corner = ref output[i];
            // Taken before the transform, so pictures that meet at a corner in drawing coordinates
            // give Weld the same key.
            float keyX = corner.X, keyY = corner.Y;
            if (gravityPoints != null)
            {
                keyX = i is 1 or 2 ? gravityPoints.right : gravityPoints.left;
                keyY = i is 2 or 3 ? gravityPoints.bottom : gravityPoints.top;
            }
            if (transform)
                screenMatrix_.MapPoints(ref corner.X, ref corner.Y);
            corner.Y = flip - corner.Y;
            // Comes last, so that Weld gets the corner in its final mesh coordinates.
            if (isWelded)
                Weld(keyX, keyY, ref corner);
        }
        return output;
    }

    public Vector3[] GetTransRectGL(RectangleF rect, Vector3[]? output, RectangleF? gravityPoints) =>
        GetTransRectGL(rect.left, rect.top, rect.Width(), rect.Height(), output, true, gravityPoints);

    Matrix TopMatrix => localMatrixIndex_ < 0 ? worldMatrix_ : localMatrixStack_[localMatrixIndex_][0];

    int FlipHeight => GetMeshManager().dynamic_ ? height_ : 0;

    void UpdateProducts(int from)
    {
        // Goes upwards because each product is built from the one below it.
        for (int i = from; i <= localMatrixIndex_; i++)
            UpdateProduct(i);
        UpdateScreenMatrix();
    }

    void UpdateProduct(int index)
    {
        var product = localMatrixStack_[index][1];
        // The level's own matrix is left out, so replacing the top matrix needs no new product.
        // Level 2 combines matrix 1 with product 1, which already holds matrix 0; level 0 has
        // nothing below and gets the identity.
        if (index == 0)
            product.Reset();
        else
            product.SetConcat(localMatrixStack_[index - 1][0], localMatrixStack_[index - 1][1]);
    }
}
