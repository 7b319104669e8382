namespace Town;

public partial class SubForm
{
    /// <summary>The letter of a rank from 6 down to 1; F for all others.</summary>
    public static string ConvRank(int rank) => rank switch { 6 => "S", 5 => "A", 4 => "B", 3 => "C", 2 => "D", 1 => "E", _ => "F" };
}
