/*
 * Works out a triangle's area and its inscribed, circumscribed and escribed circles from the
 * corner coordinates. The circle methods name each side after the opposite corner, so a is the
 * length of BC. Each weights the corners with values made from these lengths to get the centre,
 * and Put stores the result.
 */
namespace VeltaLibrary;

public static partial class VeltaMath
{
    /// <summary>
    /// Half the cross product of AB and AC. Abs makes the order of the corners irrelevant.
    /// </summary>
    public static float GetTriangleArea(float ax, float ay, float bx, float by, float cx, float cy) =>
        JMath.Abs(((bx - ax) * (cy - ay)) - ((by - ay) * (cx - ax))) * 0.5f;

    /// <summary>Centre and radius of the circle inside the triangle, in <paramref name="vout"/> when given.</summary>
    public static float[] GetInscribedCircle(float ax, float ay, float bx, float by, float cx, float cy, float[]? vout = null)
    {
        float a = GetDistance(bx, by, cx, cy);
        float b = GetDistance(cx, cy, ax, ay);
        float c = GetDistance(ax, ay, bx, by);
        float sum = a + b + c;
        // A (0,0), B (4,0), C (0,3) has sides 5, 3, 4 and area 6: centre (1,1), radius 6 / 6 = 1.
        return Put(
            vout,
            ((a * ax) + (b * bx) + (c * cx)) / sum,
            ((a * ay) + (b * by) + (c * cy)) / sum,
            GetTriangleArea(ax, ay, bx, by, cx, cy) / (sum / 2));
    }

    /// <summary>Centre and radius of the circle through the three corners, in <paramref name="vout"/> when given.</summary>
    public static float[] GetCircumscribedCircle(float ax, float ay, float bx, float by, float cx, float cy, float[]? vout = null)
    {
        float a = GetDistance(bx, by, cx, cy);
        float b = GetDistance(cx, cy, ax, ay);
        float c = GetDistance(ax, ay, bx, by);
        float area = GetTriangleArea(ax, ay, bx, by, cx, cy);
        // The three weights add up to scale. For sides 5, 3, 4 they are 0, 288 and 288 of 576, so
        // the centre is the middle of BC.
        float wa = a * a * ((b * b) + (c * c) - (a * a));
        float wb = b * b * ((c * c) + (a * a) - (b * b));
        float wc = c * c * ((a * a) + (b * b) - (c * c));
        float scale = 16 * area * area;
        return Put(
            vout,
            ((wa * ax) + (wb * bx) + (wc * cx)) / scale,
            ((wa * ay) + (wb * by) + (wc * cy)) / scale,
            a * b * c / (4 * area));
    }

    /// <summary>Centre and radius of the circle that touches a side from outside: 0 AB, 1 BC, 2 CA. In <paramref name="vout"/> when given.</summary>
    public static float[] GetEscribedCircle(
        float ax, float ay, float bx, float by, float cx, float cy, int side = 0, float[]? vout = null)
    {
        // The touched side counts as negative. Any side other than 0, 1 or 2 negates none and
        // gives the inscribed circle.
        float a = GetDistance(bx, by, cx, cy) * (side == 1 ? -1 : 1);
        float b = GetDistance(cx, cy, ax, ay) * (side == 2 ? -1 : 1);
        float c = GetDistance(ax, ay, bx, by) * (side == 0 ? -1 : 1);
        float sum = a + b + c;
        return Put(
            vout,
            ((a * ax) + (b * bx) + (c * cx)) / sum,
            ((a * ay) + (b * by) + (c * cy)) / sum,
            2 * GetTriangleArea(ax, ay, bx, by, cx, cy) / sum);
    }

    static float[] Put(float[]? vout, float x, float y, float radius)
    {
        // A given array needs at least three elements; it is overwritten and returned.
        vout ??= new float[3];
        vout[0] = x;
        vout[1] = y;
        vout[2] = radius;
        return vout;
    }
}
