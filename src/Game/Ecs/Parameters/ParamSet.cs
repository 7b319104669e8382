using System.Collections;

namespace Town;

/// <summary>The bounded numbers of an entity by their ids, in the order in which they were added.</summary>
public sealed class ParamSet : ISerializable, IEnumerable<Parameter>
{
    // Asked many times a step for each person and building: an array by id. Saves keep the order, so the ids are listed too.
    Parameter?[]? byId_;
    byte[] order_ = [];

    public ParamSet() { }

    Parameter?[] ById => byId_ ?? throw new InvalidOperationException("The set of parameters has not been read.");

    public int count { get; private set; }
    public ICollection<int> keys => Array.ConvertAll(Ids.ToArray(), static id => (int)id);
    public ICollection<Parameter> values => [.. this];
    public Parameter this[int id] => Get(id) ?? throw new KeyNotFoundException($"The set holds no parameter {id}.");

    ReadOnlySpan<byte> Ids => order_.AsSpan(0, count);

    public static ParamSetBuilder Builder() => new();

    public Parameter? Get(int id) => ById is var parameters && (uint)id < (uint)parameters.Length ? parameters[id] : null;

    public bool ContainsId(int id) => Get(id) != null;

    public IEnumerator<Parameter> GetEnumerator()
    {
        for (int i = 0; i < count; i++)
            yield return ById[order_[i]]!;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <param name="capacity">How many parameters will come.</param>
    void Begin(int capacity)
    {
        byId_ = new Parameter?[Param.Names.Length];
        order_ = new byte[capacity];
        count = 0;
    }

    void Add(int id, Parameter parameter)
    {
        if (id >= ById.Length)
            Array.Resize(ref byId_, id + 1);
        byId_![id] = parameter;
        if (count == order_.Length)
            Array.Resize(ref order_, Math.Max(4, count * 2));
        order_[count++] = (byte)id;
    }

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteBoolean(stream, byId_ != null);
        if (byId_ == null)
            return;
        StreamUtil.WriteByte(stream, count);
        foreach (byte id in Ids)
        {
            StreamUtil.WriteByte(stream, id);
            byId_[id]!.Serialize(stream);
        }
    }

    public void Deserialize(InputStream stream)
    {
        if (!StreamUtil.ReadBoolean(stream))
            return;
        int saved = Math.Max(0, (int)StreamUtil.ReadByte(stream));
        Begin(saved);
        for (int i = 0; i < saved; i++)
        {
            int id = StreamUtil.ReadByte(stream);
            var parameter = new Parameter();
            parameter.Deserialize(stream);
            if (id < 0 || ContainsId(id))
                throw new InvalidDataException($"parameter {id} in a set of {saved}");
            Add(id, parameter);
        }
    }

    public sealed class ParamSetBuilder
    {
        const int UsualCount = 17;

        readonly ParamSet set_ = new();

        internal ParamSetBuilder() => set_.Begin(UsualCount);

        /// <summary>The first definition of an id wins.</summary>
        public ParamSetBuilder Add(int id, int value, int minValue, int maxValue)
        {
            if (!set_.ContainsId(id))
                set_.Add(id, new Parameter(id, value, minValue, maxValue));
            return this;
        }

        public ParamSet Build() => set_;
    }
}
