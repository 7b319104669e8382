namespace VeltaLibrary;

/// <summary>A field that an interface object hands on to its property of the same name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class VeltaFrameworkFieldAttribute : Attribute
{
    public VeltaFrameworkFieldAttribute(string foldout, string summary, bool playingReadOnly, bool onAwake)
        : this(foldout, summary, double.NaN, double.NaN, playingReadOnly, onAwake) { }

    public VeltaFrameworkFieldAttribute(string foldout, string summary, double minimum, double maximum, bool playingReadOnly, bool onAwake)
    {
        Folder = foldout;
        Summary = summary;
        Minimum = minimum;
        Maximum = maximum;
        PlayingReadOnly = playingReadOnly;
        OnCreate = onAwake;
    }

    public string Folder { get; }
    public string Summary { get; }

    /// <summary>Handed on when the object is created; else when it starts.</summary>
    public bool OnCreate { get; }
    public bool PlayingReadOnly { get; }
    public double Minimum { get; }
    public double Maximum { get; }
}

/// <summary>Hands a field on to something that is not a property.</summary>
public readonly record struct VeltaFrameworkFieldAccessor(string Name, Func<object?>? GetMethod, Action<object?>? SetMethod);
