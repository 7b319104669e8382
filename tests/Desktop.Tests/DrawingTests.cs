/*
 * Draws small areas through the host's graphics device and compares the pixels that come back with
 * worked-out colours, from textures and blending to what the window shows. Work on the device goes
 * through offscreen.Run, apart from one Dispose that is left outside on purpose. Where a small
 * target is enough, a test hands Draw an action made of Quad calls; Draw prepares a black target,
 * runs the action and returns the pixels, which are indexed as row * Size + column. Quad builds
 * its shader and mesh anew for each call, so a test varies little more than the RenderState. The
 * window test works on the screen itself instead.
 */
using System.Numerics;
using VeltaLibrary.Host;

namespace Desktop.Tests;

/// <summary>
/// xUnit runs the classes of one collection one after another, so they do not draw at the same
/// time. Device state can outlive a test, which is why Draw sets target, projection and background
/// itself.
/// </summary>
[Collection(nameof(OffscreenHost))]
public sealed class DrawingTests(OffscreenHost offscreen)
{
    /// <summary>
    /// Side of the target in Draw and also the height of each Quad, whose size argument sets only
    /// the width.
    /// </summary>
    const int Size = 16;

    const string Vertex = """
        #version 330 core
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 texCoord;
        layout(location = 2) in vec4 color;
        uniform mat4 projection;
        uniform mat4 transform;
        out vec2 uv;
        out vec4 tint;
        void main() { uv = texCoord; tint = color; gl_Position = projection * transform * vec4(position, 1.0); }
        """;

    /// <summary>
    /// The mix replaces the texture's colour by _BlendColor as _BlendAlpha goes from 0 to 1, but
    /// keeps the texture's alpha; the vertex colour multiplies the result. With _BlendAlpha at 0, a
    /// white vertex colour gives back the plain texture.
    /// </summary>
    const string Fragment = """
        #version 330 core
        uniform sampler2D mainTexture;
        uniform vec4 _BlendColor;
        uniform float _BlendAlpha;
        in vec2 uv;
        in vec4 tint;
        out vec4 result;
        void main()
        {
            vec4 c = texture(mainTexture, uv);
            result = vec4(mix(c.rgb, _BlendColor.rgb, _BlendAlpha), c.a) * tint;
        }
        """;

    static readonly Rgba32 red_ = new(255, 0, 0, 255), green_ = new(0, 255, 0, 255), blue_ = new(0, 0, 255, 255), black_ = new(0, 0, 0, 255);
    /// <summary>
    /// Without depth test or depth writing, the order of drawing alone decides what is on top.
    /// Tests switch on the one feature they need by a with expression.
    /// </summary>
    static readonly RenderState plain_ = new() { DepthWrite = false, DepthTest = CompareFunction.Always, Pixels = new(Texture: true, Blend: true) };

    IGraphicsDevice Device => offscreen.Host.Window.Device;

    [Fact]
    public void A_texture_gives_back_its_pixels_and_draws_its_bottom_row_first() => offscreen.Run(() =>
    {
        using var texture = Device.CreateTexture(2, 2, HostPixelFormat.Argb32);
        // The last pixel has colours and a low alpha of its own, so scaling the colours by alpha
        // on the way in or out would break the comparison.
        Rgba32[] pixels = [red_, green_, blue_, new(10, 20, 30, 40)];
        texture.SetPixels(0, 0, 2, 2, pixels);
        var back = new Rgba32[4];
        texture.GetPixels(back);
        Assert.Equal(pixels, back);

        // The four texels are stretched to 8 by 8 pixels each. Index 0 is the lower left corner,
        // 15 the lower right and 240 the upper left, so a picture turned upside down would swap
        // red and blue.
        var drawn = Draw(() => Quad(plain_, texture, new(255, 255, 255, 255), 0, 0, Size));
        Assert.Equal(red_, drawn[0]);
        Assert.Equal(green_, drawn[Size - 1]);
        Assert.Equal(blue_, drawn[(Size - 1) * Size]);
    });

