namespace Town;

public partial class SubForm
{
    /// <summary>Starts the research of an offer's industry in a slot. The caller has paid.</summary>
    public static void IndustryBuyExe(int insertNum, ShopData data, bool dialog) => throw new NotImplementedException();
}
