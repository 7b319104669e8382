namespace Town.Tests;

/// <summary>Who is recommended for the party of an event town.</summary>
public sealed class PartyWorthTests : IDisposable
{
    readonly VisitTown town_ = new();

    public void Dispose() => town_.Dispose();

    /// <summary>Savings count up to a limit, so that a rich resident doesn't overflow to the end of the list.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 10_000)]
    [InlineData(10, 100_000)]
    [InlineData(300_000, 100_000)]
    public void Savings_count_up_to_a_limit(int savings, int more)
    {
        town_.Build(VisitTown.House, 2, 2);
        var person = town_.Resident(4, 2, 2);
        person.parameter[Param.PocketMoney].Set(0);
        int without = SubForm.CalcSortHuman(person);
        person.parameter[Param.PocketMoney].Set(savings);
        Assert.Equal(without + more, SubForm.CalcSortHuman(person));
    }
}
