/*
 * Holds a 3×3 transform in nine floats, row by row, and changes it in place. Most operations
 * return the matrix itself, so calls can be chained. Concatenations and rotations go through
 * Multiply, which builds the product in a scratch array, while translations and scales change the
 * affected cells directly. MapPoints applies the result to coordinates. The scratch arrays and the
 * shared temporary matrices are overwritten by later calls, so a matrix isn't meant for use by
 * several threads at once.
 */
namespace VeltaLibrary;

/// <summary>
/// A transform of the plane for row vectors: x' = m0·x + m3·y + m6, y' = m1·x + m4·y + m7.
/// 'Post' operations act after this transform, 'Pre' operations before it.
/// </summary>
public class Matrix
{
    /// <summary>
    /// The pattern that Reset copies and IsIdentity compares with; writing to it would change what
    /// a new matrix starts as.
    /// </summary>
    static readonly float[] identityMatrix_ = [1, 0, 0, 0, 1, 0, 0, 0, 1];
    static readonly Matrix RotateTempMatrix_ = new();
    static readonly Matrix ScaleTemporaryMatrix_ = new();
    static readonly Matrix TranslateTempMatrix_ = new();

    public readonly float[] mtx_ = new float[9];
    /// <summary>
    /// Scratch for Multiply and MakeRotation, made on first use and kept so that later calls
    /// allocate nothing. They are separate because a rotation in set_ is an operand while mul_ is
    /// being filled.
    /// </summary>
    float[]? mul_;
    float[]? set_;

    public Matrix() => Reset();

    public Matrix(Matrix transform) => Set(transform);

    public Matrix Reset()
    {
        identityMatrix_.CopyTo(mtx_, 0);
        return this;
    }

    public Matrix Set(Matrix transform)
    {
        transform.mtx_.CopyTo(mtx_, 0);
        return this;
    }

    /// <summary>Takes as many values as the array holds.</summary>
    public void SetValues(float[] matrix) => matrix.AsSpan(0, Math.Min(matrix.Length, 9)).CopyTo(mtx_);

    /// <summary>Gives as many values as the array holds.</summary>
    public void GetValues(float[] matrix) => mtx_.AsSpan(0, Math.Min(matrix.Length, 9)).CopyTo(matrix);

    /// <summary>
    /// Compares exactly, so a matrix that is off by a rounding error, such as 0.9999999 for 1, is
    /// not the identity.
    /// </summary>
    public bool IsIdentity() => mtx_.AsSpan().SequenceEqual(identityMatrix_);

    public Matrix PostConcat(Matrix transform) => PostConcat(transform.mtx_);

    /// <summary>
    /// With row vectors the left factor meets the point first, so this transform acts and then the
    /// given one.
    /// </summary>
    public Matrix PostConcat(float[] transform)
    {
        Multiply(mtx_, transform);
        return this;
    }

    public Matrix PreConcat(Matrix transform) => PreConcat(transform.mtx_);

    public Matrix PreConcat(float[] transform)
    {
        Multiply(transform, mtx_);
        return this;
    }

    public Matrix SetConcat(Matrix a, Matrix b) => SetConcat(a.mtx_, b.mtx_);

    /// <summary>
    /// The result acts as a followed by b. Either may be this matrix's own array, since the old
    /// values are read in full before they are replaced.
    /// </summary>
    public Matrix SetConcat(float[] a, float[] b)
    {
        Multiply(a, b);
        return this;
    }

    /// <summary>
    /// Adds multiples of the third column to the first two. While that column is 0, 0, 1 this just
    /// adds x to m6 and y to m7.
    /// </summary>
    public Matrix PostTranslate(float x, float y)
    {
        CheckNumbers(x, y);
        float[] m = mtx_;
        for (int row = 0; row < 9; row += 3)
        {
            m[row] += x * m[row + 2];
            m[row + 1] += y * m[row + 2];
        }
        return this;
    }

    /// <summary>
    /// The shift passes through this transform: after a scale by 2, PreTranslate(3, 0) adds 6 to
    /// m6, where PostTranslate would add 3.
    /// </summary>
    public Matrix PreTranslate(float x, float y)
    {
        CheckNumbers(x, y);
        float[] m = mtx_;
        m[6] += (x * m[0]) + (y * m[3]);
        m[7] += (x * m[1]) + (y * m[4]);
        m[8] += (x * m[2]) + (y * m[5]);
        return this;
    }

    /// <summary>
    /// Moves the pivot to the origin, scales and moves it back. With a factor of 2 and a pivot at
    /// 10, x = 15 becomes 5, 10 and then 20, while 10 stays put. A NaN pivot is caught by the first
    /// translation, before a cell has changed.
    /// </summary>
    public Matrix PostScale(float x, float y, float px, float py)
    {
        CheckNumbers(x, y);
        bool hasPivot = px != 0 || py != 0;
        if (hasPivot)
            PostTranslate(-px, -py);
        for (int row = 0; row < 9; row += 3)
        {
            mtx_[row] *= x;
            mtx_[row + 1] *= y;
        }
        return hasPivot ? PostTranslate(px, py) : this;
    }

