namespace Town.Tests;

/// <summary>The bytes of the blocks inside the saves, as older saves hold them.</summary>
public sealed class SaveFormatTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public SaveFormatTests() => fixture_.NewGame();

    AppData Game => fixture_.Game;

    public void Dispose() => fixture_.Dispose();

    static string Hex(byte[]? data) => Convert.ToHexString(data!);

    static string Written(ISerializable value)
    {
        using var os = new ByteArrayOutputStream();
        value.Serialize(os);
        return Hex(os.ToByteArray());
    }

    [Fact]
    public void Hero()
    {
        Game.SaveHeroChara(4, "A", "B", [1, 2, 3, 4, 5]);
        Assert.Equal("0004" + "0000000141" + "0000000142" + "05" + "00010002000300040005", Hex(Game.save_!.bins![AppData.SAVEB_HERO_CHARA]));
    }

    [Fact]
    public void WaitingScripts()
    {
        Assert.Equal("00000001" + "00000028" + "00" + "00000001" + "00000002" + "0000002D00000003" + "FFFFFFFF",
            Written(new DelayEvent([[45, 3]], 1, 40, null)));
        Assert.Equal("00000000" + "00000000" + "01" + "00000002" + "0000000800000001", Written(new DelayEvent { argi_ = [8, 1] }));
    }

    [Fact]
    public void NetTown()
    {
        Game.challengeEventId_ = 3;
        Game.endTalkFlag_ = true;
        Game.netEventAddBuilding_ = [0, 5];
        Game.netMapPersonInfo_ = [[7]];
        Game.getEventRewardComplete_ = [true, false];
        Game.mainMemberSelect_ = [9];
        Game.getEventRewardReceive_ = [[1, 2]];
        Game.lastGetBonusVeltaPoint_ = 4;
        Game.sendSupplyTicketDate_ = 6;
        Game.netTownGains_ = new(20, 50, 3, new(40, 2, 140, 9));
        byte[] data = Game.SerializeNetTown();
        Assert.Equal("00000003" + "01" + "000200000005" + "01" + "0100000007" + "020100" + "010009" + "010200010002" + "00000004" + "0000000000000006"
            + "00000014" + "00000032" + "00000003" + "00000028" + "00000002" + "0000008C" + "00000009", Hex(data));
        using var whole = new ByteArrayInputStream(data);
        Game.DeserializeNetTown(whole);
        Assert.Equal(new(20, 50, 3, new(40, 2, 140, 9)), Game.netTownGains_);

        // A save from before the last values.
        using var old = new ByteArrayInputStream(data[..^40]);
        Game.DeserializeNetTown(old);
        Assert.Equal((4, 6L, NetTownGains.None), (Game.lastGetBonusVeltaPoint_, Game.sendSupplyTicketDate_, Game.netTownGains_));
    }

    [Fact]
    public void Wallet() => Assert.Equal(
        "00000000" + "00000001" + "01" + "FFFFFFFF" + "00000000" + MyCoin.GetInstance().GetCoinList()[0].PurchaseTime.ToString("X16")
        + "FFFFFFFFFFFFFFFF" + "00" + "FFFFFFFF" + "00000000" + "00000000", Hex(MyCoin.GetInstance().WriteGame()));

    [Fact]
    public void ServiceRecord()
    {
        string record = Hex(VeltaService.GetInstance().Write());

        string counters = "02" + "0000000A66697273745F626F6F74" + "0000000000000001" + "00000004626F6F74" + "0000000000000001" + "00";
        string start = "01" + "00000000" + "00000000" + "FF" + "00000001" + "0000000000000000" + "00000003" + "0000000000000000" + counters + "00000000";
        Assert.StartsWith(start, record);
        // The blobs: migration, a reserved one, friends, lineup, install bonus, wallet.
        using var tail = new ByteArrayInputStream(Convert.FromHexString(record[start.Length..]));
        int[] lengths = [.. Enumerable.Range(0, 6).Select(_ => StreamUtil.Read(tail, true)!.Length)];
        Assert.Equal((0, 2, 0), (lengths[1], lengths[3], lengths[5]));
        Assert.Equal(0, tail.Available());
    }

    [Fact]
    public void ServicePartOfTheGame() =>
        Assert.StartsWith("00200000" + "00000000" + "00000000" + "00000000", Hex(VeltaService.GetInstance().WriteGame()));

    [Fact]
    public void TownBattle()
    {
        Game.pvpTownBattleList_ = [new(1, "A", 2, 3, 1, [new Building { MapChipDataId = 5, Level = 6 }])];
        Game.pvpTownBattleHistory_ = [new(1, 2, null, 3, 4, 2, -1, 5, true)];
        Assert.Equal("0000000000000000" + "0000000000000000" + "0001" + "00000001" + "0000000141" + "0002" + "0003" + "0001" + "00000019" + "01" + "0005" + "0006"
            + new string('0', 40) + "0001" + "0000000000000001" + "00000002" + "FFFFFFFF" + "0003" + "0004" + "02" + "FFFF" + "0000000000000005" + "01",
            Hex(Game.SerializePvPTownBattleData()));
    }
}
