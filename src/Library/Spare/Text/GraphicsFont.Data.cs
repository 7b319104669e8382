using System.Globalization;

namespace VeltaLibrary;

public static partial class GraphicsFont
{
    /// <summary>A text with all that its picture is painted with.</summary>
    public sealed class Data : IDisposable
    {
        internal Image? image_;
        internal string langCode_ = CurrentLanguage;

        /// <summary>The settings of the picture that was found; 0 when nobody wrote them down.</summary>
        internal int hashCode_;

        public Data() { }

        public Data(string file, string text, int fontSize, int wideSize, Vector4[] fontColors, int[]? fontColorEasing, Vector4 shadowColor, Vector4[]? outlineColors)
            => Init(file, text, fontSize, wideSize, fontColors, fontColorEasing, shadowColor, outlineColors);

        /// <summary>With colours as ARGB numbers.</summary>
        public Data(string file, string text, int fontSize, int wideSize, int[]? fontColors, int[]? fontColorEasing, int shadowColor, int[]? outlineColors)
            : this(file, text, fontSize, wideSize, Array.ConvertAll(fontColors ?? [], Graphics.ArgbToColor), fontColorEasing, Graphics.ArgbToColor(shadowColor),
                Array.ConvertAll(outlineColors ?? [], Graphics.ArgbToColor))
        { }

        /// <summary>With colours as <see cref="GetColor"/> reads them, lists parted by "|".</summary>
        public Data(string file, string text, int fontSize, int wideSize, string fontColors, string? fontColorEasing, string? shadowColor, string outlineColors)
            : this(file, text, fontSize, wideSize, Array.ConvertAll(fontColors.Split('|'), GetColor), GetInts(fontColorEasing), GetColor(shadowColor),
                Array.ConvertAll(outlineColors.Split('|'), GetColor))
        { }

        /// <summary>The picture's name, without an extension.</summary>
        public string? File { get; set; }

        public string Text { get; set; } = "";
        public int FontSize { get; set; } = 12;

        /// <summary>How many pixels the strokes are thicker than the font's.</summary>
        public int WideSize { get; set; }

        /// <summary>One colour, or the two or three of a gradient from the top.</summary>
        public Vector4[] FontColors { get; set; } = [new(0, 0, 0, 1)];

        /// <summary>How each half of the gradient is bent.</summary>
        public int[]? FontColorEasing { get; set; }

        /// <summary>The inner outline, then the outer one.</summary>
        public Vector4[] OutlineColors { get; set; } = [];

        public Vector4 ShadowColor { get; set; }

        public Image? Picture => image_;

        public void Init(string file, string text, int fontSize, int wideSize, Vector4[] fontColors, int[]? fontColorEasing, Vector4 shadowColor, Vector4[]? outlineColors)
        {
            (File, Text) = (file.Split('.')[0], Language.TranslateText(text, true));
            (FontSize, WideSize, FontColors, FontColorEasing, ShadowColor, OutlineColors) = (fontSize, wideSize, fontColors, fontColorEasing, shadowColor, outlineColors ?? []);
            langCode_ = CurrentLanguage;
        }

        /// <summary>The same in every run: it is stored beside the picture.</summary>
        public override int GetHashCode()
        {
            if (hashCode_ != 0)
                return hashCode_;
            string[] parts =
            [
                File ?? "", Text, Number(FontSize), Number(WideSize), Describe(ShadowColor),
                .. FontColors.Select(Describe), .. (FontColorEasing ?? []).Select(Number), .. OutlineColors.Select(Describe),
            ];
            return string.Join(',', parts).Aggregate(0, (hash, letter) => unchecked(hash * 31 + letter));

            static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
            static string Describe(Vector4 color) => string.Create(CultureInfo.InvariantCulture, $"RGBA({color.X:F3}, {color.Y:F3}, {color.Z:F3}, {color.W:F3})");
        }

        public void Dispose()
        {
            image_?.Dispose();
            image_ = null;
        }
    }
}
