using System.Globalization;
using System.Text;

namespace Town;

public static partial class Lib
{
    static readonly string[] KanjiDigits = ["", "一", "二", "三", "四", "五", "六", "七", "八", "九"];
    static readonly string[] KanjiPositions = ["", "<0>十", "<0>百", "<0>千"];

    /// <summary>How much of <paramref name="max"/> is reached, in percent, from 0 to 100.</summary>
    public static int GetRatio(long now, long max) =>
        now < 1 || max < 1 ? 0 : (int)Math.Clamp(unchecked(now * 100) / max, 0, 100);

    public static int GetRatio(double now, double max) => GetRatio(Numeric.ToLong(now), Numeric.ToLong(max));

    /// <summary>The ratio scaled to <paramref name="range"/>. Above the last full hundred of the range it jumps to the range itself.</summary>
    public static int GetRatio(long now, long max, int range)
    {
        if (now < 1 || max < 1 || range < 1)
            return 0;
        long r = unchecked(now * range) / max;
        return (int)Math.Max(0, r > range / 100 * 100 ? range : r);
    }

    public static int GetRatio(double now, double max, int range) => GetRatio(Numeric.ToLong(now), Numeric.ToLong(max), range);

    /// <summary>Marked-up text that shows a number in the blue digits of the inline pictures.</summary>
    public static string NumToPic(long value)
    {
        var text = new StringBuilder();
        foreach (char c in value.ToString(CultureInfo.InvariantCulture))
            text.Append("<pic=num_blue_").Append(c).Append('>');
        return text.ToString();
    }

    /// <summary>A number of hundredths. The point always follows the first character.</summary>
    public static string ConvertToPointNumberStr(long value) =>
        value.ToString(CultureInfo.InvariantCulture).PadLeft(3, '0').Insert(1, ".");

    public static string ConvertNumberToKanji(int num)
    {
        if (num == 0)
            return Language.LT("零");
        long rest = Math.Abs((long)num);
        string text = KanjiGroup((int)(rest % 10_000));
        if (rest / 10_000 % 10_000 is > 0 and var man)
            text = Language.LT("<0>万").Replace("<0>", KanjiGroup((int)man)) + text;
        if (rest / 100_000_000 is > 0 and var oku)
            text = Language.LT("<0>億").Replace("<0>", KanjiGroup((int)oku)) + text;
        return num < 0 ? "-" + text : text;
    }

    static string KanjiGroup(int value)
    {
        string text = "";
        for (int position = 0; value > 0; position++, value /= 10)
        {
            int digit = value % 10;
            if (digit == 0)
                continue;
            // Ten, hundred and thousand are not preceded by a "one".
            string word = digit == 1 && position > 0 ? "" : Language.LT(KanjiDigits[digit]);
            text = (position == 0 ? word : Language.LT(KanjiPositions[position]).Replace("<0>", word)) + text;
        }
        return text;
    }

    /// <summary>The width of a text in half-width cells.</summary>
    public static int GetStringLength(string s)
    {
        int length = 0;
        foreach (char c in s)
            length += IsSimpleChara(c) ? 1 : 2;
        return length;
    }

    public static bool IsSimpleChara(char c) => c is >= ' ' and <= '~' or >= '｡' and <= 'ﾟ';
}
