/*
 * Holds a transformation of points in space and builds it up from moves, scalings and turns.
 * Translate, Scale and Rotate each form a small matrix and pass it to the private Multiply, which
 * puts it on the right of mtx_. LookAt replaces the whole matrix instead of adding to it. The
 * TransVector methods apply the result to a point, with the translation in the fourth column, and
 * take no account of the fourth row.
 */
namespace VeltaLibrary;

/// <summary>A 4 × 4 matrix, kept row by row. Each new step works on a vector before the earlier ones.</summary>
public class Transform
{
    static readonly float[] identityMatrix = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];

    float[] mtx_ = new float[16];

    public Transform() => SetIdentity();

    public Transform(Transform transform) => Set(transform);

    public void SetIdentity() => identityMatrix.CopyTo(mtx_, 0);

    public void Set(Transform transform) => transform.mtx_.CopyTo(mtx_, 0);

    /// <summary>
    /// The length of the array decides how much is copied, so a shorter one leaves the remaining
    /// elements as they were.
    /// </summary>
    public void Set(float[] m) => JSystem.Arraycopy(m, 0, mtx_, 0, m.Length);

    public void Get(float[] m) => JSystem.Arraycopy(mtx_, 0, m, 0, m.Length);

    public void Set(int index, float value) => mtx_[index] = value;

    public float Get(int index) => mtx_[index];

    public void Multiply(Transform transform) => Multiply(transform.mtx_);

    public void Translate(float x, float y, float z)
    {
        // Checked before multiplying, so a rejected call leaves the matrix unchanged.
        Check(x, y, z);
        Multiply([1, 0, 0, x, 0, 1, 0, y, 0, 0, 1, z, 0, 0, 0, 1]);
    }

    public void Translate(Vector3D v) => Translate(v.x_, v.y_, v.z_);

    public void Scale(float x, float y, float z)
    {
        Check(x, y, z);
        Multiply([x, 0, 0, 0, 0, y, 0, 0, 0, 0, z, 0, 0, 0, 0, 1]);
    }

    public void Scale(Vector3D v) => Scale(v.x_, v.y_, v.z_);

    /// <summary>Turns about an axis by degrees, counter-clockwise when the axis points at the viewer.</summary>
    public void Rotate(float x, float y, float z, float angle)
    {
        Check(x, y, z);
        if (float.IsInfinity(angle))
            throw new ArgumentException("The angle is infinite.", nameof(angle));

        // A zero axis is accepted only together with the angle 0.
        if (x == 0 && y == 0 && z == 0 && angle != 0)
            throw new ArgumentException("The axis has no direction.", nameof(x));

        var axis = new Vector3D(x, y, z);
        // The formula below holds only for an axis of length 1. Working on a new vector leaves the
        // caller's values alone.
        axis.Normalize();
        (x, y, z) = (axis.x_, axis.y_, axis.z_);
        float s = FastMath.Sin(angle);
        float c = FastMath.Cos(angle);
        float t = 1 - c;
        // About the z axis by 90 degrees, s = 1, c = 0 and t = 1, so the point (1, 0, 0) goes to
        // (0, 1, 0).
        Multiply(
        [
            c + (x * x * t), (x * y * t) - (z * s), (x * z * t) + (y * s), 0,
            (x * y * t) + (z * s), c + (y * y * t), (y * z * t) - (x * s), 0,
            (x * z * t) - (y * s), (y * z * t) + (x * s), c + (z * z * t), 0,
            0, 0, 0, 1,
        ]);
    }

    public void Rotate(Vector3D v, float angle) => Rotate(v.x_, v.y_, v.z_, angle);

    /// <summary>Becomes the view from <paramref name="position"/> towards <paramref name="look"/>, with y down and z ahead. <paramref name="up"/> gets the length 1.</summary>
    public void LookAt(Vector3D position, Vector3D look, Vector3D up)
    {
        Vector3D f = look - position;
        f.Normalize();
        up.Normalize();
        var s = new Vector3D();
        s.Cross(f, up);
        var u = new Vector3D();
        u.Cross(s, f);
        // The rows are the view's axes: sideways, up negated so that y points down, and ahead.
        mtx_ =
        [
            s.x_, s.y_, s.z_, 0,
            -u.x_, -u.y_, -u.z_, 0,
            f.x_, f.y_, f.z_, 0,
            0, 0, 0, 1,
        ];
        // Comes last so that it acts on a point first, bringing the viewer to the origin before
        // the axes turn. Seen from (0, 0, −5) towards the origin, the origin lands at z = 5.
        Translate(-position.x_, -position.y_, -position.z_);
    }

    public void Transpose()
    {
        for (int row = 0; row < 4; row++)
        {
            // Starting right of the diagonal swaps each pair once; a full loop would swap them
            // back.
            for (int column = row + 1; column < 4; column++)
                (mtx_[(row * 4) + column], mtx_[(column * 4) + row]) = (mtx_[(column * 4) + row], mtx_[(row * 4) + column]);
        }
    }

    /// <summary>Leaves the matrix as it is.</summary>
    public void Invert()
    {
    }

    /// <inheritdoc cref="Invert"/>
    public void RotateQuat(float x, float y, float z, float w)
    {
    }

    /// <inheritdoc cref="Invert"/>
    public void RotateQuat(Vector3D v, float w)
    {
    }

    public void TransVector(ref float x, ref float y, ref float z)
    {
        // All three sums are formed before any is assigned, so each uses the old x, y and z.
        float[] m = mtx_;
        (x, y, z) = (
            (m[0] * x) + (m[1] * y) + (m[2] * z) + m[3],
            (m[4] * x) + (m[5] * y) + (m[6] * z) + m[7],
            (m[8] * x) + (m[9] * y) + (m[10] * z) + m[11]);
    }

    public void TransVector(Vector3D v, Vector3D result)
    {
        // The copy comes first because the sums overwrite their input; v keeps its values unless
        // it is also the result.
        result.Set(v);
        TransVector(ref result.x_, ref result.y_, ref result.z_);
    }

    /// <summary>A point with z = 0.</summary>
    public void TransVectorXY(ref float x, ref float y)
    {
        float[] m = mtx_;
        (x, y) = ((m[0] * x) + (m[1] * y) + m[3], (m[4] * x) + (m[5] * y) + m[7]);
    }

    /// <summary>A point with y = 0.</summary>
    public void TransVectorXZ(ref float x, ref float z)
    {
        float[] m = mtx_;
        (x, z) = ((m[0] * x) + (m[2] * z) + m[3], (m[8] * x) + (m[10] * z) + m[11]);
    }

    static void Check(float x, float y, float z)
    {
        if (float.IsInfinity(x) || float.IsInfinity(y) || float.IsInfinity(z))
            throw new ArgumentException($"({x}, {y}, {z}) is infinite.", nameof(x));
    }

    /// <summary>
    /// Order matters: after Translate(5, 0, 0) and Scale(2, 2, 2), x = 1 becomes 1 * 2 + 5 = 7;
    /// with the calls exchanged it becomes (1 + 5) * 2 = 12.
    /// </summary>
    void Multiply(ReadOnlySpan<float> other)
    {
        // The loops still read mtx_ while sums are formed, and other may be the same array when a
        // transform is multiplied by itself, so the product needs its own space.
        Span<float> product = stackalloc float[16];
        for (int row = 0; row < 16; row += 4)
        {
            for (int column = 0; column < 4; column++)
            {
                float sum = 0;
                for (int k = 0; k < 4; k++)
                    sum += mtx_[row + k] * other[(k * 4) + column];

                product[row + column] = sum;
            }
        }

        product.CopyTo(mtx_);
    }
}
