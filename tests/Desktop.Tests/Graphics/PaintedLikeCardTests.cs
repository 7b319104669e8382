/*
 * Compares the software device with the window's device by giving both the same scenes. Draw sets
 * up a target, clears it, runs the given calls and reads the pixels, and the scenes and the
 * triangle fan go through it, while the blur works on a texture directly. Random shapes and
 * textures come from a seed, so the two devices get equal input only as long as the order of the
 * random calls stays the same for both. Shaders are compared with a tolerance, the fan exactly.
 */
using System.Numerics;
using VeltaLibrary;
using VeltaLibrary.Host;

namespace Desktop.Tests.Drawing;

/// <summary>Machines without a graphics card show what the others show: both devices get the same calls, and their pictures are compared.</summary>
[Collection(nameof(OffscreenHost))]
public sealed class PaintedLikeCardTests(OffscreenHost offscreen)
{
    /// <summary>
    /// One unit is one pixel in the projection, so these also bound the coordinates of the shapes.
    /// </summary>
    const int Width = 96, Height = 72;

    /// <summary>Where a middle lies just on an edge, or between two pixels of a texture, a device may choose: for single pixels or a row of them.</summary>
    const int MostStrays = 60;

    /// <summary>Some layers lie over one another, and each is rounded.</summary>
    const int Rounding = 5;

    /// <summary>
    /// Adds its colour to what is there. The scenes use it to turn depth and stencil into visible
    /// brightness, and the fan to count how often a pixel was drawn.
    /// </summary>
    const int Light = ShaderBuilder.NAMEBIT_ADD | ShaderBuilder.NAMEBIT_INDEX1 | ShaderBuilder.NAMEBIT_TRANSPARENT;

    static readonly Rgba32 white_ = new(255, 255, 255, 255);

