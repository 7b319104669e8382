/*
 * Text rows are loaded into typed tables to check where records land, how bad fields are reported,
 * and which state a record saves. Most tests go through TableText, which turns readable "|" rows
 * into table rows; the loading-order test calls Town.Data.instance directly with one string array
 * per table.
 */
namespace Town.Tests;

public class DataTests
{
    [Fact]
    public void RecordsStandAtTheirIdAndTheLaterOneStays()
    {
        // The highest id, 5, gives a length of 6; ids without a row stay null, and the second row
        // with id 1 replaces the first.
        var table = TableText.Load<ManualData>("5|five", "1|one", "2|two", "1|again");

        Assert.Equal(6, table.Length);
        Assert.Equal(["", "again", "two", "", "", "five"], table.Select(row => row?.texts ?? ""));
    }

    [Fact]
    public void AnEmptyTableHoldsOneEmptyPlace() => Assert.Null(Assert.Single(TableText.Load<ManualData>()));

    [Theory]
    [InlineData("0|a|2|3", "column 2", "\"a\"")]
    [InlineData("-3|1|2|3", "column 1", "-3")]
    [InlineData("7|1|x|3", "column 3", "\"x\"")]
    [InlineData("7|1", "column 3", "missing")]
    public void AWrongFieldIsToldByFileRowAndColumn(string wrong, string column, string value)
    {
        // The valid leading row makes the wrong one row 2; columns count from 1, with the id as
        // the first.
        var error = Assert.Throws<InvalidDataException>(() => TableText.Load<LevelUpTableData>("0|1|2|3", wrong));

        Assert.Contains("LevelUpTable.txt, row 2, " + column, error.Message);
        Assert.Contains(value, error.Message);
    }

    [Fact]
    public void TablesLoadInTheirOrderAndTheCountTellsWhereItStopped()
    {
        var lines = new string[Town.Data.num][];
        Array.Fill(lines, []);
        lines[1] = [TableText.Row("0|step|0|0|0|0")];
        // Tables 0 and 1 finish before this one fails, so count stops at 2 and the tutorial row
        // stays loaded.
        lines[2] = ["broken"];
        int count = 0;

        var error = Assert.Throws<InvalidDataException>(() => Town.Data.instance.Load(lines, ref count));
        Assert.Contains("Event.txt, row 1", error.Message);
        Assert.Equal(2, count);
        Assert.Equal("step", Town.Data.tutorialData[0].explain);

        lines[2] = [];
        count = 0;
        Town.Data.instance.Load(lines, ref count);
        Assert.Equal(45, count);
        Assert.IsType<LevelUpTableData[]>(Town.Data.GetData(44));
        Assert.Null(Town.Data.GetData(45));
        Assert.Null(Town.Data.GetData(-1));
    }

    [Fact]
    public void ProgressOfARecordTravelsWithoutItsRow()
    {
        var record = new ManualData();
        Assert.Equal((-1, true, false), (record.id, record.isUnfound, record.isNew));

        record.state_ = 2;
        record.new_ = true;
        // The new mark is written first, then the state; the id is not written.
        Assert.Equal([1, 2], TableText.Save(record));

        // 0xFF comes back as the signed state -1, which is neither found nor unfound, and a new
        // byte of 2 does not read as true.
        Assert.Equal(0, TableText.Restore(record, [2, 0xFF]));
        Assert.Equal((-1, false), (record.state_, record.isNew));
        Assert.False(record.isFound || record.isUnfound);
    }
}
