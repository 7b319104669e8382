using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Desktop;

sealed unsafe class GlShader : IShader
{
    readonly GlDevice device_;
    readonly Dictionary<string, int> locations_ = [];
    readonly List<(string Name, int Location, GlTexture Texture)> textures_ = [];
    readonly int projectionLocation_;
    readonly int transformLocation_;
    readonly Dictionary<string, int> slots_ = [];
    readonly List<Vector4> values_ = [];
    readonly List<(int Location, bool IsVector, Vector4 Value)> sent_ = [];
    bool hasMatrix_;
    Matrix4x4 projection_;
    Matrix4x4 transform_;
    bool isDisposed_;

    public GlShader(GlDevice device, string name, string vertexSource, string fragmentSource, in RenderState state)
    {
        device_ = device;
        Name = name;
        State = state;
        var gl = device.Gl;
        uint vertex = Compile(ShaderType.VertexShader, vertexSource);
        uint fragment = 0;
        try
        {
            fragment = Compile(ShaderType.FragmentShader, fragmentSource);
            Handle = gl.CreateProgram();
            gl.AttachShader(Handle, vertex);
            gl.AttachShader(Handle, fragment);
            gl.BindAttribLocation(Handle, 0, "position");
            gl.BindAttribLocation(Handle, 1, "texCoord");
            gl.BindAttribLocation(Handle, 2, "color");
            gl.LinkProgram(Handle);
            if (gl.GetProgram(Handle, ProgramPropertyARB.LinkStatus) == 0)
            {
                string log = gl.GetProgramInfoLog(Handle);
                gl.DeleteProgram(Handle);
                throw new ShaderException($"{name}: {log}");
            }
        }
        finally
        {
            gl.DeleteShader(vertex);
            if (fragment != 0)
                gl.DeleteShader(fragment);
        }
        projectionLocation_ = gl.GetUniformLocation(Handle, "projection");
        transformLocation_ = gl.GetUniformLocation(Handle, "transform");
    }

    public uint Handle { get; }
    public string Name { get; }
    public RenderState State { get; }

    /// <summary>The numbers set by name, in the order in which the names came.</summary>
    public ReadOnlySpan<Vector4> Values => CollectionsMarshal.AsSpan(values_);

    /// <summary>It has been given more than numbers.</summary>
    public bool IsSpecial => hasMatrix_ || textures_.Count > 0;

    public void Set(string property, float value) => Set(property, new Vector4(value), isVector: false);
    public void Set(string property, Vector4 value) => Set(property, value, isVector: true);

    public void Set(string property, in Matrix4x4 value)
    {
        if (Find(property, out int location))
            Set(location, value);
        hasMatrix_ = true;
    }

    void Set(string property, Vector4 value, bool isVector)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        if (!slots_.TryGetValue(property, out int slot))
        {
            slots_.Add(property, slot = values_.Count);
            values_.Add(value);
            sent_.Add((device_.Gl.GetUniformLocation(Handle, property), isVector, new(float.NaN)));
        }
        values_[slot] = value;
    }

    /// <summary>Called at every draw, with the program in use.</summary>
    public void Send(ReadOnlySpan<Vector4> values)
    {
        for (int i = 0; i < values.Length; i++)
        {
            var (location, isVector, sent) = sent_[i];
            var value = values[i];
            if (value == sent)
                continue;
            if (isVector)
                device_.Gl.Uniform4(location, value.X, value.Y, value.Z, value.W);
            else
                device_.Gl.Uniform1(location, value.X);
            sent_[i] = (location, isVector, value);
        }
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

    /// <summary>Called at every draw; what has not changed isn't sent again.</summary>
    public void SetMatrices(in Matrix4x4 projection, in Matrix4x4 transform)
    {
        if (projection != projection_)
            Set(projectionLocation_, projection_ = projection);
        if (transform != transform_)
            Set(transformLocation_, transform_ = transform);
    }

    /// <summary>Binds the textures set by name; unit 0 is the main texture's.</summary>
    public void BindTextures()
    {
        for (int i = 0; i < textures_.Count; i++)
        {
            device_.BindTexture(i + 1, textures_[i].Texture);
            device_.Gl.Uniform1(textures_[i].Location, i + 1);
        }
    }

    // Row vectors times a row-major matrix read the same bytes as GLSL's columns: no transposing.
    void Set(int location, Matrix4x4 value) => device_.Gl.UniformMatrix4(location, 1, false, (float*)&value);

    bool Find(string property, out int location)
    {
        ObjectDisposedException.ThrowIf(isDisposed_, this);
        if (!locations_.TryGetValue(property, out location))
            locations_[property] = location = device_.Gl.GetUniformLocation(Handle, property);
        device_.Use(this);
        return location >= 0;
    }

    uint Compile(ShaderType type, string source)
    {
        var gl = device_.Gl;
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, source);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0)
            return shader;
        string log = gl.GetShaderInfoLog(shader);
        gl.DeleteShader(shader);
        throw new ShaderException($"{Name}, {type}: {log}");
    }

    public void Dispose()
    {
        if (isDisposed_)
            return;
        isDisposed_ = true;
        device_.Release(() =>
        {
            device_.ForgetShader(this);
            device_.Gl.DeleteProgram(Handle);
        });
    }
}
