namespace Town;

public partial class SubForm
{
    public const int TYPE_NEWS_EVENT = 51;
    public const int NEWS_EVENT_TYPE_EXPERT = 4;

    public CharaData? chara1_;
    public CharaData? chara2_;
    public int exVale1_;
    public int exVale2_;
    public Entity? human2_;

    /// <summary>The news of the town about one or two persons.</summary>
    public static SubForm MakeNewsEvent(CharaData? chara1, CharaData? chara2, int newsType, int exVale1, int exVale2, Entity? hum1, Entity? hum2) =>
        new(TYPE_NEWS_EVENT) { chara1_ = chara1, chara2_ = chara2, value1_ = newsType, exVale1_ = exVale1, exVale2_ = exVale2, human_ = hum1, human2_ = hum2 };

    /// <summary>The name of a grade of land; the fifth is the lowest.</summary>
    public static string GetPrimeName(int rank) => rank is >= 1 and <= 5 ? AppData.LT($"{6 - rank}等地") : "";
}
