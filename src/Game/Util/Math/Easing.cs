/*
 * Computes eased values for an animation that lasts a number of frames. Each curve asks Rests
 * first, so its formula sees only frames from 0 to length - 1, and a length of zero or less never
 * becomes a divisor. The elastic curves share Swing for their oscillation. The int forms calculate
 * in float and convert the result at the end.
 */
namespace Town;

/// <summary>Curves for moving and popping things on screen: the value at a frame on the way from v0 to v1.</summary>
public static class Easing
{
    const float TwoPi = 6.2831855f;
    const float Pi = 3.1415927f;

    // How far the back curves overshoot, and that plus one.
    const float Back = 1.70158f;
    const float BackPlusOne = 2.70158f;

    /// <summary>Before the first frame and from the last one on the curve rests.</summary>
    static bool Rests(float v0, float v1, int length, int frame, out float value)
    {
        value = frame < 0 ? v0 : v1;
        return frame < 0 || frame >= length;
    }

    public static float CubicInOut(float v0, float v1, int length, int frame)
    {
        if (Rests(v0, v1, length, frame, out float value))
            return value;
        float half = (v1 - v0) * 0.5f;
        // Runs from 0 to just under 2, with the middle at 1. From 0 to 100 in 10 frames, frame 2
        // gives 50 × 0.4³ = 3.2 and frame 5 gives 50 × (−1 + 2) = 50.
        float u = frame / (length * 0.5f);
        if (u < 1)
            value = v0 + half * u * u * u;
        else
        {
            u -= 2;
            value = v0 + half * (u * u * u + 2);
        }
        // Math.Clamp throws when its lower bound is above the upper one, so a falling curve swaps
        // them.
        return v0 < v1 ? Math.Clamp(value, v0, v1) : Math.Clamp(value, v1, v0);
    }

    public static float ElasticIn(float v0, float v1, int length, int frame)
    {
        if (Rests(v0, v1, length, frame, out float value))
            return value;
        float u = frame / (float)length - 1;
        return v0 - (v1 - v0) * (float)Math.Pow(2, 10 * u) * Swing(u, length);
    }

    public static float ElasticOut(float v0, float v1, int length, int frame)
    {
        if (Rests(v0, v1, length, frame, out float value))
            return value;
        float t = frame / (float)length;
        float c = v1 - v0;
        // At t = 0 the power is 1 and Swing about −1, so the two c terms cancel and the curve
        // starts at v0.
        return v0 + c + c * (float)Math.Pow(2, -10 * t) * Swing(t, length);
    }

    static float Swing(float t, float length)
    {
        float period = length * 0.3f;
        // The length cancels out: one swing takes 0.3 of the way, and t = 0 stands at −90 degrees.
        float radians = (t * length - period * 0.25f) * TwoPi / period;
        return FastMath.Sin(radians * 180 / Pi);
    }

    /// <summary>
    /// The cast selects the float overload; without it this method would call itself without end.
    /// </summary>
    public static int BackIn(int v0, int v1, int length, int frame) => Numeric.ToInt(BackIn((float)v0, v1, length, frame));

    public static float BackIn(float v0, float v1, int length, int frame)
    {
        if (Rests(v0, v1, length, frame, out float value))
            return value;
        float t = frame / (float)length;
        // Negative until t is about 0.63, so the value first backs away from v0: halfway from 0 to
        // 100 it is about −8.8.
        return v0 + (v1 - v0) * t * t * (BackPlusOne * t - Back);
    }

    public static int BackOut(int v0, int v1, int length, int frame) => Numeric.ToInt(BackOut((float)v0, v1, length, frame));

    public static float BackOut(float v0, float v1, int length, int frame)
    {
        if (Rests(v0, v1, length, frame, out float value))
            return value;
        float u = frame / (float)length - 1;
        // The mirror image of BackIn: halfway from 0 to 100 it is already about 108.8, and then it
        // comes back.
        return v0 + (v1 - v0) * (u * u * (BackPlusOne * u + Back) + 1);
    }
}
