/*
 * Builds a balloon's frame from the cells of a Seb, either piece by piece or from a prepared
 * picture. MakeTemplate paints frames of fixed widths, tail included, into one image and keeps it
 * in static fields for all balloons. DrawFromTemplate stretches a fitting one and returns false
 * when none suits, upon which DrawHere falls back to DrawFrame and DrawTail. MakeTemplate must run
 * again when Veltalib.Balloon changes, since templates serve only the Seb they were made from.
 */
namespace VeltaLibrary;

// The nine parts and the tail; usual sizes are drawn once into one picture and stretched from there.
public sealed partial class Balloon
{
    /// <summary>
    /// Ascending, because each row pairs an entry with its mirror from the end: 10 with 100, 20
    /// with 90. Each pair adds up to 110, which fixes the image's width.
    /// </summary>
    static readonly int[] templateWidths_ = [0, 10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 110];

    static Rect[]? balloonTemplateList_;
    static Image? balloonTemplateImage_;
    static int balloonTemplateHeight_;
    static Seb? balloonTemplateSeb_;

    public static bool HasTemplate() => balloonTemplateList_ != null && balloonTemplateImage_ != null;

    public static void MakeTemplate()
    {
        // Cleared first, so that HasTemplate is false if no new picture comes about.
        balloonTemplateList_ = null;
        balloonTemplateImage_?.Dispose();
        balloonTemplateImage_ = null;
        if (Veltalib.Balloon is not { } seb)
            return;
        balloonTemplateSeb_ = seb;
        int height = seb.GetBRect(0).Height + seb.GetBRect(6).Height;
        balloonTemplateHeight_ = height;
        int width = Image.GetPowerOf2Value(templateWidths_[0] + templateWidths_[^1] + 1);
        var image = Image.CreateImage(width, Image.GetPowerOf2Value((height + 3) * templateWidths_.Length / 2), Image.Format.ARGB32, Image.Filter.Point);
        bool drawn = false;
        Offscreen.Render(image, (g, _) =>
        {
            var list = new List<Rect>();
            for (int row = 0; row < templateWidths_.Length / 2; row++)
            {
                // A row takes the frame's height, 2 more for the tail below it and 1 as a gap.
                int x = 0, y = row * (height + 3);
                foreach (int part in (ReadOnlySpan<int>)[templateWidths_[row], templateWidths_[^(row + 1)]])
                {
                    // The width 0 only fills up the first row beside 110 and gets no template.
                    if (part < 1)
                        continue;
                    DrawTemplate(g, x, y, part, height);
                    list.Add(new Rect(x, y, part, height + 2));
                    x = part + 1;
                }
            }
            // DrawFromTemplate takes the first template that is wide enough, so the narrowest must
            // come first.
            list.Sort((a, b) => a.Width - b.Width);
            image.SetName("Balloon");
            balloonTemplateList_ = [.. list];
            balloonTemplateImage_ = image;
            return drawn = true;
        });
        // The static field owns the image once the callback has run; otherwise it is released
        // here.
        if (!drawn)
            image.Dispose();
    }

    public static void DrawTemplate(Graphics g, float x, float y, int width, int height)
    {
        if (Veltalib.Balloon is not { } seb)
            return;
        DrawFrame(g, seb, x, y, width, height);
        DrawTail(g, seb, x + (width / 2) - 5, x, y, width, height);
    }

    bool DrawFromTemplate(Graphics g, float left, float top, int width, int height)
    {
        // The tail is painted into the middle of a template, so a balloon that borders may push
        // aside cannot use one. Nor can one of another height, as templates stretch only sideways.
        if (!HasTemplate() || !isTail_ || Seb != balloonTemplateSeb_ || height != balloonTemplateHeight_
            || !float.IsNaN(borderLeft_) || !float.IsNaN(borderRight_) || !float.IsNaN(borderTop_) || !float.IsNaN(borderBottom_))
        {
            return false;
        }
        foreach (var template in balloonTemplateList_!)
        {
            if (template.Width < width)
                continue;
            // Narrow frames are not stretched: 20 matches its template, 22 meets the one of 30 and
            // is refused, and 25 is shrunk from 30. Above 110 nothing fits.
            if (width <= 24 && template.Width != width)
                return false;
            g.DrawScaledImage(balloonTemplateImage_, left, top, width, template.Height, template.X, template.Y, template.Width, template.Height);
            return true;
        }
        return false;
    }

    static void DrawFrame(Graphics g, Seb seb, float left, float top, int width, int height)
    {
        // Cells count row by row from the top left: 0, 2, 6 and 8 are corners, drawn once; the
        // sides and the middle, 4, are tiled to fill the rest.
        var frame = new FrameMeasure(seb);
        int innerWidth = width - frame.Left - frame.Right, innerHeight = height - frame.Top - frame.Bottom;
        float right = left + width - frame.Right, bottom = top + height - frame.Bottom;
        var images = seb.Resource?.img;
        seb.DrawFrame(g, left, top, images, 0, -1);
        DrawRepeat(g, left + frame.Left, top, innerWidth, -1, seb, 1);
        seb.DrawFrame(g, right, top, images, 2, -1);
        DrawRepeat(g, left, top + frame.Top, -1, innerHeight, seb, 3);
        DrawRepeat(g, left + frame.Left, top + frame.Top, innerWidth, innerHeight, seb, 4);
        DrawRepeat(g, right, top + frame.Top, -1, innerHeight, seb, 5);
        seb.DrawFrame(g, left, bottom, images, 6, -1);
        DrawRepeat(g, left + frame.Left, bottom, innerWidth, -1, seb, 7);
        seb.DrawFrame(g, right, bottom, images, 8, -1);
    }

    static void DrawTail(Graphics g, Seb seb, float x, float left, float top, int width, int height)
    {
        // The tail is left out unless it keeps 4 from both ends of the frame, as when a border has
        // pushed the balloon away from its point.
        if (x >= left + 4 && x + seb.GetBRect(9).Width <= left + width - 4)
            seb.DrawFrame(g, x, top + height - 4, seb.Resource?.img, 9, -1);
    }

    /// <summary>Tiles a frame's lowest cell; a size of -1 is the cell's own.</summary>
    public static void DrawRepeat(Graphics g, float x, float y, int width, int height, Seb seb, int frame)
    {
        // An empty cell would keep the loops below from advancing, and a negative texture id has
        // no image.
        if (seb.GetSprite(frame, 0) is not { } cell || cell[Seb.SP_TEX_ID] < 0 || cell[Seb.SP_W] <= 0 || cell[Seb.SP_H] <= 0)
            return;
        var image = seb.Resource?.img[cell[Seb.SP_TEX_ID]];
        int tileWidth = cell[Seb.SP_W], tileHeight = cell[Seb.SP_H], u = cell[Seb.SP_U], v = cell[Seb.SP_V];
        if (width == -1)
            width = tileWidth;
        if (height == -1)
            height = tileHeight;
        // The last tile is cut to the rest: a cell of 8 over a width of 20 gives 8, 8 and 4. A
        // size of 0 draws nothing.
        for (int down = 0; down < height; down += tileHeight)
            for (int across = 0; across < width; across += tileWidth)
                g.DrawImage(image, x + across, y + down, u, v, Math.Min(tileWidth, width - across), Math.Min(tileHeight, height - down));
    }
}
