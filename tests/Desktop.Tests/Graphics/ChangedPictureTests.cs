/*
 * Checks the pictures drawn between BeginPicture and EndPicture, where only the parts that differ
 * from the picture before are to be drawn again. Several tests show a scene, change one thing,
 * show it again and look at the result of EndPicture, at the pixels, or at both. Two tests add
 * colours up, so that a part drawn twice without need would give itself away by being too bright.
 * Another compares random scenes drawn by their changes with the same scenes drawn whole. The
 * static Fill draws a square at the lower edge, and At reads one pixel from it after the picture
 * has ended.
 */
using System.Numerics;
using VeltaLibrary.Host;

namespace Desktop.Tests;

[Collection(nameof(OffscreenHost))]
public sealed class ChangedPictureTests(OffscreenHost offscreen)
{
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
    /// Reads the texture at its middle only, so the whole area gets one colour and texture
    /// coordinates do not matter.
    /// </summary>
    const string Fragment = """
        #version 330 core
        uniform sampler2D mainTexture;
        uniform vec4 _BlendColor;
        uniform float _BlendAlpha;
        in vec4 tint;
        out vec4 result;
        void main()
        {
            vec4 c = texture(mainTexture, vec2(0.5));
            result = vec4(mix(c.rgb, _BlendColor.rgb, _BlendAlpha), c.a) * tint;
        }
        """;

    const string PatternFragment = """
        #version 330 core
        uniform sampler2D mainTexture;
        in vec2 uv;
        in vec4 tint;
        out vec4 result;
        void main() { result = texture(mainTexture, uv) * tint; }
        """;

    /// <summary>
    /// Discarded pixels write no depth either, so clear parts do not hide what is drawn behind them
    /// later.
    /// </summary>
    const string SharpFragment = """
        #version 330 core
        uniform sampler2D mainTexture;
        in vec2 uv;
        in vec4 tint;
        out vec4 result;
        void main() { result = texture(mainTexture, uv) * tint; if (result.a < 0.01) discard; }
        """;

    static readonly Rgba32 white_ = new(255, 255, 255, 255), red_ = new(255, 0, 0, 255), green_ = new(0, 255, 0, 255), blue_ = new(0, 0, 255, 255);

    [Fact]
    public void Only_what_has_changed_is_drawn_and_the_screen_shows_it_all() => offscreen.Run(() =>
    {
        var device = offscreen.Host.Window.Device;
        using var shader = device.CreateShader("Changes", Vertex, Fragment, new() { DepthWrite = false, DepthTest = CompareFunction.Always, Pixels = new(Texture: true, Blend: true) });
        using var mesh = device.CreateMesh();
        using var texture = device.CreateTexture(1, 1, HostPixelFormat.Argb32);
        texture.SetPixels(0, 0, 1, 1, [white_]);
        device.SetTarget(null);

        // Paints a strip 99 high over the columns x to x + width. The blue argument is the weight
        // of the blend colour: 0 shows the texture and 1 shows blue, without any change to mesh or
        // texture.
        void Fill(Rgba32 color, float x, float width, ITexture? from = null, float blue = 0)
        {
            device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, device.ScreenWidth, 0, device.ScreenHeight, -1, 1));
            mesh.SetVertices([
                new() { Position = new(x, 0, 0), Color = color }, new() { Position = new(x + width, 0, 0), Color = color },
                new() { Position = new(x + width, 99, 0), Color = color }, new() { Position = new(x, 99, 0), Color = color },
            ]);
            mesh.SetIndices([0, 1, 2, 0, 2, 3]);
            shader.Set("_BlendColor", new Vector4(0, 0, 1, 1));
            shader.Set("_BlendAlpha", blue);
            device.Draw(mesh, 0, 6, shader, from, Matrix4x4.Identity);
        }

        // Returns what EndPicture reports: false for a picture equal to the one before, true when
        // something had to be drawn.
        bool Show(Action draw)
        {
            device.BeginPicture();
            draw();
            return device.EndPicture();
        }

        void Scene(float x, float blue = 0)
        {
            Fill(red_, 0, 60);
            Fill(white_, x, 10, texture, blue);
        }