    [Fact]
    public void Every_shader_gives_the_same_picture() => offscreen.Run(() =>
    {
        // The software device gets no window, because the scenes draw into targets of their own.
        using var processor = new PaintDevice(null!, Width, Height);
        var faults = new List<string>();
        int seed = 0;
        foreach (int bits in ChooseShaders())
        {
            seed++;
            // Both calls get the same seed and so build the same textures and shapes. The number
            // also goes into the message, so that a scene can be drawn again.
            Rgba32[] expected = DrawScene(offscreen.Host.Window.Device, bits, seed), drawn = DrawScene(processor, bits, seed);
            int[] strays = [.. Enumerable.Range(0, expected.Length).Where(i => GetDifference(expected[i], drawn[i]) > Rounding)];
            // Faults are collected instead of ending the test, so one run names each shader that
            // differs.
            if (strays.Length > MostStrays)
                faults.Add($"{ShaderBuilder.GetName(bits)}, seed {seed}: {strays.Length} pixels differ; "
                    + $"at {strays[0] % Width}, {strays[0] / Width} the card draws {expected[strays[0]]}, the processor {drawn[strays[0]]}");
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    });

    [Fact]
    public void Neighbours_leave_no_pixel_out_and_draw_none_twice() => offscreen.Run(() =>
    {
        using var processor = new PaintDevice(null!, Width, Height);
        Rgba32[] expected = DrawFan(offscreen.Host.Window.Device), drawn = DrawFan(processor);
        // Each triangle adds 60 to red, so a pixel drawn by two neighbours would read 120. A pixel
        // left out by the processor alone shows in the next comparison.
        Assert.Equal([0, 60], expected.Select(pixel => (int)pixel.R).Distinct().Order());
        Assert.Equal(expected, drawn);
    });

    [Fact]
    public void A_picture_blurs_alike_even_when_it_is_blurred_again() => offscreen.Run(() =>
    {
        using var processor = new PaintDevice(null!, Width, Height);
        Rgba32[] expected = DrawBlurred(offscreen.Host.Window.Device), drawn = DrawBlurred(processor);
        // Blurring four times adds up the rounding, yet no channel may be off by more than 2.
        Assert.InRange(expected.Zip(drawn, GetDifference).Max(), 0, 2);
    });

    /// <summary>Every way to test, write and blend that shaders have, each with some of the rules for pixels.</summary>
    static IEnumerable<int> ChooseShaders() => ShaderBuilder.GetAllShaders()
        .DistinctBy(ShaderBuilder.GetState)
        .GroupBy(bits => ShaderBuilder.GetState(bits) with { Pixels = default })
        .SelectMany(alike => alike.OrderBy(bits => (uint)bits * 2654435761).Take(3));

    /// <summary>
    /// The largest difference of the four channels, not their sum, so the tolerance holds for each
    /// channel by itself.
    /// </summary>
    static int GetDifference(Rgba32 a, Rgba32 b) =>
        Math.Max(Math.Max(Math.Abs(a.R - b.R), Math.Abs(a.G - b.G)), Math.Max(Math.Abs(a.B - b.B), Math.Abs(a.A - b.A)));

    static Rgba32[] Draw(IGraphicsDevice device, Vector4 ground, Action draw)
    {
        using var target = device.CreateTarget(Width, Height, HostPixelFormat.Argb32);
        device.SetTarget(target);
        // The origin is the lower left corner and y grows upwards, so pixel centres lie at halves
        // such as 10.5.
        device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, Width, 0, Height, -1, 1));
        device.Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, ground);
        draw();
        var pixels = new Rgba32[Width * Height];
        // Has to happen before the target is taken off, since the device reads from the one that
        // is set.
        device.ReadPixels(0, 0, Width, Height, pixels);
        device.SetTarget(null);
        return pixels;
    }

    static Rgba32[] DrawBlurred(IGraphicsDevice device)
    {
        using var target = device.CreateTarget(Width, Height, HostPixelFormat.Rgb24);
        var random = new Random(1);
        // Noise with neighbours far apart makes errors in the weights of the blur visible. The
        // fixed seed gives both devices the same noise.
        target.SetPixels(0, 0, Width, Height, [.. Enumerable.Range(0, Width * Height).Select(_ => new Rgba32((byte)random.Next(256), (byte)random.Next(100), (byte)random.Next(256), 255))]);
        using var blur = new Blur(device);
        device.SetTarget(target);
        // Each pass takes the result of the one before as its source, in the same target.
        for (int i = 0; i < 4; i++)
            blur.Apply(target);
        device.SetTarget(null);
        var pixels = new Rgba32[Width * Height];
        target.GetPixels(pixels);
        return pixels;
    }

    /// <summary>Triangles around a point. All corners and most edges lie on the middles of pixels.</summary>
    static Rgba32[] DrawFan(IGraphicsDevice device) => Draw(device, new(0, 0, 0, 1), () =>
    {
        // The corners run once around the middle, and the remainder in the loop joins the last one
        // to the first, so each inner edge is shared by two triangles.
        Vector2[] around = [new(10.5f, 8.5f), new(50.5f, 8.5f), new(80.5f, 33.5f), new(70.5f, 58.5f), new(45.5f, 58.5f), new(20.5f, 58.5f)];
        for (int i = 0; i < around.Length; i++)
            DrawShape(device, Light, null, MakeShape(new(45.5f, 33.5f), around[i], around[(i + 1) % around.Length], 0, new(60, 0, 0, 255))[..3]);
    });

    /// <summary>Draws all kinds of shapes over a colourful ground that has depths and a figure in the stencil, and then makes visible what has become of these.</summary>
    static Rgba32[] DrawScene(IGraphicsDevice device, int bits, int seed) => Draw(device, new(0.2f, 0.5f, 0.8f, 0.6f), () =>
    {
        // The ground is textured and opaque, while the figure is drawn to mark the stencil for
        // later shaders.
        const int Ground = ShaderBuilder.NAMEBIT_TEXTURE | ShaderBuilder.NAMEBIT_OPAQUE, Figure = ShaderBuilder.NAMEBIT_SETCLIP;
        var random = new Random(seed);
        // The textures take their random numbers before the shapes do. Moving this line would
        // change each shape of the scene.
        var textures = MakeTextures(device, random);
        // The clip stays set for the whole scene, so both devices also have to cut at the same
        // pixels.
        device.SetClip(5, 7, 80, 55);
        for (int i = 0; i < 4; i++)
            DrawShape(device, Ground, textures[i], MakeShape(random, 0));
        DrawShape(device, Figure, null, MakeShape(random, 0));

        // One shape of each kind is drawn with the shader under test. The five textures take
        // turns: kind 7 gets texture 2.
        for (int kind = 0; kind < 12; kind++)
            DrawShape(device, bits, textures[kind % textures.Length], MakeShape(random, kind));

        // Five layers over the whole target, at -0.7, -0.3, 0.1, 0.5 and 0.9. How many of them
        // pass the depth test at a pixel depends on the depth left there, so a wrong depth changes
        // the blue.
        for (float depth = -0.7f; depth < 1; depth += 0.4f)
            DrawShape(device, Light, null, MakeShape(new(0, 0), new(Width, 0), new(Width, Height), depth, new(0, 0, 60, 255)));
        const int InFigure = Light | ShaderBuilder.NAMEBIT_USECLIP | ShaderBuilder.NAMEBIT_FIGURECLIP;
        // Adds green where the stencil lets it through. Its depth lies below -0.8, the lowest that
        // MakeShape picks.
        DrawShape(device, InFigure, null, MakeShape(new(0, 0), new(Width, 0), new(Width, Height), -0.95f, new(0, 50, 0, 255)));
        foreach (var texture in textures)
            texture.Dispose();
    });

    static void DrawShape(IGraphicsDevice device, int bits, ITexture? texture, MeshVertex[] corners)
    {
        // Shader and mesh live for this one drawing, so nothing set on them carries over to the
        // next shape.
        using var shader = device.CreateShader(ShaderBuilder.GetName(bits), ShaderBuilder.GetVertexCode(bits), ShaderBuilder.GetFragmentCode(bits), ShaderBuilder.GetState(bits));
        shader.Set("_BlendColor", new Vector4(0.9f, 0.4f, 0.1f, 1));
        shader.Set("_BlendAlpha", 0.4f);
        using var mesh = device.CreateMesh();
        mesh.SetVertices(corners);
        // Three corners make one triangle. Four make two that share the edge from corner 0 to
        // corner 2, which needs the corners in order around the shape.
        int[] triangles = corners.Length == 3 ? [0, 1, 2] : [0, 1, 2, 0, 2, 3];
        mesh.SetIndices(triangles);
        device.Draw(mesh, 0, triangles.Length, shader, texture, Matrix4x4.Identity);
    }

    static ITexture[] MakeTextures(IGraphicsDevice device, Random random)
    {
        // Point, bilinear and trilinear filters are mixed with both ways to wrap, and sizes such
        // as 7 x 5 are no powers of two.
        return
        [
            Make(32, 24, TextureFilter.Point, TextureWrap.Clamp), Make(7, 5, TextureFilter.Point, TextureWrap.Repeat),
            Make(32, 24, TextureFilter.Bilinear, TextureWrap.Clamp), Make(9, 11, TextureFilter.Bilinear, TextureWrap.Repeat),
            Make(64, 64, TextureFilter.Trilinear, TextureWrap.Clamp),
        ];

        ITexture Make(int width, int height, TextureFilter filter, TextureWrap wrap)
        {
            var texture = device.CreateTexture(width, height, HostPixelFormat.Argb32);
            (texture.Filter, texture.Wrap) = (filter, wrap);
            var pixels = new Rgba32[width * height];
            for (int i = 0; i < pixels.Length; i++)
            {
                // Solid, clear and mixed parts.
                int alpha = (i / 5 % 3) switch { 0 => 255, 1 => 0, _ => random.Next(256) };
                // Green rises by 3 a pixel and wraps around in the byte: pixel 86 gives 258 and so
                // 2.
                pixels[i] = new((byte)random.Next(256), (byte)(i * 3), (byte)random.Next(256), (byte)alpha);
            }
            texture.SetPixels(0, 0, width, height, pixels);
            return texture;
        }
    }

    static MeshVertex[] MakeShape(Random random, int kind)
    {
        // Shapes may begin up to 8 pixels outside the left and lower edges and may run past the
        // others, so cutting is tested too.
        float left = Between(-8, Width - 20), bottom = Between(-8, Height - 20), right = left + Between(20, 50), top = bottom + Between(15, 40);
        // Nine steps from -0.8 to 0.8. With so few, shapes often share a depth, which tests how
        // equal depths are decided.
        float depth = random.Next(-4, 5) * 0.2f;
        // All random values are taken before the kind is looked at, so each kind uses up equally
        // many and the following shapes do not depend on it.
        var color = new Rgba32((byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(100, 256));
        Vector2 a = new(left, bottom), b = new(right, bottom), c = new(right, top), d = new(left, top);
        var plain = MakeShape(a, b, c, depth, white_);
        switch (kind)
        {
            case 1: // as large as its texture
                return MakeShape(a, a + new Vector2(32, 0), a + new Vector2(32, 24), depth, white_);
            case 2:
                return MakeShape(a, b, c, depth, color);
            // Starting at b and going to a turns the texture round and also reverses the direction
            // of the corners. The fourth corner, b + d - a, is c again.
            case 3: // mirrored
                return MakeShape(b, a, d, depth, white_);
            // The texture's width runs upwards here, from a to d.
            case 4: // lying
                return MakeShape(a, d, c, depth, color);
            // A whole texture on 3 x 2 pixels, so the filters have to shrink it strongly.
            case 5:
                return MakeShape(a, a + new Vector2(3, 0), a + new Vector2(3, 2), depth, white_);
            case 6:
                return MakeShape(a, b + new Vector2(0, 9), c + new Vector2(-7, 9), depth, color);
            // Larger than the target on each side, with edges that lie on no pixel boundary.
            case 7:
                return MakeShape(new(-7.3f, -3.2f), new(Width + 5.1f, -3.2f), new(Width + 5.1f, Height + 8.4f), depth, color);
            // Corners of different colours have to be blended across the triangles.
            case 8: // several colours
                (plain[1].Color, plain[2].Color) = (color, new(255, 0, 128, 200));
                return plain;
            case 9:
                return plain[..3];
            case 10: // beyond the edges of the texture
                // Coordinates from 0 to 1 become -0.4 to 1.9, so clamping and repeating give
                // different pictures.
                for (int i = 0; i < plain.Length; i++)
                    plain[i].TexCoord = plain[i].TexCoord * 2.3f - new Vector2(0.4f);
                return plain;
            case 11: // one corner farther back
                // The depth now slopes across the triangle and has to be worked out for each
                // pixel.
                plain[1].Position.Z = 0.9f;
                return plain[..3];
            default:
                return plain;
        }

        float Between(float least, float most) => least + random.NextSingle() * (most - least);
    }

    /// <summary>A parallelogram that shows a whole texture.</summary>
    static MeshVertex[] MakeShape(Vector2 a, Vector2 b, Vector2 c, float depth, Rgba32 color) =>
    [
        new() { Position = new(a, depth), TexCoord = new(0, 0), Color = color },
        new() { Position = new(b, depth), TexCoord = new(1, 0), Color = color },
        new() { Position = new(c, depth), TexCoord = new(1, 1), Color = color },
        new() { Position = new(a + c - b, depth), TexCoord = new(0, 1), Color = color },
    ];
}
