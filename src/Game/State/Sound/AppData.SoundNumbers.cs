namespace Town;

/// <summary>Numbers of the sounds in the sound archive.</summary>
public sealed partial class AppData
{
    public const int RESSOUND_SND_BGM_TITLE = 1;
    public const int RESSOUND_SND_BGM_MAIN_A = 2;
    public const int RESSOUND_SND_BGM_MAIN_B = 3;
    public const int RESSOUND_SND_BGM_MAIN_C = 4;
    public const int RESSOUND_SND_JINGLE_FANFARE = 5;
    public const int RESSOUND_SND_JINGLE_FANFARE2 = 6;
    public const int RESSOUND_SND_JINGLE_HAPPY = 7;
    public const int RESSOUND_SND_JINGLE_SAD = 8;
    public const int RESSOUND_SND_SE_LVUP = 9;
    public const int RESSOUND_SND_SE_CLICK_HIGH = 15;
    public const int RESSOUND_SND_SE_CLICK_LOW = 16;
    public const int RESSOUND_SND_SE_KIRAN1 = 17;
    public const int RESSOUND_SND_SE01 = 17;
    public const int RESSOUND_SND_SE_KIRAN2 = 18;
    public const int RESSOUND_SND_SE_MISS = 19;
    public const int RESSOUND_SND_SE_SECCHI = 20;
    public const int RESSOUND_SND_SE_TEKKYO = 21;
    public const int RESSOUND_SND_BGM_CONCOUR = 22;
    public const int RESSOUND_SND_BGM_BATTLE_BGM = 23;
    public const int RESSOUND_SND_BGM_SPECIAL_EVENT = 24;
    public const int RESSOUND_SND_SE_ATTACK01 = 25;
    public const int RESSOUND_SND_SE_ATTACK02 = 26;
    public const int RESSOUND_SND_SE_ATTACK03 = 27;
    public const int RESSOUND_SND_SE_BATTLE_INTRO = 28;
    public const int RESSOUND_SND_SE_BIRD = 29;
    public const int RESSOUND_SND_SE_CONSTRUCTION = 30;
    public const int RESSOUND_SND_SE_DRUM_ROLL = 31;
    public const int RESSOUND_SND_SE_FALL = 32;
    public const int RESSOUND_SND_SE_GAME_OVER = 33;
    public const int RESSOUND_SND_SE_LVUP2 = 34;
    public const int RESSOUND_SND_SE_MARIAGE = 35;
    public const int RESSOUND_SND_SE_PINGPONG = 36;
    public const int RESSOUND_SND_SE_SHOUT = 37;
    public const int RESSOUND_SND_SE_WAVE = 38;
    public const int RESSOUND_SND_SE_KIRAN3 = 39;
    public const int RESSOUND_SND_SE_ALERT = 40;
    public const int RESSOUND_SND_SE_LVUP3 = 41;
    public const int RESSOUND_END = 42;

    /// <summary>The music.</summary>
    public static readonly int[] BGM = [2, 3, 4, 1, 22, 23, 24];

    /// <summary>The effects, jingles included.</summary>
    public static readonly int[] SE =
    [
        5, 6, 7, 8, 9,
        15, 16, 17, 18, 19, 20, 21,
        25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 40, 41,
    ];
}
