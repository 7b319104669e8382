namespace Town;

/// <summary>
/// A window, screen or system that takes a while to give what was paid for or won. Whoever leaves the game meanwhile must find it done:
/// it is asked to come to its end before the town is saved.
/// </summary>
public interface IUnfinished
{
    /// <summary>Gives at once what is still owed, and only once: the game may go on afterwards, and may ask again.</summary>
    /// <param name="ends">The program ends; otherwise it is only put aside.</param>
    void Settle(bool ends);
}
