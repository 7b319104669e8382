namespace Town;

/// <summary>Sprites and images of the common folders that the drawing kit uses.</summary>
public sealed partial class AppData
{
    public const int RESCOM_SEB_FINGER_L = 3;
    public const int RESCOM_SEB_FINGER_R = 4;
    public const int RESCOM_SEB_WIDNOW_BASE = 16;
    public const int RESCOM_SEB_TALK_WINDOW_BASE = 19;
    public const int RESCOM_SEB_DIALOG_BASE = 20;
    public const int RESCOM_SEB_NUM_BLUE = 26;
    public const int RESCOM_SEB_FUKIDASHI_BACK_01 = 28;
    public const int RESCOM_SEB_NUMBER_CIRCLE = 29;
    public const int RESCOM_SEB_CANCEL_BUTTON = 33;
    public const int RESCOM_SEB_ROLLMONEY_MINI = 34;
    public const int RESCOM_SEB_LOCK = 62;
    public const int RESCOM_SEB_NUM_S_02 = 77;
    public const int RESCOM_SEB_NUM_S_01 = 99;
    public const int RESCOM_SEB_MAX_MINI = 146;
    public const int RESCOM_SEB_FULL_WINDOW_BASE = 149;
    public const int RESCOM_SEB_ROOFS = 243;
    public const int RESCOM_SEB_WALLET = 162;
    public const int RESCOM_SEB_INVEST_ICON = 169;
    public const int RESCOM_SEB_REAL_MONEY = 175;
    public const int RESCOM_SEB_NET_POINT_ICON = 197;
    public const int RESCOM_SEB_NET_TICKET_ICON = 199;
    public const int RESCOM_SEB_WIDNOW_BASE2 = 220;
    public const int RESCOM_SEB_VELTA_PT_ICON = 228;
    public const int RESCOM_SEB_DEGREE_ICON = 233;
    public const int RESCOM_SEB_CONTEST_MASTER = 234;
    public const int RESCOM_SEB_CONTEST_ICON = 235;
    public const int RESCOM_IMG_ITEMICON = 172;

    public const int RESGAME_SEB_CLOUD_SHADOW = 83;
    public const int RESGAME_SEB_HOUSE_LIFE_FUKI = 138;
    public const int RESGAME_SEB_REMIND_FUKI = 202;
    public const int RESGAME_SEB_GOLD_PASS = 210;
}
