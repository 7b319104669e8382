/*
 * Holds three floats as a value that can be subtracted, measured, brought to length 1 and saved.
 * The saved form is x, y and z in that order, so Serialize and Deserialize must keep step.
 */
namespace Town;

/// <summary>A point or a way in the world.</summary>
public struct Vector3(float x, float y, float z) : ISerializable
{
    public static readonly Vector3 zero = new(0, 0, 0);

    public float x = x;
    public float y = y;
    public float z = z;

    public readonly float magnitude => MathF.Sqrt(x * x + y * y + z * z);

    public readonly Vector3 normalized
    {
        get
        {
            float length = magnitude;
            // A zero vector has no direction, and dividing by its length would give NaN.
            return length == 0 ? zero : new Vector3(x / length, y / length, z / length);
        }
    }

    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public readonly void Serialize(OutputStream stream)
    {
        StreamUtil.WriteFloat(stream, x);
        StreamUtil.WriteFloat(stream, y);
        StreamUtil.WriteFloat(stream, z);
    }

    /// <summary>
    /// Fills this value in place: called on a boxed copy, it leaves the original variable
    /// unchanged.
    /// </summary>
    public void Deserialize(InputStream stream)
    {
        x = StreamUtil.ReadFloat(stream);
        y = StreamUtil.ReadFloat(stream);
        z = StreamUtil.ReadFloat(stream);
    }
}
