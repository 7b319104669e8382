namespace VeltaLibrary;

/// <summary>Lines of text as the machine's fonts render them, kept on a few textures. Pages that nobody has used lately are given up.</summary>
sealed class LabelAtlas(IGraphicsDevice device) : IDisposable
{
    /// <summary>The usual page. A longer line, as large windows have them, gets a page that is a multiple of it.</summary>
    const int PageWidth = 1024, PageHeight = 512;

    const int ExpirationFrames = 40;
    const int MaxPages = 16;

    /// <summary>A line's place on a page. The offset leads from the label's corner to the picture's.</summary>
    public readonly record struct Line(Page? Page, RectangleF Source, int Width, int Height, int OffsetX, int OffsetY);

    public IGraphicsDevice Device => device;

    public sealed class Page(ITexture texture, int width, int height)
    {
        public readonly ITexture Texture = texture;
        public readonly int Width = width, Height = height;
        public readonly List<(IHostFont, string, int, HostFontStyle)> Lines = [];
        public int LastFrame;
        public int X;
        public int Y;
        public int RowHeight;
    }

    readonly Dictionary<(IHostFont, string, int, HostFontStyle), Line> lines_ = [];
    readonly List<Page> pages_ = [];

    public Line Get(IHostFont font, string text, int size, HostFontStyle style, int frame)
    {
        var key = (font, text, size, style);
        if (!lines_.TryGetValue(key, out var line))
            lines_[key] = line = Render(font, text, size, style, frame);
        if (line.Page != null)
            line.Page.LastFrame = frame;
        return line;
    }

    /// <summary>Where a line's picture begins: letters stand in a box as high as the font's size, whatever room the font asks for above and below.</summary>
    public static int GetTop(IHostFont font, int size, HostFontStyle style) => (int)MathF.Round(size * 0.88f - font.GetAscent(size, style));

    Line Render(IHostFont font, string text, int size, HostFontStyle style, int frame)
    {
        if (font.Render(text, size, style, 1) is not { } picture || Math.Max(picture.Width, picture.Height) > device.MaxTextureSize)
            return default;
        var page = GetPage(picture.Width, picture.Height, frame);
        page.Texture.SetPixels(page.X, page.Y, picture.Width, picture.Height, picture.Pixels);
        var top = GetTop(font, size, style) - 1;
        float unitX = 1f / page.Width, unitY = 1f / page.Height;
        var source = new RectangleF(page.X * unitX, page.Y * unitY, (page.X + picture.Width) * unitX, (page.Y + picture.Height) * unitY);
        var line = new Line(page, source, picture.Width, picture.Height, -1, top);
        page.X += picture.Width;
        page.RowHeight = Math.Max(page.RowHeight, picture.Height);
        page.Lines.Add((font, text, size, style));
        return line;
    }

    Page GetPage(int width, int height, int frame)
    {
        foreach (var page in pages_)
            if (HasRoom(page, width, height))
                return page;
        var large = pages_.Where(page => page.Width >= width && page.Height >= height);
        var old = large.FirstOrDefault(page => frame - page.LastFrame > ExpirationFrames) ?? (pages_.Count >= MaxPages ? large.MinBy(page => page.LastFrame) : null);
        if (old == null || old.LastFrame == frame)
        {
            int pageWidth = RoundUp(width, PageWidth), pageHeight = RoundUp(height, PageHeight);
            pages_.Add(old = new Page(device.CreateTexture(pageWidth, pageHeight, HostPixelFormat.Argb32), pageWidth, pageHeight));
            return old;
        }
        foreach (var key in old.Lines)
            lines_.Remove(key);
        old.Lines.Clear();
        old.X = old.Y = old.RowHeight = 0;
        return old;
    }

    int RoundUp(int size, int unit) => Math.Min((size + unit - 1) / unit * unit, device.MaxTextureSize);

    static bool HasRoom(Page page, int width, int height)
    {
        if (width > page.Width)
            return false;
        if (page.X + width > page.Width)
        {
            if (page.Y + page.RowHeight + height > page.Height)
                return false;
            page.X = 0;
            page.Y += page.RowHeight;
            page.RowHeight = 0;
        }
        return page.Y + height <= page.Height;
    }

    public void Dispose()
    {
        foreach (var page in pages_)
            page.Texture.Dispose();
        pages_.Clear();
        lines_.Clear();
    }
}
