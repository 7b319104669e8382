namespace Town;

/// <summary>How the windows about titles and battles of event towns are opened.</summary>
public static class EventTownWindows
{
    extension(SubForm)
    {
        public static SubForm MakeEventDegree() => new(SubForm.TYPE_EVENT_DEGREE);

        /// <summary>Shows points that the player has already.</summary>
        public static SubForm MakeEventDegreePointUp(TitlePoints points) => new(SubForm.TYPE_EVENT_DEGREE_POINT_UP) { Kind = new TitlePointsWindow { Points = points } };

        /// <summary>The battle against the boss of the event town.</summary>
        public static SubForm MakeNetTownBattle(Entity? obstacle) => new(SubForm.TYPE_NET_TOWN_BATTLE) { entity_ = obstacle };

        /// <summary>Counts from one number of points to another.</summary>
        public static SubForm MakeNetBattlePoint(int before, int after) => new(SubForm.TYPE_NET_TOWN_BATTLE_POINT) { Kind = new BattlePointsWindow { Before = before, After = after } };
    }
}
