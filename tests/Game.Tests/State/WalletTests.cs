/*
 * Takes the diamond wallet through earning, spending, expiry and loading. MyCoin is a single
 * shared instance, so the constructor starts a new game before each test. The tests address the
 * batches by position: earned diamonds lie at 0 and purchases follow in the order they were made.
 */
namespace Town.Tests;

public sealed class WalletTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public WalletTests() => fixture_.NewGame();

    static MyCoin Wallet => MyCoin.GetInstance();

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void EarnedDiamondsStopAtTheLimit()
    {
        Wallet.AddCoin(19_800, MyCoin.LOGTYPE_GAME, []);
        // 19,800 and 500 would make 20,300; the balance stops at 19,999.
        Wallet.AddCoin(500, MyCoin.LOGTYPE_GAME, []);
        Wallet.AddCoin(1, MyCoin.LOGTYPE_GAME, []);
        Wallet.AddCoin(0, MyCoin.LOGTYPE_GAME, []);

        Assert.Equal((19_999, 19_999, 0), (Wallet.GetCoin(), Wallet.GetFreeCoin(), Wallet.GetPayCoin()));
        Assert.Equal(3, Wallet.GetLog().Count);
    }

    [Fact]
    public void TheBatchThatExpiresFirstIsSpentFirst()
    {
        Wallet.AddCoin(100, MyCoin.LOGTYPE_GAME, []);
        Wallet.AddCoin(30, new CoinProduct(1, "a", true));
        Wallet.AddCoin(30, new CoinProduct(2, "b", true));
        Wallet.GetCoinList()[1].RemainDays = 10;
        Wallet.GetCoinList()[2].RemainDays = 5;

        // Batch 2 has fewer days left, so it gives its 30 first and batch 1 the other 10, which
        // leaves 20.
        Wallet.UseCoin(40, MyCoin.LOGTYPE_GAME, []);
        Assert.Equal([100, 20, 0], Wallet.GetCoinList().Select(batch => batch.Num));

        Wallet.UseCoin(1000, MyCoin.LOGTYPE_GAME, []);
        Assert.Equal(0, Wallet.GetCoin());
    }

    [Fact]
    public void BoughtDiamondsExpireAtTheMidnightOfTheirLastDay()
    {
        Wallet.AddCoin(30, new CoinProduct(1, "order", true));
        byte[] saved = Wallet.WriteGame();
        // The same bytes are loaded at two times. After 179 days one day remains; after 180 the
        // batch no longer counts, but stays listed with its number and order.
        fixture_.Host.Clock.UtcMilliseconds += 179 * 86_400_000L;
        Wallet.LoadGame(saved);
        Assert.Equal((30, 1L), (Wallet.GetCoin(), Wallet.GetCoinList()[1].RemainDays));

        fixture_.Host.Clock.UtcMilliseconds += 86_400_000L;
        Wallet.LoadGame(saved);
        Assert.Equal((0, 30), (Wallet.GetCoin(), Wallet.GetCoinList()[1].Num));
        Assert.Equal("order", Wallet.GetCoinList()[1].OrderId);
    }

    [Fact]
    public void ADamagedWalletFailsTheLoadAndKeepsWhatWasThere()
    {
        Wallet.AddCoin(9, MyCoin.LOGTYPE_GAME, []);
        byte[] saved = Wallet.WriteGame();

        // Both loads must throw before they replace anything, or the 9 would be lost.
        Assert.ThrowsAny<Exception>(() => Wallet.LoadGame(saved[..20]));
        Assert.ThrowsAny<Exception>(() => Wallet.LoadGame([0, 0, 0, 0, 0x7F, 0xFF, 0xFF, 0xFF, 1]));
        Assert.Equal(9, Wallet.GetCoin());
    }
}