    public Matrix PreScale(float x, float y, float px, float py)
    {
        CheckNumbers(x, y);
        bool hasPivot = px != 0 || py != 0;
        // The last 'Pre' operation is the first to meet a point, so the pivot's signs are the
        // reverse of those in PostScale.
        if (hasPivot)
            PreTranslate(px, py);
        for (int column = 0; column < 3; column++)
        {
            // Scaling before the transform multiplies its first two rows; scaling after it
            // multiplies the first two columns.
            mtx_[column] *= x;
            mtx_[column + 3] *= y;
        }
        return hasPivot ? PreTranslate(-px, -py) : this;
    }

    /// <summary>Degrees; a positive angle turns clockwise on the screen.</summary>
    public Matrix PostRotate(float angle, float px, float py)
    {
        CheckNumbers(angle, 0);
        bool hasPivot = px != 0 || py != 0;
        if (hasPivot)
            PostTranslate(-px, -py);
        PostConcat(MakeRotation(angle));
        return hasPivot ? PostTranslate(px, py) : this;
    }

    /// <inheritdoc cref="PostRotate"/>
    public Matrix PreRotate(float angle, float px, float py)
    {
        CheckNumbers(angle, 0);
        bool hasPivot = px != 0 || py != 0;
        if (hasPivot)
            PreTranslate(px, py);
        PreConcat(MakeRotation(angle));
        return hasPivot ? PreTranslate(-px, -py) : this;
    }

    public Matrix SetTranslate(float x, float y) => Reset().PostTranslate(x, y);
    public Matrix SetScale(float x, float y, float px, float py) => Reset().PostScale(x, y, px, py);
    public Matrix SetRotate(float angle, float px, float py) => Reset().PostRotate(angle, px, py);

    public static Matrix Translate(float x, float y) => new Matrix().PostTranslate(x, y);
    public static Matrix Scale(float x, float y, float px, float py) => new Matrix().PostScale(x, y, px, py);
    public static Matrix Rotate(float angle, float px, float py) => new Matrix().PostRotate(angle, px, py);

    /// <summary>One shared matrix, valid until the next call: for callers that copy it at once.</summary>
    public static Matrix TranslateTemporary(float x, float y) => TranslateTempMatrix_.SetTranslate(x, y);

    /// <inheritdoc cref="TranslateTemporary"/>
    public static Matrix ScaleTemporary(float x, float y, float px, float py) => ScaleTemporaryMatrix_.SetScale(x, y, px, py);

    /// <inheritdoc cref="TranslateTemporary"/>
    public static Matrix RotateTemporary(float angle, float px, float py) => RotateTempMatrix_.SetRotate(angle, px, py);

    public void MapPoints(ref float x, ref float y)
    {
        float[] m = mtx_;
        // x has to keep its old value until y is computed. The third column is left out, so there
        // is no perspective division.
        float mapped = (m[0] * x) + (m[3] * y) + m[6];
        y = (m[1] * x) + (m[4] * y) + m[7];
        x = mapped;
    }

    public void MapPoints(float[] pts) => MapPoints(pts, pts);

    public void MapPoints(float[] src, float[] dst)
    {
        // Works on x, y pairs and ignores a single value left at the end. dst may be src, as each
        // pair is read before it is written, and must be at least as long as the pairs need.
        for (int i = 0; i + 1 < src.Length; i += 2)
        {
            float x = src[i], y = src[i + 1];
            MapPoints(ref x, ref y);
            dst[i] = x;
            dst[i + 1] = y;
        }
    }

    public override bool Equals(object? obj) => obj is Matrix other && mtx_.AsSpan().SequenceEqual(other.mtx_);

    /// <summary>
    /// Leaves out the third column, which is harmless: equal matrices still get equal hashes. The
    /// hash follows the cells, so don't change a matrix that serves as a dictionary key.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(mtx_[0], mtx_[1], mtx_[3], mtx_[4], mtx_[6], mtx_[7]);

    public override string ToString() => string.Join(' ', mtx_);

    void Multiply(float[] a, float[] b)
    {
        // a or b is often mtx_ itself; writing there directly would spoil cells that later sums
        // still read.
        float[] product = mul_ ??= new float[9];
        for (int row = 0; row < 9; row += 3)
            for (int column = 0; column < 3; column++)
                product[row + column] = (a[row] * b[column]) + (a[row + 1] * b[column + 3]) + (a[row + 2] * b[column + 6]);
        product.CopyTo(mtx_, 0);
    }

    float[] MakeRotation(float angle)
    {
        float sin = FastMath.Sin(angle), cos = FastMath.Cos(angle);
        float[] rotation = set_ ??= new float[9];
        // Writes just the cells that can be non-zero; the other four stay 0 from the allocation.
        // The array is reused by the next rotation of this matrix, so it must be consumed at once.
        rotation[0] = rotation[4] = cos;
        rotation[1] = sin;
        rotation[3] = -sin;
        rotation[8] = 1;
        return rotation;
    }

    static void CheckNumbers(float x, float y)
    {
        // NaN would spread through later products, so it is stopped here; infinities pass.
        if (float.IsNaN(x) || float.IsNaN(y))
            throw new ArgumentException($"A transform can't be made from {x}, {y}.");
    }
}
