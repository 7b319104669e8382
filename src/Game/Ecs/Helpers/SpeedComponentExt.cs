/*
 * Sets the three speeds of a component together; InitSpeed makes them all zero.
 */
namespace Town;

public static class SpeedComponentExt
{
    public static void InitSpeed(this SpeedComponent spd) => spd.Set(0, 0, 0);

    public static void Set(this SpeedComponent spd, float vx, float vy, float vz)
    {
        spd.vx = vx;
        spd.vy = vy;
        spd.vz = vz;
    }
}
