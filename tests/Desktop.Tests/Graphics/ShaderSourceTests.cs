/*
 * Hands shader sources to the device of the window, which compiles them. One test goes through the
 * library's shaders, the other checks what the exception says about a broken one.
 */
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

/// <summary>What only a graphics card does: it runs sources.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class ShaderSourceTests(OffscreenHost offscreen)
{
    IGraphicsDevice Device => offscreen.Host.Window.Device;

    [Fact]
    public void All_sources_of_the_library_compile() => offscreen.Run(() =>
    {
        // There is nothing to assert: a source that does not compile makes CreateShader throw,
        // which fails the test.
        foreach (int bits in ShaderBuilder.GetAllShaders())
            Device.CreateShader(ShaderBuilder.GetName(bits), ShaderBuilder.GetVertexCode(bits), ShaderBuilder.GetFragmentCode(bits), ShaderBuilder.GetState(bits)).Dispose();
    });

    [Fact]
    public void A_wrong_shader_tells_the_compilers_complaint() => offscreen.Run(() =>
    {
        // This half is valid, so the complaint has to come from the fragment source.
        const string Vertex = "#version 330 core\nlayout(location = 0) in vec3 position;\nvoid main() { gl_Position = vec4(position, 1.0); }";
        var error = Assert.Throws<ShaderException>(() => Device.CreateShader("Broken", Vertex, "#version 330 core\nvoid main() { nonsense; }", new()));
        Assert.Contains("Broken", error.Message);
        Assert.Contains("nonsense", error.Message);
    });
}
