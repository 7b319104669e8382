/*
 * Holds two mutable floats; assigning it copies both.
 */
namespace Town;

public struct VecF2D(float x, float y)
{
    public float x = x;
    public float y = y;
}
