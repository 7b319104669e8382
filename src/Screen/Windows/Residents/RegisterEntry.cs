namespace Town;

/// <summary>A resident in the register, with the texts of all its pages.</summary>
sealed class RegisterEntry
{
    public const int MostCandidates = 5;

    public readonly ResidentFacts Facts;
    public readonly ResidentRow Row;
    public readonly string Rank, Reach, Comfort, Dreams, Treasures, Vehicles;

    /// <summary>Something waits at the resident's home: a present, or a dream that came true.</summary>
    public readonly bool HasNews;

    /// <summary>Whom the resident could marry, the dearest first.</summary>
    public readonly List<(CharaData Chara, string Points)> Candidates;

    public RegisterEntry(Entity person, Dictionary<int, Entity> residents)
    {
        Facts = new(person);
        Row = new(person);
        var human = person.human;
        Rank = Language.LT("ランク <0>", Facts.Rank)!;
        Reach = Language.LT("移動 <0>ﾏｽ", Facts.Reach)!;
        Comfort = Facts.Home == null ? "工事中" : Language.LT("住み心地 <0>", Facts.Comfort)!;
        Dreams = Language.LT("<0>件", human.DreamClearCount())!;
        Treasures = Language.LT("<0>種", human.getTreasureList.Count)!;
        Vehicles = Language.LT("<0>種", human.haveVehicle.Count)!;
        HasNews = Facts.Chara.invitePresent_ || Array.IndexOf(human.dreamFinishPlaceStack, true) >= 0;
        Candidates = [.. HumanSystem.FindCandidates(person, residents).Where(static other => other.Points > 0).Take(MostCandidates)
            .Select(static other => (other.Person.human.GetChara(), NumberTexts.Of(other.Points)))];
    }
}
