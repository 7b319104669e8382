/*
 * Draws and measures texts through a shared store of finished layouts. DrawCached and StringWidthF
 * adjust the font, build a CacheKey and ask SearchCache; on a miss they lay the text out and pass
 * it to AddCache, which may dispose of an old layout. Age is counted in frames by
 * IApplication.TotalFrames. Both paths change font settings for the time of the call and undo them
 * in finally blocks, and the static store and font buffer are used without a lock.
 */
namespace VeltaLibrary;

// Texts that are drawn or measured without a layout of their own share these, laid out once for each text and setting.
public sealed partial class TextLayout
{
    const int DEFAULT_CACHE_SIZE = 20;
    const int MeasureWidth = 1000;

    /// <summary>
    /// Equality compares all the fields, text included, so equal hashes cannot mix up two texts.
    /// The text's hash is computed once by the caller and used again for SetText.
    /// </summary>
    readonly record struct CacheKey(string Text, int HashCode, float Width, float Height, int Color, int LineSpace, int Anchor, int Font, float ScaleRatio)
    {
        /// <summary>
        /// Height, line spacing and scale are left out of the hash; keys that differ only there
        /// collide but still compare as different.
        /// </summary>
        public override int GetHashCode() => HashCode ^ (Color * 31 + Font) * 397 ^ Anchor << 20 ^ (int)Width;
    }

    /// <summary>
    /// A class rather than a struct, so that SearchCache can update LastAccess without writing the
    /// entry back.
    /// </summary>
    sealed class Cache(TextLayout layout)
    {
        public readonly TextLayout Layout = layout;
        public int LastAccess;
    }

    /// <summary>
    /// Drawn and measured texts share this store and its limit.
    /// </summary>
    static readonly Dictionary<CacheKey, Cache> cache_ = [];
    static readonly Font fontBuf2_ = new();
    static int cacheSize_ = DEFAULT_CACHE_SIZE;

    public static void SetCacheSize(int size)
    {
        ClearCache();
        cacheSize_ = size;
    }

    /// <summary>
    /// Disposes of the layouts before dropping them, so a layout taken from the store must not be
    /// used after this call.
    /// </summary>
    public static void ClearCache()
    {
        foreach (var entry in cache_.Values)
            entry.Layout.Dispose();
        cache_.Clear();
        Language.ClearCache();
    }

    static TextLayout? SearchCache(in CacheKey key)
    {
        if (!cache_.TryGetValue(key, out var entry))
            return null;
        // Marks the layout as used in this frame, which protects it from AddCache now and during
        // the next frame.
        entry.LastAccess = IApplication.TotalFrames;
        return entry.Layout;
    }

    /// <summary>Keeps a layout. What this frame or the last one has used is never given up for it.</summary>
    static void AddCache(in CacheKey key, TextLayout layout)
    {
        var now = IApplication.TotalFrames;
        if (cache_.Count >= cacheSize_)
        {
            var oldest = default(CacheKey);
            // Only entries older than the last frame qualify. At frame 100, one last used at 99
            // stays, and of 97 and 98 the one from 97 goes. If none is old enough, the store grows
            // past cacheSize_.
            var age = now - 1;
            foreach (var (other, entry) in cache_)
                if (entry.LastAccess < age)
                    (oldest, age) = (other, entry.LastAccess);
            if (age < now - 1 && cache_.Remove(oldest, out var removed))
                removed.Layout.Dispose();
        }
        cache_[key] = new Cache(layout) { LastAccess = now };
    }

    // Every text of every frame passes here, and hardly anyone asks for its rectangle: inlined, that costs nothing.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static RectangleF Draw(Graphics g, string? text, float x, float y, int color, int anchor, bool ruby)
        => Draw(null, g, text, x, y, -1, -1, color, Graphics.GetLineSpace(), anchor, ruby);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static RectangleF Draw(TextFormat? lf, Graphics g, string? text, float x, float y, int color, int anchor, bool ruby)
        => Draw(lf, g, text, x, y, -1, -1, color, Graphics.GetLineSpace(), anchor, ruby);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static RectangleF Draw(Graphics g, string? text, float x, float y, float w, float h, int color, int lineSpace, int anchor, bool ruby)
        => Draw(null, g, text, x, y, w, h, color, lineSpace, anchor, ruby);

    /// <summary>Draws a text with mark-up and answers the rectangle that it takes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static RectangleF Draw(TextFormat? lf, Graphics g, string? text, float x, float y, float w, float h, int color, int lineSpace, int anchor, bool ruby)
    {
        var (left, top, right) = DrawCached(lf, g, text, x, y, w, h, color, lineSpace, anchor, ruby);
        return new RectangleF(left, top, right - left, h);
    }

