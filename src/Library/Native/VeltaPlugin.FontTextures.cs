using System.Buffers.Binary;

namespace VeltaLibrary;

// Texts as pictures, written with the host's fonts. An answer is the width, the height and the ARGB pixels from the top row on, all big-endian.
public static partial class VeltaPlugin
{
    const int AnswerHead = 8;

    public static Image? MakeFontTexture(string text, int color, int size) => MakeFontTexture(WriteText(text, color, size, 0, 0));

    /// <summary>The text with an outline of the same colour.</summary>
    public static Image? MakeFontTextureBold(string text, int color, int size, int outlineWidth, int outlineQuality) =>
        MakeFontTexture(WriteText(text, color, size, outlineWidth, outlineQuality));

    /// <summary>An image from an answer; null for an empty one.</summary>
    public static Image? MakeFontTexture(byte[]? bin)
    {
        if (bin is not { Length: > AnswerHead })
            return null;
        int width = BinaryPrimitives.ReadInt32BigEndian(bin), height = BinaryPrimitives.ReadInt32BigEndian(bin.AsSpan(4));
        var pixels = new Rgba32[width * height];
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
            {
                var argb = bin.AsSpan(AnswerHead + 4 * (row * width + column), 4);
                pixels[(height - 1 - row) * width + column] = new(argb[1], argb[2], argb[3], argb[0]);
            }
        var image = Image.CreateImage(width, height, Image.Format.ARGB32, Image.Filter.Default);
        image.SetNativePixels(0, 0, width, height, pixels);
        image.Apply();
        return image;
    }

    public static SizeF GetFontTextureSize(string text, int size) => Font.GetDefaultGUIFont() is { } font
        ? new(font.Measure(text, size, HostFontStyle.Normal), font.GetLineHeight(size, HostFontStyle.Normal))
        : new(0, 0);

    static byte[]? WriteText(string text, int color, int size, int outline, int quality)
    {
        if (Font.GetDefaultGUIFont() is not { } font || font.Render(text, size, HostFontStyle.Normal) is not { } letters)
            return null;
        int top = outline + LabelAtlas.GetTop(font, size, HostFontStyle.Normal);
        int width = letters.Width + 2 * outline, height = letters.Height + outline + top;
        if (height <= 0)
            return null;
        var bin = new byte[AnswerHead + 4 * width * height];
        BinaryPrimitives.WriteInt32BigEndian(bin, width);
        BinaryPrimitives.WriteInt32BigEndian(bin.AsSpan(4), height);
        Stamp(outline, top);
        for (int ring = 1; outline > 0 && ring <= quality + 1; ring++)
            foreach (var offset in Graphics.outlineOffsets_)
                Stamp(outline + (int)(offset.X * outline * ring / (quality + 1)), top + (int)(offset.Y * outline * ring / (quality + 1)));
        return bin;

        void Stamp(int left, int above)
        {
            for (int y = Math.Max(0, -above); y < letters.Height && above + y < height; y++)
                for (int x = 0; x < letters.Width; x++)
                {
                    int alpha = letters.Pixels[(letters.Height - 1 - y) * letters.Width + x].A * (color >>> 24) / 255;
                    var pixel = bin.AsSpan(AnswerHead + 4 * ((above + y) * width + left + x), 4);
                    if (alpha > pixel[0])
                        BinaryPrimitives.WriteInt32BigEndian(pixel, alpha << 24 | color & 0xFFFFFF);
                }
        }
    }
}
