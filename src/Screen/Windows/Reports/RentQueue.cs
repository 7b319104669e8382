/*
 * A small state machine for each payer, advanced by one frame per Step: Waits, Comes, Pays,
 * Leaves. Paid links them, since a payer sets out only when everyone before him has paid. Rent and
 * Total are shared by the whole queue and hold what the window shows. Payers are never removed;
 * those who have left stay at Gone.
 */
namespace Town;

/// <summary>The owners come to the counter one by one, lift their rent onto it, and leave.</summary>
sealed class RentQueue
{
    public const int Waits = 0, Comes = 1, Pays = 2, Leaves = 3;

    /// <summary>Where the first one stands in line, and the room that everybody takes.</summary>
    const int FirstPlace = 178, Pitch = 27;

    const int Entry = 260, Counter = 115, Gone = -15, Pace = 3, LeavingPace = 6;
    const int PayFrames = 30, CountFrames = 10;

    public RentQueue(RentStatement rent) => Payers = [.. rent.Payments.Select(static (payment, i) => new Payer(payment) { X = Entry + Pitch * i })];

    public IReadOnlyList<Payer> Payers { get; }

    /// <summary>How many have paid.</summary>
    public int Paid { get; private set; }

    /// <summary>
    /// True at once for an empty list. After the last payment it is true while that rent is still
    /// being counted into Total.
    /// </summary>
    public bool IsOver => Paid >= Payers.Count;

    /// <summary>On the counter.</summary>
    public int Rent { get; private set; }

    /// <summary>Counted so far.</summary>
    public int Total { get; private set; }

    public void Step()
    {
        // The order matters: a payer who has left sets Rent to 0, and the one now paying, who is
        // farther back, overwrites it in the same step.
        for (int i = 0; i < Payers.Count; i++)
            Move(Payers[i], i);
    }

    void Move(Payer payer, int place)
    {
        int rent = payer.Payment.Rent;
        switch (payer.State)
        {
            case Waits:
                // Moves up by at most 3 pixels, not past his place in line and never backwards.
                // With Paid at 1, place 2 stands at 178 + 27 = 205.
                payer.X = Math.Max(payer.X - Pace, Math.Min(payer.X, FirstPlace + Pitch * (place - Paid)));
                if (Paid >= place)
                    payer.Go(Comes);
                break;
            case Comes:
                payer.X -= Pace;
                if (payer.X > Counter)
                    break;
                payer.X = Counter;
                payer.Go(Pays);
                break;
            case Pays:
                Rent = Graph.Easing(0, rent, CountFrames, payer.Frame, 100);
                if (payer.Frame <= PayFrames)
                    break;
                Paid++;
                payer.Go(Leaves);
                break;
            case Leaves:
                Rent = LeftOf(payer.Frame);
                // Adds just what has gone from the counter since the last frame, so the
                // differences add up to the whole rent without rounding loss.
                Total += LeftOf(payer.Frame - 1) - Rent;
                payer.X = Math.Max(payer.X - LeavingPace, Gone);
                break;
        }
        payer.Frame++;

        int LeftOf(int frame) => Graph.Easing(rent, 0, CountFrames, frame, 100);
    }

    public sealed class Payer(RentStatement.Payment payment)
    {
        public readonly RentStatement.Payment Payment = payment;
        public int X, State, Frame;

        public void Go(int state) => (State, Frame) = (state, 0);
    }
}
