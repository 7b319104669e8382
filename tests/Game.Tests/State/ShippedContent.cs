using System.Text;
using ContentBuilder.Maps;
using ContentBuilder.Tables;

namespace Town.Tests;

/// <summary>The tables and maps that the game ships with, built from their sources.</summary>
static class ShippedContent
{
    static string Folder
    {
        get
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(folder.FullName, "Town.slnx")))
                folder = folder.Parent!;
            return Path.Combine(folder.FullName, "content");
        }
    }

    public static string TextFolder => Path.Combine(Folder, "texts");

    public static byte[] Tables()
    {
        var archive = new JarWriter();
        foreach (var table in new TableSet(Path.Combine(Folder, "tables")).Tables)
            archive.Add(table.Name + ".txt", table.Build());
        return archive.ToByteArray();
    }

    public static void LoadTables()
    {
        int count = 0;
        Town.Data.instance.Load(Tables(), ref count);
    }

    public static void AddHomeMap(TestHost host) => AddMap(host, "map_100_00");

    public static void AddMap(TestHost host, string name) =>
        host.AddContent($"map/{name}.map", Encoding.UTF8.GetBytes(new MapPlan(Path.Combine(Folder, "maps", name + ".txt")).Build()));
}
