namespace VeltaLibrary.Tasks;

/// <summary>A step of scripted work. What it does is up to the controller's callback; it ends when its children have ended, too.</summary>
public sealed partial class Task : ISerializable
{
    /// <summary>The kinds of <see cref="Opt"/> that a saved task may hold.</summary>
    static readonly Dictionary<string, Func<ISerializable>> optionTypes_ = [];

    public Task() => FrameChecker = new TaskFrameChecker(this);

    public Task(Id id, params int[] ints) : this(id, ints, null, null, null, null) { }

    public Task(Id id, int[]? ints, long[]? longs, float[]? floats, string[]? texts, object? option) : this() => (Id, I, L, F, S, Opt) = (id, ints, longs, floats, texts, option);

    /// <summary>What it is; <see cref="Id.Empty"/> once it has done its work.</summary>
    public Id Id { get; set; } = Id.Empty;

    /// <summary>The frames that it has run, which the callback may change; −1 before the first.</summary>
    public int Frame { get; set; } = -1;

    /// <summary>How often it has run; −1 before the first time.</summary>
    public int Count { get; internal set; } = -1;

    // Its arguments.
    public int[]? I { get; set; }
    public long[]? L { get; set; }
    public float[]? F { get; set; }
    public string?[]? S { get; set; }
    public object? Opt { get; set; }

    public Task? Next { get; internal set; }

    /// <summary>The first task of each chain that runs beside the others below this one.</summary>
    public List<Task> Childs { get; } = [];

    public PaintInfo? Paint { get; set; }
    public TaskFrameChecker FrameChecker { get; }

    public int Length => I?.Length ?? 0;

    public int this[int index]
    {
        get => I![index];
        set => I![index] = value;
    }

    public override string ToString() => $"[{Id},Frame={Frame}] ";

    /// <summary>Lets saved tasks hold options of this kind. A saved name alone never makes an object.</summary>
    public static void RegistOption<T>() where T : ISerializable, new() => optionTypes_[typeof(T).FullName!] = static () => new T();

    public void Serialize(OutputStream stream)
    {
        StreamUtil.WriteObject(stream, Id);
        StreamUtil.WriteInt(stream, Frame);
        StreamUtil.WriteInt(stream, Count);
        foreach (var array in (Array?[])[I, L, F, S])
            StreamUtil.WriteArray(stream, array, 4);

        var option = Opt as ISerializable;
        StreamUtil.WriteBoolean(stream, option != null);
        if (option != null)
        {
            string name = option.GetType().FullName!;
            if (!optionTypes_.ContainsKey(name))
                throw new VeltaException($"Task: nobody has registered {name}, so it could not be read again.");
            StreamUtil.WriteInt(stream, TextTable.Regist(name));
            StreamUtil.WriteObject(stream, option);
        }

        StreamUtil.WriteObject(stream, Next);
        StreamUtil.WriteInt(stream, Childs.Count);
        foreach (var child in Childs)
            child.Serialize(stream);
        StreamUtil.WriteObject(stream, Paint);
    }

    public void Deserialize(InputStream stream)
    {
        Id = StreamUtil.ReadObject<Id>(stream) ?? Id.Empty;
        Frame = StreamUtil.ReadInt(stream);
        Count = StreamUtil.ReadInt(stream);
        I = StreamUtil.ReadArray<int[]>(stream, 4);
        L = StreamUtil.ReadArray<long[]>(stream, 4);
        F = StreamUtil.ReadArray<float[]>(stream, 4);
        S = StreamUtil.ReadArray<string[]>(stream, 4);
        Opt = StreamUtil.ReadBoolean(stream) ? ReadOption(stream) : null;
        Next = StreamUtil.ReadObject<Task>(stream);
        Childs.Clear();
        for (int left = StreamUtil.ReadInt(stream); left > 0; left--)
        {
            var child = new Task();
            child.Deserialize(stream);
            Childs.Add(child);
        }
        Paint = StreamUtil.ReadObject<PaintInfo>(stream);
    }

    static ISerializable? ReadOption(InputStream stream)
    {
        int name = StreamUtil.ReadInt(stream);
        if (TextTable.Get(name) is not { } type || !optionTypes_.TryGetValue(type, out var create))
            throw new VeltaException($"Task: there is no kind of option {TextTable.Get(name) ?? name.ToString(System.Globalization.CultureInfo.InvariantCulture)}.");
        return StreamUtil.ReadObject(stream, create());
    }
}
