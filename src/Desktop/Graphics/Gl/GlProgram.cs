using System.Numerics;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>What the card runs for a shader. Shaders that differ only in their state share one: each takes the driver time and a megabyte.</summary>
sealed unsafe class GlProgram
{
    readonly GL gl_;
    readonly List<(string Name, int Location, Vector4 Value)> sent_ = [];
    readonly int projectionLocation_;
    readonly int transformLocation_;
    Matrix4x4 projection_;
    Matrix4x4 transform_;

    public GlProgram(GL gl, string name, string vertexSource, string fragmentSource)
    {
        gl_ = gl;
        uint vertex = Compile(name, ShaderType.VertexShader, vertexSource);
        uint fragment = 0;
        try
        {
            fragment = Compile(name, ShaderType.FragmentShader, fragmentSource);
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
        projectionLocation_ = FindLocation("projection");
        transformLocation_ = FindLocation("transform");
    }

    public uint Handle { get; }

    /// <summary>Shaders that use it.</summary>
    public int Users { get; set; }

    public int FindLocation(string property) => gl_.GetUniformLocation(Handle, property);

    /// <summary>The number by which <see cref="Send"/> knows a property.</summary>
    public int GetSlot(string property)
    {
        int slot = sent_.FindIndex(value => value.Name == property);
        if (slot >= 0)
            return slot;
        sent_.Add((property, FindLocation(property), new(float.NaN)));
        return sent_.Count - 1;
    }

    // The following are called at every draw, with the program in use; what has not changed isn't sent again.

    public void Send(int slot, bool isVector, Vector4 value)
    {
        var (name, location, sent) = sent_[slot];
        if (value == sent)
            return;
        if (isVector)
            gl_.Uniform4(location, value.X, value.Y, value.Z, value.W);
        else
            gl_.Uniform1(location, value.X);
        sent_[slot] = (name, location, value);
    }

    public void SetMatrices(in Matrix4x4 projection, in Matrix4x4 transform)
    {
        if (projection != projection_)
            Set(projectionLocation_, projection_ = projection);
        if (transform != transform_)
            Set(transformLocation_, transform_ = transform);
    }

    // Row vectors times a row-major matrix read the same bytes as GLSL's columns: no transposing.
    public void Set(int location, Matrix4x4 value) => gl_.UniformMatrix4(location, 1, false, (float*)&value);

    uint Compile(string name, ShaderType type, string source)
    {
        uint shader = gl_.CreateShader(type);
        gl_.ShaderSource(shader, source);
        gl_.CompileShader(shader);
        if (gl_.GetShader(shader, ShaderParameterName.CompileStatus) != 0)
            return shader;
        string log = gl_.GetShaderInfoLog(shader);
        gl_.DeleteShader(shader);
        throw new ShaderException($"{name}, {type}: {log}");
    }
}
