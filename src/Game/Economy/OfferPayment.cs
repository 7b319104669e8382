namespace Town;

/// <summary>Takes the diamonds or tickets that a question has offered to take.</summary>
public static class OfferPayment
{
    static AppData Game => AppData.GetInstance();

    /// <returns>False when there are too few: none are taken.</returns>
    public static bool TryTakeTickets(int tickets)
    {
        if (Game.GetNetTicket() < tickets)
            return false;
        Game.SubNetTicket(tickets);
        return true;
    }

    /// <param name="offer">One of the DAIA_DIALOG_TYPE_ numbers of <see cref="SubForm"/>.</param>
    /// <inheritdoc cref="TryTakeTickets"/>
    public static bool TryTakeDiamonds(int diamonds, int offer)
    {
        if (!Game.CheckCoin(diamonds))
            return false;
        // An invitation takes them itself, when the resident has come.
        if (offer != SubForm.DAIA_DIALOG_TYPE_MOVEIN)
            Game.SubCoin(diamonds, MyCoin.LOGTYPE_GAME, []);
        if (offer == SubForm.DAIA_DIALOG_TYPE_YEAR_STAMINA)
            YearStamina.Refill();
        return true;
    }
}
