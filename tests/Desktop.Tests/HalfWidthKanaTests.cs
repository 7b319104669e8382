namespace Desktop.Tests;

public sealed class HalfWidthKanaTests
{
    [Theory]
    [InlineData("ｻｲﾄ", "サイト")]
    [InlineData("ﾊﾟｽﾜｰﾄﾞ", "パスワード")]
    [InlineData("[d] ｸﾘｱ", "[d] クリア")]
    [InlineData("ｳﾞｧ ﾅﾞ", "ヴァ ナ゛")]
    [InlineData("ｷﾞﾌﾞﾎﾟﾂﾞ", "ギブポヅ")]
    public void NarrowLettersBecomeWide(string narrow, string wide)
    {
        Assert.True(HalfWidthKana.IsIn(narrow));
        Assert.Equal(wide, HalfWidthKana.Widen(narrow));
    }
}
