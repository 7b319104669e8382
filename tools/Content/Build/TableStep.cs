using System.Text;
using ContentBuilder.Tables;
using VeltaLibrary;

namespace ContentBuilder.Build;

/// <summary>The master tables and the translations, packed together.</summary>
static class TableStep
{
    public const string Archive = "xls.dat";

    public static void Run(string content, OutputFolder output)
    {
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(content, "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        var texts = new TextSet(Path.Combine(content, "texts"));
        archive.Add("japanese.lproj/softkey.txt", texts.BuildSoftKeys(false));
        archive.Add("english.lproj/softkey.txt", texts.BuildSoftKeys(true));
        archive.Add("english.lproj/text.txt", texts.BuildTexts());
        output.Write(Archive, ContentKey.Scramble(archive));
    }
}
