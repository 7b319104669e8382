namespace Town;

/// <summary>A look that the hero can take.</summary>
public class HeroChangeData : BaseData
{
    /// <summary>The look is never offered.</summary>
    public const int UNAVAILABLE = 1;

    public bool open_;

    public int target { get; set; }
    public int weight { get; set; }

    public bool IsComplate => open_;

    protected override void Load(StringArrayStream row)
    {
        id_ = row.GetInt();
        target = row.GetInt();
        weight = row.GetInt();
        flag_ = row.GetInt();
    }

    public override void NewGame() => open_ = false;

    public override void Serialize(OutputStream stream)
    {
        base.Serialize(stream);
        StreamUtil.WriteBoolean(stream, open_);
    }

    public override void Deserialize(InputStream stream)
    {
        base.Deserialize(stream);
        open_ = StreamUtil.ReadBoolean(stream);
    }

    public void Complate() => open_ = true;

    public CharaData GetCharaData() => Data.charaData[target];
}
