namespace Town;

/// <summary>Once a day the player can pay for tickets that the others in the net town get.</summary>
public static class TicketSupply
{
    public const int Amount = 10;
    const int PricePerRank = 20;

    static AppData Game => AppData.GetInstance();

    public static int Cost
    {
        get
        {
            long rank = Game.GetSaveI(AppData.SAVEI_TOWN_RANK);
            return (int)Math.Min(rank * rank * PricePerRank, Game.GetMoneyMax() / 2);
        }
    }

    public static bool IsDoneToday => Lib.ToLocalTime(Game.sendSupplyTicketDate_).Date == Lib.ToLocalTime(Game.GetTime()).Date;

    /// <summary>The server has the tickets: only now they cost money and the turn of the day.</summary>
    public static void Book(int cost)
    {
        Game.sendSupplyTicketDate_ = Game.GetTime();
        Game.SubMoney(cost, true);
        SavedGame.Keep(Game);
    }

    /// <summary>The player has got some from the others.</summary>
    public static void Receive(int tickets) => Game.ReceiveNetTicket(tickets);
}
