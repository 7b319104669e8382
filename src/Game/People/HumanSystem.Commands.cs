/*
 * Holds the numbers that the other parts of HumanSystem put into a person's state, flag and
 * scripts. A command is an int array that begins with its SCR number, a state is one number out of
 * a list, and flags are single bits that can be set together. Since saves hold these values, a new
 * entry needs an unused number and the present ones must keep theirs. Enemies have their own set
 * in EventEnemySystem, and the two must not be mixed: 8 is FLAG_STAND_CHATTING there but
 * FLAG_INVISIBLE here.
 */
namespace Town;

/// <summary>The numbers of a person's state, flags and commands. Saves hold them.</summary>
public partial class HumanSystem
{
    /// <summary>
    /// As the first command this still leaves a walker free to chat; CanChat turns down a person
    /// with any other one in front.
    /// </summary>
    public const int SCR_MOVE = 0;
    public const int SCR_MOVE_ROUTE = 2;
    public const int SCR_ROTATE = 4;
    public const int SCR_STATE = 5;
    public const int SCR_REMOVE = 6;
    public const int SCR_WAIT = 7;
    public const int SCR_ACTION = 8;
    public const int SCR_FUKIDASHI = 9;
    public const int SCR_QUEUE = 10;
    public const int SCR_FLAG_ON = 11;
    public const int SCR_FLAG_OFF = 12;
    public const int SCR_RETURN = 13;
    public const int SCR_VISIT_ACITON = 14;
    public const int SCR_RETURN_QUEUE = 15;
    public const int SCR_ON_VEHICLE = 16;
    public const int SCR_OFF_VEHICLE = 17;
    public const int SCR_CLEAR = 18;
    public const int SCR_QUEUE_RM = 19;
    public const int SCR_DIR = 20;
    public const int SCR_MOTION = 21;
    public const int SCR_RETURN_ONE = 22;
    public const int SCR_STAND_CHATTING = 23;
    public const int SCR_ANIMATION = 24;
    public const int SCR_MEET = 25;
    public const int SCR_RENDEZVOUS = 26;
    public const int SCR_LEAVE = 27;

    public const int STATE_NORMAL = 0;
    public const int STATE_VISIT = 1;
    public const int STATE_HOME = 2;
    public const int STATE_NO_WAY = 5;
    public const int STATE_ON_OFF_VEHICLE = 6;
    /// <summary>
    /// CtrlSebDrawData hands a person in this state to Ride, and Strike then takes the force from
    /// the vehicle instead of from energy.
    /// </summary>
    public const int STATE_VEHICLE = 7;
    public const int STATE_SLLEP = 8;
    public const int STATE_FOLLOW = 9;
    /// <summary>
    /// Set by Leave for a beaten person, just before its last commands are queued.
    /// </summary>
    public const int STATE_DAMAGE = 10;

    /// <summary>
    /// Indexed by state. The empty entries hold places 3 and 4, so that 5 finds its own text.
    /// </summary>
    public static readonly string[] STATE_NAMES = ["通常", "施設利用", "家で休息", "", "", "道が無い", "乗り降り", "乗り物", "全行動停止", "夫婦で付添"];

    /// <summary>
    /// Each flag needs a bit of its own, because callers join them with | and Leave masks them with
    /// &amp;.
    /// </summary>
    public const int FLAG_STAIR = 1 << 0;
    public const int FLAG_EXIT = 1 << 1;
    public const int FLAG_RIDE_TO_TRAIN = 1 << 2;
    public const int FLAG_INVISIBLE = 1 << 3;
    public const int FLAG_ENTER = 1 << 4;
    public const int FLAG_TRAIN_RETURN = 1 << 5;
    public const int FLAG_EXIT_WICKET = 1 << 6;
    public const int FLAG_SATISFIED = 1 << 7;
    public const int FLAG_EXTRA = 1 << 8;
    public const int FLAG_SEASON_EVENT = 1 << 9;
    public const int FLAG_TIME_OUT = 1 << 10;
    public const int FLAG_SLOW = 1 << 11;
    public const int FLAG_STAIR_UP = 1 << 12;
    public const int FLAG_STAIR_DOWN = 1 << 13;
    public const int FLAG_ESCALATOR = 1 << 14;
    public const int FLAG_DRAW_CUT = 1 << 15;
    public const int FLAG_NOT_EXE_SCRIPT = 1 << 16;
    public const int FLAG_FACE_ONLY = 1 << 17;
    public const int FLAG_TOURISM = 1 << 18;
    /// <summary>
    /// Not enough by itself to show a treasure: Carry also wants a haveTreasureId other than -1.
    /// </summary>
    public const int FLAG_CARRY = 1 << 19;
    public const int FLAG_ENJOY = 1 << 20;
    public const int FLAG_STAND_CHATTING = 1 << 21;
    public const int FLAG_NET_TOURISM_APPER = 1 << 22;
    public const int FLAG_SURPRISED = 1 << 23;
    public const int FLAG_ANIME_MOTION = 1 << 24;
    public const int FLAG_NO_APEEAR_BUILDING = 1 << 25;

    /// <summary>
    /// Added once for each new area of a neighbour; four such steps make AURA_MAX.
    /// </summary>
    public const int AURA_STEP_VALUE = 100;
    public const int AURA_MAX = 400;

    public const int DEAR_KEY_HOUSE_X = 0;
    public const int DEAR_KEY_HOUSE_Y = 1;
    public const int DEAR_KEY_DATA_ID = 2;

    public const int RETURN_REASON_TIME_OUT = 0;
    public const int RETURN_REASON_HP = 1;
    public const int RETURN_REASON_MONEY = 2;
    public const int RETURN_REASON_FACILITY = 3;
    public const int RETURN_REASON_GO_HOME = 4;
    public const int RETURN_REASON_UNKNOWN = 5;

    /// <summary>
    /// These are choices, not bits. Strike queues the first for a winner and Leave the second for a
    /// loser.
    /// </summary>
    public const int MOTION_TYPE_ENJOY = 0;
    public const int MOTION_TYPE_SAD = 1;
    public const int MOTION_TYPE_ATTACK = 2;
}
