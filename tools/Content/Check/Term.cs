/*
 * Parses a condition on one column and tells whether a row meets it. The constructor splits it
 * into column, sign and value, and the public Fault then returns a message or null. Signs about
 * the column as a whole are settled there; the others go through its numbers one by one, and the
 * first fault wins. The sign @ follows a number to a row of another table, where inner terms are
 * tested in the same way.
 */
using System.Text.RegularExpressions;
using ContentBuilder.Tables;

namespace ContentBuilder.Check;

/// <summary>One demand on a row, such as "type=4", "flag&amp;8" or "firstJob@Job".</summary>
public sealed partial class Term
{
    readonly string column_;
    readonly string sign_;
    readonly string value_;
    /// <summary>
    /// Set for # and for = or != with a numeric value; null makes = compare texts.
    /// </summary>
    readonly Ranges? ranges_;
    readonly Term[] inner_ = [];

    public Term(string text)
    {
        var match = Parts().Match(text);
        if (!match.Success)
            throw new FormatException($"\"{text}\" says nothing about a column");
        (column_, sign_, value_) = (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value);
        // "job@Job(a=1;b=2)" leaves "Job" as the value and two inner terms; ^1 cuts off the
        // closing bracket.
        if (sign_ == "@" && value_.IndexOf('(') is > 0 and var open)
            (value_, inner_) = (value_[..open], Array.ConvertAll(value_[(open + 1)..^1].Split(';'), word => new Term(word)));
        // "a=4" and "a=yes" compare numbers, "a=com" compares the text.
        if (sign_ == "#" || (sign_ is "=" or "!=" && value_.Length > 0 && (char.IsAsciiDigit(value_[0]) || value_[0] is '-' or '.' || value_ is "yes" or "no")))
            ranges_ = new Ranges(value_);
    }

    [GeneratedRegex(@"^(\w+)(!=|>=|<-|!&|!~|=|&|@|#)(.*)$")]
    private static partial Regex Parts();

    /// <summary>
    /// Built on Fault, so choosing rows and judging them follow the same logic.
    /// </summary>
    public bool Holds(TableRow row, TableRows tables) => Fault(row, tables) == null;

    /// <summary>What is wrong with a row, or nothing.</summary>
    public string? Fault(TableRow row, TableRows tables)
    {
        switch (sign_)
        {
            case "#":
                return ranges_!.Has(row.Count(column_)) ? null : $"{column_} has {row.Count(column_)} {Unit(row)}, not {value_}";
            case "!~":
                return row.Text(column_).Contains(value_, StringComparison.Ordinal) ? $"{column_} holds {value_}" : null;
            // A comma separates alternatives, one of which must be the whole text.
            case "=" when ranges_ == null:
                return value_.Split(',').Contains(row.Text(column_)) ? null : $"{column_} is \"{row.Text(column_)}\", not {value_}";
        }
        // A list passes only if all its numbers do, so an empty list has no fault.
        foreach (int number in row.Numbers(column_))
            if (Fault(row, number, tables) is { } fault)
                return fault;
        return null;
    }

    string Unit(TableRow row) => row.Column(column_).Kind == ColumnKind.Text ? "letters" : "parts";

    string? Fault(TableRow row, int number, TableRows tables)
    {
        switch (sign_)
        {
            case "=":
                return ranges_!.Has(number) ? null : $"{column_} is {number}, not {value_}";
            case "!=":
                return ranges_!.Has(number) ? $"{column_} is {number}, which it must not be" : null;
            case "&":
                // All bits are needed here, while !& allows none of them: with the value 6, the
                // number 2 fails both.
                int bits = Ranges.Number(value_);
                return (number & bits) == bits ? null : $"{column_} lacks {value_}";
            case "!&":
                return (number & Ranges.Number(value_)) == 0 ? null : $"{column_} has {value_}";
            // The value is another column of the same row, not a number.
            case ">=":
                return number >= row[value_] ? null : $"{column_} is {number}, less than {value_}";
            case "<-":
                // "a<-T.b" needs some row of T whose b is this number.
                var place = value_.Split('.');
                return tables[place[0]].Any(other => other[place[1]] == number) ? null : $"{column_} is {number}, which is no {place[1]} of {place[0]}";
            // Only @ arrives here, since the public Fault has dealt with # and !~.
            default:
                return FindRow(number, tables);
        }
    }

    string? FindRow(int id, TableRows tables)
    {
        // A question mark behind the table allows -1 for none: "job@Job?" accepts -1, "job@Job"
        // looks for a row with that id.
        string table = value_.TrimEnd('?');
        if (id == -1 && table != value_)
            return null;
        if (tables.Find(table, id) is not { } row)
            return $"{column_} names {id}, which {table} does not have";
        foreach (var term in inner_)
            if (term.Fault(row, tables) is { } fault)
                return $"{column_} names {table} {id}, whose {fault}";
        return null;
    }
}
