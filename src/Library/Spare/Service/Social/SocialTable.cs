namespace VeltaLibrary;

/// <summary>Looks into the tables that the game hands to <see cref="Achievement"/> and <see cref="Leaderboard"/>, and tells developers what is missing.</summary>
static class SocialTable
{
    public static T? Find<T>(T[]? table, int place, string owner) where T : class
    {
        if (table == null)
            Complain(owner, place, "Not Set Data");
        else if ((uint)place >= (uint)table.Length)
            Complain(owner, place, $"Array Over({place}/{table.Length})");
        else
            return table[place];
        return null;
    }

    public static void Complain(string owner, int place, string what) => Log.Info($"{owner}.GetKey( {place} )    [ERROR]{what}");
}
