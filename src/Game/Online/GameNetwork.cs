namespace Town;

public partial class GameNetwork
{
    /// <summary>The map of the current event, or none before its data arrive.</summary>
    public static evMapData_t? evMapData { get; internal set; }

    public partial class evMapData_t
    {
        /// <summary>The chosen difficulty.</summary>
        public int? difficult;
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
