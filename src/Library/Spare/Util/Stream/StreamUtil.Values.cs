namespace VeltaLibrary;

// The library's value types field by field. An empty value writes the marker in every field.
public static partial class StreamUtil
{
    public const int INT_NULL = 123456789;
    public const float FLOAT_NULL = 123456792f;
    public const double DOUBLE_NULL = 123456789;

    public static void WritePoint(OutputStream os, Point v) => WriteFields(os, v.IsEmpty, [v.X, v.Y, v.H]);
    public static void WritePointF(OutputStream os, PointF v) => WriteFields(os, v.IsEmpty, [v.X, v.Y, v.H]);
    public static void WriteLocation(OutputStream os, Location v) => WriteFields(os, v.IsEmpty, [v.Xi, v.Yi, v.Hi]);
    public static void WriteSize(OutputStream os, Size v) => WriteFields(os, v.IsEmpty, [v.Width, v.Height]);
    public static void WriteSizeF(OutputStream os, SizeF v) => WriteFields(os, v.IsEmpty, [v.Width, v.Height]);
    public static void WriteRect(OutputStream os, Rect v) => WriteFields(os, v.IsEmpty, [v.X, v.Y, v.Width, v.Height]);
    public static void WriteRectF(OutputStream os, RectF v) => WriteFields(os, v.IsEmpty, [v.X, v.Y, v.Width, v.Height]);
    public static void WriteCircle(OutputStream os, Circle v) => WriteFields(os, v.IsEmpty, [v.X, v.Y, v.H, v.Radius]);
    public static void WriteCircleF(OutputStream os, CircleF v) => WriteFields(os, v.IsEmpty, [v.X, v.Y, v.H, v.Radius]);
    public static void WriteCylinder(OutputStream os, Cylinder v) => WriteFields(os, v.IsEmpty, [v.X, v.Y, v.H, v.Radius, v.Height]);
    public static void WriteCylinderF(OutputStream os, CylinderF v) => WriteFields(os, v.IsEmpty, [v.X, v.Y, v.H, v.Radius, v.Height]);
    public static void WriteVector3D(OutputStream os, Vector3D v) => WriteFields(os, false, [v.x_, v.y_, v.z_]);
    public static void WriteFixedFloat(OutputStream os, FixedFloat v) => WriteLong(os, v.Value);

    public static Point ReadPoint(InputStream stream)
    {
        Span<int> f = stackalloc int[3];
        return ReadFields(stream, f) ? new Point(f[0], f[1], f[2]) : Point.Null;
    }

    public static PointF ReadPointF(InputStream stream)
    {
        Span<float> f = stackalloc float[3];
        return ReadFields(stream, f) ? new PointF(f[0], f[1], f[2]) : PointF.Null;
    }

    public static Location ReadLocation(InputStream stream)
    {
        Span<int> f = stackalloc int[3];
        return ReadFields(stream, f) ? new Location(f[0], f[1], f[2]) : Location.Null;
    }

    public static Size ReadSize(InputStream stream)
    {
        Span<int> f = stackalloc int[2];
        return ReadFields(stream, f) ? new Size(f[0], f[1]) : Size.Null;
    }

    public static SizeF ReadSizeF(InputStream stream)
    {
        Span<float> f = stackalloc float[2];
        return ReadFields(stream, f) ? new SizeF(f[0], f[1]) : SizeF.Null;
    }

    public static Rect ReadRect(InputStream stream)
    {
        Span<int> f = stackalloc int[4];
        return ReadFields(stream, f) ? new Rect(f[0], f[1], f[2], f[3]) : Rect.Null;
    }

    public static RectF ReadRectF(InputStream stream)
    {
        Span<float> f = stackalloc float[4];
        return ReadFields(stream, f) ? new RectF(f[0], f[1], f[2], f[3]) : RectF.Null;
    }

    public static Circle ReadCircle(InputStream stream)
    {
        Span<int> f = stackalloc int[4];
        return ReadFields(stream, f) ? new Circle(f[0], f[1], f[2], f[3]) : Circle.Null;
    }

    public static CircleF ReadCircleF(InputStream stream)
    {
        Span<float> f = stackalloc float[4];
        return ReadFields(stream, f) ? new CircleF(f[0], f[1], f[2], f[3]) : CircleF.Null;
    }

    public static Cylinder ReadCylinder(InputStream stream)
    {
        Span<int> f = stackalloc int[5];
        return ReadFields(stream, f) ? new Cylinder(f[0], f[1], f[2], f[3], f[4]) : Cylinder.Null;
    }

    public static CylinderF ReadCylinderF(InputStream stream)
    {
        Span<float> f = stackalloc float[5];
        return ReadFields(stream, f) ? new CylinderF(f[0], f[1], f[2], f[3], f[4]) : CylinderF.Null;
    }

    public static Vector3D ReadVector3D(InputStream stream) => new(ReadFloat(stream), ReadFloat(stream), ReadFloat(stream));

    public static Vector3D ReadVector3D_iOS_OLD(InputStream stream) =>
        new(ReadFloat_iOS_OLD(stream), ReadFloat_iOS_OLD(stream), ReadFloat_iOS_OLD(stream));

    public static FixedFloat ReadFixedFloat(InputStream stream) => new() { Value = ReadLong(stream) };

    static void WriteFields(OutputStream os, bool empty, ReadOnlySpan<int> fields)
    {
        foreach (int field in fields)
            WriteInt(os, empty ? INT_NULL : field);
    }

    static void WriteFields(OutputStream os, bool empty, ReadOnlySpan<float> fields)
    {
        foreach (float field in fields)
            WriteFloat(os, empty ? FLOAT_NULL : field);
    }

    /// <summary>False when every field holds the marker.</summary>
    static bool ReadFields(InputStream stream, Span<int> fields)
    {
        for (int i = 0; i < fields.Length; i++)
            fields[i] = ReadInt(stream);
        return fields.ContainsAnyExcept(INT_NULL);
    }

    static bool ReadFields(InputStream stream, Span<float> fields)
    {
        for (int i = 0; i < fields.Length; i++)
            fields[i] = ReadFloat(stream);
        return fields.ContainsAnyExcept(FLOAT_NULL);
    }
}
