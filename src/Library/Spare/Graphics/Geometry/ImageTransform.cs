/*
 * Turns a position, scale, rotation and offsets into the six fixed-point numbers of an affine
 * transform. The setters only store values; GetTransform does the arithmetic and must be called
 * again after a change. It writes into the instance's own array and returns that array, from which
 * GetPoint reads the landing point. The sine and cosine of the last angle are shared by all
 * instances, as is GetPoint's result, with no locking, so calls belong on one thread.
 */
namespace VeltaLibrary;

/// <summary>Where a picture stands, turned and scaled, as whole numbers with 12 bits behind the point.</summary>
public class ImageTransform
{
    const int One = 4096;

    /// <summary>
    /// NaN equals nothing, so the first GetTransform finds a different angle and fills the two
    /// values below.
    /// </summary>
    static float cacheRotate = float.NaN;
    static float cacheSin;
    static float cacheCos;
    static readonly int[] getPoint_result = new int[2];
    static readonly ImageTransform getPoint_transform = new();

    public int x;
    public int y;
    public float scaleX = 1;
    public float scaleY = 1;

    /// <summary>Degrees.</summary>
    public float rotate;

    public int localX;
    public int localY;
    public int imageTransX_;
    public int imageTransY_;
    public float imageScaleX_ = 1;
    public float imageScaleY_ = 1;
    public readonly int[] transform = new int[6];

    public void Init() => Set(0, 0, 1, 1, 0);

    /// <summary>
    /// Takes over only the inputs; the array transform keeps its old numbers until GetTransform
    /// runs.
    /// </summary>
    public void Copy(ImageTransform from) => Set(
        from.x, from.y, from.scaleX, from.scaleY, from.rotate, from.localX, from.localY,
        from.imageTransX_, from.imageTransY_, from.imageScaleX_, from.imageScaleY_);

    /// <summary>
    /// The shorter overloads reset what they leave out: offsets to 0, image scale to 1.
    /// </summary>
    public void Set(int x, int y, float scaleX, float scaleY, float rotate) => Set(x, y, scaleX, scaleY, rotate, 0, 0);

    public void Set(int x, int y, float scaleX, float scaleY, float rotate, int localX, int localY) =>
        Set(x, y, scaleX, scaleY, rotate, localX, localY, 0, 0, 1, 1);

    public void Set(
        int x, int y, float scaleX, float scaleY, float rotate, int localX, int localY,
        int imageTransX, int imageTransY, float imageScaleX, float imageScaleY)
    {
        SetPosition(x, y);
        SetScale(scaleX, scaleY);
        SetRotate(rotate);
        SetLocalOffset(localX, localY);
        imageTransX_ = imageTransX;
        imageTransY_ = imageTransY;
        imageScaleX_ = imageScaleX;
        imageScaleY_ = imageScaleY;
    }

    public void SetPosition(int x, int y) => (this.x, this.y) = (x, y);
    public void SetScale(float scale) => SetScale(scale, scale);
    public void SetScale(float sx, float sy) => (scaleX, scaleY) = (sx, sy);
    public void SetRotate(float angle) => rotate = angle;
    public void SetLocalOffset(int x, int y) => (localX, localY) = (x, y);

    public int[] GetTransform() => GetTransform(false);

    /// <summary>A point (u, v) of the picture lands at ((t0·u + t1·v + t2) / 4096, (t3·u + t4·v + t5) / 4096).</summary>
    /// <param name="translate">Only t2 and t5 are made anew.</param>
    public int[] GetTransform(bool translate)
    {
        if (rotate != cacheRotate)
        {
            cacheRotate = rotate;
            cacheSin = FastMath.Sin(rotate);
            cacheCos = FastMath.Cos(rotate);
        }
        float s = cacheSin, c = cacheCos;
        int ox = imageTransX_ + localX, oy = imageTransY_ + localY;
        if (!translate)
        {
            transform[0] = Numeric.ToInt(c * scaleX * imageScaleX_ * One);
            transform[1] = Numeric.ToInt(-s * scaleY * imageScaleY_ * One);
            transform[3] = Numeric.ToInt(s * scaleX * imageScaleX_ * One);
            transform[4] = Numeric.ToInt(c * scaleY * imageScaleY_ * One);
        }
        // The offset is scaled and turned, but imageScaleX_ and imageScaleY_ do not touch it. With
        // c = 1, s = 0, scaleX = 2, ox = 5 and x = 10, t2 is 20 × 4096 = 81920.
        transform[2] = Numeric.ToInt(((c * scaleX * ox) - (s * scaleY * oy) + x) * One);
        transform[5] = Numeric.ToInt(((s * scaleX * ox) + (c * scaleY * oy) + y) * One);
        return transform;
    }

    /// <summary>Where the picture's origin lands; a shared array, valid until the next call.</summary>
    public int[] GetPoint()
    {
        // Only the two shifts are needed here, so the other four numbers stay as the last full
        // call left them.
        int[] t = GetTransform(true);
        // Integer division cuts toward zero: −6144 / 4096 gives −1, not −2.
        getPoint_result[0] = t[2] / One;
        getPoint_result[1] = t[5] / One;
        return getPoint_result;
    }

    /// <inheritdoc cref="GetPoint()"/>
    public static int[] GetPoint(int x, int y, float scaleX, float scaleY, float rotate, int localX, int localY)
    {
        getPoint_transform.Set(x, y, scaleX, scaleY, rotate, localX, localY);
        return getPoint_transform.GetPoint();
    }
}
