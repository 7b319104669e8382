using System.Numerics;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>How pixels are drawn, with the numbers given by name.</summary>
/// <param name="number">Tells it from all others.</param>
abstract class Shader(int number, string name, in RenderState state) : IShader
{
    readonly Dictionary<string, int> places_ = [];
    readonly List<Vector4> values_ = [];

    public int Number => number;
    public string Name => name;
    public RenderState State { get; } = state;

    /// <summary>The numbers set by name, in the order in which the names came.</summary>
    public ReadOnlySpan<Vector4> Values => CollectionsMarshal.AsSpan(values_);

    /// <summary>The shader has matrices or textures of its own, not only numbers.</summary>
    public abstract bool IsSpecial { get; }

    protected bool IsDisposed { get; private set; }

    public void Set(string property, float value) => Set(property, new Vector4(value), isVector: false);
    public void Set(string property, Vector4 value) => Set(property, value, isVector: true);

    void Set(string property, Vector4 value, bool isVector)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (!places_.TryGetValue(property, out int place))
        {
            places_.Add(property, place = values_.Count);
            values_.Add(value);
            AddValue(property, isVector);
        }
        values_[place] = value;
    }

    public abstract void Set(string property, in Matrix4x4 value);
    public abstract void Set(string property, ITexture? value);

    /// <summary>The last one of the values is new.</summary>
    protected abstract void AddValue(string property, bool isVector);

    protected abstract void Free();

    public void Dispose()
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        Free();
    }
}
