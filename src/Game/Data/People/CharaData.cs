namespace Town;

/// <summary>A person of the town: the row of the table and, for a resident, everything that lasts.</summary>
public partial class CharaData : BaseData
{
    public const int CHARA_ID_ASSIST = 0;
    public const int CHARA_ID_HERO_M = 1;
    public const int CHARA_ID_HERO_F = 2;

    public const int GENDER_MALE = 0;
    public const int GENDER_FEMALE = 1;

    public const int AGE_CHILDREN = 0;
    public const int AGE_ADULT = 1;
    public const int AGE_ELDERLY = 2;

    public const int MOVIN_COND_KEY_RANK = 0;
    public const int MOVIN_COND_KEY_GOOD_LIVE = 1;
    public const int MOVIN_COND_KEY_LAND_PRICE = 2;

    public const int PARAM_KEY_STAMINA = 0;
    public const int PARAM_KEY_IQ = 1;
    public const int PARAM_KEY_LEAN = 2;
    public const int PARAM_KEY_CHARM = 3;
    public const int PARAM_KEY_TALENT = 4;
    public const int PARAM_KEY_MOVE_SPD = 5;
    public const int PARAM_KEY_MOVE_AREA = 6;
    public const int PARAM_KEY_SAVING_MONEY = 7;
    public const int PARAM_KEY_VEHICLE_KEEP = 8;

    public const int FLAG_FIRST_OPEN = 1;
    public const int FLAG_TOURISM = 2;
    public const int FLAG_EVOLUTION_NOT = 4;
    public const int FLAG_FIRST_LIVE = 8;
    public const int FLAG_HERO_ENABLE = 16;

    public const int NEED_EVOLUTION_POINT = 100;
    public const int NEED_CONTEST_MASTER = 5;
    public const int HAVE_VEHICLE_MAX = 8;
    public const int TOURIST_OK = 0;
    public const int TOURIST_NG = 1;

    public int charaRank_;

    /// <summary>The character this one has grown into, or -1.</summary>
    public int evolution_;
    public int evoPoint_;
    public int charaAge_;
    public int touristState_;
    public string? familyName_;
    public string? firstName_;
    public bool dreamFinishJob_;
    public bool[]? dreamFinishPlace_;

    /// <summary>How much this one likes others.</summary>
    public Dictionary<string, int> dearPoint_ = [];

    /// <summary>The present of the first visit at home still waits.</summary>
    public bool invitePresent_;
    public List<int>? getTreasureList_;
    public List<int>? charaHaveVehicle_;
    public int EnergyMax_;
    public int IQ_;
    public int Lean_;
    public int Charm_;
    public int Talent_;
    public int MoveSpeed_;
    public int ActArea_;
    public int VehicleKeep_;
    public List<int> contestClear_ = [];

    /// <summary>The costume last chosen for an event town: event id and image.</summary>
    public int[]? eventClothes_;

    public string baseFamilyName { get; set; } = "";
    public string baseFirstName { get; set; } = "";
    public int category { get; set; }
    public int gender { get; set; }
    public int baseAge { get; set; }
    public string res { get; set; } = "";
    public int baseImg { get; set; }
    public int baseRank { get; set; }
    public int[] param { get; set; } = [];
    public int[] moveInCond { get; set; } = [];
    public int[] moveInCost { get; set; } = [];
    public int joinReward { get; set; }
    public int evolutionId { get; set; }
    public int tourismCondRank { get; set; }
    public int tourismCondBuilding { get; set; }
    public int tourismCondPrice { get; set; }
    public int dreamJob { get; set; }
    public int[] dreamPlace { get; set; } = [];
    public int firstJob { get; set; }
    public string text { get; set; } = "";
    public string moveInComment { get; set; } = "";

    public int rank => charaRank_;
    public int img => GetImage(false);
    public int age => GetAge(false);
    public bool IsHero => id_ is CHARA_ID_HERO_M or CHARA_ID_HERO_F;
    public bool IsGetInvitePresent => invitePresent_;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        baseFamilyName = row.GetString();
        baseFirstName = row.GetString();
        category = row.GetInt();
        gender = row.GetInt();
        baseAge = row.GetInt();
        res = row.GetString();
        baseImg = row.GetInt();
        baseRank = row.GetInt();
        param = row.GetIntArray() ?? [];
        moveInCond = row.GetIntArray() ?? [];
        moveInCost = row.GetIntArray() ?? [];
        joinReward = row.GetInt();
        evolutionId = row.GetInt();
        tourismCondRank = row.GetInt();
        tourismCondBuilding = row.GetInt();
        tourismCondPrice = row.GetInt();
        dreamJob = row.GetInt();
        dreamPlace = row.GetIntArray() ?? [];
        firstJob = row.GetInt();
        flag_ = row.GetInt();
        text = row.GetString();
        moveInComment = row.GetString();
    }

    public override void NewGame()
    {
        charaRank_ = baseRank;
        evolution_ = -1;
        evoPoint_ = 0;
        familyName_ = baseFamilyName;
        firstName_ = baseFirstName;
        state_ = flag_ & FLAG_FIRST_OPEN;
        touristState_ = Check(FLAG_FIRST_OPEN) && Check(FLAG_TOURISM) ? TOURIST_OK : TOURIST_NG;
        dreamFinishJob_ = false;
        dreamFinishPlace_ = new bool[3];
        dearPoint_ = [];
        getTreasureList_ = [];
        charaHaveVehicle_ = [];
        contestClear_ = [];
        invitePresent_ = true;

        EnergyMax_ = param[PARAM_KEY_STAMINA];
        IQ_ = param[PARAM_KEY_IQ];
        Lean_ = param[PARAM_KEY_LEAN];
        Charm_ = param[PARAM_KEY_CHARM];
        Talent_ = param[PARAM_KEY_TALENT];
        MoveSpeed_ = param[PARAM_KEY_MOVE_SPD];
        ActArea_ = param[PARAM_KEY_MOVE_AREA];
        VehicleKeep_ = param[PARAM_KEY_VEHICLE_KEEP];
    }
}
