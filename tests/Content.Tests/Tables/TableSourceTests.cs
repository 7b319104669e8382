using System.Text;
using ContentBuilder;
using ContentBuilder.Tables;

namespace Content.Tests.Tables;

public sealed class TableSourceTests : IDisposable
{
    readonly string file_ = Path.GetTempFileName();
    readonly Column[] columns_ = Array.ConvertAll("id name:s once:b flag cond:i2 pages:s1".Split(' '), Column.Parse);

    public void Dispose() => File.Delete(file_);

    TableSource Read(string text, bool gaps = false)
    {
        File.WriteAllText(file_, text);
        return new TableSource("Test", gaps, columns_, file_);
    }

    [Fact]
    public void BuildsRowsWithDefaultsBlanksAndArrays()
    {
        var table = Read("""
            # comment
            blank	flag=-1
            default	once=yes
            2	name=橋	flag=0x1000+2	cond={{1,2},{3}}	pages={あ|い}
            0	name=駅
            """);

        Assert.Equal("0\t駅\t0\t0\t0\t0\n1\t\t1\t-1\t0\t0\n2\t橋\t0\t4098\t2\t2\t1\t2\t1\t3\t2\tあ\tい\n", Encoding.UTF8.GetString(table.Build()));
        Assert.Equal(["駅", "橋", "あ", "い"], table.GetTexts().Select(text => text.Text));
    }

    [Theory]
    [InlineData("0\tname=a\n0\tname=b", ":2: id 0 is there twice")]
    [InlineData("0\tnome=a", ":1: there is no column \"nome\"")]
    [InlineData("0\tflag=two", ":1: flag: \"two\" is no number")]
    [InlineData("0\tcond=1,2", ":1: cond: \"1,2\" is no list in braces")]
    [InlineData("0\tonce=0", ":1: once: \"0\" is neither yes nor no")]
    public void NamesFileLineAndMistake(string text, string mistake)
        => Assert.EndsWith(mistake, Assert.Throws<ContentException>(() => Read(text).Build()).Message);
}
