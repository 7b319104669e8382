namespace Town;

public partial class GameNetwork
{
    /// <summary>The map of the current event, or none before its data arrive.</summary>
    public static evMapData_t? evMapData { get; internal set; }

    public partial class evMapData_t
    {
        /// <summary>The chosen difficulty.</summary>
        public int? difficult;

        /// <summary>The points of the whole map.</summary>
        public int? point;

        /// <summary>How many players it has room for.</summary>
        public int? maximum;
    }

    /// <summary>The player's part in the current event, or none before it is known.</summary>
    public static eventData_t? eventData { get; internal set; }

    public partial class eventData_t
    {
        /// <summary>0 while the player takes part in none.</summary>
        public int? eventId;

        public int? point;
    }

    /// <summary>What the server has planned; the event id is 0 while that is unknown.</summary>
    public static eventSchedule_t eventSchedleData { get; internal set; } = new();

    public partial class eventSchedule_t
    {
        public int eventId;

        /// <summary>The row of the event's map.</summary>
        public int? dataId;
    }

    /// <summary>A resident of another player, as read back from the server.</summary>
    public struct activeChara_t
    {
        public string? friendId, userId, name;
        public int area, charaId, rank, job;
        public int energyMax, iQ, lean, charm, talent, moveSpeed, moveArea;
        public int pocketMoney, animalId;
        public List<int>? vehicleList;
    }
}
