using ContentBuilder.Tables;
using Support;
using Town;
using VeltaLibrary;

namespace Content.Tests.Tables;

/// <summary>The tables that the game ships with, read by the game's own loader.</summary>
public sealed class GameTablesTests
{
    [Fact]
    public void TheGameReadsEveryTable()
    {
        using var host = new TestHost();
        var archive = new JarWriter();
        var set = new TableSet(ContentFolder.Find("tables"));
        foreach (var table in set.Tables)
            archive.Add(table.Name + ".txt", table.Build());

        var count = 0;
        Data.instance.Load(archive.ToByteArray(), ref count);

        Assert.Equal(45, count);
        for (var i = 0; i < count; i++)
            Assert.Equal(set.Tables[i].Rows.Count, Data.GetData(i)!.Count(row => row != null));
    }
}