    internal static (float Left, float Top, float Right) DrawCached(
        TextFormat? lf, Graphics g, string? text, float x, float y, float w, float h, int color, int lineSpace, int anchor, bool ruby)
    {
        // The graphics' font is copied into a shared buffer, so the size changes below do not
        // touch the font that g has set.
        var font = fontBuf2_;
        g.GetFont(font);
        if (anchor == 0)
            anchor = TopLeft;
        if (lf != null && !Language.Japanese())
        {
            font.UseFormatSize(lf);
            // The 0.01 keeps float error from losing a whole unit when the fraction is cut: 29.995
            // becomes 30, not 29.
            x = (int)(lf.GetX(x) + 0.01f);
            y = (int)(lf.GetY(y) + 0.01f);
            anchor = lf.GetAnchor(anchor);
        }
        // Read after the format has had its say, because GetAnchor may have changed the anchor.
        var lowered = (anchor & (Graphics.ANCHOR_MIDDLE | Graphics.ANCHOR_BOTTOM)) != 0;
        var before = font.GetHeight();
        var localized = font.UseLocalizedSize(lf);
        if (localized)
        {
            // Centres the resized text on the old height: from 24 down to 20 it moves down by 2.
            // Middle and bottom anchors skip this.
            if (!lowered)
                y += (before - font.GetHeight()) * 0.5f;
            Font.LockLocalizeSetting();
        }
        // Stays off for the whole drawing; the finally block sets it to true again.
        if (lowered)
            g.fontScaleOffsetEnable_ = false;
        try
        {
            // The key is built from the text that Replace answers, so a different result gets a
            // layout of its own.
            text = Replace(text ?? "", null);
            var key = new CacheKey(text, text.GetHashCode(StringComparison.Ordinal), w, h, color, lineSpace, anchor, font.size_, g.scale_);
            var layout = SearchCache(key);
            if (layout == null)
            {
                // These settings must match the key, or a later hit would return a layout made for
                // other values. The layout is stored only after Flush, so an exception on the way
                // leaves no half-made entry.
                layout = new TextLayout(true, true)
                {
                    rubyEnable_ = ruby,
                    scaleRatio_ = g.scale_,
                    width_ = w,
                    height_ = h,
                    color_ = color,
                    lineSpace_ = lineSpace,
                    anchor_ = anchor,
                    multiLine_ = lineSpace >= 1,
                    format_ = true, // no line begins with a full stop
                };
                layout.SetFontSize(font.size_);
                layout.SetText(text, key.HashCode);
                layout.Flush();
                AddCache(key, layout);
            }
            // Mark-up can give the first block another size. A quarter of the difference evens
            // that out: font 24 and block 16 move the text down by 2.
            if ((anchor & Graphics.ANCHOR_MIDDLE) != 0 && layout.textBlocks_.Length > 0)
                y += (font.GetHeight() - layout.textBlocks_[0].font_.GetHeight()) * 0.25f;
            layout.Draw(g, x, y);
            var (left, right) = layout.GetEdges();
            return (left, y, right);
        }
        finally
        {
            if (lowered)
                g.fontScaleOffsetEnable_ = true;
            if (localized)
                Font.UnlockLocalizeSetting();
        }
    }

    (float Left, float Right) GetEdges()
    {
        if (textBlocks_.Length == 0)
            return (0, 0);
        // The start values are the wrong way round on purpose, so that the first block sets both
        // edges. The early return keeps them from leaking out for a text without blocks.
        var (left, right) = (float.MaxValue, float.MinValue);
        foreach (var block in textBlocks_)
        {
            left = Math.Min(left, block.x_);
            right = Math.Max(right, block.x_ + block.width_);
        }
        return (left, right);
    }

    /// <summary>Width of a text with mark-up in one line, whatever the scale of the screen.</summary>
    public static float StringWidthF(TextFormat? lf, Font font, string? text)
    {
        // The caller's own font is resized for the measurement, so its size and preset flag are
        // kept here and put back in the finally block.
        var (size, preset) = (font.size_, font.IsPreset);
        var changed = font.UseFormatSize(lf);
        var localized = font.UseLocalizedSize(lf);
        if (localized)
            Font.LockLocalizeSetting();
        try
        {
            text = Replace(text ?? "", null);
            // Colour, spacing, anchor and the scale of 100 are fixed, so a text measured at one
            // font size finds the same entry at any screen scale.
            var key = new CacheKey(text, text.GetHashCode(StringComparison.Ordinal), MeasureWidth, font.GetHeight(), Black, 0, TopLeft, font.size_, 100);
            var layout = SearchCache(key);
            if (layout == null)
            {
                layout = new TextLayout(true, true)
                {
                    height_ = font.GetHeight(),
                    color_ = Black,
                    scaleRatio_ = 100,
                    width_ = MeasureWidth,
                    lineSpace_ = 0,
                    multiLine_ = false,
                };
                layout.SetFontSize(font.size_);
                layout.SetText(text, key.HashCode);
                layout.Flush();
                AddCache(key, layout);
            }
            return layout.textWidth_;
        }
        finally
        {
            if (localized)
                Font.UnlockLocalizeSetting();
            if (changed || localized)
                font.SetSize(size, preset);
        }
    }

    public static float StringWidthF(Font font, string? text) => StringWidthF(null, font, text);

    /// <summary>
    /// Cuts to a whole number; the 0.01 makes 11.995 count as 12.
    /// </summary>
    public static int StringWidth(TextFormat? lf, Font font, string? text) => (int)(StringWidthF(lf, font, text) + 0.01f);

    public static int StringWidth(Font font, string? text) => StringWidth(null, font, text);
}
