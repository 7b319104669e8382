/*
 * Checks the rules of the game state against the shipped content tables. The fixture exists before
 * the constructor body loads the tables into the static Town.Data, and the tests that need a game
 * then start one on that fixture. Two tests compare whole states through Progress, which turns the
 * data lists into bytes. The two catalogue tests collect the ids that scripts, offers and rewards
 * hand out, and expect no record to be left over that none of them brings.
 */
namespace Town.Tests;

/// <summary>The state rules on the tables that the game ships with.</summary>
public sealed class ShippedTablesTests : IDisposable
{
    readonly GameFixture fixture_ = new();

    public ShippedTablesTests() => ShippedContent.LoadTables();

    AppData Game => fixture_.Game;

    public void Dispose() => fixture_.Dispose();

    [Fact]
    public void ASecondNewGameInOneRunBeginsLikeTheFirst()
    {
        // The encoded archive goes to the host as xls.dat, so that the tables come in through
        // LoadXls here; count starts at 0 and has to arrive at 45 before any state is compared.
        byte[] archive = ShippedContent.Tables();
        Encrypter.Encode(archive, MyConfig.GetSaveKey());
        fixture_.Host.AddContent("xls.dat", archive);
        int count = 0;
        Game.LoadXls(ref count);
        Assert.Equal(45, count);
        fixture_.NewGame();
        byte[][] first = Progress();

        // Spoils the state on purpose. The NotEqual below proves that the changes reach the bytes;
        // without it the last comparison could pass although the second NewGame had reset nothing.
        foreach (var (table, _) in Game.GetDataList())
            foreach (var record in table)
                record?.Find(true);
        Town.Data.eventData[0].AddExeCount();
        Assert.NotEqual(first, Progress());
        fixture_.NewGame();

        Assert.Equal(first, Progress());
    }

    [Fact]
    public void TheProgressOfEveryTableComesBack()
    {
        fixture_.NewGame();
        // Finds just the ids 0, 3, 6 and so on, so that a load which treated all records alike
        // would not match. The pattern also skips empty places of a table.
        foreach (var (table, _) in Game.GetDataList())
            foreach (var record in table)
                if (record is { id: var id } && id % 3 == 0)
                    record.Find(true);
        fixture_.RunMonths(3);
        Game.SyncSaveGame();
        byte[][] before = Progress();

        // The tables are loaded afresh before ContinueGame, so the progress compared below has to
        // come from the save and not from records still changed in memory.
        fixture_.Restart();
        ShippedContent.LoadTables();
        Assert.Equal(SaveRecovery.Result.Loaded, new SaveRecovery(Game).ContinueGame());

        // Pins the number of lists, because a list missing from GetDataList would be missing from
        // both snapshots and the comparison alone would not notice.
        Assert.Equal(22, before.Length);
        Assert.Equal(before, Progress());
    }

    /// <summary>
    /// An absent person or an empty name is replaced by あ, which lies within the range, so that
    /// real names alone can fail.
    /// </summary>
    [Fact]
    public void EveryFamilyNameIsListedByItsSound() =>
        Assert.All(Town.Data.charaData, person => Assert.InRange(NameReading.Of(person?.baseFamilyName is { Length: > 0 } name ? name : "あ")[0], 'ぁ', 'ん'));

