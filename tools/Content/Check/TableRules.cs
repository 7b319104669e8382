/*
 * Reads a file of rules line by line and tests the tables against them. CheckAll skips empty lines
 * and remarks and gives the others to Check, which splits a rule into words and picks the test by
 * the second one. Conditions on a single row are Term objects, used both to choose rows and to
 * judge them. A broken demand is added to the mistakes and the run goes on, while a rule that
 * cannot be understood ends it with an exception that names its line.
 */
namespace ContentBuilder.Check;

/// <summary>The demands on the tables that stand in "rules/tables.txt".</summary>
public sealed class TableRules(TableRows tables, Mistakes mistakes)
{
    public void CheckAll(string file)
    {
        int number = 0;
        foreach (string text in File.ReadLines(file))
        {
            number++;
            if (text.Length == 0 || text[0] == '#')
                continue;
            try
            {
                Check(text);
            }
            catch (FormatException error)
            {
                throw new ContentException(file, number, error.Message);
            }
        }
    }

    /// <summary>One line: a table, whom it is about, and what must hold.</summary>
    public void Check(string rule)
    {
        // "T each a=4 : b=1 # why" becomes the words T, each and a=4, the demand b=1, and "
        // (why)", which is put behind the faults found.
        int remark = rule.IndexOf(" # ", StringComparison.Ordinal);
        string meaning = remark < 0 ? "" : $" ({rule[(remark + 3)..]})";
        string[] halves = (remark < 0 ? rule : rule[..remark]).Split(" :");
        string[] words = halves[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var demands = halves.Length > 1 ? Terms(halves[1].Split(' ', StringSplitOptions.RemoveEmptyEntries)) : [];
        string table = words[0];
        switch (words[1])
        {
            // Without demands this only asks that the rows exist.
            case "rows":
                foreach (int id in new Ranges(words[2]).All)
                    if (tables.Find(table, id) is { } row)
                        Demand(row, demands, meaning);
                    else
                        Miss(table, $"row {id}{meaning} is missing");
                break;
            // Terms before the colon choose the rows, those behind it must hold for the chosen
            // ones.
            case "each":
                var which = Terms(words[2..]);
                foreach (var row in tables[table])
                    if (Array.TrueForAll(which, term => term.Holds(row, tables)))
                        Demand(row, demands, meaning);
                break;
            case "some":
                // The number may be left out: "T some 3 a=1" needs three rows, "T some a=1" needs
                // one.
                bool counted = words.Length > 2 && int.TryParse(words[2], out _);
                int least = counted ? int.Parse(words[2]) : 1;
                if (CountRows(table, words[(counted ? 3 : 2)..]) is var found && found < least)
                    Miss(table, $"{found} rows with {Join(words[(counted ? 3 : 2)..])}, {least} are needed");
                break;
            case "exactly":
                if (CountRows(table, words[3..]) is var exact && exact != int.Parse(words[2]))
                    Miss(table, $"{exact} rows with {Join(words[3..])}, {words[2]} are needed");
                break;
            case "cover":
                // Splits behind the sign and builds a term for each value in turn, so "a=" with
                // the value 3 asks for a row with a=3. Further words narrow the rows for all
                // values alike.
                int sign = words[2].IndexOfAny(['=', '&']);
                foreach (int value in new Ranges(words[2][(sign + 1)..]).All)
                    if (CountRows(table, [words[2][..(sign + 1)] + value, .. words[3..]]) == 0)
                        Miss(table, $"no row with {Join([words[2][..(sign + 1)] + value, .. words[3..]])}");
                break;
            case "rising" or "falling":
                CheckOrder(table, words[2], words[1] == "rising" ? 1 : -1);
                break;
            case "steps":
                CheckSteps(table, int.Parse(words[2]), words[3], words[4]);
                break;
            default:
                throw new FormatException($"\"{words[1]}\" is no kind of rule");
        }
    }

    static Term[] Terms(string[] words) => Array.ConvertAll(words, word => new Term(word));

    static string Join(string[] words) => words.Length == 0 ? "any values" : string.Join(' ', words);

    void Miss(string table, string text) => mistakes.Add(tables.FileOf(table), 0, text);

    /// <summary>
    /// Goes through all terms, so one row can bring several mistakes.
    /// </summary>
    void Demand(TableRow row, Term[] demands, string meaning)
    {
        foreach (var term in demands)
            if (term.Fault(row, tables) is { } fault)
                mistakes.Add(row, fault + meaning);
    }

    int CountRows(string table, string[] words)
    {
        var terms = Terms(words);
        // With no terms the test holds for each row, and the whole table is counted.
        return tables[table].Count(row => Array.TrueForAll(terms, term => term.Holds(row, tables)));
    }

    /// <summary>From row to row; of a list each number for itself.</summary>
    void CheckOrder(string table, string column, int sign)
    {
        TableRow? last = null;
        // Neighbours are compared by ascending id, whatever gaps lie between the numbers.
        foreach (var row in tables[table].OrderBy(row => row.Id))
        {
            // Zip pairs numbers at the same place and stops at the shorter list. Equal values have
            // sign 0 and count as a mistake. The cast to long keeps a difference beyond the int
            // range from turning its sign.
            if (last != null)
                foreach (var (before, now) in last.Numbers(column).Zip(row.Numbers(column)))
                    if (Math.Sign((long)now - before) != sign)
                        mistakes.Add(row, $"{column} goes from {before} to {now}, but must {(sign > 0 ? "rise" : "fall")}");
            last = row;
        }
    }

    /// <summary>The game adds a whole number at each level: a smaller span never grows, another one misses its end.</summary>
    void CheckSteps(string table, int steps, string low, string high)
    {
        // From 10 to 50 in 8 steps leaves no remainder; in 9 steps 40 % 9 = 4 is left over. Equal
        // ends pass.
        foreach (var row in tables[table])
            if ((row[high] - row[low]) % steps != 0)
                mistakes.Add(row, $"{low} {row[low]} does not reach {high} {row[high]} in {steps} whole steps");
    }
}
