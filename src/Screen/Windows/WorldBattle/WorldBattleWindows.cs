namespace Town;

/// <summary>How the windows of the world battle are opened.</summary>
public static class WorldBattleWindows
{
    extension(SubForm)
    {
        public static SubForm MakeTownBattlePvP() => new(SubForm.TYPE_TOWN_BATTLE_PVP);
        public static SubForm MakeTownBattlePvPList() => new(SubForm.TYPE_TOWN_BATTLE_PVP_LIST);
        public static SubForm MakeTownBattlePvPHistory() => new(SubForm.TYPE_TOWN_BATTLE_PVP_HISTORY);
        public static SubForm MakeTownBattlePvPReward() => new(SubForm.TYPE_TOWN_BATTLE_PVP_REWARD);
        public static SubForm MakeTownBattleRankingList() => new(SubForm.TYPE_TOWN_BATTLE_PVP_RANKING);

        /// <summary>Shows a result that the town has booked already.</summary>
        /// <param name="rate">What the opponent's strength multiplied the points by, in hundredths.</param>
        /// <param name="restTime">In seconds.</param>
        /// <param name="restHpPer">The percentages of all buildings, added up.</param>
        public static SubForm MakeTownBattlePvPResult(bool victory, int rate, int restTime, int restHpPer) =>
            new(SubForm.TYPE_TOWN_BATTLE_PVP_RESULT) { Kind = new BattleResultWindow { IsWon = victory, Rate = rate, RestTime = restTime, RestHpPercent = restHpPer } };

        /// <summary>Shows what attacks on the town have brought. The town has the points already.</summary>
        public static SubForm MakeTownBattleLogPoint(int point, int win, int lose) =>
            new(SubForm.TYPE_TOWN_BATTLE_PVP_LOG_POINT) { Kind = new DefencePointsWindow { Points = point, Won = win, Lost = lose } };
    }
}
