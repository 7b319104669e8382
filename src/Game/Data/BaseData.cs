namespace Town;

/// <summary>One row of a master table together with the player's progress in it. The row never changes; the progress travels in the game save.</summary>
public class BaseData : ISerializable
{
    public const int STATE_UNFOUND = 0;
    public const int STATE_FOUND = 1;

    public int state_ = STATE_UNFOUND;
    public bool new_;

    /// <summary>The player has seen the row: its new mark goes when the window closes.</summary>
    public bool deleteNew_;

    protected internal int id_ = -1;
    protected internal int flag_;

    protected static AppData apdat_ => AppData.GetInstance();

    /// <summary>The rank of the player's town, by which many costs and limits grow.</summary>
    protected static int TownRank => SaveInt(AppData.SAVEI_TOWN_RANK);

    /// <summary>Older saves end before the fields that records gained later.</summary>
    protected static bool SaveHasLaterFields => Config.DEBUG || SaveInt(AppData.SAVEI_SAVEDATA_APPLI_VERSION) > 124;

    protected static int SaveInt(int slot) => apdat_.save_!.ints![slot];

    public int id => id_;
    public int flag => flag_;
    public bool isFound => state_ == STATE_FOUND;
    public bool isUnfound => state_ == STATE_UNFOUND;
    public bool isNew => new_;

    public bool Check(int bit) => (flag_ & bit) != 0;

    public virtual void Find(bool isNew)
    {
        state_ = STATE_FOUND;
        new_ = isNew;
    }

    /// <summary>Reads one line of the table; an empty one leaves the record as it was made.</summary>
    public BaseData Load(string? text) => Load(text, new());

    /// <summary>The same with a reader that serves many lines.</summary>
    internal BaseData Load(string? text, StringArrayStream row)
    {
        if (string.IsNullOrEmpty(text))
            return this;
        row.Init(text, "\t");
        Load(row);
        return this;
    }

    /// <summary>Reads the columns in their order, the id first.</summary>
    protected virtual void Load(StringArrayStream row) { }

    public virtual void OnLoaded() { }

    /// <summary>Puts the progress into the state in which a new game starts.</summary>
    public virtual void NewGame() { }

    public virtual void Serialize(OutputStream stream)
    {
        StreamUtil.WriteBoolean(stream, new_);
        StreamUtil.WriteByte(stream, state_);
    }

    public virtual void Deserialize(InputStream stream)
    {
        new_ = StreamUtil.ReadBoolean(stream);
        state_ = StreamUtil.ReadByte(stream);
    }

    /// <summary>Progress that later versions added: it follows the first part at once.</summary>
    public virtual void SerializeExtra(OutputStream stream) { }

    public virtual void DeserializeExtra(InputStream stream) { }

    public virtual void Deserialized() { }

    public virtual void Share() { }

    public virtual void SerializeShare(OutputStream stream) { }

    public virtual void DeserializeShare(InputStream stream) { }
}
