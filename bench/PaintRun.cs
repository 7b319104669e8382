using System.Diagnostics;
using System.Numerics;
using Desktop;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Bench;

/// <summary>
/// What typical things cost to draw on a machine without a graphics card, by OpenGL and by our own painter: processor time for a million pixels, the best of some tries.
/// </summary>
sealed class PaintRun
{
    const int Width = 2048, Height = 1024, Tries = 20, Warming = 5;

    /// <param name="Size">Pixels of the texture.</param>
    /// <param name="Scale">How much larger it is drawn; below 0 it is mirrored.</param>
    sealed record Kind(string Name, int Shader, (int Width, int Height) Size, float Scale, Rgba32 Color, TextureFilter Filter = TextureFilter.Point, int Alpha = 255);

    const int Sprite = ShaderBuilder.NAMEBIT_TEXTURE | ShaderBuilder.NAMEBIT_ALPHATEST, Blended = ShaderBuilder.NAMEBIT_TEXTURE | ShaderBuilder.NAMEBIT_TRANSPARENT;

    static readonly Rgba32 white_ = new(255, 255, 255, 255), red_ = new(255, 120, 90, 255);

    static readonly Kind[] kinds_ =
    [
        new("sprites of their own size", Sprite, (48, 40), 1, white_),
        new("coloured sprites", Sprite, (48, 40), 1, red_),
        new("mirrored sprites", Sprite, (48, 40), -1, white_),
        new("small sprites", Sprite, (10, 16), 1, white_),
        new("sprites four times as large", Sprite, (48, 40), 4, white_),
        new("a picture three times as large", Blended, (683, 342), 3, white_),
        new("a half clear layer over all", Blended, (Width, Height), 1, white_, Alpha: 100),
        new("pictures made smaller smoothly", Blended, (96, 80), 0.4f, white_, TextureFilter.Bilinear),
        new("pictures between two pixels", Blended, (96, 80), 1.01f, white_, TextureFilter.Bilinear),
        new("plain areas", ShaderBuilder.NAMEBIT_GUI, (200, 100), 1, red_),
    ];

    public static void Run()
    {
        const string Threads = "LP_NUM_THREADS";
        if (Environment.GetEnvironmentVariable(Threads) != "0")
        {
            // OpenGL then draws where its time is taken.
            var start = new ProcessStartInfo("dotnet", [typeof(PaintRun).Assembly.Location, "paint"]);
            start.Environment[Threads] = "0";
            using var run = Process.Start(start)!;
            run.WaitForExit();
            return;
        }
        string data = Directory.CreateTempSubdirectory("town-paint-").FullName;
        using (var host = new DesktopHost(Options.Parse(["--offscreen", "--graphics", "card", "--data", data])))
        {
            GameHost.Current = host;
            using var painter = new PaintDevice(null!, Width, Height);
            Console.WriteLine($"{"ms for a million pixels",-32}{"OpenGL",8}{"painter",9}");
            foreach (var kind in kinds_)
                Console.WriteLine($"{kind.Name,-32}{Measure(host.Window.Device, kind),8:0.00}{Measure(painter, kind),9:0.00}");
        }
        Directory.Delete(data, recursive: true);
    }

    static double Measure(IGraphicsDevice device, Kind kind)
    {
        using var target = device.CreateTarget(Width, Height, HostPixelFormat.Argb32);
        using var texture = MakeTexture(device, kind);
        using var mesh = device.CreateMesh();
        using var shader = device.CreateShader(
            ShaderBuilder.GetName(kind.Shader), ShaderBuilder.GetVertexCode(kind.Shader), ShaderBuilder.GetFragmentCode(kind.Shader), ShaderBuilder.GetState(kind.Shader));
        int indices = Fill(mesh, kind);
        device.SetTarget(target);
        device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, Width, 0, Height, -1, 1));
        Span<Rgba32> pixel = stackalloc Rgba32[1];
        double best = double.MaxValue;
        for (int i = -Warming; i < Tries; i++)
        {
            device.Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(0, 0, 0, 1));
            device.ReadPixels(0, 0, 1, 1, pixel);
            double start = ThreadClock.Milliseconds;
            device.Draw(mesh, 0, indices, shader, texture, Matrix4x4.Identity);
            device.ReadPixels(0, 0, 1, 1, pixel);
            if (i >= 0)
                best = Math.Min(best, ThreadClock.Milliseconds - start);
        }
        device.SetTarget(null);
        return best * 1e6 / (Width * Height);
    }

    /// <summary>A solid shape with clear corners, as most sprites are, or one of the same alpha all over.</summary>
    static ITexture MakeTexture(IGraphicsDevice device, Kind kind)
    {
        var (width, height) = kind.Size;
        var texture = device.CreateTexture(width, height, HostPixelFormat.Argb32);
        texture.Filter = kind.Filter;
        var pixels = new Rgba32[width * height];
        for (int i = 0; i < pixels.Length; i++)
        {
            float x = (i % width + 0.5f) / width - 0.5f, y = (i / width + 0.5f) / height - 0.5f;
            bool isClear = kind.Alpha == byte.MaxValue && Math.Abs(x) + Math.Abs(y) > 0.6f;
            pixels[i] = new((byte)i, (byte)(i / 3), (byte)(i / 7), isClear ? (byte)0 : (byte)kind.Alpha);
        }
        texture.SetPixels(0, 0, width, height, pixels);
        return texture;
    }

    /// <summary>Covers the target once.</summary>
    static int Fill(IMesh mesh, Kind kind)
    {
        float width = kind.Size.Width * Math.Abs(kind.Scale), height = kind.Size.Height * Math.Abs(kind.Scale);
        int left = kind.Scale < 0 ? 1 : 0, right = 1 - left;
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        for (float y = 0; y < Height; y += height)
            for (float x = 0; x < Width; x += width)
            {
                int head = vertices.Count;
                vertices.Add(new() { Position = new(x, y, 0), TexCoord = new(left, 0), Color = kind.Color });
                vertices.Add(new() { Position = new(x + width, y, 0), TexCoord = new(right, 0), Color = kind.Color });
                vertices.Add(new() { Position = new(x + width, y + height, 0), TexCoord = new(right, 1), Color = kind.Color });
                vertices.Add(new() { Position = new(x, y + height, 0), TexCoord = new(left, 1), Color = kind.Color });
                indices.AddRange([head, head + 1, head + 2, head, head + 2, head + 3]);
            }
        mesh.SetVertices(vertices.ToArray());
        mesh.SetIndices(indices.ToArray());
        return indices.Count;
    }
}
