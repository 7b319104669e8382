using System.Globalization;
using System.Text;

namespace VeltaLibrary;

/// <summary>
/// A row of the server's table of players. It says which columns to write and which to read, and holds what the server answered. The same
/// name may stand once among either.
/// </summary>
public class GameDataRecord
{
    /// <summary>One cell: to write with its value, or to read, when the value comes with the answer.</summary>
    public sealed class Data(string name, byte[]? value, bool toset)
    {
        public string name_ = name;
        public byte[]? value_ = value;
        public bool toset_ = toset;

        /// <summary>The server has answered this cell.</summary>
        public bool acquired_;

        public Data Clone() => new(name_, (byte[]?)value_?.Clone(), toset_) { acquired_ = acquired_ };
    }

    public int userId_ = -1;
    public int friendId_ = -1;
    public int number_;
    public List<Data> dataSet_ = [];

    /// <summary>After a request: the server has this row.</summary>
    public bool exist_ = true;

    /// <summary>Written cells make the row; otherwise they change one that is there.</summary>
    public bool isInsert_ = true;

    public GameDataRecord() { }

    /// <summary>A row of the player's own.</summary>
    public GameDataRecord(int number, bool insert) : this(VeltaBase.GetInstance().GetFriendIdInt(), number, insert) { }

    public GameDataRecord(int friendId, int number, bool insert) => (friendId_, number_, isInsert_) = (friendId, number, insert);

    public GameDataRecord(int number, string list, bool insert) : this(number, insert) => AddList(list);
    public GameDataRecord(int friendId, int number, string list, bool insert) : this(friendId, number, insert) => AddList(list);

    /// <summary>"v0,s0=abc" asks for v0 and writes abc into s0.</summary>
    public void AddList(string list)
    {
        foreach (string item in list.Split(','))
        {
            int sign = item.IndexOf('=');
            if (sign < 0)
                Add(item.Trim());
            else
                Add(item[..sign].Trim(), item[(sign + 1)..]);
        }
    }

    public void Add(string name)
    {
        if (Find(name, toset: false) == null)
            dataSet_.Add(new Data(name, null, false));
    }

    public void Add(string name, byte[]? value)
    {
        if (Find(name, toset: true) is { } cell)
            cell.value_ = value;
        else
            dataSet_.Add(new Data(name, value, true));
    }

