using System.Text;
using VeltaLibrary;

namespace ContentBuilder.Build;

/// <summary>What the start asks of the languages: their settings and how the data files are cut.</summary>
static class LanguageStep
{
    public static void Run(string content, OutputFolder output)
    {
        var archive = new JarWriter().Add("config.inf", File.ReadAllBytes(Path.Combine(content, "texts", "config.inf")));
        output.Write("language.dat", ContentKey.Scramble(archive));

        // The reader takes a line break at the end for a broken line.
        var tables = File.ReadLines(Path.Combine(content, "tables", "columns.txt")).Where(line => line.Length > 0 && line[0] != '#').Select(line => line.Split(' ')[0]);
        output.Write("language_pack_format.txt", Encoding.UTF8.GetBytes(string.Join('\n', tables.Concat(["text", "softkey"]).Select(name => name + ",10,9"))));
    }
}
