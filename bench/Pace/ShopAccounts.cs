using Town;

namespace Bench;

/// <summary>What the shops of each class cost and brought in, in the last full years: whether the dear ones are worth saving for.</summary>
sealed class ShopAccounts
{
    const int Years = 3;
    const string Classes = "FEDCBAS";

    /// <summary>A shop at the end of a year.</summary>
    readonly record struct Account(int Class, int Price, int Profit);

    readonly Queue<Account[]> years_ = [];

    /// <summary>To be called before the year's accounts are closed.</summary>
    public void CloseYear()
    {
        years_.Enqueue([.. BuildingSystem.GetBuildingList().Where(static building => building.mapChip.getBuildingData() is { buyPrice: > 0 })
            .Select(static building => new Account(building.mapChip.getBuildingData()!.rank, building.mapChip.getBuildingData()!.buildCost, building.parameter[Param.YearlyProfit].value))]);
        if (years_.Count > Years)
            years_.Dequeue();
    }

    public void Print()
    {
        Console.WriteLine("class  shops  price  earns a year  in the red  months to pay for itself");
        foreach (var shops in years_.SelectMany(static year => year).GroupBy(static shop => shop.Class).OrderBy(static shops => shops.Key))
        {
            double price = shops.Average(static shop => shop.Price), profit = shops.Average(static shop => shop.Profit);
            Console.WriteLine($"{Classes[shops.Key],5}  {(double)shops.Count() / years_.Count,5:0}  {price,5:0}  {profit,12:0}  {shops.Average(static shop => shop.Profit < 0 ? 100 : 0),8:0} %  {(profit > 0 ? $"{price * 12 / profit,24:0}" : "                   never")}");
        }
    }
}
