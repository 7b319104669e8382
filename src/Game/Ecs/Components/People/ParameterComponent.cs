namespace Town;

/// <summary>The bounded numbers of a person or building.</summary>
public sealed class ParameterComponent : IComponent
{
    public ParamSet paramSet = null!;

    internal override bool IsReadLater => true;

    internal override void Recycle()
    {
        if (!IsShared)
            paramSet = null!;
        ComponentPool<ParameterComponent>.Put(this);
    }

    public Parameter this[int id] => paramSet[id];
    public int count => paramSet.count;
    public ICollection<int> keys => paramSet.keys;
    public ICollection<Parameter> values => paramSet.values;

    public override void Serialize(OutputStream stream)
    {
        StreamUtil.WriteBoolean(stream, paramSet != null);
        paramSet?.Serialize(stream);
    }

    public override void Deserialize(InputStream stream)
    {
        paramSet = null!;
        if (!StreamUtil.ReadBoolean(stream))
            return;
        paramSet = new ParamSet();
        paramSet.Deserialize(stream);
    }
}
