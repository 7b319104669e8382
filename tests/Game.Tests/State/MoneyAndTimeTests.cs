namespace Town.Tests;

public sealed class MoneyAndTimeTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public MoneyAndTimeTests() => fixture_.NewGame();

    AppData Game => fixture_.Game;

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void MoneyStopsAtItsLimitAndMayFallBelowZero()
    {
        Game.AddMoney(2000, true);
        Assert.Equal((1000L, 1000L), (Game.GetMoney(), Game.GetMoneyHighScore()));
        Assert.Equal(2000, BalanceRecordManager.GetInstance().GetIncome(BalanceRecordPeriod.Daily, BalanceRecordType.Construction));

        Game.SubMoney(1100, true);
        Assert.Equal((-100L, 900L), (Game.GetMoney(), BalanceRecordManager.GetInstance().ComputeTotal(BalanceRecordPeriod.Yearly)));
        Assert.True(Game.CheckMoney(0) && !Game.CheckMoney(1));
        Assert.False(Game.PayCost(0, AppData.CURRENCY_POINT));
    }

    [Fact]
    public void PointsKeepTheirLimits()
    {
        Assert.Equal(10, Game.AddStudyPoint(int.MaxValue, 2));
        Assert.Equal(0, Game.SubStudyPoint(99, 2));
        Assert.Equal(5, Game.GetStudyPoint(1));
        Assert.Equal(15, Game.AddNetTicket(20));
        Assert.Equal(25, Game.ReceiveNetTicket(10)); // others have paid for them
        Assert.Equal(25, Game.AddNetTicket(1));
        Assert.Equal(15, Game.SubNetTicket(10));
        Assert.Equal(0, Game.SubVeltaPoint(11));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(119, 3)]
    [InlineData(120, 6)]
    [InlineData(100_000, 1000)]
    public void TimeIsBoughtByStartedTwoMinutes(int seconds, int coins) => Assert.Equal(coins, AppData.CalcCostForTime(seconds));

    [Fact]
    public void TheLedgerReadsBackWhatItWrote()
    {
        var ledger = BalanceRecordManager.GetInstance();
        ledger.AddExpense(BalanceRecordPeriod.Monthly, BalanceRecordType.Event, 1L << 40);
        ledger.RecordProfit(3);
        byte[] data = ledger.Serialize();
        Assert.Equal(320, data.Length);

        ledger.Init();
        ledger.Deserialize(data);
        Assert.Equal(1L << 40, ledger.GetExpense(BalanceRecordPeriod.Monthly, BalanceRecordType.Event));
        Assert.Equal(data, ledger.Serialize());
        ledger.Init();
    }

    [Theory]
    [InlineData(3_599, AppData.TIME_ZONE_MIDNIGHT, true)]
    [InlineData(3_600, AppData.TIME_ZONE_EARLY_MORNING, false)]
    [InlineData(57_599, AppData.TIME_ZONE_DAYTIME, false)]
    [InlineData(57_600, AppData.TIME_ZONE_EVENING, true)]
    [InlineData(82_799, AppData.TIME_ZONE_NIGHT, true)]
    [InlineData(82_800, AppData.TIME_ZONE_MIDNIGHT, true)]
    public void TheTownDayHasItsZones(int time, int zone, bool lit)
    {
        Game.SetSaveI(AppData.SAVEI_TIME, time);
        Assert.Equal((zone, lit), (Game.GetTimeZone(), Game.IsLighting()));
    }

    [Fact]
    public void ANetTownHasItsOwnClockAndNoYears()
    {
        Game.AddYear(4);
        Game.AddGameTime(100);
        GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
        Game.SetMonth(7);
        Assert.Equal((0, 0, 7), (Game.GetYear(), Game.GetGameTime(), Game.GetMonth()));
        GameForm.gameMode_ = 0;
        Assert.Equal((4, 100, 0), (Game.GetYear(), Game.GetGameTime(), Game.GetMonth()));
    }

    [Fact]
    public void StaminaComesBackInFourHours()
    {
        const long hour = 3_600_000;
        Game.UpdateStamina();
        Game.SetSysSaveL(AppData.SYSSAVEL_YEAR_HART, 0);
        fixture_.Host.Clock.UtcMilliseconds += 9 * hour;
        Game.UpdateStamina();
        Assert.Equal((2L, hour), (Game.GetSysSaveL(AppData.SYSSAVEL_YEAR_HART), Game.GetSysSaveL(AppData.SYSSAVEL_YEAR_HART_ELAPSE_TIME)));

        fixture_.Host.Clock.UtcMilliseconds += 7 * hour;
        Game.UpdateStamina();
        Assert.Equal((3L, 0L), (Game.GetSysSaveL(AppData.SYSSAVEL_YEAR_HART), Game.GetSysSaveL(AppData.SYSSAVEL_YEAR_HART_ELAPSE_TIME)));
    }

    [Fact]
    public void ALoginCountsOnceADayWhereThePlayerIs()
    {
        fixture_.Host.Clock.UtcMilliseconds = new DateTimeOffset(2026, 3, 1, 23, 59, 0, TimeSpan.FromHours(9)).ToUnixTimeMilliseconds();
        Assert.True(Game.CheckLoginDaily());
        Game.UpdateLoginDaily();
        Assert.False(Game.CheckLoginDaily());
        fixture_.Host.Clock.UtcMilliseconds += 61_000;
        Assert.True(Game.CheckLoginDaily());
        Assert.Equal(2, Game.GetRealDay());

        Game.SetSysSaveL(AppData.SYSSAVEL_LAST_LOGIN_DATE, long.MaxValue);
        Assert.False(Game.CheckLoginDaily());
        Assert.Equal(Game.GetTime(), Game.GetSysSaveL(AppData.SYSSAVEL_LAST_LOGIN_DATE));
    }

    [Theory]
    [InlineData(3_725, 0, false, true, "01:02:05")]
    [InlineData(3_725, 0, false, false, "1:2:05")]
    [InlineData(65, 0, false, true, "00:01:05")]
    [InlineData(65, 1, false, true, "01:05")]
    [InlineData(5, 2, false, false, "05")]
    [InlineData(90_000, 0, false, false, "25:0:00")]
    [InlineData(3_725, 0, true, false, "1時間2分05秒")]
    public void DurationsReadAsTexts(long seconds, int trim, bool kanji, bool zero, string text) =>
        Assert.Equal(text, AppData.FormatDateTime(seconds, trim, kanji, zero));

    [Fact]
    public void LongDurationsNameTheirUnits()
    {
        Assert.Equal("1日1時間1分1秒", AppData.FormatDateTime2(90_061, true));
        Assert.Equal("1日", AppData.FormatDateTime3(90_061));
        Assert.Equal("0分", AppData.FormatDateTime3(59));
        Assert.Equal("12,345万", AppData.YEN(12345));
        Assert.Equal("-1,234,567", AppData.Unit(-1234567, true));
    }
}
