/*
 * Joins a render state and its own values to a program that other shaders may share. AddValue ties
 * each value to a slot of the program, and Send passes the values on at each draw. Textures set by
 * name are kept here and bound per draw, while a matrix goes to the program at once.
 */
using System.Numerics;

namespace Desktop;

sealed class GlShader(GlDevice device, GlProgram program, int number, string name, in RenderState state) : Shader(number, name, state)
{
    /// <summary>
    /// Keeps -1 for unknown properties too, so the driver is asked once per name.
    /// </summary>
    readonly Dictionary<string, int> locations_ = [];
    readonly List<(string Name, int Location, GlTexture Texture)> textures_ = [];
    /// <summary>
    /// Entry i belongs to values[i] in Send, so the order of adding matters.
    /// </summary>
    readonly List<(int Slot, bool IsVector)> slots_ = [];
    bool hasMatrix_;

    public GlProgram Program => program;
    public override bool IsSpecial => hasMatrix_ || textures_.Count > 0;

    protected override void AddValue(string property, bool isVector) => slots_.Add((program.GetSlot(property), isVector));

    public override void Set(string property, in Matrix4x4 value)
    {
        if (Find(property, out int location))
            program.Set(location, value);
        hasMatrix_ = true;
    }

    public override void Set(string property, ITexture? value)
    {
        if (!Find(property, out int location))
            return;
        int known = textures_.FindIndex(t => t.Name == property);
        if (value == null)
        {
            // Later textures move down a unit, which is fine because BindTextures sends the unit
            // numbers anew.
            if (known >= 0)
                textures_.RemoveAt(known);
        }
        else if (known >= 0)
            textures_[known] = (property, location, (GlTexture)value);
        else
            textures_.Add((property, location, (GlTexture)value));
    }

    /// <summary>Called at every draw, with the program in use.</summary>
    public void Send(ReadOnlySpan<Vector4> values)
    {
        for (int i = 0; i < values.Length; i++)
            program.Send(slots_[i].Slot, slots_[i].IsVector, values[i]);
    }

    /// <summary>Binds the textures set by name; unit 0 is the main texture's.</summary>
    public void BindTextures()
    {
        for (int i = 0; i < textures_.Count; i++)
        {
            device.BindTexture(i + 1, textures_[i].Texture);
            device.Gl.Uniform1(textures_[i].Location, i + 1);
        }
    }

    /// <summary>
    /// Also puts the program in use, as setting a uniform requires. False means that the program
    /// has no such uniform.
    /// </summary>
    bool Find(string property, out int location)
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        if (!locations_.TryGetValue(property, out location))
            locations_[property] = location = program.FindLocation(property);
        device.Use(program);
        return location >= 0;
    }

    protected override void Free() => device.Release(() => device.Leave(program));
}