    [Fact]
    public void Writing_outside_of_a_texture_is_refused() => offscreen.Run(() =>
    {
        using var texture = Device.CreateTexture(4, 4, HostPixelFormat.Argb32);
        // Columns 3 and 4 are asked for, but a width of 4 ends at column 3. Assert.Throws wants
        // the exact type, so an ArgumentOutOfRangeException would not pass in the two lines below.
        Assert.Throws<ArgumentOutOfRangeException>(() => texture.SetPixels(3, 0, 2, 1, new Rgba32[2]));
        Assert.Throws<ArgumentException>(() => texture.SetPixels(0, 0, 4, 4, new Rgba32[15]));
        Assert.Throws<ArgumentException>(() => Device.ReadPixels(0, 0, 4, 4, new Rgba32[15]));
    });

    /// <summary>
    /// The source alpha is 128 / 255, so red gives 200 * 128 / 255 = 100 and one minus alpha leaves
    /// 100 * 127 / 255 = 50 of the green. ReverseSubtract takes the source from the destination:
    /// red 0 - 100 stops at 0, green stays 100, and alpha becomes 255 - 128 = 127.
    /// </summary>
    public static TheoryData<BlendOperation, BlendFactor, BlendFactor, Rgba32> Blends => new()
    {
        // A half clear red of 200 over a green of 100.
        { BlendOperation.Add, BlendFactor.SourceAlpha, BlendFactor.OneMinusSourceAlpha, new(100, 50, 0, 255) },
        { BlendOperation.Add, BlendFactor.SourceAlpha, BlendFactor.One, new(100, 100, 0, 255) },
        { BlendOperation.Add, BlendFactor.Zero, BlendFactor.One, new(0, 100, 0, 255) },
        { BlendOperation.ReverseSubtract, BlendFactor.SourceAlpha, BlendFactor.One, new(0, 100, 0, 127) },
    };

    [Theory, MemberData(nameof(Blends))]
    public void Colours_blend_as_the_state_says(BlendOperation operation, BlendFactor source, BlendFactor destination, Rgba32 expected) => offscreen.Run(() =>
    {
        // Both alpha factors are One, so alpha follows the operation alone: 128 + 255 stops at 255
        // when adding.
        var state = plain_ with
        {
            Blend = true,
            BlendOperation = operation,
            SourceColor = source,
            DestinationColor = destination,
            SourceAlpha = BlendFactor.One,
            DestinationAlpha = BlendFactor.One,
        };
        var drawn = Draw(() =>
        {
            Quad(plain_, null, new(0, 100, 0, 255), 0, 0, Size);
            Quad(state, null, new(200, 0, 0, 128), 0, 0, Size);
        });
        AssertNear(expected, drawn[0]);
    });

    [Fact]
    public void The_nearer_area_stays_whatever_is_drawn_later() => offscreen.Run(() =>
    {
        var drawn = Draw(() =>
        {
            // The projection of Draw maps a greater z to a smaller depth: 0.5 becomes 0.25 and
            // -0.5 becomes 0.75. Red is therefore nearer, and the default state must refuse the
            // later green in the left half.
            Quad(new(), null, red_, 0, 0.5f, Size / 2);
            Quad(new(), null, green_, 0, -0.5f, Size);
        });
        Assert.Equal(red_, drawn[0]);
        Assert.Equal(green_, drawn[Size - 1]);
    });

    [Fact]
    public void Depth_written_with_an_open_test_counts_for_later_areas() => offscreen.Run(() =>
    {
        var drawn = Draw(() =>
        {
            // Leaves no colour but does leave its depth, so the green behind it fails there and
            // the black background stays visible.
            Quad(new() { DepthTest = CompareFunction.Always, ColorWrite = false }, null, red_, 0, 0.5f, Size / 2);
            Quad(new(), null, green_, 0, -0.5f, Size);
        });
        Assert.Equal(black_, drawn[0]);
        Assert.Equal(green_, drawn[Size - 1]);
    });

    [Fact]
    public void A_clip_figure_limits_what_follows() => offscreen.Run(() =>
    {
        // Writes 1 into the stencil in columns 4 to 7 and no colour. The second state then draws
        // only where the stencil differs from 0, the value Draw cleared it to.
        var clip = plain_ with { ColorWrite = false, Stencil = true, StencilReference = 1, StencilReplace = true };
        var clipped = plain_ with { Stencil = true, StencilTest = CompareFunction.NotEqual, StencilReference = 0 };
        var drawn = Draw(() =>
        {
            Quad(clip, null, red_, 4, 0, 4);
            Quad(clipped, null, blue_, 0, 0, Size);
        });
        Assert.Equal(black_, drawn[3]);
        Assert.Equal(blue_, drawn[4]);
        Assert.Equal(blue_, drawn[7]);
        Assert.Equal(black_, drawn[8]);
    });

