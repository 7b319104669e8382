namespace Town;

/// <summary>The numbers of a person's state, flags and commands. Saves hold them.</summary>
public partial class HumanSystem
{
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

    public const int STATE_HOME = 2;

    public const int FLAG_TOURISM = 1 << 18;
    public const int FLAG_NET_TOURISM_APPER = 1 << 22;
    public const int FLAG_NO_APEEAR_BUILDING = 1 << 25;

    public const int RETURN_REASON_TIME_OUT = 0;
    public const int RETURN_REASON_HP = 1;
    public const int RETURN_REASON_MONEY = 2;
    public const int RETURN_REASON_FACILITY = 3;
    public const int RETURN_REASON_GO_HOME = 4;
    public const int RETURN_REASON_UNKNOWN = 5;

    public const int MOTION_TYPE_ENJOY = 0;
    public const int MOTION_TYPE_SAD = 1;
    public const int MOTION_TYPE_ATTACK = 2;
}
