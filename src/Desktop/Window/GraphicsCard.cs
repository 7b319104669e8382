namespace Desktop;

/// <summary>What draws the pictures.</summary>
enum GraphicsKind
{
    /// <summary>The card where there is one, or else the processor.</summary>
    Any,

    /// <summary>OpenGL, whoever does its work.</summary>
    Card,

    /// <summary>The game itself.</summary>
    Processor,
}

/// <summary>Finds out whether a machine has a graphics card.</summary>
static class GraphicsCard
{
    /// <summary>Traces of cards that /dev/dri doesn't list: closed drivers, phones, virtual machines.</summary>
    static readonly string[] others_ = ["/proc/driver/nvidia", "/dev/dxg", "/dev/mali0", "/dev/kgsl-3d0"];

    /// <summary>Names by which OpenGL says that it draws with the processor.</summary>
    static readonly string[] software_ = ["llvmpipe", "softpipe", "swrast", "Software Rasterizer", "SwiftShader", "GDI Generic", "Basic Render"];

    /// <summary>False where there is none for sure: OpenGL need not even be loaded then, which would cost 0.2 s and 100 MB.</summary>
    public static bool MayExist => !OperatingSystem.IsLinux() || others_.Any(Path.Exists)
        || Directory.Exists("/dev/dri") && Directory.EnumerateFileSystemEntries("/dev/dri", "renderD*").Any();

    /// <param name="renderer">The name that OpenGL gives to what draws.</param>
    public static bool IsReal(string renderer) => !software_.Any(name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
}
