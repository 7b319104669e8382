namespace Town;

// Stands in until the real one lands: whoever lands it deletes this file.
static class VeltaMath
{
    public static bool CheckHitRect(int[] a, int[] b) =>
        b[0] + b[2] >= a[0] && a[0] + a[2] >= b[0] && b[1] + b[3] >= a[1] && a[1] + a[3] >= b[1];
}
