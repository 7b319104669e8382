using System.Text;
using ContentBuilder.Art.Drawing;
using VeltaLibrary;

namespace ContentBuilder.Pictures;

/// <summary>The images and sprite animations of one resource folder, by number.</summary>
public sealed class PictureFolder
{
    readonly SortedDictionary<int, (PixelImage Picture, string Options)> images_ = [];
    readonly SortedDictionary<int, SebWriter> sprites_ = [];

    public IReadOnlyDictionary<int, (PixelImage Picture, string Options)> Images => images_;

    /// <summary>Options are those of an image list, such as ",bi".</summary>
    public void Image(int number, PixelImage picture, string options = "") => images_.Add(number, (picture, options));

    public void Replace(int number, PixelImage picture, string options = "") => images_[number] = (picture, options);

    public bool HasImage(int number) => images_.ContainsKey(number);

    public SebWriter Sprite(int number, int frames = 1)
    {
        var writer = new SebWriter(frames);
        sprites_.Add(number, writer);
        return writer;
    }

    public bool HasSprite(int number) => sprites_.ContainsKey(number);

    /// <summary>Shows part of an image from a frame on.</summary>
    public static SebCell Part(int image, int u, int v, int w, int h, int x, int y, int frame = 0, bool mirror = false)
        => new() { Frame = frame, TexId = image, U = u, V = v, W = w, H = h, X = x, Y = y, ReverseU = mirror };

    /// <summary>Moves every sprite.</summary>
    public PictureFolder Move(int x, int y)
    {
        foreach (var sprite in sprites_.Values)
            sprite.Move(x, y);
        return this;
    }

    /// <summary>Takes over all that another folder holds.</summary>
    public PictureFolder Join(PictureFolder other)
    {
        foreach (var (number, image) in other.images_)
            images_.Add(number, image);
        foreach (var (number, sprite) in other.sprites_)
            sprites_.Add(number, sprite);
        return this;
    }

    public byte[] Pack()
    {
        // Files stay in memory, and textures exist only while they are shown: few of a town's pictures are ever on the screen together.
        var archive = new JarWriter()
            .Add("img.inf", List(images_.Select(image => $"{image.Key}\t{image.Key}.png{image.Value.Options},bin")))
            .Add("seb.inf", List(sprites_.Keys.Select(number => $"{number}\t{number}.seb")));
        // Encoding is the slow part.
        foreach (var (number, png) in images_.AsParallel().AsOrdered().Select(image => (image.Key, image.Value.Picture.ToPng())))
            archive.Add($"{number}.png", png);
        foreach (var (number, sprite) in sprites_)
            archive.Add($"{number}.seb", sprite.ToByteArray());
        return Build.ContentKey.Scramble(archive);

        static byte[] List(IEnumerable<string> lines) => Encoding.UTF8.GetBytes(string.Join('\n', lines));
    }
}
