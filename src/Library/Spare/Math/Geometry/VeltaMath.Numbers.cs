namespace VeltaLibrary;

public static partial class VeltaMath
{
    /// <summary>The angle in degrees at which a throw lands at the distance; NaN when it cannot reach it.</summary>
    public static float GetArrivalAngle(float speed, float gravity, float distance)
    {
        float k = gravity * distance / (speed * speed);
        return k > 1 ? float.NaN : FastMath.Asin(k) / 2;
    }

    public static float GetArrivalDistance(float speed, float gravity, float angle) =>
        FastMath.Cos(angle) * speed * FastMath.Sin(angle) * speed * 2 / gravity;

    public static float GetArrivalSpeed(float gravity, float angle, float distance) =>
        FastMath.Sqrt(distance / (FastMath.Sin(2 * angle) / gravity));

    public static float GetDistance(float x1, float y1, float x2, float y2) => FastMath.Sqrt(GetDistanceSq(x1, y1, x2, y2));

    /// <summary>The distance squared.</summary>
    public static float GetDistanceSq(float x1, float y1, float x2, float y2) =>
        ((x2 - x1) * (x2 - x1)) + ((y2 - y1) * (y2 - y1));

    /// <summary>Wraps at 32 bits; 1 for an exponent of 0 or less.</summary>
    public static int Pow(int x, int y)
    {
        int result = 1;
        for (int factor = x; y > 0; y >>= 1, factor *= factor)
        {
            if ((y & 1) != 0)
                result *= factor;
        }

        return result;
    }

    /// <summary>The whole square root. One below a square gives the root of that square: 15 gives 4.</summary>
    public static long Sqrt(long c)
    {
        if (c == 0)
            return 0;

        long a = 1;
        if (c > 1)
        {
            a = (long)Math.Sqrt((double)c);
            while ((ulong)(a * a) >= (ulong)c)
                a--;

            while ((ulong)(a * a) < (ulong)c)
                a++;
        }

        for (int round = 0; round < 10; round++)
            a = Numeric.Div(a + Numeric.Div(c, a), 2);

        return a;
    }

    /// <summary>The cube root. NaN and the infinities come back.</summary>
    public static float Cbrt(float c)
    {
        // Far arguments swing between two neighbouring numbers for ever; the largest needs some 150 rounds to get there.
        const int MaxRounds = 250;

        if (!float.IsFinite(c))
            return c;

        double a = 1;
        for (int round = 0; round < MaxRounds; round++)
        {
            double next = ((2 * a) + (c / (a * a))) / 3;
            double change = Math.Abs(next - a);
            a = next;
            if (change <= 1e-11)
                break;
        }

        return (float)a;
    }

    /// <summary>Ascending, in place.</summary>
    public static void Sort(int[] list) => Array.Sort(list);

    /// <summary>Sorts rows by one column: upwards in place, or downwards as a new array while <paramref name="data"/> stays sorted upwards.</summary>
    public static int[][] QSort(int[][] data, int target, bool upOrDown)
    {
        QSort(data, target, 0, data.Length - 1);
        if (upOrDown)
            return data;

        var reversed = (int[][])data.Clone();
        Array.Reverse(reversed);
        return reversed;
    }

    /// <summary>The cells of a straight line, both ends included.</summary>
    public static List<Point> GetLine(int x1, int y1, int x2, int y2) => GetLine(x1, y1, x2, y2, out _);

    /// <summary>The cells of a straight line, both ends included. <paramref name="isXInc"/>: x changes with every cell.</summary>
    public static List<Point> GetLine(int x1, int y1, int x2, int y2, out bool isXInc)
    {
        int dx = Math.Abs(x2 - x1);
        int dy = Math.Abs(y2 - y1);
        int sx = x2 < x1 ? -1 : 1;
        int sy = y2 < y1 ? -1 : 1;
        isXInc = dx >= dy;
        int length = isXInc ? dx : dy;
        int width = isXInc ? dy : dx;
        int error = (2 * width) - length;
        var cells = new List<Point>(length + 1) { new(x1, y1, 0) };
        for (int i = 0; i < length; i++)
        {
            bool aside = error >= 0;
            if (isXInc || aside)
                x1 += sx;

            if (!isXInc || aside)
                y1 += sy;

            error += aside ? 2 * (width - length) : 2 * width;
            cells.Add(new Point(x1, y1, 0));
        }

        return cells;
    }

    static void QSort(int[][] data, int target, int first, int last)
    {
        while (first < last)
        {
            int k = first + 1;
            while (k <= last && data[k][target] == data[first][target])
                k++;

            if (k > last)
                return;

            int pivot = Math.Max(data[first][target], data[k][target]);
            int left = first;
            int right = last;
            while (true)
            {
                while (left <= last && data[left][target] < pivot)
                    left++;

                while (right >= first && data[right][target] >= pivot)
                    right--;

                if (right < left)
                    break;

                (data[left], data[right]) = (data[right], data[left]);
                left++;
                right--;
                if (right < left)
                    break;
            }

            QSort(data, target, first, left - 1);
            first = left;
        }
    }
}
