/*
 * Turns a screenshot of text drawn in marker colours into a picture in the text's own colours with
 * real transparency. MakePicture cuts the text out, lets Smooth blend the jagged outline steps
 * that AntiAliasing marks, and hands the result to Convert. Convert reads each pixel as a mixture
 * of red, white, black and blue, lays the shadow underneath and trims the empty border. Smoothing
 * has to come first, because Convert translates the blended markers into mixed colours and alpha.
 */
namespace VeltaLibrary;

// From the marked screen to the finished picture. All rows run from the top.
public sealed partial class GraphicsFontForm
{
    const int ShadowOffset = 2;
    /// <summary>
    /// How far red must exceed both green and blue, on the scale of 0 to 1, for a pixel to count as
    /// text.
    /// </summary>
    const float RedLead = 30 / 255f;

    static readonly Vector4 background_ = new(0, 0, 1, 1);

    /// <summary>A rectangle of pixels.</summary>
    internal sealed record Pixels(int Width, int Height, Vector4[] Colors)
    {
        public Pixels(int width, int height) : this(width, height, new Vector4[width * height]) { }

        /// <summary>A row, or the column with that number less the rows.</summary>
        public IEnumerable<int[]> Lines =>
        [
            .. Enumerable.Range(0, Height).Select(y => Enumerable.Range(y * Width, Width).ToArray()),
            .. Enumerable.Range(0, Width).Select(x => Enumerable.Range(0, Height).Select(y => y * Width + x).ToArray()),
        ];

        /// <summary>A part, as far as it lies within.</summary>
        public Pixels Cut(Rect area)
        {
            // The size is limited by what remains beyond the corner after that was moved inside,
            // so the row copies below do not run past the right or lower edge.
            area = new Rect(Math.Max(0, area.X), Math.Max(0, area.Y), Math.Min(area.Width, Width - Math.Max(0, area.X)), Math.Min(area.Height, Height - Math.Max(0, area.Y)));
            var part = new Pixels(area.Width, area.Height);
            for (int y = 0; y < area.Height; y++)
                Array.Copy(Colors, (area.Y + y) * Width + area.X, part.Colors, y * area.Width, area.Width);
            return part;
        }
    }

    /// <param name="capture">The part of the screen with the text, in the units that forms draw in.</param>
    /// <param name="ratio">Pixels for 100 of those units.</param>
    internal static Image MakePicture(GraphicsFont.Data task, Image screen, Rect capture, int ratio)
    {
        // Five drawing units in pixels: a ratio of 200 gives 10.
        int margin = ratio * 5 / 100;
        var shown = new Pixels(screen.Width, screen.Height, screen.GetPixels(0, 0, screen.Width, screen.Height)!);
        int left = capture.X * ratio / 100, top = capture.Y * ratio / 100;
        var part = shown.Cut(new Rect(left, top, capture.Width * ratio / 100, capture.Height * ratio / 100));
        // The predicate names the empty pixels. The match is exact, so a pixel with the slightest
        // tint counts as drawn.
        var text = ArrayUtil.GetTrimArea(part.Width, part.Height, (x, y) => part.Colors[y * part.Width + x] == background_);
        if (text.X < 0)
            throw new VeltaException($"Graphics font: nothing was drawn for {task.File}.");
        // The trimmed area is relative to the first cut, hence left and top are added back.
        // Cutting from the whole screen again lets the margin reach beyond that first cut.
        part = shown.Cut(new Rect(left + text.X - margin, top + text.Y - margin, text.Width + 2 * margin, text.Height + 2 * margin));
        Smooth(part);
        var picture = Convert(task, part);
        var image = new Image(new int[picture.Width * picture.Height], picture.Width, picture.Height, Image.Format.ARGB32, Image.DEFAULT_FILTER);
        image.SetPixels(0, 0, picture.Width, picture.Height, picture.Colors, 0);
        return image;
    }

