namespace Town;

/// <summary>An exam for another job: three ways to pay for it, and who passes.</summary>
public static class JobExam
{
    const int FullPowerRate = 20;

    static AppData Game => AppData.GetInstance();

    static ItemData Ticket => Data.itemData[ItemData.JOB_TICKET_ITEM_ID];

    /// <summary>No ticket is wasted on what is free anyway.</summary>
    public static bool CanUseTicket(JobData job) => job.jobChangeCost > 0 && Ticket.stock_ > 0;

    public static void UseTicket() => Ticket.SubStock(1);

    public static bool CanPay(JobData job) => Game.GetMoney() >= job.jobChangeCost;

    /// <summary>Takes the price, or what money there is: diamonds have paid for the rest by then.</summary>
    public static void Pay(JobData job)
    {
        long paid = Math.Min(job.jobChangeCost, Game.GetMoney());
        if (paid > 0)
            Game.SubMoney(paid, true);
    }

    /// <returns>True for a pass. The resident still has to begin in the job: <see cref="NewJob.Begin"/>.</returns>
    public static bool Sit(Entity resident, JobData job, bool fullPower) =>
        Lib.Hits(Math.Clamp(JobData.CalcJobChangeRate(resident, job.id) + (fullPower ? FullPowerRate : 0), 0, 100));
}
