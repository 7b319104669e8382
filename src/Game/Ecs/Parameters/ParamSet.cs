/*
 * Stores an entity's parameters as one flat array of numbers, with a ParamLayout that tells which
 * id lies at which place. A set comes filled from its builder or empty from the public
 * constructor, and an empty one must be read with Deserialize before parameters are looked up.
 * Lookups return small Parameter views that write straight into the array, so changing one changes
 * the set.
 */
using System.Collections;
using System.Runtime.InteropServices;

namespace Town;

/// <summary>The bounded numbers of an entity by their ids, in the order in which they were added.</summary>
public sealed class ParamSet : ISerializable, IEnumerable<Parameter>
{
    /// <summary>
    /// Null until the set is built or read. Lookups then throw, while count is 0 and enumeration
    /// yields nothing.
    /// </summary>
    ParamLayout? layout_;
    int[] numbers_ = [];

    public ParamSet() { }

    ParamSet(ReadOnlySpan<byte> ids, int[] numbers)
    {
        layout_ = ParamLayout.Of(ids);
        numbers_ = numbers;
    }

    ParamLayout Layout => layout_ ?? throw Unread();

    public int count => layout_?.Ids.Length ?? 0;
    public ICollection<int> keys => [.. this.Select(static parameter => parameter.id)];
    public ICollection<Parameter> values => [.. this];

    // Asked many times a step for each person and building.
    public Parameter this[int id] => Layout.PlaceOf(id) is var place and >= 0 ? At(id, place) : throw Missing(id);

    public static ParamSetBuilder Builder() => new();

    /// <summary>
    /// Null means that the set lacks the id; a set that has not been read still throws.
    /// </summary>
    public Parameter? Get(int id) => Layout.PlaceOf(id) is var place and >= 0 ? At(id, place) : null;

    public bool ContainsId(int id) => Layout.PlaceOf(id) >= 0;

    public IEnumerator<Parameter> GetEnumerator()
    {
        for (int i = 0; i < count; i++)
            yield return At(Layout.Ids[i], i);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static InvalidOperationException Unread() => new("The set of parameters has not been read.");
    static KeyNotFoundException Missing(int id) => new($"The set holds no parameter {id}.");

    /// <summary>
    /// The parameter at place 2 starts at index 6, with its value, minimum and maximum in a row.
    /// </summary>
    Parameter At(int id, int place) => new(id, numbers_, place * Parameter.Size);

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteBoolean(stream, layout_ != null);
        if (layout_ == null)
            return;
        // The count and each id go out as single bytes, so ids have to stay small.
        StreamUtil.WriteByte(stream, count);
        int place = 0;
        foreach (byte id in layout_.Ids)
        {
            var parameter = At(id, place++);
            StreamUtil.WriteByte(stream, id);
            StreamUtil.WriteByte(stream, id);
            StreamUtil.WriteInt(stream, parameter.value);
            // The maximum goes before the minimum here, unlike in the array; Deserialize reads in
            // this order and swaps them back.
            StreamUtil.WriteInt(stream, parameter.maxValue);
            StreamUtil.WriteInt(stream, parameter.minValue);
        }
    }

    public void Deserialize(InputStream stream)
    {
        // A set saved without a layout leaves this one as it is.
        if (!StreamUtil.ReadBoolean(stream))
            return;
        int saved = Math.Max(0, (int)StreamUtil.ReadByte(stream));
        Span<byte> ids = stackalloc byte[saved];
        int[] numbers = new int[saved * Parameter.Size];
        for (int i = 0; i < saved; i++)
        {
            int id = StreamUtil.ReadByte(stream);
            // ParamLayout keeps one place for each id, so a repeated one would hide the numbers of
            // the first.
            if (id < 0 || ids[..i].Contains((byte)id))
                throw new InvalidDataException($"parameter {id} in a set of {saved}");
            ids[i] = (byte)id;
            StreamUtil.ReadByte(stream); // the id once more
            int value = StreamUtil.ReadInt(stream), maxValue = StreamUtil.ReadInt(stream), minValue = StreamUtil.ReadInt(stream);
            (numbers[i * Parameter.Size], numbers[i * Parameter.Size + 1], numbers[i * Parameter.Size + 2]) = (value, minValue, maxValue);
        }
        // Assigned only after everything is read, so a failed read leaves the old contents. The
        // array is a new one: a Parameter fetched earlier still writes to the old.
        layout_ = ParamLayout.Of(ids);
        numbers_ = numbers;
    }

    public sealed class ParamSetBuilder
    {
        /// <summary>
        /// As many as a building has, which spares the lists from growing.
        /// </summary>
        const int UsualCount = 17;

        readonly List<byte> ids_ = new(UsualCount);
        readonly List<int> numbers_ = new(UsualCount * Parameter.Size);

        internal ParamSetBuilder() { }

        /// <summary>The first definition of an id wins.</summary>
        public ParamSetBuilder Add(int id, int value, int minValue, int maxValue)
        {
            if (ids_.Contains((byte)id))
                return this;
            ids_.Add((byte)id);
            // A minimum above the maximum is lowered to it: 0 and −5 become −5 and −5. The value
            // itself is stored unclamped until it next changes.
            numbers_.AddRange([value, Math.Min(minValue, maxValue), maxValue]);
            return this;
        }

        /// <summary>
        /// The numbers are copied, so later calls to Add don't reach a set already built.
        /// </summary>
        public ParamSet Build() => new(CollectionsMarshal.AsSpan(ids_), [.. numbers_]);
    }
}
