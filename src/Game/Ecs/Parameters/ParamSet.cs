using System.Collections;

namespace Town;

/// <summary>The bounded numbers of an entity by their ids, in the order in which they were added.</summary>
public sealed class ParamSet : ISerializable, IEnumerable<Parameter>
{
    // Nothing is ever removed, so the dictionary keeps the order.
    Dictionary<int, Parameter>? parameters_;

    public ParamSet() { }

    ParamSet(Dictionary<int, Parameter> parameters) => parameters_ = parameters;

    Dictionary<int, Parameter> Parameters => parameters_ ?? throw new InvalidOperationException("The set of parameters has not been read.");

    public int count => Parameters.Count;
    public ICollection<int> keys => Parameters.Keys;
    public ICollection<Parameter> values => Parameters.Values;
    public Parameter this[int id] => Parameters[id];

    public static ParamSetBuilder Builder() => new();

    public Parameter? Get(int id) => Parameters.GetValueOrDefault(id);
    public bool ContainsId(int id) => Parameters.ContainsKey(id);

    public IEnumerator<Parameter> GetEnumerator() => Parameters.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteBoolean(stream, parameters_ != null);
        if (parameters_ == null)
            return;
        StreamUtil.WriteByte(stream, parameters_.Count);
        foreach (var (id, parameter) in parameters_)
        {
            StreamUtil.WriteByte(stream, id);
            parameter.Serialize(stream);
        }
    }

    public void Deserialize(InputStream stream)
    {
        if (!StreamUtil.ReadBoolean(stream))
            return;
        parameters_ = [];
        for (int count = StreamUtil.ReadByte(stream); count > 0; count--)
        {
            int id = StreamUtil.ReadByte(stream);
            var parameter = new Parameter();
            parameter.Deserialize(stream);
            parameters_.Add(id, parameter);
        }
    }

    public sealed class ParamSetBuilder
    {
        readonly Dictionary<int, Parameter> parameters_ = [];

        /// <summary>The first definition of an id wins.</summary>
        public ParamSetBuilder Add(int id, int value, int minValue, int maxValue)
        {
            if (!parameters_.ContainsKey(id))
                parameters_.Add(id, new Parameter(id, value, minValue, maxValue));
            return this;
        }

        public ParamSet Build() => new(parameters_);
    }
}
