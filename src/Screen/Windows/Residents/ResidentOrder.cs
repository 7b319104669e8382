namespace Town;

/// <summary>The orders in which the residents are listed. Equals keep the order of the town.</summary>
static class ResidentOrder
{
    const int Married = 1000;

    static readonly (string Name, Func<IEnumerable<Entity>, IEnumerable<Entity>> Sort)[] orders_ =
    [
        ("入居順", static people => people.OrderBy(static person => person.id)),
        ("ランク順", static people => people.OrderByDescending(static person => person.human.GetChara().charaRank_)),
        ("能力順", static people => people.OrderByDescending(static person => HumanSystem.GetTotalStatus(person, true))),
        ("職業順", static people => people.OrderBy(static person => person.parameter[Param.Job].value)),
        ("既婚者", static people => people.OrderBy(static person => person.human.dearPoint_.Values.Sum() + (person.human.IsMarried() ? Married : 0))),
        ("お宝所持数", static people => people.OrderByDescending(static person => person.human.getTreasureList.Count)),
        ("夢達成数", static people => people.OrderBy(static person => person.human.DreamClearCount())),
        ("名前順", static people => people.OrderBy(static person => NameReading.Of(person.human.GetName()), StringComparer.CurrentCulture)),
    ];

    public static int Count => orders_.Length;

    public static string NameOf(int order) => orders_[order].Name;

    public static List<Entity> Sort(IEnumerable<Entity> people, int order) => [.. orders_[order].Sort(people)];
}
