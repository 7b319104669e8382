namespace Town;

public sealed partial class Data
{
    /// <summary>The tables by their number, which is also the order of loading.</summary>
    static readonly Table[] Tables =
    [
        new(FileOf<ManualData>(), lines => manualData = LoadData(lines, static () => new ManualData()), () => manualData),
        new(FileOf<TutorialData>(), lines => tutorialData = LoadData(lines, static () => new TutorialData()), () => tutorialData),
        new(FileOf<EventData>(), lines => eventData = LoadData(lines, static () => new EventData()), () => eventData),
        new(FileOf<TalkData>(), lines => talkData = LoadData(lines, static () => new TalkData()), () => talkData),
        new(FileOf<EventMsgData>(), lines => eventMsgData = LoadData(lines, static () => new EventMsgData()), () => eventMsgData),
        new(FileOf<TalkCharaData>(), lines => talkCharaData = LoadData(lines, static () => new TalkCharaData()), () => talkCharaData),
        new(FileOf<HintsData>(), lines => hintsData = LoadData(lines, static () => new HintsData()), () => hintsData),
        new(FileOf<EventMapHintPopData>(), lines => eventMapHintPopData = LoadData(lines, static () => new EventMapHintPopData()), () => eventMapHintPopData),
        new(FileOf<NoticeBoardData>(), lines => noticeBoardData = LoadData(lines, static () => new NoticeBoardData()), () => noticeBoardData),
        new(FileOf<JobBingoData>(), lines => jobBingoData = LoadData(lines, static () => new JobBingoData()), () => jobBingoData),
        new(FileOf<HeroChangeData>(), lines => heroChangeData = LoadData(lines, static () => new HeroChangeData()), () => heroChangeData),
        new(FileOf<NewsData>(), lines => newsData = LoadData(lines, static () => new NewsData()), () => newsData),
        new(FileOf<ContestData>(), lines => contestData = LoadData(lines, static () => new ContestData()), () => contestData),
        new(FileOf<HouseCommentData>(), lines => houseCommentData = LoadData(lines, static () => new HouseCommentData()), () => houseCommentData),
        new(FileOf<DefaultNameData>(), lines => defaultNameData = LoadData(lines, static () => new DefaultNameData()), () => defaultNameData),
        new(FileOf<JobData>(), lines => jobData = LoadData(lines, static () => new JobData()), () => jobData),
        new(FileOf<CharaData>(), lines => charaData = LoadData(lines, static () => new CharaData()), () => charaData),
        new(FileOf<CharaRankData>(), lines => charaRankData = LoadData(lines, static () => new CharaRankData()), () => charaRankData),
        new(FileOf<MapChipData>(), lines => mapChipData = LoadData(lines, static () => new MapChipData()), () => mapChipData),
        new(FileOf<UpgradeBuildingData>(), lines => upgradeBuildingData = LoadData(lines, static () => new UpgradeBuildingData()), () => upgradeBuildingData),
        new(FileOf<BuildingData>(), lines => buildingData = LoadData(lines, static () => new BuildingData()), () => buildingData),
        new(FileOf<VehicleData>(), lines => vehicleData = LoadData(lines, static () => new VehicleData()), () => vehicleData),
        new(FileOf<CombinationData>(), lines => combinationData = LoadData(lines, static () => new CombinationData()), () => combinationData),
        new(FileOf<TownRankData>(), lines => townRankData = LoadData(lines, static () => new TownRankData()), () => townRankData),
        new(FileOf<ShopData>(), lines => shopData = LoadData(lines, static () => new ShopData()), () => shopData),
        new(FileOf<ItemData>(), lines => itemData = LoadData(lines, static () => new ItemData()), () => itemData),
        new(FileOf<LoginBonusData>(), lines => loginBonusData = LoadData(lines, static () => new LoginBonusData()), () => loginBonusData),
        new(FileOf<GroupAreaData>(), lines => groupAreaData = LoadData(lines, static () => new GroupAreaData()), () => groupAreaData),
        new(FileOf<TownEventData>(), lines => townEventData = LoadData(lines, static () => new TownEventData()), () => townEventData),
        new(FileOf<MissionData>(), lines => missionData = LoadData(lines, static () => new MissionData()), () => missionData),
        new(FileOf<TrophyData>(), lines => trophyData = LoadData(lines, static () => new TrophyData()), () => trophyData),
        new(FileOf<FukidashiData>(), lines => fukidashiData = LoadData(lines, static () => new FukidashiData()), () => fukidashiData),
        new(FileOf<MailWordData>(), lines => mailWordData = LoadData(lines, static () => new MailWordData()), () => mailWordData),
        new(FileOf<EventMapData>(), lines => eventMapData = LoadData(lines, static () => new EventMapData()), () => eventMapData),
        new(FileOf<EventMapSettingData>(), lines => eventMapSettingData = LoadData(lines, static () => new EventMapSettingData()), () => eventMapSettingData),
        new(FileOf<EventMapBuildingData>(), lines => eventMapBuildingData = LoadData(lines, static () => new EventMapBuildingData()), () => eventMapBuildingData),
        new(FileOf<EventMapObstructData>(), lines => eventMapObstructData = LoadData(lines, static () => new EventMapObstructData()), () => eventMapObstructData),
        new(FileOf<EventMapClothesData>(), lines => eventMapClothesData = LoadData(lines, static () => new EventMapClothesData()), () => eventMapClothesData),
        new(FileOf<DegreeData>(), lines => degreeData = LoadData(lines, static () => new DegreeData()), () => degreeData),
        new(FileOf<TreasureData>(), lines => treasureData = LoadData(lines, static () => new TreasureData()), () => treasureData),
        new(FileOf<HappeningSlotData>(), lines => happeningSlotData = LoadData(lines, static () => new HappeningSlotData()), () => happeningSlotData),
        new(FileOf<AnimalData>(), lines => animalData = LoadData(lines, static () => new AnimalData()), () => animalData),
        new(FileOf<LandPriceRankingData>(), lines => landPriceRankingData = LoadData(lines, static () => new LandPriceRankingData()), () => landPriceRankingData),
        new(FileOf<PvPTownBattleData>(), lines => pvPTownBattleData = LoadData(lines, static () => new PvPTownBattleData()), () => pvPTownBattleData),
        new(FileOf<LevelUpTableData>(), lines => levelUpTableData = LoadData(lines, static () => new LevelUpTableData()), () => levelUpTableData),
    ];

