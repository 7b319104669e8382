namespace Town.Tests;

public sealed class CharaDataTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose() => state_.Dispose();

    static CharaData Chara(int flag = 0) => new() { flag_ = flag, baseRank = 1, param = [30, 10, 20, 30, 40, 50, 6, 7, 2] };

    [Theory]
    [InlineData(95, 3, false, 98)]
    [InlineData(95, 10, true, 95)]
    [InlineData(100, 5, false, 100)]
    [InlineData(10, -20, false, 0)]
    public void EvolutionPointsStopShortOfTheChange(int before, int add, bool evolves, int after)
    {
        var chara = new CharaData { evoPoint_ = before };
        Assert.Equal(evolves, chara.AddEvolutionPoint(add));
        Assert.Equal(after, chara.evoPoint_);
    }

    [Fact]
    public void StatusesStayWithinTheLimitsOfTheRank()
    {
        Town.Data.charaRankData = RuleState.Rows(
            new CharaRankData { parameter = [50, 40, 40, 40, 40, 60, 9, 99] }, new CharaRankData { parameter = [90, 80, 80, 80, 80, 90, 12, 999] });
        var chara = Chara();
        chara.NewGame();

        for (int status = 0; status <= 9; status++)
            chara.AddStatus(status, 100);
        Assert.Equal([50, 40, 40, 40, 40, 60, 9, -1, 8, -1], Enumerable.Range(0, 10).Select(chara.GetCharaParameter));

        chara.RankUp(8);
        chara.AddStatus(CharaData.PARAM_KEY_IQ, 100);
        chara.AddStatus(CharaData.PARAM_KEY_LEAN, -1000);
        Assert.Equal((80, 0), (chara.IQ_, chara.Lean_));
        Assert.Equal((0, 0, 1), (CharaRankData.GetCharaRankData(0).id, CharaRankData.GetCharaRankData(-3).id, CharaRankData.GetCharaRankData(99).id));
        Assert.Equal(2, CharaRankData.GetMaxRank());
    }

    [Fact]
    public void KeysOfStatusesAndParametersLeadToEachOther()
    {
        Assert.Equal([21, 12, 13, 14, 15, 16, 3, 0, 17, -1], Enumerable.Range(0, 10).Select(CharaData.ConvStatusKeyToParamKey));
        Assert.All(Enumerable.Range(0, 9), key => Assert.Equal(key, CharaData.ConvParamKeyToStatusKey(CharaData.ConvStatusKeyToParamKey(key))));
        Assert.Equal(-1, CharaData.ConvParamKeyToStatusKey(99));
    }

    [Theory]
    [InlineData("佐藤", "花子", "佐藤花子")]
    [InlineData("ポチ", " ", "ポチ")]
    [InlineData("ポチ", "", "ポチ")]
    public void NamesAreJoined(string family, string first, string name) =>
        Assert.Equal(name, new CharaData { baseFamilyName = family, baseFirstName = first }.GetDefaultName());

    [Fact]
    public void TheHeroAndTheOneWhoseLookWasTakenSwap()
    {
        var charas = Town.Data.charaData = RuleState.Rows(Enumerable.Range(0, 5).Select(i => new CharaData { baseImg = 100 + i, evolution_ = -1 }).ToArray());
        state_.Game.save_!.ints![AppData.SAVEI_HERO_FACE_CHARA_ID] = 3;
        state_.Game.save_!.ints![AppData.SAVEI_HERO_FACE_COSTUME_ID] = -1;
        charas[3].gender = CharaData.GENDER_FEMALE;

        Assert.Equal([100, 103, 103, 102, 104], charas.Select(chara => chara.img));
        charas[0].EvolutionHumanData(4);
        charas[0].EvolutionHumanData(3);
        Assert.Equal((104, 100), (charas[0].img, charas[0].GetImage(true)));
    }

    [Fact]
    public void AResidentIsSavedWhole()
    {
        state_.Game.save_!.ints![AppData.SAVEI_SAVEDATA_APPLI_VERSION] = AppData.APPLI_VERSION;
        var chara = Chara(CharaData.FLAG_FIRST_OPEN | CharaData.FLAG_TOURISM);
        chara.NewGame();
        Assert.Equal((true, CharaData.TOURIST_OK), (chara.isFound, chara.touristState_));
        chara.familyName_ = "山";
        chara.dearPoint_["7"] = 40000;
        chara.getTreasureList_!.Add(4);
        chara.AddClearContest(2);
        chara.AddClearContest(2);
        chara.dreamFinishPlace_![1] = true;
        chara.IQ_ = 77;
        byte[] saved = TableText.Save(chara);

        var loaded = Chara();
        loaded.NewGame();
        Assert.Equal(0, TableText.Restore(loaded, saved));
        Assert.Equal(("山", 40000 - 65536, 77, 2), (loaded.familyName_, loaded.dearPoint_["7"], loaded.IQ_, loaded.GetClearContestCount()));
        Assert.Equal([4], loaded.getTreasureList_!);
        Assert.Equal([false, true, false], loaded.dreamFinishPlace_!);
        Assert.Equal(saved, TableText.Save(loaded));

        // A save of an early version ends before the contests.
        state_.Game.save_!.ints![AppData.SAVEI_SAVEDATA_APPLI_VERSION] = 124;
        loaded.NewGame();
        Assert.Equal(6, TableText.Restore(loaded, saved));
        Assert.Equal(0, loaded.GetClearContestCount());
    }

    [Fact]
    public void AFriendWhoIsSavedTwiceKeepsTheLastValue()
    {
        var stream = new ByteArrayOutputStream();
        StreamUtil.WriteInt(stream, 2);
        foreach (int points in (int[])[5, 8])
        {
            StreamUtil.WriteString(stream, "3");
            StreamUtil.WriteShort(stream, points);
        }
        StreamUtil.WriteShort(stream, 0);

        var chara = new CharaData();
        chara.DeserializeExtra(new ByteArrayInputStream(stream.ToByteArray()));
        Assert.Equal(8, Assert.Single(chara.dearPoint_).Value);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(7, 1)]
    [InlineData(8, 2)]
    [InlineData(12, 3)]
    public void DiamondsReplaceMissingPoints(int cost, int diamonds)
    {
        // The player starts with five points of each kind.
        Town.Data.charaData = RuleState.Rows(new CharaData { moveInCost = [0, cost, 0, 0] });
        Assert.Equal(diamonds, CharaData.CalcMoveinSubstitute(0));
    }
}
