namespace Town;

public sealed partial class Data
{
    /// <summary>The tables by their number, which is also the order of loading.</summary>
    static readonly Table[] Tables =
    [
        new(FileOf<ManualData>(), lines => manualData = LoadData<ManualData>(lines), () => manualData),
        new(FileOf<TutorialData>(), lines => tutorialData = LoadData<TutorialData>(lines), () => tutorialData),
        new(FileOf<EventData>(), lines => eventData = LoadData<EventData>(lines), () => eventData),
        new(FileOf<TalkData>(), lines => talkData = LoadData<TalkData>(lines), () => talkData),
        new(FileOf<EventMsgData>(), lines => eventMsgData = LoadData<EventMsgData>(lines), () => eventMsgData),
        new(FileOf<TalkCharaData>(), lines => talkCharaData = LoadData<TalkCharaData>(lines), () => talkCharaData),
        new(FileOf<HintsData>(), lines => hintsData = LoadData<HintsData>(lines), () => hintsData),
        new(FileOf<EventMapHintPopData>(), lines => eventMapHintPopData = LoadData<EventMapHintPopData>(lines), () => eventMapHintPopData),
        new(FileOf<NoticeBoardData>(), lines => noticeBoardData = LoadData<NoticeBoardData>(lines), () => noticeBoardData),
        new(FileOf<JobBingoData>(), lines => jobBingoData = LoadData<JobBingoData>(lines), () => jobBingoData),
        new(FileOf<HeroChangeData>(), lines => heroChangeData = LoadData<HeroChangeData>(lines), () => heroChangeData),
        new(FileOf<NewsData>(), lines => newsData = LoadData<NewsData>(lines), () => newsData),
        new(FileOf<ContestData>(), lines => contestData = LoadData<ContestData>(lines), () => contestData),
        new(FileOf<HouseCommentData>(), lines => houseCommentData = LoadData<HouseCommentData>(lines), () => houseCommentData),
        new(FileOf<DefaultNameData>(), lines => defaultNameData = LoadData<DefaultNameData>(lines), () => defaultNameData),
        new(FileOf<JobData>(), lines => jobData = LoadData<JobData>(lines), () => jobData),
        new(FileOf<CharaData>(), lines => charaData = LoadData<CharaData>(lines), () => charaData),
        new(FileOf<CharaRankData>(), lines => charaRankData = LoadData<CharaRankData>(lines), () => charaRankData),
        new(FileOf<MapChipData>(), lines => mapChipData = LoadData<MapChipData>(lines), () => mapChipData),
        new(FileOf<UpgradeBuildingData>(), lines => upgradeBuildingData = LoadData<UpgradeBuildingData>(lines), () => upgradeBuildingData),
        new(FileOf<BuildingData>(), lines => buildingData = LoadData<BuildingData>(lines), () => buildingData),
        new(FileOf<VehicleData>(), lines => vehicleData = LoadData<VehicleData>(lines), () => vehicleData),
        new(FileOf<CombinationData>(), lines => combinationData = LoadData<CombinationData>(lines), () => combinationData),
        new(FileOf<TownRankData>(), lines => townRankData = LoadData<TownRankData>(lines), () => townRankData),
        new(FileOf<ShopData>(), lines => shopData = LoadData<ShopData>(lines), () => shopData),
        new(FileOf<ItemData>(), lines => itemData = LoadData<ItemData>(lines), () => itemData),
        new(FileOf<LoginBonusData>(), lines => loginBonusData = LoadData<LoginBonusData>(lines), () => loginBonusData),
        new(FileOf<GroupAreaData>(), lines => groupAreaData = LoadData<GroupAreaData>(lines), () => groupAreaData),
        new(FileOf<TownEventData>(), lines => townEventData = LoadData<TownEventData>(lines), () => townEventData),
        new(FileOf<MissionData>(), lines => missionData = LoadData<MissionData>(lines), () => missionData),
        new(FileOf<TrophyData>(), lines => trophyData = LoadData<TrophyData>(lines), () => trophyData),
        new(FileOf<FukidashiData>(), lines => fukidashiData = LoadData<FukidashiData>(lines), () => fukidashiData),
        new(FileOf<MailWordData>(), lines => mailWordData = LoadData<MailWordData>(lines), () => mailWordData),
        new(FileOf<EventMapData>(), lines => eventMapData = LoadData<EventMapData>(lines), () => eventMapData),
        new(FileOf<EventMapSettingData>(), lines => eventMapSettingData = LoadData<EventMapSettingData>(lines), () => eventMapSettingData),
        new(FileOf<EventMapBuildingData>(), lines => eventMapBuildingData = LoadData<EventMapBuildingData>(lines), () => eventMapBuildingData),
        new(FileOf<EventMapObstructData>(), lines => eventMapObstructData = LoadData<EventMapObstructData>(lines), () => eventMapObstructData),
        new(FileOf<EventMapClothesData>(), lines => eventMapClothesData = LoadData<EventMapClothesData>(lines), () => eventMapClothesData),
        new(FileOf<DegreeData>(), lines => degreeData = LoadData<DegreeData>(lines), () => degreeData),
        new(FileOf<TreasureData>(), lines => treasureData = LoadData<TreasureData>(lines), () => treasureData),
        new(FileOf<HappeningSlotData>(), lines => happeningSlotData = LoadData<HappeningSlotData>(lines), () => happeningSlotData),
        new(FileOf<AnimalData>(), lines => animalData = LoadData<AnimalData>(lines), () => animalData),
        new(FileOf<LandPriceRankingData>(), lines => landPriceRankingData = LoadData<LandPriceRankingData>(lines), () => landPriceRankingData),
        new(FileOf<PvPTownBattleData>(), lines => pvPTownBattleData = LoadData<PvPTownBattleData>(lines), () => pvPTownBattleData),
        new(FileOf<LevelUpTableData>(), lines => levelUpTableData = LoadData<LevelUpTableData>(lines), () => levelUpTableData),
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
