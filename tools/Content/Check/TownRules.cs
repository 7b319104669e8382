/*
 * Tests relations between rows and tables that a rule on a single row cannot express. Check runs
 * the five groups, which only read the tables and add to the mistakes, so their order decides
 * nothing but the order of the reports. Many tests follow a number from one table into another
 * with Find. Where that finds no row, the test is mostly passed over, so a broken reference is not
 * reported here.
 */
namespace ContentBuilder.Check;

/// <summary>Demands that join several rows or tables.</summary>
public sealed class TownRules(TableRows tables, Mistakes mistakes)
{
    /// <summary>
    /// Values of the column type in MapChip.
    /// </summary>
    const int House = 33, Obstacle = 35, Plot = 36, Port = 37;
    const int JobsOfASheet = 16;
    const int SlotsOfTheWheel = 7;

    /// <summary>The command that gives challenge points.</summary>
    const int GiveChallengePoints = 75;

    /// <summary>What a mission of type 0 can ask for: money, study points and tickets.</summary>
    static readonly int[] earned_ = [0, 2, 3, 4, 5, 6];

    /// <summary>
    /// Commands that may stand first in a line of a trophy's clearReward.
    /// </summary>
    static readonly int[] rewardsWithText_ = [8, 9, 10, 36, 49, 50, 69, 75];

    public void Check()
    {
        CheckPeople();
        CheckBuildings();
        CheckLands();
        CheckRest();
        CheckFestivals();
    }

    void CheckPeople()
    {
        // Ids start at 0 and ranks at 1, so the row with id 4 must say rank 5. The lookup of
        // CharaRank by baseRank - 1 below relies on this.
        foreach (string table in new[] { "CharaRank", "TownRank" })
            foreach (var row in tables[table])
                if (row[table == "TownRank" ? "level" : "rank"] != row.Id + 1)
                    mistakes.Add(row, $"this is rank {row.Id + 1}");
        foreach (var row in tables["Chara"])
        {
            // Without a fixed evolutionId, somebody of the same gender and the next baseAge must
            // exist whose flag lacks bit 4. A baseAge of 0 needs a 1, a 1 needs a 2, and from 2 on
            // nothing is needed.
            if (row["evolutionId"] == -1 && row["baseAge"] < 2
                && !tables["Chara"].Any(other => other["gender"] == row["gender"] && other["baseAge"] == row["baseAge"] + 1 && (other["flag"] & 4) == 0))
            {
                mistakes.Add(row, "there is nobody to grow up to");
            }
            // Goes from the place to its chip and on to the building by dataId; actionType 0 marks
            // one that cannot be visited.
            foreach (int place in row.Numbers("dreamPlace"))
                if (tables.Find("MapChip", place) is { } chip && tables.Find("Building", chip["dataId"])?["actionType"] == 0)
                    mistakes.Add(row, $"dreams of MapChip {place}, which nobody can visit");
            // Rows 1 and 2 must stay at least 10 below the limit of their rank in each of five
            // values: with a limit of 100, 90 passes and 91 does not.
            if (row.Id is 1 or 2 && tables.Find("CharaRank", row["baseRank"] - 1) is { } limits)
                for (int key = 0; key < 5; key++)
                    if (row.Numbers("param")[key] > limits.Numbers("parameter")[key] - 10)
                        mistakes.Add(row, $"status {key} leaves no room for the points of the player");
        }
        // Jobs with bit 2 in flag do not count. Sheet ids start at 0, so sheet 2 needs 3 * 16 = 48
        // jobs.
        int jobs = tables["Job"].Count(row => (row["flag"] & 2) == 0);
        foreach (var sheet in tables["JobBingo"])
            if (jobs < (sheet.Id + 1) * JobsOfASheet)
                mistakes.Add(sheet, $"{jobs} jobs do not fill {sheet.Id + 1} sheets");
        // Each part between commas must be a number from 1 to 12, so an empty part is a mistake
        // too.
        foreach (var row in tables["Contest"])
            if (row.Text("condMonth").Split(',').Any(month => !int.TryParse(month, out int number) || number is < 1 or > 12))
                mistakes.Add(row, "condMonth holds something else than months");
    }