    /// <summary>Blends the steps of slanted edges, along the rows and the columns.</summary>
    static void Smooth(Pixels pixels)
    {
        // Averages are taken from this copy, while steps are looked for in the colours blended so
        // far. A second pass can thus mark new pixels without blurring earlier results further.
        Vector4[] original = [.. pixels.Colors];
        for (int pass = 0; pass < 2; pass++)
        {
            // A line holds indexes into Colors, so rows and columns go through the same code.
            foreach (int[] line in pixels.Lines)
            {
                bool[] check = new bool[line.Length];
                AntiAliasing(Array.ConvertAll(line, at => pixels.Colors[at]), check);
                for (int i = 0; i < line.Length; i++)
                {
                    if (!check[i])
                        continue;
                    var (sum, count) = (Vector4.Zero, 0);
                    // Averages the pixel with its neighbours on the line, leaving red out so that
                    // the text does not bleed into its outline. Black between two blues becomes a
                    // blue of 2/3.
                    for (int k = Math.Max(0, i - 1); k <= Math.Min(line.Length - 1, i + 1); k++)
                        if (original[line[k]] is var color && !IsRed(color))
                            (sum, count) = (sum + color, count + 1);
                    if (count > 0)
                        pixels.Colors[line[i]] = (sum / count) with { W = 1 };
                }
            }
        }
    }

    static bool IsRed(Vector4 color) => color.X > color.Y + RedLead && color.X > color.Z + RedLead;

    /// <summary>Marks the pixels of steps that repeat along a line.</summary>
    internal static void AntiAliasing(Vector4[] line, bool[] check)
    {
        // Holds, for neighbouring pixels from i on, whether they are alike; it ends with the
        // second unlike pair, so it spans one step of an edge.
        var pattern = new List<bool>();
        for (int i = 0; i < line.Length; i++)
        {
            if (IsRed(line[i]))
                continue;
            pattern.Clear();
            for (int k = i, unlike = 0; k + 1 < line.Length && unlike < 2; k++)
            {
                pattern.Add(CheckPixel(line[k], line[k + 1], 50));
                unlike += pattern[^1] ? 0 : 1;
            }
            int length = pattern.Count;
            // Longer patterns are flat stretches and not steps; shorter ones occur where the line
            // ends.
            if (length is < 2 or > 4)
                continue;
            // Marks the repeats, not the first occurrence. In A B A B A B with unlike A and B, the
            // pattern from 0 has length 2 and marks 2 and 3; the one from 1 marks 3 and 4. The
            // bound keeps a pixel after the run, which IsSame reads.
            for (int run = i + length; run + length < line.Length && CheckPixel(line[run], line[run - length], 100) && IsSame(run); run += length)
                check.AsSpan(run, length).Fill(true);
        }

        bool IsSame(int run)
        {
            for (int p = 0; p < pattern.Count; p++)
                if (IsRed(line[run + p]) || CheckPixel(line[run + p], line[run + p + 1], 50) != pattern[p])
                    return false;
            return true;
        }
    }

    /// <summary>Whether two colours are closer than <paramref name="max"/> of 255 in each part.</summary>
    static bool CheckPixel(Vector4 p1, Vector4 p2, int max)
    {
        // Alpha is left out of the comparison.
        var distance = Vector4.Abs(p1 - p2) * 255;
        return distance.X < max && distance.Y < max && distance.Z < max;
    }