    public void Add(string name, string? value) => Add(name, value == null ? null : Encoding.UTF8.GetBytes(value));
    public void Add(string name, long value) => Add(name, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Keeps the server's answer for a cell that was asked for.</summary>
    public void Acquire(string name, byte[]? value)
    {
        if (Find(name, toset: false) is { } cell)
            (cell.value_, cell.acquired_) = (value, true);
    }

    public bool Contains(string name) => Answer(name) != null;

    /// <summary>What the server answered; failing that, what was to be written.</summary>
    public byte[]? GetData(string name) => Answer(name)?.value_;

    public int GetInteger(string name) => GetData(name) is { } value ? ToInteger(value) : int.MinValue;
    public long GetValue(string name) => GetData(name) is { } value ? ToValue(value) : long.MinValue;
    public string? GetString(string name) => GetData(name) is { } value ? Encoding.UTF8.GetString(value) : null;

    public bool TryGetData(string name, out byte[]? value, byte[]? defaultValue) => TryGet(name, out value, defaultValue, static data => data);
    public bool TryGetInteger(string name, out int value, int defaultValue) => TryGet(name, out value, defaultValue, static data => data == null ? int.MinValue : ToInteger(data));
    public bool TryGetValue(string name, out long value, long defaultValue) => TryGet(name, out value, defaultValue, static data => data == null ? long.MinValue : ToValue(data));
    public bool TryGetString(string name, out string? value, string? defaultValue) => TryGet(name, out value, defaultValue, static data => data == null ? null : Encoding.UTF8.GetString(data));

    public int GetUserId() => userId_;
    public int GetFriendId() => friendId_;
    public int GetNumber() => number_;
    public bool Exist() => exist_;
    public string[] GetNames() => [.. dataSet_.Select(static cell => cell.name_).Distinct()];

    /// <summary>The part of the row for one half of a request. Names with a point are the client's own and stay here.</summary>
    public GameDataRecord Copy(bool toset) => new(friendId_, number_, isInsert_)
    {
        dataSet_ = [.. dataSet_.Where(cell => cell.toset_ == toset && !(toset && cell.name_.Contains('.'))).Select(static cell => cell.Clone())],
    };

    public GameDataRecord Copy() => new(friendId_, number_, isInsert_)
    {
        userId_ = userId_,
        dataSet_ = [.. dataSet_.Select(static cell => cell.Clone())],
    };

    public GameDataRecord Clone() => Copy();

    /// <summary>The form in which a row travels.</summary>
    public void Pack(OutputStream os)
    {
        StreamUtil.WriteInt(os, userId_);
        StreamUtil.WriteInt(os, friendId_);
        StreamUtil.WriteInt(os, number_);
        StreamUtil.WriteInt(os, dataSet_.Count);
        foreach (var cell in dataSet_)
        {
            StreamUtil.Write(os, Encoding.UTF8.GetBytes(cell.name_), true);
            StreamUtil.Write(os, VeltaBase.ToDBValue(VeltaBase.GameDataTable, cell.name_, cell.value_), true);
        }
    }

    public void Serialize(OutputStream os)
    {
        StreamUtil.WriteInt(os, userId_);
        StreamUtil.WriteInt(os, friendId_);
        StreamUtil.WriteInt(os, number_);
        StreamUtil.WriteBoolean(os, exist_);
        StreamUtil.WriteInt(os, dataSet_.Count);
        foreach (var cell in dataSet_)
        {
            StreamUtil.Write(os, Encoding.UTF8.GetBytes(cell.name_), true);
            StreamUtil.Write(os, cell.value_, true);
            StreamUtil.WriteBoolean(os, cell.toset_);
            StreamUtil.WriteBoolean(os, cell.acquired_);
        }
    }

    /// <summary>Whether the row is to be made or changed is not in the record: that stays as it is.</summary>
    public void Deserialize(InputStream stream)
    {
        userId_ = StreamUtil.ReadInt(stream);
        friendId_ = StreamUtil.ReadInt(stream);
        number_ = StreamUtil.ReadInt(stream);
        exist_ = StreamUtil.ReadBoolean(stream);
        dataSet_ = [];
        for (int count = StreamUtil.ReadInt(stream); count > 0; count--)
        {
            string name = Encoding.UTF8.GetString(StreamUtil.Read(stream, true) ?? []);
            byte[]? value = StreamUtil.Read(stream, true);
            dataSet_.Add(new Data(name, value, StreamUtil.ReadBoolean(stream))
            {
                acquired_ = StreamUtil.ReadBoolean(stream),
            });
        }
    }

    /// <summary>For logs of developers: it shows ids and values.</summary>
    public override string ToString() =>
        $"userId [{userId_}] friendId [{friendId_}] number [{number_}]" + string.Concat(dataSet_.Select(static cell =>
            $"\n{(cell.toset_ ? "set" : "get")}:{cell.name_}:{(cell.value_ == null ? "null" : Encoding.UTF8.GetString(cell.value_))}"));

    Data? Find(string name, bool toset) => dataSet_.Find(cell => cell.toset_ == toset && cell.name_ == name);
    Data? Answer(string name) => Find(name, toset: false) is { acquired_: true } cell ? cell : Find(name, toset: true);

    bool TryGet<T>(string name, out T value, T defaultValue, Func<byte[]?, T> convert)
    {
        var cell = Answer(name);
        value = cell == null ? defaultValue : convert(cell.value_);
        return cell != null;
    }

    static int ToInteger(byte[] value) => int.Parse(Encoding.UTF8.GetString(value), CultureInfo.InvariantCulture);
    static long ToValue(byte[] value) => long.Parse(Encoding.UTF8.GetString(value), CultureInfo.InvariantCulture);
}
