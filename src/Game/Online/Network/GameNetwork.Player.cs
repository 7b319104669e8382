namespace Town;

// The player's row in the server's table: what other players see.
public partial class GameNetwork
{
    public const string GAME_COL_NAME_FRIEND_ID = "friendid";
    public const string GAME_COL_NAME_TOWN_NAME = "s0";
    public const string GAME_COL_NAME_TOWN_RANK = "v0";
    public const string GAME_COL_NAME_LEADER_ID = "v1";
    public const string GAME_COL_NAME_GOLD_PASS = "v2";
    public const string GAME_COL_NAME_DEGREE = "v3";
    public const string GAME_COL_NAME_LAND_PRICE_VAL = "v4";
    public const string GAME_COL_NAME_LAND_PRICE_ID = "v5";
    public const string GAME_COL_NAME_FRIEND_LAND_PRICE = "v6";
    public const string GAME_COL_NAME_MAX_CHARA_RANK = "v9";
    public const string GAME_COL_NAME_NET_CHARAS = "d1";
    public const string GAME_COL_NAME_CONTEST_CHARA = "d2";
    public const string GAME_COL_NAME_ALIVE = "is_alive";
    public const string GAME_COL_NAME_REG_FRIEND = "reg_friend";

    const string ColumnContest = GAME_COL_NAME_CONTEST_CHARA;
    const string ColumnUserName = "t_user.name";

    /// <summary>Tells the server about the player's town.</summary>
    /// <param name="contestChara">The resident who stands for the town in contests; null leaves the last one.</param>
    public void UserGameData(Entity? contestChara) => Try(0, () =>
    {
        // The town belongs to the UI thread.
        var row = (GameDataRecord)IApplication.GetCurrentApp()!.RunOnUiThread(() => DescribeTown(contestChara), true)!;
        VeltaBase.ConnectGameData(row);
        return 1;
    });

    public void LandPriceGameData(int landPrice, int chipId, int friendScore) => Try(0, () =>
    {
        var row = new GameDataRecord(0, true);
        row.Add(GAME_COL_NAME_LAND_PRICE_VAL, landPrice);
        row.Add(GAME_COL_NAME_LAND_PRICE_ID, chipId);
        row.Add(GAME_COL_NAME_FRIEND_LAND_PRICE, friendScore);
        VeltaBase.ConnectGameData(row);
        return 1;
    });

    static GameDataRecord DescribeTown(Entity? contestChara)
    {
        int bestRank = 1;
        foreach (var person in HumanSystem.EnumerateHumans())
            if (person.hasHuman && person.human.GetChara() is { } chara)
                bestRank = Math.Max(bestRank, chara.charaRank_);
        var row = new GameDataRecord(0, true);
        row.Add(GAME_COL_NAME_TOWN_NAME, apdat_.GetSaveS(AppData.SAVES_NAME));
        row.Add(GAME_COL_NAME_TOWN_RANK, apdat_.GetSaveI(AppData.SAVEI_TOWN_RANK));
        row.Add(GAME_COL_NAME_LEADER_ID, apdat_.GetHeroImageCharaId());
        row.Add(GAME_COL_NAME_GOLD_PASS, apdat_.IsEnabledGoldPass() ? 1 : 0);
        row.Add(GAME_COL_NAME_DEGREE, apdat_.GetDegreeRank());
        row.Add(GAME_COL_NAME_MAX_CHARA_RANK, bestRank);
        row.Add(GAME_COL_NAME_REG_FRIEND, 1);
        row.Add(GAME_COL_NAME_ALIVE, 1);
        if (contestChara != null && Friend.SerializeEntityCharacter(contestChara) is { Length: > 0 } record)
            row.Add(GAME_COL_NAME_CONTEST_CHARA, record);
        return row;
    }
}
