namespace Town.Tests;

public sealed class WeekRankingTests
{
    [Theory]
    [InlineData(3, 0, 0)]
    [InlineData(4, 0, 120)]
    [InlineData(4, 1, 90)]
    [InlineData(4, 5, 0)]
    [InlineData(10, 9, 30)]
    [InlineData(16, 0, 300)]
    [InlineData(16, 10, 0)]
    public void The_more_friends_take_part_the_more_a_place_is_worth(int players, int order, int bonus) =>
        Assert.Equal(bonus, WeekRanking.CalcWeekBounus(players, order));
}