    public static ManualData[] manualData { get; internal set; } = null!;
    public static TutorialData[] tutorialData { get; internal set; } = null!;
    public static EventData[] eventData { get; internal set; } = null!;
    public static TalkData[] talkData { get; internal set; } = null!;
    public static EventMsgData[] eventMsgData { get; internal set; } = null!;
    public static TalkCharaData[] talkCharaData { get; internal set; } = null!;
    public static HintsData[] hintsData { get; internal set; } = null!;
    public static EventMapHintPopData[] eventMapHintPopData { get; internal set; } = null!;
    public static NoticeBoardData[] noticeBoardData { get; internal set; } = null!;
    public static JobBingoData[] jobBingoData { get; internal set; } = null!;
    public static HeroChangeData[] heroChangeData { get; internal set; } = null!;
    public static NewsData[] newsData { get; internal set; } = null!;
    public static ContestData[] contestData { get; internal set; } = null!;
    public static HouseCommentData[] houseCommentData { get; internal set; } = null!;
    public static DefaultNameData[] defaultNameData { get; internal set; } = null!;
    public static JobData[] jobData { get; internal set; } = null!;
    public static CharaData[] charaData { get; internal set; } = null!;
    public static CharaRankData[] charaRankData { get; internal set; } = null!;
    public static MapChipData[] mapChipData { get; internal set; } = null!;
    public static UpgradeBuildingData[] upgradeBuildingData { get; internal set; } = null!;
    public static BuildingData[] buildingData { get; internal set; } = null!;
    public static VehicleData[] vehicleData { get; internal set; } = null!;
    public static CombinationData[] combinationData { get; internal set; } = null!;
    public static TownRankData[] townRankData { get; internal set; } = null!;
    public static ShopData[] shopData { get; internal set; } = null!;
    public static ItemData[] itemData { get; internal set; } = null!;
    public static LoginBonusData[] loginBonusData { get; internal set; } = null!;
    public static GroupAreaData[] groupAreaData { get; internal set; } = null!;
    public static TownEventData[] townEventData { get; internal set; } = null!;
    public static MissionData[] missionData { get; internal set; } = null!;
    public static TrophyData[] trophyData { get; internal set; } = null!;
    public static FukidashiData[] fukidashiData { get; internal set; } = null!;
    public static MailWordData[] mailWordData { get; internal set; } = null!;
    public static EventMapData[] eventMapData { get; internal set; } = null!;
    public static EventMapSettingData[] eventMapSettingData { get; internal set; } = null!;
    public static EventMapBuildingData[] eventMapBuildingData { get; internal set; } = null!;
    public static EventMapObstructData[] eventMapObstructData { get; internal set; } = null!;
    public static EventMapClothesData[] eventMapClothesData { get; internal set; } = null!;
    public static DegreeData[] degreeData { get; internal set; } = null!;
    public static TreasureData[] treasureData { get; internal set; } = null!;
    public static HappeningSlotData[] happeningSlotData { get; internal set; } = null!;
    public static AnimalData[] animalData { get; internal set; } = null!;
    public static LandPriceRankingData[] landPriceRankingData { get; internal set; } = null!;
    public static PvPTownBattleData[] pvPTownBattleData { get; internal set; } = null!;
    public static LevelUpTableData[] levelUpTableData { get; internal set; } = null!;

    /// <summary>How to load and reach one table.</summary>
    sealed record Table(string File, Action<string[]> Load, Func<BaseData[]?> Rows);
}
