namespace VeltaLibrary;

public partial class Graphics
{
    readonly List<LocalCoordinate> localCoordinates_ = [];
    public int localCoordinateCount_;

    readonly List<Matrix> backupWorldMatrix_ = [];
    int backupWorldMatrixCount_;
    readonly StateStack<bool> renderMatrixEnable_ = new();

    static StretchArea? stretchArea_;

    public bool CheckLocalMatrix() => localMatrixIndex_ >= 0 || localCoordinateCount_ > 0;
    public bool CheckLocalCoordinate() => localCoordinateCount_ > 0;

    public void BeginLocalCoordination() => BeginLocalCoordination(0f, 0f);

    /// <summary>Transforms pushed from now on act about this point.</summary>
    public void BeginLocalCoordination(float x, float y)
    {
        if (localCoordinateCount_ == localCoordinates_.Count)
            localCoordinates_.Add(new());
        int index = localCoordinateCount_ > 0 ? localCoordinates_[localCoordinateCount_ - 1].begin_ : 0;
        InsertMatrix(index, Matrix.TranslateTemporary(x, y));
        var entry = localCoordinates_[localCoordinateCount_++];
        entry.begin_ = localMatrixIndex_ + 1;
        entry.index_ = index;
    }

    /// <summary>Only under a pushed transform: moves the point into it, and leaves 0 to draw at.</summary>
    public void BeginLocalCoordination(ref float x, ref float y)
    {
        if (!CheckLocalMatrix())
            return;
        BeginLocalCoordination(x, y);
        x = y = 0;
    }

    /// <inheritdoc cref="BeginLocalCoordination(ref float, ref float)"/>
    public void BeginLocalCoordination(ref float x)
    {
        float y = 0;
        BeginLocalCoordination(ref x, ref y);
    }

    /// <inheritdoc cref="BeginLocalCoordination(ref float, ref float)"/>
    public void BeginLocalCoordination(ref int x, ref int y)
    {
        if (!CheckLocalMatrix())
            return;
        UpdateGLClip();
        BeginLocalCoordination((float)x, y);
        x = y = 0;
    }

    /// <inheritdoc cref="BeginLocalCoordination(ref float, ref float)"/>
    public void BeginLocalCoordination(ref int x)
    {
        int y = 0;
        BeginLocalCoordination(ref x, ref y);
    }

    public void EndLocalCoordination()
    {
        if (localCoordinateCount_ > 0)
            RemoveMatrix(localCoordinates_[--localCoordinateCount_].index_);
    }

    /// <summary>
    /// Before one thing is drawn: under a pushed transform its place goes below that transform, which so acts about the thing itself.
    /// Always followed by <see cref="EndRenderMatrix"/>.
    /// </summary>
    public bool BeginRenderMatrix(ref float x, ref float y)
    {
        if (!CheckLocalMatrix())
            return false;
        if (x == 0 && y == 0)
        {
            renderMatrixEnable_.Push(false);
            return true;
        }
        renderMatrixEnable_.Push(true);
        if (backupWorldMatrixCount_ == backupWorldMatrix_.Count)
            backupWorldMatrix_.Add(new());
        backupWorldMatrix_[backupWorldMatrixCount_++].Set(worldMatrix_);
        if (localCoordinateCount_ > 0)
        {
            BeginLocalCoordination(x, y);
        }
        else
        {
            worldMatrix_.PreTranslate(x, y);
            UpdateScreenMatrix();
        }
        x = y = 0;
        return true;
    }

    public void EndRenderMatrix()
    {
        // Without a pushed transform no flag was left, so there is nothing to undo.
        if (!renderMatrixEnable_.TryPop(out bool isMoved) || !isMoved)
            return;
        worldMatrix_.Set(backupWorldMatrix_[--backupWorldMatrixCount_]);
        if (localCoordinateCount_ > 0)
            EndLocalCoordination();
        else
            UpdateScreenMatrix();
    }

    /// <summary>Squeezes what is laid out for a least width into a narrower place. Areas don't nest.</summary>
    public void BeginStretchArea(ref int x, ref int width, int widthMin)
    {
        if (width >= widthMin)
            return;
        stretchArea_ = new(x, width, widthMin);
        PushMatrix(Matrix.ScaleTemporary(stretchArea_.scale, 1, 0, 0));
        BeginLocalCoordination(ref x);
        width = widthMin;
    }

    public void EndStretchArea()
    {
        if (stretchArea_ == null)
            return;
        EndLocalCoordination();
        PopMatrix();
        stretchArea_ = null;
    }

    public bool IsStretchArea() => stretchArea_ != null;
    public static StretchArea? GetStretchArea() => stretchArea_;

    void ResetTransformStacks()
    {
        localCoordinateCount_ = 0;
        renderMatrixEnable_.Clear();
        backupWorldMatrixCount_ = 0;
    }

    sealed class LocalCoordinate
    {
        public int begin_ = -1;
        public int index_ = -1;
    }

    public sealed class StretchArea(int x, int width, int widthMax)
    {
        public readonly int x = x;
        public readonly int width = width;
        public readonly int widthMax = widthMax;
        public readonly float scale = (float)width / widthMax;
    }
}
