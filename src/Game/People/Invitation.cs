namespace Town;

/// <summary>Somebody is invited to live in the town, and brings some money along.</summary>
public static class Invitation
{
    static AppData Game => AppData.GetInstance();

    public static bool CanPay(CharaData chara) => Game.CheckStudyPoints(chara.moveInCost);

    /// <summary>The person moves onto a plot and is introduced. Who can't come costs nothing.</summary>
    /// <param name="diamonds">They replace all study points; 0 to pay with these.</param>
    public static void Accept(CharaData chara, Entity plot, int diamonds)
    {
        if (BuildingSystem.MoveIn(chara.id, plot) is not { } newcomer)
            return;
        if (diamonds > 0)
            Game.SubCoin(diamonds, MyCoin.LOGTYPE_GAME, []);
        else
            Game.SubStudyPoints(chara.moveInCost);
        Game.SetAutoSave();
        BuildingSystem.Introduce(newcomer);
    }

    /// <summary>Opens the present that a newcomer has brought.</summary>
    /// <returns>The money in it.</returns>
    public static int OpenPresent(CharaData chara)
    {
        chara.InvitePresentDone();
        Game.AddMoney(chara.joinReward, true);
        return chara.joinReward;
    }
}
