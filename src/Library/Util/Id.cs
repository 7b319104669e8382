using System.Globalization;
using System.Reflection;

namespace VeltaLibrary;

/// <summary>A number that knows which class it belongs to, and by which name. Ids are equal when their numbers are.</summary>
public class Id : ISerializable
{
    const string Unknown = "Unknown";
    const int NoValue = -1;

    /// <summary>One text for all equal keys and names.</summary>
    static readonly HashSet<string> cache_ = [];

    public static readonly Id Empty = new();

    readonly Type? type_;
    string? name_;

    public Id() : this(NoValue, null) { }

    /// <param name="type">The class that keeps the id in a static field.</param>
    public Id(int id, Type? type)
    {
        (Value, type_, Type) = (id, type, type?.FullName ?? "");
        Key = id == NoValue ? "" : Regist(type == null ? Number : $"{Type}.{Number}");
    }

    public int Value { get; private set; }

    /// <summary>The full name of the owner's class.</summary>
    public string Type { get; private set; }

    /// <summary>The owner's class and the number.</summary>
    public string Key { get; private set; }

    string Number => Value.ToString(CultureInfo.InvariantCulture);

    /// <summary>The name of the static field that holds the id.</summary>
    public string Name => name_ ??= type_?.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .LastOrDefault(holder => holder.FieldType.IsAssignableTo(typeof(Id)) && ReferenceEquals(holder.GetValue(null), this))?.Name ?? Unknown;

    [return: NotNullIfNotNull(nameof(text))]
    public static string? Regist(string? text)
    {
        if (text == null)
            return null;
        lock (cache_)
        {
            if (cache_.TryGetValue(text, out string? known))
                return known;
            cache_.Add(text);
            return text;
        }
    }

    public virtual void Serialize(OutputStream stream)
    {
        StreamUtil.WriteString(stream, Name);
        StreamUtil.WriteString(stream, Type);
        StreamUtil.WriteString(stream, Key);
        StreamUtil.WriteInt(stream, Value);
    }

    public virtual void Deserialize(InputStream stream)
    {
        name_ = Regist(StreamUtil.ReadString(stream));
        Type = Regist(StreamUtil.ReadString(stream)) ?? "";
        Key = Regist(StreamUtil.ReadString(stream)) ?? "";
        Value = StreamUtil.ReadInt(stream);
    }

    public override bool Equals(object? obj) => obj is Id other ? other.Value == Value : obj is int number && number == Value;

    public override int GetHashCode() => Value;

    public override string ToString() => $"{(Type.Contains('.') ? Type[(Type.LastIndexOf('.') + 1)..] + "." : "")}{Name}({Number})";

    public static bool operator ==(Id? a, Id? b) => a is null ? b is null : b is not null && a.Value == b.Value;
    public static bool operator !=(Id? a, Id? b) => !(a == b);
    public static bool operator ==(Id a, int b) => a.Value == b;
    public static bool operator !=(Id a, int b) => a.Value != b;
    public static implicit operator int(Id id) => id.Value;
}