    void CheckBuildings()
    {
        var chips = tables["MapChip"];
        var homes = chips.Where(row => row["type"] is House or Plot).ToArray();
        // Width and height are both held against the width of the first home, which demands
        // squares of one size. Without homes the loop does not run, and homes[0] is not touched.
        foreach (var row in homes)
            if (row["sizeWidth"] != homes[0]["sizeWidth"] || row["sizeHeight"] != homes[0]["sizeWidth"])
                mistakes.Add(row, "homes and plots take each other's place, so all have one square size");
        // The thousands of randomChip are the group: 3001 and 3007 both belong to group 3. Its
        // first row is the measure for the others.
        foreach (var group in chips.Where(row => row["randomChip"] > 0).GroupBy(row => row["randomChip"] / 1000))
            foreach (var row in group)
                foreach (string column in new[] { "type", "layer", "sizeWidth", "sizeHeight" })
                    if (row[column] != group.First()[column])
                        mistakes.Add(row, $"{column} differs from the other kinds of group {group.Key}");
        // Both columns need at least one number above 0 in the building of an obstacle.
        foreach (var row in chips.Where(row => row["type"] == Obstacle))
            if (tables.Find("Building", row["dataId"]) is { } building)
                foreach (string column in new[] { "addPointParam", "addPointStudy" })
                    if (!building.Numbers(column).Any(value => value > 0))
                        mistakes.Add(building, $"{column} says nothing about clearing away MapChip {row.Id}");
        // A port without a building gives null, which is not above 0, so it does not count as
        // popular.
        if (!chips.Any(row => row["type"] == Port && tables.Find("Building", row["dataId"])?["popValue"] > 0))
            mistakes.Add(tables.FileOf("Building"), 0, "no port is popular, so no tourist ever comes");
        foreach (var row in tables["Combination"])
            if (new[] { row["target1"], row["target2"], row["target3"] }.Distinct().Count() < 3)
                mistakes.Add(row, "two of its three kinds are the same");
        CheckRivals();
    }

    void CheckRivals()
    {
        // Buildings by rank, reached through chips with a facilityType of at most 4. The
        // comparison with actionType also drops chips without a building. A building appears once
        // for each chip that leads to it.
        var visited = tables["MapChip"].Where(row => row["facilityType"] <= 4).Select(row => tables.Find("Building", row["dataId"]))
            .Where(building => building?["actionType"] > 0).ToLookup(building => building!["rank"]);
        // Distinct keeps a building with several chips from being reported more than once.
        foreach (var building in visited.SelectMany(static rank => rank).Distinct())
            if (building!["skillType"] == 0 && building["buyPrice"] > 0)
                mistakes.Add(building, "a shop that fights has no skill");
        // A rank without buildings gives an empty group rather than an error, and so is reported
        // with 0.
        foreach (var row in tables["TownRank"])
            for (int rank = row["enemyMinRank"]; rank <= row["enemyMaxRank"]; rank++)
                if (visited[rank].Count() < 5)
                    mistakes.Add(row, $"its rivals choose from five buildings of rank {rank}; there are {visited[rank].Count()}");
    }

    void CheckLands()
    {
        // Starts from the lands with both bits 1 and 2 in flag and follows openArea from there.
        var reached = new HashSet<int>(tables["GroupArea"].Where(row => (row["flag"] & 3) == 3).Select(row => row.Id));
        var open = new Queue<int>(reached);
        // Add is false for a land already seen, so lands that open each other do not loop forever.
        while (open.TryDequeue(out int id))
            foreach (int next in tables.Find("GroupArea", id)?.Numbers("openArea") ?? [])
                if (reached.Add(next))
                    open.Enqueue(next);
        foreach (var row in tables["GroupArea"])
        {
            if (row["groupId"] != row.Id)
                mistakes.Add(row, $"groupId is {row["groupId"]}, not the row's number");
            if (!reached.Contains(row.Id))
                mistakes.Add(row, "no open land leads here");
        }
    }

