using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>
/// One object of its class, found by the class's name. Its fields are filled from a text resource
/// and handed on to the properties of the same name.
/// </summary>
public abstract partial class InterfaceBase<T> where T : InterfaceBase<T>, new()
{
    const BindingFlags AnyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static T? instance_;

    readonly List<VeltaFrameworkFieldAccessor> fieldAccessors_ = [];
    bool initialized_;

    /// <summary>The class's name; of "VeltaSoundInterface" the part "Sound".</summary>
    public static string Name => MiddlePart().Match(typeof(T).Name) is { Success: true } match ? match.Groups[1].Value : typeof(T).Name;

    public static IApplication App => IApplication.GetCurrentApp();
    public static T Instantiate() => instance_ ??= new T();
    public static bool Exist() => instance_ != null;
    public static T? GetInstance() => instance_;

    /// <summary>The creation step; runs once.</summary>
    public void OnCreate()
    {
        if (initialized_)
            return;
        initialized_ = true;
        if (!Config.NEXA_EDITOR)
            LoadSerializedObjects();
        Init();
    }

    public virtual void Init() => InitField(true);

    /// <summary>The start step: reads the resource when the creation step was left out.</summary>
    public void Start()
    {
        if (!initialized_)
            LoadSerializedObjects();
        InitField(false);
    }

    /// <summary>Reads lines of the form "name = value" into the fields. A bad line is logged and left out.</summary>
    public void LoadSerializedObjects()
    {
        byte[]? data = Storage.Read(Storage.MEDIA_RESOURCE, true, "SerializedObjects/" + GetType().Name);
        if (data == null)
            return;
        foreach (string line in StringUtil.GetString(data).Split('\n'))
        {
            try
            {
                LoadLine(line);
            }
            catch (Exception e)
            {
                Log.Info(e);
            }
        }
    }

    public VeltaFrameworkFieldAccessor[] GetFieldAccessor()
    {
        fieldAccessors_.Clear();
        OnInitFieldAccessor();
        return [.. fieldAccessors_];
    }

    protected virtual void OnInitFieldAccessor() { }

    protected void Add(string fieldName, Func<object?>? getMethod, Action<object?>? setMethod) =>
        fieldAccessors_.Add(new VeltaFrameworkFieldAccessor(fieldName, getMethod, setMethod));

    protected void InitField(bool onCreate)
    {
        var accessors = GetFieldAccessor();
        foreach (var field in GetType().GetFields(AnyInstance))
        {
            if (field.GetCustomAttribute<VeltaFrameworkFieldAttribute>() is not { } mark || mark.OnCreate != onCreate)
                continue;
            string name = char.ToUpperInvariant(field.Name[0]) + field.Name[1..];
            if (name.EndsWith('_'))
                name = name[..^1];
            if (GetType().GetProperty(name) is { } property)
                property.SetValue(this, field.GetValue(this));
            else if (Array.Find(accessors, a => a.Name == field.Name) is { Name: not null } accessor)
                accessor.SetMethod?.Invoke(field.GetValue(this));
            else
                Log.Error($"プロパティ「{name}」が見つかりません");
        }
    }

    void LoadLine(string line)
    {
        int equals = line.IndexOf('=');
        if (equals < 0)
            throw new FormatException($"no \"=\" in \"{line}\"");
        string name = line[..equals].Trim();
        string text = line[(equals + 1)..].Trim();
        var field = GetType().GetField(name, BindingFlags.Instance | BindingFlags.NonPublic) ?? throw new MissingFieldException(GetType().Name, name);
        if (Parse(field.FieldType, text) is { } value)
            field.SetValue(this, value);
    }

    /// <summary>Null for a type that has no text form: such a field stays as it is.</summary>
    static object? Parse(Type type, string text)
    {
        var culture = CultureInfo.InvariantCulture;
        if (type == typeof(int))
            return int.Parse(text, culture);
        if (type == typeof(long))
            return long.Parse(text, culture);
        if (type == typeof(float))
            return float.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, culture);
        if (type == typeof(double))
            return double.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, culture);
        if (type == typeof(bool))
            return bool.Parse(text);
        if (type == typeof(string))
            return text;
        if (type == typeof(Color))
            return new Color(unchecked((int)long.Parse(text, culture)));
        if (type == typeof(RectF))
        {
            var match = RectText().Match(text);
            if (!match.Success)
                throw new FormatException($"\"{text}\" is no rectangle");
            float[] sides = [.. match.Groups.Values.Skip(1).Select(g => float.Parse(g.Value, culture))];
            return new RectF(sides[0], sides[1], sides[2], sides[3]);
        }
        if (type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) || type == typeof(Quaternion))
            throw new NotSupportedException("un suppoerted type");
        return null;
    }

    [GeneratedRegex("Velta([a-zA-Z0-9]+)Interface")]
    private static partial Regex MiddlePart();

    [GeneratedRegex(@"x\s*:\s*([0-9.]+).*y\s*:\s*([0-9.]+).*width\s*:\s*([0-9.]+).*height\s*:\s*([0-9.]+)")]
    private static partial Regex RectText();
}
