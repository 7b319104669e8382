namespace Town;

/// <summary>Windows about the people of the town. Whoever makes one shows it.</summary>
public partial class SubForm
{
    // What the news flash tells: a job mastered, a marriage, a child grown up, all dreams fulfilled, a new town corner, a record.
    public const int NEWS_EVENT_TYPE_MASTER = 0;
    public const int NEWS_EVENT_TYPE_MARRIAGE = 1;
    public const int NEWS_EVENT_TYPE_EVOLUTION = 2;
    public const int NEWS_EVENT_TYPE_DREAM = 3;
    public const int NEWS_EVENT_TYPE_EXPERT = 4;
    public const int NEWS_EVENT_TYPE_HIGH_PARAM = 5;

    public static SubForm MakeMoveinPro(Entity human) => new(TYPE_MOVEIN_PRODUCTION) { entity_ = human, character_ = human.human.GetChara() };

    /// <summary>Someone who found no house goes away again.</summary>
    public static SubForm MakeGiveUpMovein(CharaData chara) => new(TYPE_GIVEUP_MOVEIN) { character_ = chara };

    /// <param name="human">Whose new job is stamped; null to look at the card.</param>
    public static SubForm MakeJobBingo(Entity? human) => new(TYPE_JOB_BINGO) { entity_ = human };

    public static SubForm MakeHappeningSlot(int type) => new(TYPE_HAPPENING_SLOT) { value5_ = type };

    /// <summary>The news of the town about one or two persons.</summary>
    public static SubForm MakeNewsEvent(CharaData? chara1, CharaData? chara2, int newsType, int exVale1, int exVale2, Entity? hum1, Entity? hum2) =>
        new(TYPE_NEWS_EVENT)
        {
            character_ = chara1,
            character2_ = chara2,
            value5_ = newsType,
            value1_ = exVale1,
            value2_ = exVale2,
            entity_ = hum1,
            entity2_ = hum2,
        };

    /// <summary>Everything about a resident.</summary>
    public static SubForm MakeResidentInfo(Entity human, int page) => new(TYPE_RESIDENT_INFO) { entity_ = human, page_ = page };

    /// <summary>The jobs that a resident may change into.</summary>
    public static SubForm MakeJobList(Entity human) => new(TYPE_JOB_LIST) { entity_ = human };

    public static SubForm MakeDreamList(Entity human) => MakeDreamList(human, false);

    /// <param name="closesAtOnce">The window goes without its closing.</param>
    public static SubForm MakeDreamList(Entity human, bool closesAtOnce) => new(TYPE_DREAM_LIST) { entity_ = human, bool1_ = closesAtOnce };

    public static SubForm MakeTreasureList(Entity human) => new(TYPE_TREASURE_LIST) { entity_ = human };

    /// <param name="stamps">Which dreams have come true: 0 the job, others the places.</param>
    public static SubForm MakeDreamFilled(Entity human, IEnumerable<int> stamps) => new(TYPE_DREAM_FILLED) { entity_ = human, ary1_ = [.. stamps] };

    public static SubForm MakeJobChange(Entity entHuman, int toJobId) => new(TYPE_JOB_CHANGE) { entity_ = entHuman, value1_ = toJobId };

    public static SubForm MakeJobChallenge(Entity entHuman, int toJobId, bool forceSuccess) =>
        new(TYPE_JOB_CHALLENGE) { entity_ = entHuman, value1_ = toJobId, bool1_ = forceSuccess };

    /// <summary>What a mastered job has brought to the town.</summary>
    /// <param name="chara">Who mastered it.</param>
    public static SubForm MakeJobBonusPointUp(CharaData? chara, JobData job) =>
        new(TYPE_JOB_POINT_BOUNUS_UP) { character_ = chara, jobData_ = job, array1_ = [.. job.masterBonus], array2_ = [.. job.masterBonus] };

    public static SubForm MakeJobLevelUp(JobData job) => new(TYPE_JOB_LEVEL_UP) { jobData_ = job };

    /// <summary>A visit to that building gave the resident a pet.</summary>
    public static SubForm MakeAnimalGet(Entity human, AnimalData animal, MapChipData mapChip) =>
        new(TYPE_ANIMAL_OR_VEHICLE_GET) { entity_ = human, animalData_ = animal, mapchipData_ = mapChip };

    /// <summary>The same with a vehicle.</summary>
    public static SubForm MakeVehicleGet(Entity human, VehicleData vehicle, MapChipData mapChip) =>
        new(TYPE_ANIMAL_OR_VEHICLE_GET) { entity_ = human, vehicleData_ = vehicle, mapchipData_ = mapChip };

    /// <summary>A resident at home.</summary>
    public static SubForm MakeHouseLife(Entity human) => new(TYPE_HOUSE_LIFE) { entity_ = human };

    /// <summary>Who may move in at a plot.</summary>
    public static SubForm MakeMovein(IEnumerable<int> list, int buildX, int buildY) =>
        new(TYPE_MOVEIN) { ary1_ = [.. list], value1_ = buildX, value2_ = buildY };

    /// <summary>Players who could become friends.</summary>
    public static SubForm MakeTrialFriend() => new(TYPE_TRIAL_FRIEND);
}