    [Fact]
    public void The_clip_rectangle_limits_the_shaders_that_ask_for_it_and_no_clearing() => offscreen.Run(() =>
    {
        // Set before Draw, so the rectangle is already in force when Draw clears. Column 3 must
        // still come back as solid black, which shows that the clearing reached beyond columns 4
        // to 7.
        Device.SetClip(4, 0, 4, Size);
        var drawn = Draw(() => Quad(plain_ with { Clip = true }, null, blue_, 0, 0, Size));
        Assert.Equal((black_, blue_, blue_, black_), (drawn[3], drawn[4], drawn[7], drawn[8]));
        // The rectangle is still set here, but plain_ does not ask for clipping, so column 3 is
        // painted.
        Assert.Equal(green_, Draw(() => Quad(plain_, null, green_, 0, 0, Size))[3]);
    });

    [Fact]
    public void A_picture_drawn_into_a_target_can_be_drawn_again() => offscreen.Run(() =>
    {
        using var inner = Device.CreateTarget(Size, Size, HostPixelFormat.Argb32);
        // Filled before Draw, which switches to a target of its own; inner is then only read, as a
        // texture.
        Device.SetTarget(inner);
        Device.Clear(ClearBuffers.Color, new(0, 0, 1, 1));
        var drawn = Draw(() => Quad(plain_, inner, new(255, 255, 255, 255), 0, 0, Size / 2));
        Assert.Equal(blue_, drawn[0]);
        Assert.Equal(black_, drawn[Size - 1]);
    });

    [Fact]
    public void Transform_and_named_values_reach_the_shader() => offscreen.Run(() =>
    {
        // The quad of columns 0 to 3 is moved to 8 to 11. The blend colour (0, 1, 1) replaces the
        // texture's colour, and the yellow vertex colour (1, 1, 0) multiplies it to (0, 1, 0), so
        // green appears only if both values arrive.
        var drawn = Draw(() => Quad(plain_, null, new(255, 255, 0, 255), 0, 0, 4, Matrix4x4.CreateTranslation(8, 0, 0), new(0, 1, 1, 1)));
        Assert.Equal(black_, drawn[7]);
        Assert.Equal(green_, drawn[8]);
        Assert.Equal(black_, drawn[12]);
    });

    [Fact]
    public void The_window_shows_the_screen_the_right_way_up_and_solid() => offscreen.Run(() =>
    {
        // OpenGL's buffer keeps the size that the window was made with.
        const int Width = 320, Height = 240;
        offscreen.Host.Window.Resize(Width, Height);
        var device = offscreen.Host.Window.Device;
        var before = (Width: device.ScreenWidth, Height: device.ScreenHeight);
        device.ResizeScreen(Width, Height);
        device.SetTarget(null);
        // Clears with an alpha of 0, and the red below has an alpha of 100, yet the checks expect
        // an alpha of 255 everywhere: the screen has to come back solid.
        device.Clear(ClearBuffers.Color, default);
        device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, Width, 0, Height, -1, 1));
        Quad(plain_, null, red_ with { A = 100 }, 0, 0, Size);
        // Starts at column 16 and row 4, 16 wide and 4 high, so the blue quad of 16 rows keeps
        // only rows 4 to 7.
        device.SetClip(Size, 4, Size, 4);
        Quad(plain_ with { Clip = true }, null, blue_, Size, 0, Size);
        var column = new Rgba32[12];
        device.ReadPixels(Size, 0, 1, column.Length, column);
        Assert.Equal([black_, black_, black_, black_, blue_, blue_, blue_, blue_, black_, black_, black_, black_], column);

        Rgba32[] Present()
        {
            device.Present(Width, Height);
            return offscreen.ReadWindow(Width, Height);
        }

        var screen = device.ReadScreen().Pixels;
        // Red covers only the lowest 16 rows, so finding it at index 0 means that the bottom row
        // comes first.
        Assert.Equal((red_, black_), (screen[0], screen[^1]));
        Assert.Equal(screen, Present());

