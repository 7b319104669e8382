/*
 * Keeps one set of uniform values for a program that several shaders may share. Numbers are only
 * stored by name, and Send writes them at draw time from the list its caller hands in. Matrices go
 * to the program at once, and textures wait for BindTextures; either makes IsSpecial true, and the
 * device then draws at once instead of recording the draw.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Desktop;

/// <param name="handle">Tells it from all others: several may share a program.</param>
sealed class GlShader(GlDevice device, GlProgram program, uint handle, string name, in RenderState state) : IShader
{
    readonly Dictionary<string, int> locations_ = [];
    readonly List<(string Name, int Location, GlTexture Texture)> textures_ = [];
    /// <summary>
    /// The index of each name in both values_ and slots_. The two grow together and never shrink,
    /// so a place stays valid.
    /// </summary>
    readonly Dictionary<string, int> places_ = [];
    readonly List<Vector4> values_ = [];
    readonly List<(int Slot, bool IsVector)> slots_ = [];
    bool hasMatrix_;
    bool isDisposed_;

    public uint Handle => handle;
    public GlProgram Program => program;
    public string Name => name;
    public RenderState State { get; } = state;

    /// <summary>The numbers set by name, in the order in which the names came.</summary>
    public ReadOnlySpan<Vector4> Values => CollectionsMarshal.AsSpan(values_);

    /// <summary>It has been given more than numbers.</summary>
    public bool IsSpecial => hasMatrix_ || textures_.Count > 0;

    public void Set(string property, float value) => Set(property, new Vector4(value), isVector: false);
    public void Set(string property, Vector4 value) => Set(property, value, isVector: true);

    public void Set(string property, in Matrix4x4 value)
    {
        if (Find(property, out int location))
            program.Set(location, value);
        // Nothing resets this, so from here on draws with this shader are not recorded.
        hasMatrix_ = true;
    }

    void Set(string property, Vector4 value, bool isVector)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        if (!places_.TryGetValue(property, out int place))
        {
            // The count before the add is the new place: the third name gets 2. Slot and kind are
            // settled here; later calls replace the value alone.
            places_.Add(property, place = values_.Count);
            values_.Add(value);
            slots_.Add((program.GetSlot(property), isVector));
        }
        values_[place] = value;
    }

    /// <summary>Called at every draw, with the program in use.</summary>
    public void Send(ReadOnlySpan<Vector4> values)
    {
        // A list taken before more names came is shorter but still fits, because names are only
        // appended.
        for (int i = 0; i < values.Length; i++)
            program.Send(slots_[i].Slot, slots_[i].IsVector, values[i]);
    }

    public void Set(string property, ITexture? value)
    {
        if (!Find(property, out int location))
            return;
        int known = textures_.FindIndex(t => t.Name == property);
        if (value == null)
        {
            if (known >= 0)
                textures_.RemoveAt(known);
        }
        else if (known >= 0)
            textures_[known] = (property, location, (GlTexture)value);
        else
            textures_.Add((property, location, (GlTexture)value));
    }

    /// <summary>Binds the textures set by name; unit 0 is the main texture's.</summary>
    public void BindTextures()
    {
        for (int i = 0; i < textures_.Count; i++)
        {
            device.BindTexture(i + 1, textures_[i].Texture);
            // Sent each time: a removal moves later textures down one unit, and another shader may
            // have set the same program's samplers.
            device.Gl.Uniform1(textures_[i].Location, i + 1);
        }
    }

    bool Find(string property, out int location)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        // Negative locations are kept too, so a name that the program lacks is looked up once.
        if (!locations_.TryGetValue(property, out location))
            locations_[property] = location = program.FindLocation(property);
        // GL's uniform calls act on the program in use, so the caller can send right after this.
        device.Use(program);
        return location >= 0;
    }

    public void Dispose()
    {
        if (isDisposed_)
            return;
        isDisposed_ = true;
        // Others may still use the program, so it is left, not deleted. With a picture being
        // recorded, even that waits.
        device.Release(() => device.Leave(program));
    }
}
