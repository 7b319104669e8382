/*
 * Splits an image entry at its commas into a file name and typed options, which MakeImage and
 * LoadImageEntry then read. Options may come in any order, and where two set the same field the
 * later one wins.
 */
using System.Globalization;

namespace VeltaLibrary;

public sealed partial class ResourceManager
{
    /// <summary>An entry of an image list: the file's name, and after commas how to make the image.</summary>
    sealed class ImageOptions
    {
        public readonly string File;
        public readonly bool UseBin;
        public readonly bool UsePath;
        public readonly string? Palette;
        public readonly Image.Format Format = Image.Format.Default;
        public readonly Image.Filter Filter = Image.Filter.Default;
        public readonly int RenderQueue;
        /// <summary>
        /// -1 means that no atlas was asked for; FillAtlases passes such images over.
        /// </summary>
        public readonly int AtlasId = -1;
        public readonly int Width;
        public readonly int Height;

        public ImageOptions(string entry)
        {
            string[] parts = entry.Split(',');
            File = GetFileName(parts[0]);
            foreach (string part in parts.AsSpan(1))
            {
                // Options are compared in lower case, but a palette's name is taken from text,
                // which keeps the case as written.
                string text = part.Trim(), option = text.ToLowerInvariant();
                switch (option)
                {
                    case "bin":
                        UseBin = true;
                        break;
                    case "res":
                        UsePath = true;
                        break;
                    case "pt":
                        Filter = Image.Filter.Point;
                        break;
                    case "bi":
                        Filter = Image.Filter.Bilinear;
                        break;
                    case "tri":
                        Filter = Image.Filter.Trilinear;
                        break;
                    case "24":
                        Format = Image.Format.RGB24;
                        break;
                    case "32":
                        Format = Image.Format.ARGB32;
                        break;
                    case "565":
                        Format = Image.Format.RGB565;
                        break;
                    case "4444":
                        Format = Image.Format.ARGB4444;
                        break;
                    // Stands before the test for 'x', so that a name such as "box.pal" is taken as
                    // a palette and not as a size.
                    case var _ when option.EndsWith(".pal", StringComparison.Ordinal):
                        Palette = text;
                        break;
                    // "q+10" gives 10, and "q-10" in the next case gives -10.
                    case ['q', '+', .. var number]:
                        RenderQueue = Parse(number);
                        break;
                    case ['q', '-', .. var number]:
                        RenderQueue = -Parse(number);
                        break;
                    case ['@', .. var number]:
                        AtlasId = number.Length == 0 ? 0 : Parse(number);
                        break;
                    case var _ when option.Contains('x'):
                        // "640x480" holds for every language, "e640x480" only when
                        // Language.English() is true; otherwise it leaves Width and Height as they
                        // were. Written after a plain size, it replaces that size for English.
                        bool isEnglish = option[0] == 'e';
                        string[] sides = option[(isEnglish ? 1 : 0)..].Split('x');
                        if (!isEnglish || Language.English())
                            (Width, Height) = (Parse(sides[0]), Parse(sides[1]));
                        break;
                    default:
                        // An option that fits no case is passed over, and the rest of the entry
                        // still counts.
                        if (Config.PRINT)
                            Log.Info("ｲﾒｰｼﾞのｵﾌﾟｼｮﾝが[bin][res][pt][bi][tri][24][32][565][4444][*.pal][q][@]のどれにも当てはまりません:" + entry);
                        break;
                }
            }
        }

        static int Parse(string number) => int.Parse(number, CultureInfo.InvariantCulture);
    }
}