    /// <summary>Puts the text's own colours in the place of the markers, and nothing in the place of the blue.</summary>
    internal static Pixels Convert(GraphicsFont.Data task, Pixels marked)
    {
        // The array is shared with the argument, so the next loop changes the caller's pixels.
        var (width, height, colors) = marked;
        // Blue mixed with black becomes black with alpha: pure blue turns fully transparent, and a
        // blue of 0.4 leaves an alpha of 0.6.
        for (int i = 0; i < colors.Length; i++)
            if (colors[i] is { X: 0, Y: 0, Z: > 0, W: not 0 } blue)
                colors[i] = new Vector4(0, 0, 0, 1 - blue.Z);

        // First and last row with unmixed red, between which the font's colours run. Without such
        // a pixel the index is -1, which the division turns into row 0 for widths above 1.
        int top = Array.FindIndex(colors, IsPureRed) / width, bottom = Array.FindLastIndex(colors, IsPureRed) / width;
        // With two outlines, DrawMarkers puts white next to the text and black beyond it; Map
        // gives white the second colour and black the first. A single outline is black and takes
        // the first. An alpha of 0 stands for no outline.
        var inner = task.OutlineColors.Length > 0 ? task.OutlineColors[0] : default;
        var outer = task.OutlineColors.Length > 1 ? task.OutlineColors[1] : default;
        bool shadow = task.ShadowColor.W > 0;
        var result = new Pixels(width, height);
        // The shadow is the text's shape moved two rows down. It is written before the text, which
        // then finds it in the result as the colour beneath.
        if (shadow)
            for (int i = 0; i + ShadowOffset * width < colors.Length; i++)
                if (colors[i].W > 0)
                    result.Colors[i + ShadowOffset * width] = task.ShadowColor with { W = colors[i].W == 1 && outer.W == 0 ? 1 - colors[i].Z : colors[i].W };

        for (int i = 0; i < colors.Length; i++)
        {
            var under = result.Colors[i];
            var color = Map(colors[i], GetFill(task, i / width - top, bottom - top + 1), inner, outer) ?? under;
            // Mixes a translucent pixel with the shadow by its alpha and adds both alphas up to 1.
            // A fully transparent pixel leaves the shadow as it was.
            if (shadow && color.W < 1 && under.W > 0)
                color = (color * color.W + under * (1 - color.W)) with { W = Math.Min(1, color.W + under.W) };
            result.Colors[i] = color;
        }
        var area = ArrayUtil.GetTrimArea(width, height, (x, y) => result.Colors[y * width + x].W == 0);
        // With nothing visible, a single transparent pixel stands in for an empty picture.
        return area.X < 0 ? new Pixels(1, 1) : result.Cut(area);

        static bool IsPureRed(Vector4 color) => color is { X: >= 1, Y: 0, Z: 0, W: >= 1 };
    }

    /// <summary>The colour for a marker; none where it is no mixture of markers.</summary>
    static Vector4? Map(Vector4 marker, Vector4 fill, Vector4 inner, Vector4 outer)
    {
        var (red, green, blue, alpha) = (marker.X, marker.Y, marker.Z, marker.W);
        // Text, pure or at its edge. Next to white, green tells the share of the outline; next to
        // black, the missing red does; without outlines red becomes alpha, so 0.25 red on blue
        // gives 0.25.
        if (red > green && alpha == 1 && (red > blue || (inner.W == 0 && outer.W == 0)))
        {
            return outer.W != 0 ? (fill * (1 - green) + outer * green) with { W = alpha }
                : inner.W != 0 ? (fill * red + inner * (1 - red)) with { W = alpha }
                : fill with { W = red };
        }
        if (red == 0 && green == 0 && blue == 0)
            return inner with { W = alpha };
        // Grey is a mixture of the two outlines: 0.5 takes half of each.
        if (Math.Abs(red - green) < 0.5f && Math.Abs(red - blue) < 0.5f)
            return (outer.W == 0 ? inner : outer * red + inner * (1 - red)) with { W = alpha };
        // White fading into blue: (0.4, 0.4, 1) becomes the colour for white with an alpha of 0.4.
        if (red == green && green < blue)
            return outer.W != 0 ? outer with { W = green } : inner with { W = 1 - blue };
        return null;
    }

    /// <summary>The font's colour in a row of the text.</summary>
    static Vector4 GetFill(GraphicsFont.Data task, int row, int rows)
    {
        int[] easing = task.FontColorEasing ?? [];
        int first = easing.Length > 0 ? easing[0] : 0, half = rows / 2;
        // With three colours the rows are halved: of 21 rows, 0 to 9 run from the first to the
        // middle colour and 10 to 20 on to the last. A missing second easing repeats the first.
        return task.FontColors switch
        {
            [] => new Vector4(0, 0, 0, 1),
            [var only] => only,
            [var from, var to] => Ease(from, to, rows, row, first),
            [var from, var middle, var to, ..] => row < half ? Ease(from, middle, half, row, first) : Ease(middle, to, rows - half, row - half, easing.Length > 1 ? easing[1] : first),
        };

        static Vector4 Ease(Vector4 from, Vector4 to, int length, int frame, int bend)
        {
            // Outline rows above or below the red text lie outside the range and take the colour
            // at its nearer end.
            frame = Math.Clamp(frame, 0, length);
            return new(Part(from.X, to.X), Part(from.Y, to.Y), Part(from.Z, to.Z), Part(from.W, to.W));

            float Part(float a, float b) => Graph.Easing(a, b, length, frame, bend);
        }
    }
}
