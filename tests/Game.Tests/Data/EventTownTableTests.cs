/*
 * Event-town rules are checked here: goals by difficulty, word replacement, permitted chips,
 * costumes and hints. Several of them depend on the static game mode, current event and network
 * map data as well as on the tables. Tests therefore set those statics between assertions, and
 * Dispose puts them back before it releases RuleState.
 */
namespace Town.Tests;

public sealed class EventTownTableTests : IDisposable
{
    readonly RuleState state_ = new();

    public void Dispose()
    {
        // These statics outlive the test instance, so a value left here would change the results
        // of later tests.
        GameForm.gameMode_ = 0;
        NetTownSystem.nowEvent = null;
        GameNetwork.evMapData = null;
        state_.Dispose();
    }

    [Fact]
    public void GoalsFollowTheChosenDifficulty()
    {
        var town = new EventMapData { completeCond = [[[0]]], completeCondLv2 = [[[1]]], completeCondLv3 = [[[2]]] };
        int Goal(int difficulty) => town.GetCompleteCond(difficulty)[0][0][0];

        // Without evMapData, an unknown difficulty such as 7 or -1 falls back to the second set of
        // goals.
        Assert.Equal([0, 1, 2, 1, 1], new[] { 0, 1, 2, 7, -1 }.Select(Goal));
        Assert.Equal(20, new EventMapSettingData { useAmount = [10, 20, 30] }.GetUseAmount(-1));
        // Once evMapData exists, -1 takes its difficulty, here 2, instead of the fallback.
        GameNetwork.evMapData = new() { difficult = 2 };
        Assert.Equal(2, Goal(-1));
    }

    [Theory]
    [InlineData("a,b<br>c,d", "bだd")]
    [InlineData("a,b,c", "aだc")]
    [InlineData("", "aだc")]
    public void EventTownsHaveWordsOfTheirOwn(string words, string text)
    {
        Town.Data.eventMapSettingData = RuleState.Rows(new EventMapSettingData { wordCovert = words });
        NetTownSystem.nowEvent = new EventMapData();
        // The event alone is not enough; words change only once the mode is MODE_NET_TOWN.
        Assert.Equal("aだc", EventMapData.ConvEvantMapWord("aだc"));
        GameForm.gameMode_ = GameForm.MODE_NET_TOWN;
        Assert.Equal(text, EventMapData.ConvEvantMapWord("aだc"));
    }

    [Theory]
    [InlineData(MapChipData.TYPE_DESTRUCT, MapChipData.FLAG_NET_TOWN_DISABLE, false, 0, true)]
    [InlineData(MapChipData.TYPE_HOUSE, MapChipData.FLAG_NET_TOWN_DISABLE, true, EventMapSettingData.FLAG_ENABLE_NORMAL, false)]
    [InlineData(MapChipData.TYPE_HOUSE, 0, false, EventMapSettingData.FLAG_ENABLE_NORMAL, false)]
    [InlineData(MapChipData.TYPE_HOUSE, 0, true, EventMapSettingData.FLAG_ENABLE_NORMAL, true)]
    [InlineData(MapChipData.TYPE_HOUSE, 0, true, 0, false)]
    [InlineData(MapChipData.TYPE_PLANT, 0, true, EventMapSettingData.FLAG_ENABLE_PLANT, true)]
    [InlineData(MapChipData.TYPE_HOUSE, MapChipData.FLAG_EX_NET_TOWN_CHIP, false, 0, true)]
    [InlineData(MapChipData.TYPE_HOUSE, MapChipData.FLAG_EX_NET_TOWN_CHIP, false, EventMapSettingData.FLAG_ENABLE_NORMAL, false)]
    public void EachTownAllowsItsKinds(int type, int flag, bool found, int townFlag, bool allowed)
    {
        Town.Data.eventMapSettingData = RuleState.Rows(new EventMapSettingData { flag_ = townFlag });
        var chip = new MapChipData { type = type, flag_ = flag, netExDataId = -1, state_ = found ? 1 : 0 };
        Assert.Equal(allowed, new EventMapData().EnableChip(chip));
    }

    [Fact]
    public void TheBestCostumeThatTheRankAllowsIsKept()
    {
        Town.Data.eventMapData = RuleState.Rows(new EventMapData { playTown = 1 });
        Town.Data.eventMapClothesData = RuleState.Rows(
            Costume(10, 0), null!, Costume(11, 2), Costume(12, 2), Costume(13, 5), new EventMapClothesData { img = 14, playTown = 1, gender = 1, age = 3, charaRank = 3 });
        var chara = new CharaData { charaRank_ = 3, evolution_ = -1 };

        // Rank 3 admits costumes 10, 11 and 12. The highest charaRank wins and the earlier row
        // wins a tie, giving 11; costume 14 is passed over for its gender although its rank would
        // fit.
        Assert.Equal(11, EventMapClothesData.GetChangeClothes(0, chara));
        chara.charaRank_ = 9;
        // The first choice is kept in eventClothes_, so a higher rank has no effect until that
        // field is cleared; then costume 13 fits.
        Assert.Equal(11, EventMapClothesData.GetChangeClothes(0, chara));
        chara.eventClothes_ = null;
        Assert.Equal(13, EventMapClothesData.GetChangeClothes(0, chara));

        static EventMapClothesData Costume(int img, int rank) => new() { img = img, playTown = 1, gender = 2, age = 3, charaRank = rank };
    }

    [Fact]
    public void HintsAreDrawnByTownAndWeight()
    {
        Town.Data.eventMapHintPopData = RuleState.Rows(
            new EventMapHintPopData { flag_ = 1, rate = 0 }, new EventMapHintPopData { flag_ = 2, rate = 0 }, new EventMapHintPopData { flag_ = 2, rate = 5 },
            new EventMapHintPopData { flag_ = 8 }, new EventMapHintPopData { flag_ = 8 });
        // Town n matches bit n of flag_. A lone row is drawn even at rate 0, row 2 beats row 1
        // because only it has weight, and -1 comes back for town 3, whose two rows set no rate,
        // and for towns without rows.
        Assert.Equal([0, 2, -1, -1, -1], new[] { 0, 1, 2, 3, 6 }.Select(EventMapHintPopData.GetRandomHintId));
    }
}
