using System.Text;

namespace ContentBuilder.Tables;

/// <summary>
/// The English texts: files with a line for each Japanese source text, "source TAB translation".
/// Line breaks are written "\n". softkey.txt holds the labels of the soft keys, in their fixed order.
/// </summary>
public sealed class TextSet
{
    const string SoftKeys = "softkey.txt";

    readonly Dictionary<string, string> texts_ = [];
    readonly List<(string Label, string Translation)> softKeys_ = [];
    readonly List<(string File, int Line, string Source, string Translation)> lines_ = [];

    public TextSet(string folder)
    {
        foreach (var file in Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var number = 0;
            foreach (var line in File.ReadLines(file))
            {
                number++;
                // Some texts begin with the sign of a comment.
                if (line.Length == 0 || line[0] == '#' && !line.Contains('\t'))
                    continue;
                var fields = line.Split('\t');
                if (fields.Length != 2)
                    throw new ContentException(file, number, "a line is a source text, a tab and its translation");
                lines_.Add((file, number, fields[0], fields[1]));
                if (Path.GetFileName(file) == SoftKeys)
                    softKeys_.Add((fields[0], fields[1]));
                else if (!texts_.TryAdd(fields[0], fields[1]) && texts_[fields[0]] != fields[1])
                    throw new ContentException(file, number, $"\"{fields[0]}\" has another translation elsewhere");
            }
        }
    }

    /// <summary>Every translation with its place, those of the soft keys too.</summary>
    public IReadOnlyList<(string File, int Line, string Source, string Translation)> Lines => lines_;

    public bool Has(string source) => texts_.ContainsKey(source.Replace("\n", "\\n", StringComparison.Ordinal));

    /// <summary>The lines of the built texts, in their order.</summary>
    public IEnumerable<(string Source, string Translation)> GetRows() => texts_.Select(text => (text.Key, text.Value));

    /// <summary>The lines of the built soft keys. The first label is the empty one.</summary>
    public IEnumerable<(string Source, string Translation)> GetSoftKeyRows() => softKeys_.Prepend(("", ""));

    public byte[] BuildTexts() => Join(GetRows().Select(text => $"{text.Source}\t{text.Translation}"));

    public byte[] BuildSoftKeys(bool translated) => Join(GetSoftKeyRows().Select(key => $"{key.Source}\t{(translated ? key.Translation : key.Source)}"));

    static byte[] Join(IEnumerable<string> lines) => Encoding.UTF8.GetBytes(string.Join('\n', lines) + "\n");
}