        // The result is not checked, because it depends on what the shared device showed before
        // this test.
        Show(() => Scene(20));
        Assert.Equal((red_, white_), (At(device, 5), At(device, 25)));
        Assert.False(Show(() => Scene(20)));

        // The white strip moves from columns 20 to 29 to columns 40 to 49. Both places change:
        // column 25 has to get its red back, and column 45 has to turn white.
        Assert.True(Show(() => Scene(40)));
        Assert.Equal((red_, white_), (At(device, 25), At(device, 45)));

        // The draw calls stay the same and only the texture's pixels differ, which must count as a
        // change too.
        texture.SetPixels(0, 0, 1, 1, [green_]);
        Assert.True(Show(() => Scene(40)));
        Assert.Equal(green_, At(device, 45));

        // Here only a shader value differs. With a weight of 1 the mix gives the blue of
        // _BlendColor in place of the texture's green.
        Assert.True(Show(() => Scene(40, blue: 1)));
        Assert.Equal(blue_, At(device, 45));

        // What was drawn with the old pixels keeps them.
        Show(() =>
        {
            Scene(40);
            // Uploaded while the picture is open, between two uses of the same texture. The strip
            // at 40 was drawn earlier and must stay green, while the one at 10 shows blue.
            texture.SetPixels(0, 0, 1, 1, [blue_]);
            Fill(white_, 10, 10, texture);
        });
        Assert.Equal((blue_, red_, green_), (At(device, 15), At(device, 25), At(device, 45)));
        // The strip at 10 is gone, so column 15 falls back to red. The strip at 40 now shows the
        // blue upload, although its draw call is the same as before.
        Assert.True(Show(() => Scene(40)));
        Assert.Equal((red_, blue_), (At(device, 15), At(device, 45)));
    });

    /// <summary>
    /// The square that changes colour is 10 wide and starts at x; the window covers columns 0 to
    /// 119. With isBefore the window is drawn before the square, so the square lies on top. An
    /// alpha of 254 is enough to let the change through, and only a fully solid cover hides it.
    /// </summary>
    [Theory]
    [InlineData("below a solid thing", 20, 255, false, false)]
    [InlineData("beside it", 150, 255, false, true)]
    [InlineData("below its clear corner", 0, 255, false, true)]
    [InlineData("below a soft one", 20, 254, false, true)]
    [InlineData("before it", 20, 255, true, true)]
    public void Only_changes_that_are_seen_are_drawn(string where, int x, byte alpha, bool isBefore, bool isSeen) => offscreen.Run(() =>
    {
        const int Size = 120, Corner = 10;
        var device = offscreen.Host.Window.Device;
        using var shader = device.CreateShader("Window", Vertex, PatternFragment, new()
        {
            DepthWrite = false,
            DepthTest = CompareFunction.Always,
            Blend = true,
            SourceColor = BlendFactor.SourceAlpha,
            DestinationColor = BlendFactor.OneMinusSourceAlpha,
        });
        using var mesh = device.CreateMesh();
        using var texture = device.CreateTexture(Size, Size, HostPixelFormat.Argb32);
        // The index runs along the rows, so i % Size is the column and i / Size the row. The
        // lowest 10 by 10 texels are clear, just the size of the square that Fill draws at x = 0.
        texture.SetPixels(0, 0, Size, Size, [.. Enumerable.Range(0, Size * Size).Select(static i => i % Size < Corner && i / Size < Corner ? default : white_)]);
        device.SetTarget(null);

        bool Show(Rgba32 color)
        {
            device.BeginPicture();
            Fill(device, mesh, shader, red_, 0, 0, size: 200);
            if (!isBefore)
                Fill(device, mesh, shader, color, x, 0);
            // The window spans the whole texture at one texel per pixel, so its clear corner falls
            // exactly on columns and rows 0 to 9.
            Fill(device, mesh, shader, white_ with { A = alpha }, 0, 0, texture, to: 1, size: Size);
            if (isBefore)
                Fill(device, mesh, shader, color, x, 0);
            return device.EndPicture();
        }

        // Sets the picture to compare with. The next call differs only in the colour of the
        // square, so its result depends on whether that square can be seen.
        Show(green_);
        Assert.True(Show(blue_) == isSeen, where);
        // With an alpha of 254 the window mixes with what lies below, and the pixel is neither
        // plain blue nor plain white, so only the result of EndPicture is checked there.
        if (alpha == byte.MaxValue)
            Assert.Equal(isSeen ? blue_ : white_, At(device, x + 5));
    });

    [Fact]
    public void What_lies_between_two_changes_is_left_alone() => offscreen.Run(() =>
    {
        const int Step = 50;
        var device = offscreen.Host.Window.Device;
        using var cover = device.CreateShader("Cover", Vertex, Fragment, new() { DepthWrite = false, DepthTest = CompareFunction.Always });
        // With both factors at One, each drawing adds to what is there. A needless second drawing
        // of the middle square would show 100 instead of 50.
        using var add = device.CreateShader("Add", Vertex, Fragment, new()
        {
            DepthWrite = false,
            DepthTest = CompareFunction.Always,
            Blend = true,
            SourceColor = BlendFactor.One,
            DestinationColor = BlendFactor.One,
            SourceAlpha = BlendFactor.One,
            DestinationAlpha = BlendFactor.One,
        });
        using var mesh = device.CreateMesh();
        device.SetTarget(null);
        // Clears once, outside any picture. Show does not clear, and nothing in it covers the
        // middle square, so its brightness counts how often it was drawn.
        device.Clear(ClearBuffers.Color, new(0, 0, 0, 1));

        void Show(Rgba32 sides)
        {
            device.BeginPicture();
            Fill(device, mesh, cover, sides, 0, 0);
            Fill(device, mesh, add, new(Step, Step, Step, 255), 40, 0);
            Fill(device, mesh, cover, sides, 80, 0);
            device.EndPicture();
        }

        Show(red_);
        // The squares at 0 and 80 change while the one at 40 does not. Redrawing one span around
        // both changes would take in the middle one and add its 50 again.
        Show(green_);
        Assert.Equal([green_, new(Step, Step, Step, 255), green_], [At(device, 5), At(device, 45), At(device, 85)]);
    });

    [Fact]
    public void An_open_picture_shows_a_texture_that_is_freed_before_its_end() => offscreen.Run(() =>
    {
        var device = offscreen.Host.Window.Device;
        using var shader = device.CreateShader("Freed", Vertex, PatternFragment, new() { DepthWrite = false, DepthTest = CompareFunction.Always, Pixels = new(Texture: true) });
        using var mesh = device.CreateMesh();
        // Has no using statement, as the test itself disposes the texture in the middle of the
        // picture.
        var texture = device.CreateTexture(1, 1, HostPixelFormat.Argb32);
        texture.SetPixels(0, 0, 1, 1, [green_]);
        device.SetTarget(null);

        device.BeginPicture();
        Fill(device, mesh, shader, white_, 0, 0, texture);
        texture.Dispose();
        // Lets the device free the texture while the open picture still refers to it. The new red
        // texture below may get the same OpenGL name, so a picture that held on to the name alone
        // could end up red.
        device.FreeReleased();
        using var next = device.CreateTexture(1, 1, HostPixelFormat.Argb32);
        next.SetPixels(0, 0, 1, 1, [red_]);
        device.EndPicture();
        Assert.Equal(green_, At(device, 5));
    });

    [Fact]
    public void A_clearing_of_depths_reaches_all_that_was_drawn_since_the_last() => offscreen.Run(() =>
    {
        var device = offscreen.Host.Window.Device;
        using var shader = device.CreateShader("Depths", Vertex, Fragment, new() { DepthWrite = true, DepthTest = CompareFunction.LessEqual });
        using var mesh = device.CreateMesh();
        device.SetTarget(null);

        device.BeginPicture();
        device.Clear(ClearBuffers.Depth, default);
        // Both red squares are drawn before the first clearing, which follows the one at 40. Green
        // and blue lie behind them, at a depth of 0.75 against 0.25, so each appears only if that
        // clearing reached its place, including column 0, which was not drawn last.
        foreach (var (color, x) in new[] { (red_, 0), (red_, 40), (green_, 0), (blue_, 40) })
        {
            // The nearer ones come first and would hide the others.
            Fill(device, mesh, shader, color, x, color == red_ ? 0.5f : -0.5f);
            if (x == 40)
                device.Clear(ClearBuffers.Depth, default);
        }
        device.EndPicture();
        Assert.Equal([green_, blue_], [At(device, 5), At(device, 45)]);
    });

    /// <summary>
    /// Repeats the clearing 600 times within one picture; the last thing must win as if there had
    /// been a single one.
    /// </summary>
    [Fact]
    public void Depths_can_be_cleared_any_number_of_times() => offscreen.Run(() =>
    {
        const int Things = 600;
        var device = offscreen.Host.Window.Device;
        using var shader = device.CreateShader("Depths", Vertex, Fragment, new() { DepthWrite = true, DepthTest = CompareFunction.LessEqual });
        using var mesh = device.CreateMesh();
        device.SetTarget(null);
        device.BeginPicture();
        for (int i = 0; i < Things; i++)
        {
            device.Clear(ClearBuffers.Depth, default);
            // Each lies farther away than the one before, and hides what follows it without a clearing.
            Fill(device, mesh, shader, new((byte)i, (byte)(i >> 8), 0, 255), 0, 0.9f - i / 1000f);
            // Lies 0.01 behind the thing just drawn, with no clearing in between, so the depth
            // test must refuse it.
            Fill(device, mesh, shader, red_, 0, 0.89f - i / 1000f);
        }
        device.EndPicture();
        // The colour holds the number of the thing: 599 is 2 * 256 + 87, which gives red 87 and
        // green 2. Any other colour tells which thing was left on top.
        Assert.Equal(new((Things - 1) & 255, (Things - 1) >> 8, 0, 255), At(device, 5));
    });

    /// <summary>
    /// Draws count pictures by their changes, keeping the pixels and the scene of each, and
    /// afterwards draws each scene whole to compare.
    /// </summary>
    [Theory]
    [InlineData(false, 12)]
    [InlineData(true, 3)]
    public void A_picture_that_changes_in_many_places_looks_as_if_it_were_drawn_whole(bool isTarget, int count) => offscreen.Run(() =>
    {
        const int Things = 60, Changes = 2, TextureSize = 64;
        var device = offscreen.Host.Window.Device;
        // The large one is shared by several threads where the processor draws.
        var (width, height) = isTarget ? (2000, 1500) : (device.ScreenWidth, device.ScreenHeight);
        // The fixed seed gives the same scenes on each run, so a failure can be repeated.
        var random = new Random(1028);
        using var target = isTarget ? device.CreateTarget(width, height, HostPixelFormat.Argb32) : null;
        using var texture = device.CreateTexture(TextureSize, TextureSize, HostPixelFormat.Argb32);
        // A quarter of it is of one colour, one is clear, one soft, and one solid.
        var pixels = new Rgba32[TextureSize * TextureSize];
        // The lower left quarter is blue, the upper left clear, the lower right has random alpha
        // and the upper right is solid.
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = (i % TextureSize < TextureSize / 2, i < pixels.Length / 2) switch
            {
                (true, true) => blue_,
                (true, false) => default,
                (false, var isSoft) => new((byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(256), (byte)(isSoft ? random.Next(256) : 255)),
            };
        texture.SetPixels(0, 0, TextureSize, TextureSize, pixels);
        var mixing = new RenderState { Blend = true, SourceColor = BlendFactor.SourceAlpha, DestinationColor = BlendFactor.OneMinusSourceAlpha };
        // The states differ in how they treat depth. Ground keeps the default state, Mixing tests
        // depth without writing it, Flat does neither, and Sharp drops clear pixels and declares
        // this in Pixels as well.
        IShader[] shaders =
        [
            device.CreateShader("Ground", Vertex, PatternFragment, new()),
            device.CreateShader("Mixing", Vertex, PatternFragment, mixing with { DepthWrite = false }),
            device.CreateShader("Flat", Vertex, PatternFragment, mixing with { DepthWrite = false, DepthTest = CompareFunction.Always }),
            device.CreateShader("Sharp", Vertex, SharpFragment, mixing with { Pixels = new(Texture: true, Test: AlphaTest.DropsClear) }),
        ];
        using var mesh = device.CreateMesh();
        var things = new (Vector2 At, Vector2 Size, Vector2 From, Vector2 Part, float Depth, Rgba32 Color, int Shader)[Things];
        // The ground takes the solid quarter of the texture and reaches past all edges, from -0.3
        // to width + 0.7. At 0.9 it lies behind all the others, whose depth stays below 0.8. The
        // loops that change things start at 1, so it stays first and covers the picture before.
        things[0] = (new(-0.3f), new(width + 1, height + 1), new(0.5f, 0.5f), new(0.5f), 0.9f, white_, 0);
        for (int i = 1; i < Things; i++)
            things[i] = MakeThing();

        // One of four is like a window: large, and solid but for its lower edge.
        (Vector2, Vector2, Vector2, Vector2, float, Rgba32, int) MakeThing() => random.Next(4) == 0
            ? (new(random.Next(width) + 0.3f, random.Next(height) + 0.3f), new(random.Next(100, 400), random.Next(100, 400)),
                new(0.5f, 0.4375f), new(0.5f), random.Next(1, 80) / 100f, white_, random.Next(shaders.Length))
            : (
            // The edge of a texel never lies in the middle of a pixel, where it could fall to either side.
            new(random.Next(width) + 0.3f, random.Next(height) + 0.3f), new(random.Next(1, 200), random.Next(1, 200)),
            new(random.Next(5) / 8f, random.Next(5) / 8f), new(random.Next(1, 4) / 8f, random.Next(1, 4) / 8f), random.Next(1, 80) / 100f,
            new((byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(256), random.Next(3) == 0 ? (byte)random.Next(60, 256) : byte.MaxValue), random.Next(shaders.Length));

        // Draws the current things and returns all pixels. With isAtOnce no picture is begun and
        // the colours are cleared, so the result does not build on earlier pixels; otherwise the
        // device may reuse what it already shows.
        Rgba32[] Show(bool isAtOnce)
        {
            device.SetTarget(null);
            if (!isAtOnce)
                device.BeginPicture();
            device.SetTarget(target);
            // With the colours cleared, too, nothing is written down for later.
            device.Clear(ClearBuffers.Depth | ClearBuffers.Stencil | (isAtOnce ? ClearBuffers.Color : 0), default);
            // With near at 0 and far at -1 the depth passes through unchanged, so a greater value
            // lies farther away, the reverse of the projection in Fill.
            device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, width, 0, height, 0, -1));
            for (int i = 0; i < Things; i++)
            {
                // Lists clear the depths between their entries.
                if (i == Things / 2)
                    device.Clear(ClearBuffers.Depth, default);
                var (at, size, from, part, depth, color, shader) = things[i];
                // The with expression binds tighter than the plus, so only part loses its Y or X
                // before it is added to from. This gives the lower right and upper left corners of
                // the texture area.
                mesh.SetVertices([
                    new() { Position = new(at, depth), TexCoord = from, Color = color }, new() { Position = new(at.X + size.X, at.Y, depth), TexCoord = from + part with { Y = 0 }, Color = color },
                    new() { Position = new(at + size, depth), TexCoord = from + part, Color = color }, new() { Position = new(at.X, at.Y + size.Y, depth), TexCoord = from + part with { X = 0 }, Color = color },
                ]);
                mesh.SetIndices([0, 1, 2, 0, 2, 3]);
                device.Draw(mesh, 0, 6, shaders[shader], texture, Matrix4x4.Identity);
            }
            device.SetTarget(null);
            // Ends the picture before the pixels are read, since its drawing need not be finished
            // earlier.
            device.EndPicture();
            var shown = new Rgba32[width * height];
            device.SetTarget(target);
            device.ReadPixels(0, 0, width, height, shown);
            return shown;
        }

        var changed = new List<Rgba32[]>();
        var states = new List<(Vector2, Vector2, Vector2, Vector2, float, Rgba32, int)[]>();
        for (int picture = 0; picture < count; picture++)
        {
            changed.Add(Show(isAtOnce: false));
            // Stores a copy, as the array itself is changed in place just below.
            states.Add([.. things]);
            // Two things are replaced, two trade places in the drawing order and two trade depths.
            // The same index may come up twice, in which case a swap changes nothing.
            for (int i = 0; i < Changes; i++)
                things[random.Next(1, Things)] = MakeThing();
            // One comes before another, and one in front of another.
            int a = random.Next(1, Things), b = random.Next(1, Things), c = random.Next(1, Things), d = random.Next(1, Things);
            (things[a], things[b]) = (things[b], things[a]);
            (things[c].Depth, things[d].Depth) = (things[d].Depth, things[c].Depth);
        }
        // Runs only after all changing pictures are done, so that each of those followed directly
        // on the one before it.
        for (int picture = 0; picture < count; picture++)
        {
            // Show reads the captured variable, so assigning it is enough to replay the stored
            // scene.
            things = states[picture];
            var whole = Show(isAtOnce: true);
            // A difference of one step is accepted as rounding.
            Assert.DoesNotContain(whole.Zip(changed[picture]), static pair => Math.Max(Math.Abs(pair.First.R - pair.Second.R), Math.Abs(pair.First.B - pair.Second.B)) > 1);
        }
    });

    [Fact]
    public void A_new_text_on_a_shared_texture_leaves_the_others_alone() => offscreen.Run(() =>
    {
        const int Step = 50, Size = 256;
        var device = offscreen.Host.Window.Device;
        using var add = device.CreateShader("Add", Vertex, PatternFragment, new()
        {
            DepthWrite = false,
            DepthTest = CompareFunction.Always,
            Blend = true,
            SourceColor = BlendFactor.One,
            DestinationColor = BlendFactor.One,
            SourceAlpha = BlendFactor.One,
            DestinationAlpha = BlendFactor.One,
        });
        using var mesh = device.CreateMesh();
        using var texture = device.CreateTexture(Size, Size, HostPixelFormat.Argb32);
        // Fills texels 0 to 9 in both directions with a grey of 50, the first text on the shared
        // texture.
        texture.SetPixels(0, 0, 10, 10, [.. Enumerable.Repeat(new Rgba32(Step, Step, Step, 255), 100)]);
        device.SetTarget(null);
        device.Clear(ClearBuffers.Color, new(0, 0, 0, 1));

        void Show(bool hasNew)
        {
            device.BeginPicture();
            // The place 5 / 256 is the border between texels 4 and 5, both inside the grey patch,
            // so the square has one colour throughout.
            Fill(device, mesh, add, white_, 0, 0, texture, 5f / Size);
            if (hasNew)
            {
                // Changes another part of the texture while the picture is open. The first square
                // reads nothing from it and must not be drawn again, or its 50 would become 100.
                texture.SetPixels(100, 100, 10, 10, [.. Enumerable.Repeat(red_, 100)]);
                Fill(device, mesh, add, white_, 40, 0, texture, 105f / Size);
            }
            device.EndPicture();
        }

        Show(false);
        Show(true);
        Assert.Equal([new(Step, Step, Step, 255), red_], [At(device, 5), At(device, 45)]);
    });

    /// <summary>A square at the lower edge.</summary>
    /// <param name="from">Where it begins in the texture, along both sides.</param>
    /// <param name="to">Where it ends there; otherwise it shows that one place.</param>
    static void Fill(GraphicsDevice device, IMesh mesh, IShader shader, Rgba32 color, float x, float depth, ITexture? texture = null, float from = 0, float? to = null, float size = 10)
    {
        // Without an end, all four corners get the same texture coordinate and the square shows a
        // single place.
        float end = to ?? from;
        // Near at -1 and far at 1 turn a depth of 0.5 into 0.25 and -0.5 into 0.75, so a greater
        // value is nearer to the viewer. One unit is one pixel of the screen.
        device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, device.ScreenWidth, 0, device.ScreenHeight, -1, 1));
        mesh.SetVertices([
            new() { Position = new(x, 0, depth), TexCoord = new(from), Color = color }, new() { Position = new(x + size, 0, depth), TexCoord = new(end, from), Color = color },
            new() { Position = new(x + size, size, depth), TexCoord = new(end), Color = color }, new() { Position = new(x, size, depth), TexCoord = new(from, end), Color = color },
        ]);
        mesh.SetIndices([0, 1, 2, 0, 2, 3]);
        device.Draw(mesh, 0, 6, shader, texture, Matrix4x4.Identity);
    }

    static Rgba32 At(GraphicsDevice device, int x)
    {
        var pixel = new Rgba32[1];
        // Row 5 lies inside even the smallest squares of Fill, which are 10 high. The pixel comes
        // from the target that is set, which is the screen in the tests that call this.
        device.ReadPixels(x, 5, 1, 1, pixel);
        return pixel[0];
    }
}
