/*
 * Maps a shader's name to the shader and to its place in the drawing order. Regist writes both
 * tables together, so a name is in both or in neither, and a second shader of the same name
 * replaces the first.
 */
namespace VeltaLibrary;

/// <summary>The shaders made so far, by name.</summary>
public class ShaderManager
{
    static readonly ShaderManager instance_ = new();

    readonly Dictionary<string, IShader> shaders_ = [];
    readonly Dictionary<string, int> queues_ = [];

    public static ShaderManager GetInstance() => instance_;

    public IShader? Find(string name) => shaders_.GetValueOrDefault(name);

    public void Regist(IShader shader) => Regist(shader, IsBlended(shader) ? ShaderBuilder.QUEUE_TRANSPARENT : ShaderBuilder.QUEUE_GEOMETRY);

    internal void Regist(IShader shader, int renderQueue)
    {
        shaders_[shader.Name] = shader;
        queues_[shader.Name] = renderQueue;
    }

    internal int GetRenderQueue(IShader shader)
    {
        // An unknown shader is registered on the way, so asking for a queue can add an entry.
        if (!queues_.ContainsKey(shader.Name))
            Regist(shader);
        return queues_[shader.Name];
    }

    internal static bool IsBlended(IShader shader) => shader.State is { Blend: true, DepthWrite: false };

    /// <summary>Forgets all: the device that they were made for is gone.</summary>
    internal void Clear()
    {
        shaders_.Clear();
        queues_.Clear();
    }
}
