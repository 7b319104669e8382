namespace Town;

/// <summary>What the game hands to the maker's chat app: the player's best year. The app is for players in Japan.</summary>
public sealed class MyDuva : DuvaManager
{
    public const bool GLOBAL = false;
    public const int CHAT_NUMBER_GENERAL = 0;
    public const int RANKING_NUMBER_PLAY_POINT = 0;

    MyDuva() { }

    public static new MyDuva GetInstance() => (MyDuva)(instance_ ??= new MyDuva());

    public override bool IsGlobal() => GLOBAL;
    public override long[][] GetScoreList() => [[RANKING_NUMBER_PLAY_POINT, AppData.GetInstance().GetHighScore()]];
}
