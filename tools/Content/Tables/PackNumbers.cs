using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder.Tables;

/// <summary>
/// The numbers by which language packs know the texts. Once published they never change: the file lists the texts by their marks,
/// and a text's number is its line. Texts that are not listed yet come after the last, until "Content number SOURCE" writes them down.
/// </summary>
public sealed class PackNumbers
{
    readonly string file_;
    readonly Dictionary<string, int> numbers_ = [];
    readonly List<string> marks_;
    readonly int published_;

    public PackNumbers(string file)
    {
        file_ = file;
        marks_ = File.Exists(file) ? [.. File.ReadLines(file)] : [];
        published_ = marks_.Count;
        for (int i = 0; i < marks_.Count; i++)
            if (!numbers_.TryAdd(marks_[i], i + 1))
                throw new ContentException(file, i + 1, "a text is listed twice");
    }

    public int Get(string table, string source)
    {
        string mark = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{table}/{source}")), 0, 6);
        if (numbers_.TryGetValue(mark, out int number))
            return number;
        marks_.Add(mark);
        return numbers_[mark] = marks_.Count;
    }

    /// <summary>Writes the new texts down. Answers how many they are.</summary>
    public int Publish()
    {
        File.WriteAllLines(file_, marks_);
        return marks_.Count - published_;
    }
}
