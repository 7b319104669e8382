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

        Rgba32 At(int x)
        {
            var pixel = new Rgba32[1];
            device.ReadPixels(x, 5, 1, 1, pixel);
            return pixel[0];
        }

        void Scene(float x, Vector4 shade = default)
        {
            Fill(red_, 0, 60);
            Fill(white_, x, 10, texture, shade);
        }

        Show(() => Scene(20));
        Assert.Equal((red_, white_), (At(5), At(25)));
        Assert.False(Show(() => Scene(20)));

        Assert.True(Show(() => Scene(40)));
        Assert.Equal((red_, white_), (At(25), At(45)));

        texture.SetPixels(0, 0, 1, 1, [green_]);
        Assert.True(Show(() => Scene(40)));
        Assert.Equal(green_, At(45));

        Assert.True(Show(() => Scene(40, new(0, 0, 1, 0))));
        Assert.Equal(new(0, 255, 255, 255), At(45));

        // What was drawn with the old pixels keeps them.
        Show(() =>
        {
            Scene(40);
            texture.SetPixels(0, 0, 1, 1, [blue_]);
            Fill(white_, 10, 10, texture);
        });
        Assert.Equal((blue_, red_, green_), (At(15), At(25), At(45)));
        Assert.True(Show(() => Scene(40)));
        Assert.Equal((red_, blue_), (At(15), At(45)));
    });
}
