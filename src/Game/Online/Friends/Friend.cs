using System.Globalization;

namespace Town;

/// <summary>Another player, as the friend lists know them.</summary>
public partial class Friend : ISerializable
{
    public const int STATE_APPLY = 1;
    public const int STATE_APPLY_WAIT = 2;
    public const int STATE_FRIEND = 3;

    // The versions of the system save in which a friend gained fields.
    const int GoldPassVersion = 104;
    const int DegreeVersion = 118;
    const int LandPriceVersion = 137;

    /// <summary>Land prices count for fourteen days.</summary>
    const int LandPriceSeconds = 1_209_600;

    public string? friendId_;

    /// <summary>Ends in U+0008, which keeps the name from being translated.</summary>
    public string? name_ = "";

    public int state_ = STATE_APPLY;
    public int minute_;
    public int updated_;
    public string? townName_ = "";
    public int rank_;
    public int learderId_;
    public int goldPass_;
    public int degreeRank_;
    public int landPriceId_;
    public int landPricePt_;

    public Friend() { }

    /// <summary>A text record: id, name, state, minutes, updated. Fields may be missing at its end.</summary>
    public Friend(string record) : this(StringUtil.Split(record, "|"), 5) { }

    public Friend(byte[] reply) : this(StringUtil.DecodeUtf8(reply)) { }

    /// <summary>The long text record, which also tells about the town.</summary>
    /// <param name="ext">Nothing depends on it; it tells the two kinds of records apart.</param>
    public Friend(string record, int ext) : this(StringUtil.Split(record, "|"), 12) => townName_ = PlayerText.Mark(townName_);

    public Friend(string? friendId, string? name, int state, int minute, int updated) =>
        (friendId_, name_, state_, minute_, updated_) = (friendId, PlayerText.Mark(name), state, minute, updated);

    /// <summary>A place in a ranking.</summary>
    public Friend(string? friendId, string? name, int minute, int leaderid, int rank, int goldpass, int degreerank)
        : this(friendId, name, STATE_APPLY, minute, 0) => (learderId_, rank_, goldPass_, degreeRank_) = (leaderid, rank, goldpass, degreerank);

    Friend(string[] fields, int most)
    {
        int count = Math.Min(fields.Length, most);
        int NumberAt(int field, int missing) => field < count ? int.Parse(fields[field], CultureInfo.InvariantCulture) : missing;

        friendId_ = count > 0 ? fields[0] : null;
        name_ = PlayerText.Mark(count > 1 ? URLDecoder.Decode(fields[1]) : "");
        state_ = NumberAt(2, STATE_APPLY);
        minute_ = NumberAt(3, 0);
        updated_ = NumberAt(4, 0);
        townName_ = count > 5 ? URLDecoder.Decode(fields[5]) : "";
        rank_ = NumberAt(6, 0);
        learderId_ = NumberAt(7, 0);
        goldPass_ = NumberAt(8, 0);
        degreeRank_ = NumberAt(9, 0);
        landPriceId_ = NumberAt(10, 0);
        landPricePt_ = NumberAt(11, 0);
    }

    public int goldPass => goldPass_;

    public bool EnableLandPrice() => AppData.GetInstance().GetTime() - LandPriceSeconds < updated_;
    public int GetLandPriceId() => EnableLandPrice() ? landPriceId_ : 0;
    public int GetLandPricePt() => EnableLandPrice() ? landPricePt_ : 0;

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteString(stream, friendId_);
        StreamUtil.WriteInt(stream, state_);
        StreamUtil.WriteInt(stream, minute_);
        StreamUtil.WriteInt(stream, updated_);
        StreamUtil.WriteString(stream, name_);
        Serialize2(stream);
    }

    public void Serialize2(OutputStream stream)
    {
        StreamUtil.WriteString(stream, townName_);
        StreamUtil.WriteInt(stream, rank_);
        StreamUtil.WriteInt(stream, learderId_);
        StreamUtil.WriteInt(stream, goldPass_);
        StreamUtil.WriteInt(stream, degreeRank_);
        StreamUtil.WriteInt(stream, landPriceId_);
        StreamUtil.WriteInt(stream, landPricePt_);
    }

    public void Deserialize(InputStream stream)
    {
        friendId_ = StreamUtil.ReadString(stream);
        state_ = StreamUtil.ReadInt(stream);
        minute_ = StreamUtil.ReadInt(stream);
        updated_ = StreamUtil.ReadInt(stream);
        name_ = StreamUtil.ReadString(stream);
        Deserialize2(stream);
    }

    public void Deserialize2(InputStream stream)
    {
        townName_ = StreamUtil.ReadString(stream);
        rank_ = StreamUtil.ReadInt(stream);
        learderId_ = StreamUtil.ReadInt(stream);
        int version = AppData.GetInstance().GetSysSaveI(AppData.SYSSAVEI_VER);
        if (Config.DEBUG || version > GoldPassVersion)
            goldPass_ = StreamUtil.ReadInt(stream);
        if (Config.DEBUG || version > DegreeVersion)
            degreeRank_ = StreamUtil.ReadInt(stream);
        if (!Config.DEBUG && version <= LandPriceVersion)
            return;
        landPriceId_ = StreamUtil.ReadInt(stream);
        landPricePt_ = StreamUtil.ReadInt(stream);
    }
}
