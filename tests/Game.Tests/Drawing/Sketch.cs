namespace Town.Tests;

/// <summary>A game that draws on a sheet of 300 × 200 and tells which boxes it drew.</summary>
public sealed class Sketch : IDisposable
{
    const int Height = 200;

    readonly GameFixture fixture_ = new();

    public Sketch()
    {
        fixture_.Host.Window.Width = 300;
        fixture_.Host.Window.Height = Height;
        G = new();
        G.ResetRender();
    }

    public Graphics G { get; }
    public AppData Game => fixture_.Game;

    /// <summary>Place and size of everything that is drawn, in order; images with their source's corner.</summary>
    public Box[] Draw(Action<Graphics> draw)
    {
        var drawn = fixture_.Host.Graphics.Draws;
        drawn.Clear();
        G.BeginGLRender(false);
        draw(G);
        G.EndGLRender(false);
        return [.. drawn.SelectMany(call => call.Vertices.Chunk(4).Select(quad => Measure(quad, call.Texture)))];
    }

    static Box Measure(MeshVertex[] quad, ITexture? texture)
    {
        float left = quad.Min(v => v.Position.X), top = Height - quad.Max(v => v.Position.Y);
        int u = texture == null ? 0 : Round(quad.Min(v => v.TexCoord.X) * texture.Width), v = texture == null ? 0 : Round((1 - quad.Max(v => v.TexCoord.Y)) * texture.Height);
        return new(Round(left), Round(top), Round(quad.Max(v => v.Position.X) - left), Round(Height - quad.Min(v => v.Position.Y) - top), u, v);
    }

    static int Round(float value) => (int)MathF.Round(value);

    public static Image MakeImage(int width, int height) => new(GameHost.Current.Graphics.CreateTexture(width, height, HostPixelFormat.Argb32));

    /// <summary>A folder with one image and sprites made of parts of it; each frame has one layer.</summary>
    public static ResourceManager MakeFolder(Image image, params (int Id, SebCell[] Cells)[] sprites)
    {
        var folder = new ResourceManager { img = [image], seb = new Seb[sprites.Max(s => s.Id) + 1] };
        foreach (var (id, cells) in sprites)
        {
            var writer = new SebWriter(cells.Max(cell => cell.Frame) + 1);
            foreach (var cell in cells)
                writer.Add(0, cell);
            folder.seb[id] = new(writer.ToByteArray()) { Resource = folder };
        }
        return folder;
    }

    public void Dispose() => fixture_.Dispose();

    public readonly record struct Box(int X, int Y, int Width, int Height, int U = 0, int V = 0);
}
