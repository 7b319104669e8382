using System.Globalization;

namespace ContentBuilder.Check;

/// <summary>A set of numbers such as "1,3..5,7..".</summary>
public sealed class Ranges
{
    readonly string text_;
    readonly (int Low, int High)[] parts_;

    public Ranges(string text)
    {
        text_ = text;
        parts_ = Array.ConvertAll(text.Split(','), part =>
        {
            int cut = part.IndexOf("..", StringComparison.Ordinal);
            return cut < 0 ? (Number(part), Number(part)) : (cut == 0 ? int.MinValue : Number(part[..cut]), cut == part.Length - 2 ? int.MaxValue : Number(part[(cut + 2)..]));
        });
    }

    public IEnumerable<int> All => parts_.SelectMany(part => Enumerable.Range(part.Low, part.High - part.Low + 1));

    public bool Has(int number) => Array.Exists(parts_, part => number >= part.Low && number <= part.High);

    public override string ToString() => text_;

    public static int Number(string text) => text switch
    {
        "yes" => 1,
        "no" => 0,
        _ when text.StartsWith("0x", StringComparison.Ordinal) => int.Parse(text.AsSpan(2), NumberStyles.HexNumber, CultureInfo.InvariantCulture),
        _ => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : throw new FormatException($"\"{text}\" is no number"),
    };
}