        // A question is drawn over the picture, which comes back afterwards.
        device.KeepScreen();
        device.Clear(ClearBuffers.Color, new(0, 1, 0, 1));
        device.RestoreScreen();
        device.DropKeptScreen();
        Assert.Equal(screen, Present());

        // With fewer pixels than the window has, each thing stays at its place.
        device.ResizeScreen(Width / 2, Height / 2);
        var scaled = Present();
        foreach (var color in new[] { green_, blue_ })
        {
            // Quad disposes its shader and mesh before EndPicture, so the open picture has to cope
            // with both being gone.
            device.BeginPicture();
            Quad(plain_, null, color, 2 * Size, 0, Size);
            device.EndPicture();
            var changed = Present();
            // The same picture presented with isLost set must match the window as it was, so the
            // present before it may leave nothing stale behind.
            device.Present(Width, Height, isLost: true);
            Assert.Equal(offscreen.ReadWindow(Width, Height), changed);
        }
        // The host outlives this test, so the size goes back before the last assertion can fail.
        device.ResizeScreen(before.Width, before.Height);
        Assert.Equal((red_, blue_, black_), (scaled[0], scaled[6 * Width + Size + 8], scaled[^1]));
    });

    [Fact]
    public void A_texture_may_be_disposed_on_another_thread()
    {
        ITexture? texture = null;
        offscreen.Run(() => texture = Device.CreateTexture(4, 4, HostPixelFormat.Argb32));
        // Runs on the test's own thread, outside offscreen.Run; the FreeReleased call below then
        // runs inside it and must cause no graphics error.
        texture!.Dispose();
        offscreen.Run(() =>
        {
            offscreen.Host.Window.Device.FreeReleased();
            Assert.True(texture.IsDisposed);
            offscreen.AssertNoErrors();
        });
    }

    /// <summary>Draws over black and reads the picture, bottom row first.</summary>
    Rgba32[] Draw(Action draw)
    {
        using var target = Device.CreateTarget(Size, Size, HostPixelFormat.Argb32);
        Device.SetTarget(target);
        Device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, Size, 0, Size, -1, 1));
        Device.Clear(ClearBuffers.Color | ClearBuffers.Depth | ClearBuffers.Stencil, new(0, 0, 0, 1));
        draw();
        var pixels = new Rgba32[Size * Size];
        Device.ReadPixels(0, 0, Size, Size, pixels);
        // Goes back to the screen before the using statement disposes the target, so that no
        // disposed target stays set.
        Device.SetTarget(null);
        return pixels;
    }

    void Quad(RenderState state, ITexture? texture, Rgba32 color, float x, float z, float size, Matrix4x4? transform = null, Vector4? blend = null)
    {
        using var shader = Device.CreateShader("Test", Vertex, Fragment, state);
        using var mesh = Device.CreateMesh();
        shader.Set("_BlendColor", blend ?? default);
        // Without a blend colour the weight is 0, which makes the value set above irrelevant.
        shader.Set("_BlendAlpha", blend == null ? 0 : 1);
        mesh.SetVertices([
            new() { Position = new(x, 0, z), TexCoord = new(0, 0), Color = color },
            new() { Position = new(x + size, 0, z), TexCoord = new(1, 0), Color = color },
            new() { Position = new(x + size, Size, z), TexCoord = new(1, 1), Color = color },
            new() { Position = new(x, Size, z), TexCoord = new(0, 1), Color = color },
        ]);
        mesh.SetIndices([0, 1, 2, 0, 2, 3]);
        Device.Draw(mesh, 0, 6, shader, texture, transform ?? Matrix4x4.Identity);
    }

    /// <summary>
    /// Allows one step per channel, since products such as 200 * 128 / 255 = 100.4 have to be
    /// rounded.
    /// </summary>
    static void AssertNear(Rgba32 expected, Rgba32 actual)
    {
        Assert.True(
            Math.Abs(expected.R - actual.R) <= 1 && Math.Abs(expected.G - actual.G) <= 1 && Math.Abs(expected.B - actual.B) <= 1 && Math.Abs(expected.A - actual.A) <= 1,
            $"{expected} was expected, {actual} came.");
    }
}
