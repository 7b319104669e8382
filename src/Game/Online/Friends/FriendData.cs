namespace Town;

/// <summary>What the game knows about the player's friends. It keeps itself in the service's record of the system save.</summary>
public abstract partial class FriendData
{
    public const int FRISAVEI_FLAG = 0;
    public const int FRISAVEI_MINUTE_MY = 1;
    public const int FRISAVEI_MINUTE_PREVIOUS = 2;
    public const int FRISAVEI_MINUTE_DIFF = 3;
    public const int FRISAVEI_MINUTE_TOTAL = 4;
    public const int FRISAVEI_SAVE_VERSION = 5;
    public const int FRISAVES_FRIEND_NAME = 0;
    public const int FRISAVEB_FRIEND_HISTORY = 0;
    public const int FRISAVEB_NEW_FRIEND = 1;
    public const int FRISAVE_FLAG_ABOUT_FRIEND = 1;

    protected static FriendData? instance_;

    public int FRIEND_MAX = 5;
    public int PLAY_BONUS_INTERVAL_MINUTE = 40;
    public int PLAY_BONUS_MAX = 20;
    public int PLAY_NEW_FRIEND_BONUS = 7;

    public Property friSave_ = NewSave();

    /// <summary>The lists are replaced as a whole, never changed, so that a window may draw them meanwhile.</summary>
    public volatile List<Friend> friendList_ = [];

    public volatile List<Friend> applyList_ = [];
    public List<Friend> newFriendList_ = [];
    public List<FriendPlayTimeData> friendHistory_ = [];
    public bool friendDataUpdated_;
    public bool alreadyCheckPlayTimeBonus_;
    public bool alreadyCheckNewFriendBonus_;
    public int previousUpdateMinute_ = -1;

    public static FriendData? GetInstance() => instance_;

    public abstract void PlayBonus(int count);

    public void Init() { }

    public void Load(byte[] data)
    {
        friSave_ = NewSave();
        friSave_.Load(data);
        UnpackFriendBinalyData();
        friSave_.ints![FRISAVEI_MINUTE_PREVIOUS] = friSave_.ints[FRISAVEI_MINUTE_TOTAL];
    }

    public byte[] Write()
    {
        PackFriendBinalyData();
        return friSave_.ToByteArray();
    }

    public void NewGame(bool take) => InitializeData();
    public void LoadGame(byte[]? data) => InitializeData();
    public byte[] WriteGame() => [];

    public void InitializeData()
    {
        alreadyCheckPlayTimeBonus_ = false;
        alreadyCheckNewFriendBonus_ = false;
    }

    public bool CheckRegistFriend() => !string.IsNullOrEmpty(GetFriendName());
    public string? GetFriendName() => friSave_.strs![FRISAVES_FRIEND_NAME];
    public void SetFriendName(string? name) => friSave_.strs![FRISAVES_FRIEND_NAME] = name;
    public string GetFriendID() => VeltaBase.GetInstance().GetFriendId();
    public bool IsFriend(string friendId) => friendList_.Exists(friend => friend.friendId_ == friendId);
    public bool IsApplyUpdated() => applyList_.Count > 0 && friendList_.Count < FRIEND_MAX;
    public bool IsFriendDataUpdated() => friendDataUpdated_;

    /// <summary>Something on the friend screen waits for the player.</summary>
    public bool HasNews => friendDataUpdated_ || IsApplyUpdated();

    public int GetPlayBonus() => PLAY_BONUS_MAX == 0 || PLAY_BONUS_INTERVAL_MINUTE == 0
        ? 0
        : Math.Min(friSave_.ints![FRISAVEI_MINUTE_DIFF] / PLAY_BONUS_INTERVAL_MINUTE, PLAY_BONUS_MAX);

    /// <summary>A name that can travel to the server and stand in lists separated by commas.</summary>
    public static bool IsEffectiveRegistName([NotNullWhen(true)] string? name) => IsEffectiveRegistName(name, -1);

    public static bool IsEffectiveRegistName([NotNullWhen(true)] string? name, int max) =>
        !string.IsNullOrWhiteSpace(name) && (max == -1 || name.Length <= max) && name.IndexOfAny([',', '%', '"']) < 0;

    static Property NewSave() => new([], new int[6], [], [""], [[], []]);

    void PackFriendBinalyData()
    {
        friSave_.bins![FRISAVEB_FRIEND_HISTORY] = Pack(friendHistory_);
        friSave_.bins[FRISAVEB_NEW_FRIEND] = Pack(newFriendList_);
    }

    void UnpackFriendBinalyData()
    {
        if (friSave_.bins![FRISAVEB_FRIEND_HISTORY] is not { Length: > 0 } history)
            return;
        friendHistory_ = Unpack<FriendPlayTimeData>(history);
        newFriendList_ = Unpack<Friend>(friSave_.bins[FRISAVEB_NEW_FRIEND]);
    }

    static byte[] Pack<T>(List<T> list) where T : ISerializable
    {
        using var os = new ByteArrayOutputStream();
        StreamUtil.WriteInt(os, list.Count);
        foreach (T entry in list)
            entry.Serialize(os);
        return os.ToByteArray();
    }

    static List<T> Unpack<T>(byte[]? data) where T : ISerializable, new()
    {
        if (data is not { Length: > 0 })
            return [];
        using var stream = new ByteArrayInputStream(data);
        return [.. SaveCount.ReadArray(stream, StreamUtil.ReadInt(stream), 1, static s =>
        {
            var entry = new T();
            entry.Deserialize(s);
            return entry;
        })];
    }
}
