/*
 * Keeps how fond people are of each other as points in each person's own table, and derives from
 * it whom they would marry. RaiseDearPoint fills the table, MarriageCheck reads it and stores its
 * choice in relationHuman, and EndLove halves the points again. Contests run in a similar way:
 * ContestCheck writes at most one contest id per person into challengeContest_, GetContestants
 * later gathers people by that id, and ContestChancel sets it back to -1.
 */
using System.Globalization;

namespace Town;

/// <summary>Fondness, weddings to come and the contests of the month.</summary>
public partial class HumanSystem
{
    const int DearMax = 100;
    /// <summary>
    /// Compared with "greater than", so 80 is the first value that counts as love.
    /// </summary>
    const int LovePoints = 79;
    const int ContestSpeaker = 28;

    /// <summary>
    /// The character number stands last, so dataId 12 gives "0_0_12". AnalysisDearKey splits this
    /// text again, so both must change together.
    /// </summary>
    public static string CreateDearKey(Entity ent) => string.Create(CultureInfo.InvariantCulture, $"0_0_{ent.human.dataId}");

    public static int[] AnalysisDearKey(string key) => Array.ConvertAll(key.Split('_'), part => int.Parse(part, CultureInfo.InvariantCulture));

    /// <summary>Makes the first person fonder of the second.</summary>
    public static void RaiseDearPoint(Entity? human1, Entity? human2, int point)
    {
        if (!human1.IsAlive() || !human2.IsAlive())
            return;
        var points = human1.human.dearPoint_;
        string key = CreateDearKey(human2);
        // Adding as long keeps a big point from overflowing before the clamp. A missing entry
        // counts as 0, and 95 plus 10 ends at 100. Just the first person's table changes, so
        // fondness can be one-sided.
        points[key] = (int)Math.Clamp((long)points.GetValueOrDefault(key) + point, 0, DearMax);
    }

    public static bool EnableMarriage(Entity human1, Entity human2)
    {
        if (human1.human.IsMarried() || human2.human.IsMarried())
            return false;
        // As the ages must be equal, testing one of them for childhood covers both.
        var (a, b) = (human1.human.GetChara(), human2.human.GetChara());
        return a.gender != b.gender && a.age == b.age && a.age != CharaData.AGE_CHILDREN;
    }

    /// <summary>Both like each other only half as much from now on, and are no candidates for marriage any more.</summary>
    public static void EndLove(Entity human1, Entity human2)
    {
        Forget(human1.human, CreateDearKey(human2));
        Forget(human2.human, CreateDearKey(human1));

        static void Forget(HumanComponent human, string key)
        {
            // Without points for the other person nothing changes, relationHuman included.
            if (!human.dearPoint_.TryGetValue(key, out int points))
                return;
            // Whole-number halving turns 81 into 40. Since RaiseDearPoint stops at 100, the result
            // is at most 50 and falls below the threshold for love.
            human.dearPoint_[key] = points / 2;
            human.relationHuman = null;
        }
    }

    /// <summary>The two are a couple, each still in the old home: see <see cref="BuildingSystem.MarriageExe"/>.</summary>
    public static void Engage(Entity human1, Entity human2) => (human1.human.engagement, human2.human.engagement) = (human2, human1);

    /// <summary>Whom a resident could marry, the dearest first.</summary>
    /// <param name="residents">By the number of their character.</param>
    public static IEnumerable<(Entity Person, int Points)> FindCandidates(Entity person, Dictionary<int, Entity> residents)
    {
        // Runs lazily, so a caller that takes the first match spares the remaining lookups. Keys
        // whose character is not among the residents are skipped.
        foreach (var (key, points) in AppData.DictionarySort(person.human.dearPoint_, true))
            if (residents.TryGetValue(AnalysisDearKey(key)[DEAR_KEY_DATA_ID], out var other) && EnableMarriage(person, other))
                yield return (other, points);
    }

    public static Dictionary<int, Entity> GetResidentsByChara()
    {
        var residents = new Dictionary<int, Entity>();
        // TryAdd keeps the first person if two share a character number, where Add would throw.
        foreach (var person in EnumerateHumans())
            residents.TryAdd(person.human.dataId, person);
        return residents;
    }

    /// <summary>Finds for every resident the one whom it would marry.</summary>
    public static void MarriageCheck()
    {
        var residents = GetResidentsByChara();
        // IsInLove spares the sorting for people without a strong feeling. The points are tested
        // again because the dearest may be ineligible: with 85 for a married person and 60 for a
        // free one, the first candidate has 60 and the result is null. No candidate gives a
        // default pair with 0 points, which fails too.
        foreach (var person in EnumerateHumans())
            person.human.relationHuman = IsInLove(person) && FindCandidates(person, residents).FirstOrDefault() is { Points: > LovePoints } dearest
                ? dearest.Person
                : null;
    }

    static bool IsInLove(Entity person)
    {
        foreach (var (_, points) in person.human.dearPoint_)
            if (points > LovePoints)
                return true;
        return false;
    }

    /// <summary>Enters the residents for the contests of the month and announces these.</summary>
    public static void ContestCheck()
    {
        int townRank = apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK);
        int month = apdat_.GetMonth() + 1;
        // A condContest of -1 asks for no earlier victory. The list is reversed so that the search
        // below meets contests from later in the data first.
        var contests = Data.contestData.Where(contest => contest != null && townRank >= contest.condTownRank && contest.condMonth_.Contains(month)
            && (contest.condContest == -1 || Data.contestData[contest.condContest].IsClearContest)
            && !(contest.Check(ContestData.FLAG_ONECE) && contest.IsClearContest)).Reverse().ToList();
        int[] entries = new int[contests.Count];
        foreach (var person in GetHumanList())
        {
            bool master = person.human.GetChara().IsContestMaster();
            // The first match wins, so nobody enters two contests. The strength must exceed the
            // condition: 50 asks for at least 51. A contest master passes just where the flag
            // admits masters.
            int index = contests.FindIndex(contest => (!master || contest.Check(ContestData.FLAG_ENABLE_MASTER))
                && contest.condParamValue < GetContestStrength(person, contest));
            person.human.challengeContest_ = index == -1 ? -1 : contests[index].id;
            // Entries are counted by place in contests, so that list must keep its order until the
            // popups are made.
            if (index != -1)
                entries[index]++;
        }
        for (int i = 0; i < contests.Count; i++)
            PopUpSystem.AddPopup(Language.LT("今月 <co=2020f0><0></co>大会 参加資格者 <1>人です。", $"{CharaData.GetStatusName(contests[i].paramType + 1)}\t{entries[i]}")!,
                -1, ContestSpeaker, 80, -1);
    }

    public static int GetContestStrength(Entity person, ContestData contest) => GetStatus(person, contest.paramType + 1, 0, true);

    /// <summary>Who can enter a contest now, the best first.</summary>
    public static List<Entity> GetContestants(int contest) =>
        [.. EnumerateHumans().Where(person => person.human.challengeContest_ == contest).OrderByDescending(person => GetContestStrength(person, Data.contestData[contest]))];

    public static void ContestChancel()
    {
        foreach (var person in EnumerateHumans())
            person.human.challengeContest_ = -1;
    }
}
