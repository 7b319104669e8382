namespace Town;

// What the server has told about the shared town. A record is never changed but replaced: a window may be reading it.
public partial class GameNetwork
{
    /// <summary>What the server has planned; the event id is 0 while that is unknown.</summary>
    public static eventSchedule_t eventSchedleData
    {
        get;
        internal set
        {
            field = value;
            NetTownSystem.nowEvent = SpritePart.At(Data.eventMapData, value.dataId ?? -1);
        }
    } = new();

    /// <summary>The player's part in the current event, or none before it is known.</summary>
    public static eventData_t? eventData { get; internal set; }

    /// <summary>The map of the current event, or none before its data arrive.</summary>
    public static evMapData_t? evMapData { get; internal set; }

    /// <summary>A call for help that has reached the player.</summary>
    public static recruit_t? recruitData { get; internal set; }

    /// <summary>Dates are Unix seconds.</summary>
    public sealed record eventSchedule_t
    {
        public int eventId { get; init; }

        /// <summary>The row of the event's map.</summary>
        public int? dataId { get; init; }

        public long startDate { get; init; }
        public long endDate { get; init; }
    }

    public sealed record eventData_t
    {
        /// <summary>0 while the player takes part in none.</summary>
        public int eventId { get; init; }

        public int mapId { get; init; }
        public int personArea { get; init; }
        public int point { get; init; }
        public int useTicket { get; init; }
        public int supplyTicket { get; init; }
    }

    public sealed record evMapData_t
    {
        public int mapId { get; init; }
        public int ownerId { get; init; }
        public string? ownerName { get; init; }

        // The owner as lists of maps show him.
        public int ownerCharaId { get; init; }
        public int ownerCharaRank { get; init; }
        public int ownerGoldPass { get; init; }
        public int ownerDegree { get; init; }

        /// <summary>The friend through whom the map is offered.</summary>
        public int joinFriendid { get; init; }

        /// <summary>How many players are in, the owner among them.</summary>
        public int helper { get; init; }

        /// <summary>How many players it has room for.</summary>
        public int maximum { get; init; }

        public int commentid { get; init; }
        public int recruitid { get; init; }
        public int recruitAmount { get; init; }

        /// <summary>The points of the whole map.</summary>
        public int point { get; init; }

        /// <summary>The chosen difficulty.</summary>
        public int difficult { get; init; } = 1;

        public int helpTarget { get; init; }

        /// <summary>The other players; never the player.</summary>
        public IReadOnlyList<evUser_t> member { get; init; } = [];

        /// <summary>Areas of players whom the server no longer knows.</summary>
        public IReadOnlyList<int> deletedFriendsAreas { get; init; } = [];
    }

    public sealed record evUser_t(int friendId, int personArea, int point, long upload)
    {
        /// <summary>Name and looks; none before they were asked for.</summary>
        public Friend? user { get; init; }
    }

    public sealed record recruit_t(int friendId, string friendName, int learderId, int mapId, int maxnum);

    /// <summary>A resident of another player, as read back from the server.</summary>
    public struct activeChara_t
    {
        public string? friendId, userId, name;
        public int area, charaId, rank, job;
        public int energyMax, iQ, lean, charm, talent, moveSpeed, moveArea;
        public int pocketMoney, animalId;
        public List<int>? vehicleList;
    }

    /// <summary>Makes a map the current one: chosen from a list, or with new settings.</summary>
    public void SetMapStructData(evMapData_t data) => evMapData = (evMapData ?? new()) with
    {
        mapId = data.mapId,
        ownerId = data.ownerId,
        ownerName = data.ownerName,
        helper = data.helper,
        maximum = data.maximum,
        point = data.point,
        difficult = data.difficult,
        helpTarget = data.helpTarget,
        commentid = data.commentid,
        recruitid = data.recruitid,
        recruitAmount = data.recruitAmount,
        member = data.member,
        deletedFriendsAreas = data.deletedFriendsAreas,
    };

    public void SetEventStructData(eventData_t data) => eventData = data with { supplyTicket = eventData?.supplyTicket ?? 0 };
}
