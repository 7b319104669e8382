/*
 * Stores shader values by name until a draw needs them. The public Set overloads wrap each value
 * in one record type and pass it to the private Set, which keeps one entry for a name. Apply then
 * sends the entries in list order, so a change made here reaches the shader only with the next
 * Apply.
 */
namespace VeltaLibrary;

/// <summary>A shader with the values that it draws with.</summary>
public sealed class HostMaterial(IShader shader)
{
    enum Kind
    {
        Float,
        Vector,
        Matrix,
        Texture,
    }

    readonly record struct Value(string Name, Kind Kind, Vector4 Vector, Matrix4x4 Matrix, ITexture? Texture, Image? Image);

    readonly List<Value> values_ = [];

    /// <summary>
    /// Copies the entries, so a later Set on either material leaves the other alone. MainTexture is
    /// not carried over.
    /// </summary>
    public HostMaterial(HostMaterial other)
        : this(other.Shader) => values_.AddRange(other.values_);

    public IShader Shader => shader;
    public ITexture? MainTexture { get; set; }

    public void Set(string name, float value) => Set(new(name, Kind.Float, new(value), default, null, null));
    public void Set(string name, Vector4 value) => Set(new(name, Kind.Vector, value, default, null, null));
    public void Set(string name, in Matrix4x4 value) => Set(new(name, Kind.Matrix, default, value, null, null));
    public void Set(string name, ITexture? value) => Set(new(name, Kind.Texture, default, default, value, null));

    /// <summary>Draws with the texture that the image has at that time.</summary>
    public void Set(string name, Image? value) => Set(new(name, Kind.Texture, default, default, null, value));

    /// <summary>Hands the values to the shader, which other materials may share.</summary>
    public void Apply()
    {
        for (int i = 0; i < values_.Count; i++)
        {
            var value = values_[i];
            switch (value.Kind)
            {
                case Kind.Float:
                    shader.Set(value.Name, value.Vector.X);
                    break;
                case Kind.Vector:
                    shader.Set(value.Name, value.Vector);
                    break;
                case Kind.Matrix:
                    shader.Set(value.Name, value.Matrix);
                    break;
                default:
                    // An image is asked for its texture only now; an entry without an image falls
                    // back to its stored texture, which may be null.
                    shader.Set(value.Name, value.Image?.GetImage() ?? value.Texture);
                    break;
            }
        }
    }

    void Set(in Value value)
    {
        // A lambda cannot capture an in parameter, hence the local copy.
        string name = value.Name;
        int known = values_.FindIndex(v => v.Name == name);
        if (known >= 0)
            values_[known] = value;
        else
            values_.Add(value);
    }
}
