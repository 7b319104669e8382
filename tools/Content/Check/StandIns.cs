/*
 * Reads the picture descriptions, one text file for a folder, and reports lines whose art is a
 * common icon unless the list of exceptions names that folder, kind and number.
 */
using System.Text.RegularExpressions;

namespace ContentBuilder.Check;

/// <summary>Finds pictures that show a common icon in place of what they are. Those that may are listed in "rules/standins.txt".</summary>
public static partial class StandIns
{
    public static void Check(string pictures, string allowed, Mistakes mistakes)
    {
        var known = new HashSet<(string Folder, string Kind, int Number)>();
        // Only lines of exactly three words with "seb" or "img" in the middle count; others are
        // passed over without a mistake.
        foreach (string line in File.ReadLines(allowed))
            if (line.Split(' ') is [var folder, "seb" or "img", var numbers] words)
                foreach (int number in new Ranges(numbers).All)
                    known.Add((folder, words[1], number));
        foreach (string file in Directory.GetFiles(pictures, "*.txt"))
        {
            int number = 0;
            foreach (string line in File.ReadLines(file))
            {
                number++;
                if (CommonIcon().Match(line) is { Success: true } icon && !known.Contains((Path.GetFileNameWithoutExtension(file), icon.Groups[1].Value, int.Parse(icon.Groups[2].Value))))
                    mistakes.Add(file, number, $"{icon.Groups[1]} {icon.Groups[2]} shows a common icon, {icon.Groups[3]} (if it is just that, list it in rules/standins.txt)");
            }
        }
    }

    /// <summary>
    /// The last \b keeps longer names out: "art=icon:star" matches, "art=icon:stars" does not.
    /// </summary>
    [GeneratedRegex(@"^(seb|img) (\d+) .*\bart=icon:(star|flag|gift|check)\b")]
    private static partial Regex CommonIcon();
}