    /// <summary>Ranks, research, offers, trophies and stamps bring everything that is not there from the beginning.</summary>
    [Fact]
    public void EverythingCanBeHad()
    {
        const int firstFromNeighbours = 600; // in the order of the catalogue; their events bring those
        fixture_.NewGame();
        int[][] gifts = [.. Town.Data.eventData.Where(entry => entry != null).SelectMany(entry => entry.execScript),
            .. Town.Data.trophyData.Where(trophy => trophy != null).SelectMany(trophy => trophy.clearReward)];
        // A gift is a row with a command first and an id second: Given(49) collects the second
        // numbers of the rows that begin with 49.
        HashSet<int> Given(int command) => [.. gifts.Where(gift => gift[0] == command).Select(gift => gift[1])];

        var kinds = Given(49);
        kinds.UnionWith(Define.SPECIAL_STATUE_BONUS_ID);
        kinds.UnionWith(Town.Data.shopData.Where(offer => offer != null).SelectMany(offer => offer.facilityList));
        kinds.UnionWith(Town.Data.jobBingoData.Where(sheet => sheet != null).Select(sheet => sheet.completeReward));
        // Names are selected so that a failure of Empty prints what cannot be had.
        Assert.Empty(Town.Data.mapChipData
            .Where(chip => chip is { isFound: false } && chip.Check(MapChipData.FLAG_PLACABLE) && chip.orderNum < firstFromNeighbours && !kinds.Contains(chip.id))
            .Select(chip => chip.name));

        var jobs = Given(33);
        Assert.Empty(Town.Data.jobData.Where(job => job is { isFound: false, IsStudent: false } && !jobs.Contains(job.id)).Select(job => job.name));

        // These two are found inside buildings, so Except leaves the ids that no building has. The
        // animal and vehicle tables are read without a null check and must have no empty place.
        HashSet<int> FoundInside(int type) => [.. Town.Data.buildingData.Where(building => building?.discoverType == type).Select(building => building.discoverId)];
        Assert.Empty(Town.Data.animalData.Select(animal => animal.id).Except(FoundInside(BuildingData.DISCOVER_TYPE_ANIMAL)));
        Assert.Empty(Town.Data.vehicleData.Select(vehicle => vehicle.id).Except(FoundInside(BuildingData.DISCOVER_TYPE_VEHICLE)));

        var people = Given(50);
        Assert.Empty(Town.Data.charaData
            .Where(chara => chara is { isFound: false } && !chara.Check(CharaData.FLAG_EVOLUTION_NOT | CharaData.FLAG_TOURISM) && !people.Contains(chara.id))
            .Select(chara => chara.baseFamilyName + chara.baseFirstName));
    }

    /// <summary>Whatever does something can be found, made, won or bought.</summary>
    [Fact]
    public void EveryItemCanBeHad()
    {
        int[] idle = [ItemData.EFFECT_TYPE_NONE, ItemData.EFFECT_TYPE_TOEN_RANK, ItemData.EFFECT_TYPE_DISEASE, ItemData.EFFECT_TYPE_BUILDING_EQUIP]; // nothing in the town asks for these
        int[][] gifts = [.. Rows(Town.Data.eventData).SelectMany(entry => entry.execScript), .. Rows(Town.Data.trophyData).SelectMany(trophy => trophy.clearReward),
            .. Rows(Town.Data.loginBonusData).SelectMany(box => box.rewardScr), .. Rows(Town.Data.happeningSlotData).SelectMany(prize => prize.execScript),
            .. Rows(Town.Data.contestData).SelectMany(contest => contest.bonusItem), .. Rows(Town.Data.eventMapData).SelectMany(festival => festival.bonusItemLv3).SelectMany(goal => goal)];
        HashSet<int> given = [.. gifts.Where(gift => gift[0] == 36).Select(gift => gift[1]),
            .. Rows(Town.Data.shopData).Where(offer => offer.effectType == ShopData.EFFECT_TYPE_BUY_ITEM).Select(offer => offer.effectItemId)];

        // An item is reported only if its effect is used and every way to it is closed: no gift
        // row with command 36, no shop offer, no level-up lot and neither of the two flags.
        Assert.Empty(Rows(Town.Data.itemData)
            .Where(item => !idle.Contains(item.effectType) && !given.Contains(item.id) && (item.lotFlag & ItemData.FLAG_LOT_LEVEL_UP) == 0
                && !item.Check(ItemData.FLAG_LOTTERISH_IN_TOWN_BATTLE | ItemData.FLAG_ITEM_CREATE))
            .Select(item => item.name));

        static IEnumerable<T> Rows<T>(T?[] table) where T : BaseData => table.OfType<T>();
    }

    /// <summary>
    /// Gives one byte array for each data list, in the order of GetDataList and taken from the slot
    /// of that list. The save is new for each call, so two results share nothing and can be
    /// compared element by element.
    /// </summary>
    byte[][] Progress()
    {
        var save = AppData.NewGameSave();
        Game.SerializeData(Game.GetDataList(), save, false);
        return [.. Game.GetDataList().Select(entry => save.bins![entry.Slot]!)];
    }
}
