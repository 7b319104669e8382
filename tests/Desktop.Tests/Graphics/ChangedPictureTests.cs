using System.Numerics;
using VeltaLibrary.Host;

namespace Desktop.Tests;

[Collection(nameof(OffscreenHost))]
public sealed class ChangedPictureTests(OffscreenHost offscreen)
{
    const string Vertex = """
        #version 330 core
        layout(location = 0) in vec3 position;
        layout(location = 2) in vec4 color;
        uniform mat4 projection;
        uniform mat4 transform;
        out vec4 tint;
        void main() { tint = color; gl_Position = projection * transform * vec4(position, 1.0); }
        """;

    const string Fragment = """
        #version 330 core
        uniform sampler2D mainTexture;
        uniform vec4 shade;
        in vec4 tint;
        out vec4 result;
        void main() { result = texture(mainTexture, vec2(0.5)) * tint + shade; }
        """;

    static readonly Rgba32 white_ = new(255, 255, 255, 255), red_ = new(255, 0, 0, 255), green_ = new(0, 255, 0, 255), blue_ = new(0, 0, 255, 255);

    [Fact]
    public void Only_what_has_changed_is_drawn_and_the_screen_shows_it_all() => offscreen.Run(() =>
    {
        var device = offscreen.Host.Window.Device;
        using var shader = device.CreateShader("Changes", Vertex, Fragment, new() { DepthWrite = false, DepthTest = CompareFunction.Always });
        using var mesh = device.CreateMesh();
        using var texture = device.CreateTexture(1, 1, HostPixelFormat.Argb32);
        texture.SetPixels(0, 0, 1, 1, [white_]);
        device.SetTarget(null);

        void Fill(Rgba32 color, float x, float width, ITexture? from = null, Vector4 shade = default)
        {
            device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, device.ScreenWidth, 0, device.ScreenHeight, -1, 1));
            mesh.SetVertices([
                new() { Position = new(x, 0, 0), Color = color }, new() { Position = new(x + width, 0, 0), Color = color },
                new() { Position = new(x + width, 99, 0), Color = color }, new() { Position = new(x, 99, 0), Color = color },
            ]);
            mesh.SetIndices([0, 1, 2, 0, 2, 3]);
            shader.Set("shade", shade);
            device.Draw(mesh, 0, 6, shader, from, Matrix4x4.Identity);
        }

        bool Show(Action draw)
        {
            device.BeginPicture();
            draw();
            return device.EndPicture();
        }

        void Scene(float x, Vector4 shade = default)
        {
            Fill(red_, 0, 60);
            Fill(white_, x, 10, texture, shade);
        }

        Show(() => Scene(20));
        Assert.Equal((red_, white_), (At(device, 5), At(device, 25)));
        Assert.False(Show(() => Scene(20)));

        Assert.True(Show(() => Scene(40)));
        Assert.Equal((red_, white_), (At(device, 25), At(device, 45)));

        texture.SetPixels(0, 0, 1, 1, [green_]);
        Assert.True(Show(() => Scene(40)));
        Assert.Equal(green_, At(device, 45));

        Assert.True(Show(() => Scene(40, new(0, 0, 1, 0))));
        Assert.Equal(new(0, 255, 255, 255), At(device, 45));

        // What was drawn with the old pixels keeps them.
        Show(() =>
        {
            Scene(40);
            texture.SetPixels(0, 0, 1, 1, [blue_]);
            Fill(white_, 10, 10, texture);
        });
        Assert.Equal((blue_, red_, green_), (At(device, 15), At(device, 25), At(device, 45)));
        Assert.True(Show(() => Scene(40)));
        Assert.Equal((red_, blue_), (At(device, 15), At(device, 45)));
    });

    [Fact]
    public void What_lies_between_two_changes_is_left_alone() => offscreen.Run(() =>
    {
        const int Step = 50;
        var device = offscreen.Host.Window.Device;
        using var cover = device.CreateShader("Cover", Vertex, Fragment, new() { DepthWrite = false, DepthTest = CompareFunction.Always });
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
        Show(green_);
        Assert.Equal([green_, new(Step, Step, Step, 255), green_], [At(device, 5), At(device, 45), At(device, 85)]);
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

    /// <summary>A square of ten pixels.</summary>
    static void Fill(GlDevice device, IMesh mesh, IShader shader, Rgba32 color, float x, float depth)
    {
        const float Size = 10;
        device.SetProjection(Matrix4x4.CreateOrthographicOffCenter(0, device.ScreenWidth, 0, device.ScreenHeight, -1, 1));
        mesh.SetVertices([
            new() { Position = new(x, 0, depth), Color = color }, new() { Position = new(x + Size, 0, depth), Color = color },
            new() { Position = new(x + Size, Size, depth), Color = color }, new() { Position = new(x, Size, depth), Color = color },
        ]);
        mesh.SetIndices([0, 1, 2, 0, 2, 3]);
        device.Draw(mesh, 0, 6, shader, null, Matrix4x4.Identity);
    }

    static Rgba32 At(GlDevice device, int x)
    {
        var pixel = new Rgba32[1];
        device.ReadPixels(x, 5, 1, 1, pixel);
        return pixel[0];
    }
}