    void CheckRest()
    {
        // Lines are separated by | and must be equal in number before and after.
        foreach (var row in tables["LoginBonus"])
            if (row.Text("beforeComment").Split('|').Length != row.Text("afterComment").Split('|').Length)
                mistakes.Add(row, "beforeComment and afterComment have different numbers of lines");
        // The sum of the rates may exceed the places of the wheel but not fall short of them.
        foreach (var wheel in tables["HappeningSlot"].GroupBy(row => row["type"]))
            if (wheel.Sum(row => row["rate"]) < SlotsOfTheWheel)
                mistakes.Add(wheel.First(), $"the rates of type {wheel.Key} do not fill the {SlotsOfTheWheel} places of the wheel");
        // If there are none, 0 < 0 is false and marks[0] is not touched.
        var marks = tables["Treasure"].Where(row => (row["flag"] & 2) != 0).ToArray();
        if (marks.DistinctBy(row => row["img"]).Count() < marks.Length)
            mistakes.Add(marks[0], "the treasures with flag 2 need different pictures");
        // The first number of a line is its command.
        foreach (var row in tables["Trophy"])
            foreach (int[] line in row.Lines("clearReward"))
                if (!rewardsWithText_.Contains(line[0]))
                    mistakes.Add(row, $"clearReward: command {line[0]} has no text for the dialog");
        foreach (var row in tables["Mission"])
            if (row["condType"] == 0 && !earned_.Contains(row["condTarget"]))
                mistakes.Add(row, $"the town doesn't count how much of Item {row["condTarget"]} it earns");
        // The most that can be had without a battle: the starting points and the second number of
        // each trophy line with command 75.
        int points = Town.Define.INITIAL_VELTA_POINT + tables["Trophy"].Sum(static row => row.Lines("clearReward").Where(static line => line[0] == GiveChallengePoints).Sum(static line => line[1]));
        // The balance is carried from rank to rank, also below zero. With 100 points and costs of
        // 60 and 50 it goes to 40 and then -10, so the second rank is reported with 10 missing.
        foreach (var row in tables["TownRank"])
        {
            points -= row["challengeCostMoney"];
            if (points < 0)
                mistakes.Add(row, $"{-points} points are missing for its challenge, though no battle was lost");
        }
        foreach (var row in tables["TownRank"])
            if (row["needTrophy"] > tables["Trophy"].Count)
                mistakes.Add(row, $"needs {row["needTrophy"]} trophies of {tables["Trophy"].Count}");
        foreach (var row in tables["UpgradeBuilding"])
            if (row["beforBuilding"] == row["afterBuilding"])
                mistakes.Add(row, "a home grows into itself");
    }

    void CheckFestivals()
    {
        // The first level has no suffix: completeCond, completeCondLv2 and completeCondLv3 are
        // read in turn, each with its bonusItem.
        foreach (var row in tables["EventMap"])
            foreach (string level in new[] { "", "Lv2", "Lv3" })
            {
                var goals = row.Goals("completeCond" + level);
                var rewards = row.Goals("bonusItem" + level);
                if (goals.Count is 0 or > 8)
                    mistakes.Add(row, $"completeCond{level} has {goals.Count} goals, not 1 to 8");
                // Rewards belong to goals by position, so both lists need the same length.
                if (rewards.Count != goals.Count || rewards.Exists(reward => reward.Count is 0 or > 5))
                    mistakes.Add(row, $"bonusItem{level} needs 1 to 5 lines for each of the {goals.Count} goals");
                // Looks at the first line of a goal: [65, 100] passes, while [65, 0], another
                // command or a goal without lines does not.
                if (goals.Exists(goal => goal is not [[65 or 66, > 0, ..], ..]))
                    mistakes.Add(row, $"completeCond{level}: a goal begins with points to reach (65 or 66)");
            }
        // Words stand in pairs between commas, so their number must be even; an empty text is
        // allowed.
        foreach (var row in tables["EventMapSetting"])
            if (row.Text("wordCovert") is { Length: > 0 } words && words.Split(',').Length % 2 != 0)
                mistakes.Add(row, "wordCovert holds a word without its other half");
        // The row with the smallest id in each playTown is taken as the boss.
        foreach (var town in tables["EventMapObstruct"].GroupBy(row => row["playTown"]))
            if (town.MinBy(row => row.Id) is { } boss && boss["type"] != 0)
                mistakes.Add(boss, $"the first row of town {town.Key} must be its boss (type 0)");
    }
}
