using Support;
using VeltaLibrary.Host;

namespace Library.Tests.Drawing;

/// <summary>A rectangle that was drawn, with y from the top, and the texture's pixels in it: a negative size is mirrored.</summary>
public readonly record struct DrawnQuad(int X, int Y, int Width, int Height, int U, int V, int SourceWidth, int SourceHeight)
{
    /// <summary>Reads quads in the order in which they were drawn; those that only write the clip are left out.</summary>
    public static List<DrawnQuad> Read(HeadlessGraphics graphics, int screenHeight)
    {
        var quads = new List<DrawnQuad>();
        foreach (var draw in graphics.Draws.Where(d => !d.Shader.State.StencilReplace))
        {
            int width = draw.Texture?.Width ?? 0, height = draw.Texture?.Height ?? 0;
            foreach (int[] corners in draw.Indices.Chunk(6))
            {
                var vertices = corners.Select(i => draw.Vertices[i]).ToArray();
                var first = vertices.MinBy(v => v.Position.X - v.Position.Y);
                var last = vertices.MaxBy(v => v.Position.X - v.Position.Y);
                quads.Add(new(
                    Round(first.Position.X), Round(screenHeight - first.Position.Y),
                    Round(last.Position.X - first.Position.X), Round(first.Position.Y - last.Position.Y),
                    Round(first.TexCoord.X * width), Round((1 - first.TexCoord.Y) * height),
                    Round((last.TexCoord.X - first.TexCoord.X) * width), Round((first.TexCoord.Y - last.TexCoord.Y) * height)));
            }
        }
        return quads;
    }

    // Pictures grow by a fraction of a pixel, so that no seam opens between them.
    static int Round(float value) => (int)MathF.Round(value);

    public override string ToString() => SourceWidth == 0 ? $"{X},{Y} {Width}x{Height}" : $"{X},{Y} {Width}x{Height} of {U},{V} {SourceWidth}x{SourceHeight}";
}
