namespace Town;

/// <summary>Shows what a visit brings, over the map. The gain lands with its effect.</summary>
public partial class QueueSystem
{
    public const int EFFECT_USE_MONEY = 0;
    public const int EFFECT_SAVE_MONEY = 1;
    public const int EFFECT_STATUDY_POINT = 2;
    public const int EFFECT_STATUS_POINT = 3;
    public const int EFFECT_BIG_USE_MONEY = 4;
    public const int EFFECT_BIG_SAVE_MONEY = 5;
    public const int EFFECT_JOB_POINT = 6;
    public const int EFFECT_PART_TIME = 7;
    public const int EFFECT_FAVORABILITY = 8;
    public const int EFFECT_NET_POINT = 9;
    public const int EFFECT_BIG_NET_POINT = 10;
    public const int EFFECT_EVOLUTION = 11;
    public const int EFFECT_STAR = 12;
    public const int EFFECT_TICKET = 13;
    public const int EFFECT_WORKING = 14;
    public const int EFFECT_TICKET_GAUGE = 15;
    public const int EFFECT_STUDENT_DISCOUNT = 16;
    public const int EFFECT_STUDYING = 17;
    public const int EFFECT_EXPLOSIVE_BUY = 18;

    /// <param name="couple">Each of the two pays or earns.</param>
    public static void CreateTownEffect(int xi, int yi, int type, int val, int val2, int paramType, int wait, Entity? humanEnt, Entity? buildingEnt, bool couple) =>
        throw new NotImplementedException();
}
