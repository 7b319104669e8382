/*
 * Writes strings in the current font: plain, with an outline or a shadow, or fitted to a width. A
 * format or the language may change font size, place and anchor for one text, which BeginText does
 * and EndText undoes. A plain string then goes to the font texture, to the list of waiting texts
 * or straight to the screen, or is queued on the image being drawn to. Outlines and shadows are
 * the same string drawn several times in another colour before the text itself. Font, colour and
 * layout switches are shared state, so they are put back in finally blocks.
 */
namespace VeltaLibrary;

public partial class Graphics
{
    // In eighths of a turn: the copies that make an outline, and those that make a shadow.
    internal static readonly Vector2[] outlineOffsets_ = [new(-1, -1), new(0, -1), new(1, -1), new(-1, 0), new(1, 0), new(-1, 1), new(0, 1), new(1, 1)];
    /// <summary>
    /// DrawCopies tells outline from shadow by comparing the array reference, so callers must pass
    /// these very arrays and no copies.
    /// </summary>
    static readonly Vector2[] shadowOffsets_ = [new(1, 0), new(0, 1), new(1, 1)];

    /// <summary>
    /// Belongs to one graphics device and is made anew when the device changes.
    /// </summary>
    static LabelAtlas? labels_;

    /// <summary>What a text format and the language change for one text.</summary>
    readonly struct TextScope(int size, bool preset, bool changed, bool locked)
    {
        public readonly int Size = size;
        public readonly bool Preset = preset;
        public readonly bool Changed = changed;
        public readonly bool Locked = locked;
    }

    TextScope BeginText(TextFormat? lf, ref float x, ref float y, ref int anchor)
    {
        // Size and height are taken before anything changes them: the size to restore it, the
        // height to move the text.
        int size = font_.size_, used = font_.GetHeight();
        bool preset = font_.IsPreset;
        if (lf != null && !Language.Japanese())
        {
            bool changed = font_.UseFormatSize(lf);
            // Read before the format replaces the anchor, since Localize goes by the anchor that
            // the caller gave.
            bool lower = (anchor & LowerAnchors) != 0;
            (x, y, anchor) = (lf.GetX(x), lf.GetY(y), lf.GetAnchor(anchor));
            // A size from the format wins; the localized size is tried only when the format left
            // the font as it was.
            return changed ? new(size, preset, true, false) : Localize(lf, ref y, lower);
        }
        return Localize(lf, ref y, (anchor & LowerAnchors) != 0);

        // Takes y as a parameter because a local function can't capture a ref parameter of the
        // method around it.
        TextScope Localize(TextFormat? lf, ref float y, bool lower)
        {
            if (!font_.UseLocalizedSize(lf))
                return default;
            // Keeps the text's middle where it was: if the height goes from 20 to 16, y moves down
            // by 2. Anchors in LowerAnchors get no shift.
            if (!lower)
                y += (used - font_.GetHeight()) * 0.5f;
            // Stays locked until EndText, also while DrawCopies makes its nested DrawString calls,
            // each of which runs BeginText again.
            Font.LockLocalizeSetting();
            return new(size, preset, true, true);
        }
    }

    void EndText(TextScope scope)
    {
        if (scope.Locked)
            Font.UnlockLocalizeSetting();
        if (scope.Changed)
            font_.SetSize(scope.Size, scope.Preset);
    }

    public void DrawString(TextFormat? lf, string? str, float x, float y, int anchor)
    {
        string text = str ?? "null";
        // Translated before the checks, because tags and line breaks have to be looked for in the
        // text that is really drawn.
        if (Language.InternalTranslateEnable)
            text = Language.TranslateText(text, true);
        if ((PeekAutoTextLayout() && text.Contains('<')) || (lineSpacing_ != 0 && text.Contains('\n')))
        {
            DrawString2(lf, text, x, y, anchor);
            return;
        }
        if (text.Length == 0)
            return;
        using var sample = Profiler.BeginSample("DrawString");
        var scope = BeginText(lf, ref x, ref y, ref anchor);
        try
        {
            BeginRenderMatrix(ref x, ref y);
            try
            {
                // With neither direct writing nor an image to queue on, nothing is drawn, but
                // matrix and font are still put back.
                if (WritesTexts)
                    DrawLabel(text, x, y, anchor);
                else if (render_ != null)
                    QueueText(render_, text, x, y, anchor);
            }
            finally
            {
                EndRenderMatrix();
            }
        }
        finally
        {
            EndText(scope);
        }
    }

    public void DrawString2(TextFormat? lf, string? str, float x, float y, int anchor)
        => TextLayout.Draw(lf, this, str ?? "null", x, y, color_, anchor, false);

    void DrawLabel(string text, float x, float y, int anchor)
    {
        int used = font_.GetHeight();
        if (used <= 0)
            return;
        // The line box is moved so that x and y become its upper left corner; the width is
        // measured with the font as BeginText left it.
        if ((anchor & ANCHOR_CENTER) != 0)
            x -= StringWidthF(text) * 0.5f;
        else if ((anchor & ANCHOR_RIGHT) != 0)
            x -= StringWidthF(text);
        if ((anchor & ANCHOR_MIDDLE) != 0)
            y -= used * 0.5f;
        else if ((anchor & ANCHOR_BOTTOM) != 0)
            y -= used;
        else if (fontScaleOffsetEnable_)
            y += font_.FontScale == 0 ? 0 : ((used * 100 / font_.FontScale) - used) / 2;

        // Sending the font's own box through the transform shows how far it stretches each way.
        // Letters can't be stretched unevenly, so the smaller factor sets the size; zero or
        // not-a-number ends the call.
        var box = GetTransRectGUI(0, 0, font_.GetWidth(), used, drawStringBox_);
        float height = box.Height();
        float ratio = Math.Min(box.Width() / font_.GetWidth(), height / used);
        if (!(ratio > 0))
            return;
        // Font and style are handed over only while the flag is false, so a change of font has to
        // clear it or the old one is still used. The size is set for every text.
        if (!fontKeep_)
        {
            (guiStyle_.Font, guiStyle_.FontStyle) = (font_.GetFont(), font_.GetFontStyle());
            fontKeep_ = true;
        }
        // The cast cuts off decimals, and the small addition keeps a product such as 23.9999 from
        // ending as 23.
        guiStyle_.FontSize = (int)((ratio * used) + 0.001f);
        // Centres a text that the narrower direction made smaller. With height 20, a box twice as
        // high and no wider, the letters fill 10 of the 20 units, so y moves by 5.
        y += (used - (ratio * used / (height / used))) * 0.5f;
        var point = GetTransPointGUI(x, y, drawStringPoint_);
        text = Language.UnicodeToChanakya(text)!;

        var color = guiStyle_.TextColor;
        // No render pass is asked for here, so the source ratio is worked into the colour: OP_REPL
        // darkens it, OP_ADD makes it clearer, other operators leave it. The usual colour is put
        // back at the end of the method.
        if (renderSrcRatio_ <= 254)
        {
            float part = renderSrcRatio_ / 255f;
            if (renderOperator_ == OP_REPL)
                guiStyle_.TextColor = new(color.X * part, color.Y * part, color.Z * part, color.W);
            else if (renderOperator_ == OP_ADD)
                guiStyle_.TextColor = color with { W = color.W * part };
        }
        if (font_.useFontTexture_)
        {
            DrawFontTexture(text, x, y, ratio);
        }
        else if (glRender_ || !isGUI_)
        {
            // Entries are reused: the list grows only when each one in it is taken, and
            // glTextCount_ tells how many are in use. The clip region goes along because the text
            // is written later.
            if (glTextCount_ == glTextList_.Count)
                glTextList_.Add(new());
            glTextList_[glTextCount_++].Init(new(point[0], point[1], 1, height * 2), text, guiStyle_, clipRegion_);
        }
        else
        {
            UpdateGUIGroup();
            DrawLabel(guiStyle_.Font, text, guiStyle_.FontSize, guiStyle_.FontStyle, guiStyle_.TextColor, point[0], point[1]);
            if (Log.IsLoggingDrawCall)
                Log.AddLogDrawCall("* DrawString", 1);
        }
        guiStyle_.TextColor = color;
        if (Config.COUNT_ENABLE)
            Config.drawStringCount_++;
    }

    /// <summary>Writes one queued text; the clip is set.</summary>
    void DrawLabel(GLText text)
    {
        DrawLabel(text.Font, text.Text, text.Size, text.Style, text.Color, text.Position.X, text.Position.Y);
        if (text.Log)
            Log.AddLogDrawCall("* DrawString", 1);
    }

    void DrawLabel(IHostFont? font, string text, int size, HostFontStyle style, Vector4 color, float x, float y)
    {
        var device = GameHost.Current.Graphics;
        font ??= Font.GetDefaultGUIFont();
        if (font == null || size <= 0 || color.W <= 0 || !device.CanDraw)
            return;
        // Also true on the first call, when there is no atlas yet.
        if (labels_?.Device != device)
        {
            labels_?.Dispose();
            labels_ = new(device);
        }
        var line = labels_.Get(font, text, size, style, IApplication.TotalFrames);
        if (line.Page == null)
            return;
        // Whole pixels keep small characters sharp.
        DrawGuiTexture(
            line.Page.Texture, MathF.Round(x) + line.OffsetX, MathF.Round(y) + line.OffsetY, line.Width, line.Height, line.Source, color);
    }

    /// <summary>An image shows its texts sharp: they are written when it appears on the screen.</summary>
    void QueueText(Image image, string text, float x, float y, int anchor)
    {
        int used = font_.GetHeight();
        if (used <= 0)
            return;
        // The task keeps this font until the text is written, so the size is set on it and font_
        // stays untouched.
        var font = GetFont(image.SpareTextFont);
        var box = GetTransRectGUI(0, 0, font.GetWidth(), used, drawStringBox_);
        float perUnit = box.Height() / used;
        float ratio = Math.Min(box.Width() / font.GetWidth(), perUnit);
        // The size is read back after being set, and the text is then centred by the height the
        // font really has, in the same way as in DrawLabel.
        font.SetSize((int)(ratio * used), false);
        int size = font.GetHeight();
        y += (size - (ratio * size / perUnit)) * 0.5f;
        // Places are stored in the image's real pixels: a density of 2 at scale 100 turns x 10
        // into 20. The anchor is not applied yet but goes along with the task.
        float density = (offscreen_?.useDensity_ ?? 1) * scale_ / 100;
        image.AddTextRenderTask(new Image.TextRenderTask(Language.UnicodeToChanakya(text)!, density * x, density * y, anchor, color_, font));
    }

    public void DrawStringBold(TextFormat? lf, string? str, float x, float y, int color, int anchor)
    {
        string text = Language.TranslateText(str ?? "null", true);
        if (PeekAutoTextLayout() && text.Contains('<'))
        {
            DrawStringBold2(lf, text, x, y, color, anchor);
            return;
        }
        int rings = outlineQuality_;
        // A thin outline on a dense screen does with one ring fewer: 320 dots per inch at ratio
        // 100 with width 2 gives 160, which is over 150. The first test keeps a width of 0 out of
        // the division.
        if (outlineWidth_ > 0 && DisplayMetrics.DensityDPI * 100 / Font.ScreenRatio / outlineWidth_ > 150)
            rings = Math.Max(0, rings - 1);
        DrawCopies(lf, text, text, x, y, color, anchor, outlineOffsets_, rings, false);
    }

    public void DrawStringBold2(TextFormat? lf, string? str, float x, float y, int color, int anchor)
    {
        string text = str ?? "null";
        // The copies lose their colour tags so that they all take the outline's colour; the text
        // on top keeps its own.
        DrawCopies(lf, text, TextLayout.RemoveColorTag(text), x, y, color, anchor, outlineOffsets_, outlineQuality_, true);
    }

    public void DrawStringShadow(TextFormat? lf, string? str, float x, float y, int color, int anchor)
    {
        string text = Language.TranslateText(str ?? "null", true);
        if (PeekAutoTextLayout() && text.Contains('<'))
            DrawStringShadow2(lf, text, x, y, color, anchor);
        else
            DrawCopies(lf, text, text, x, y, color, anchor, shadowOffsets_, outlineQuality_, false);
    }

    public void DrawStringShadow2(TextFormat? lf, string? str, float x, float y, int color, int anchor)
    {
        string text = str ?? "null";
        DrawCopies(lf, text, TextLayout.RemoveColorTag(text), x, y, color, anchor, shadowOffsets_, outlineQuality_, true);
    }

    /// <summary>Draws copies around the text in one colour, then the text.</summary>
    void DrawCopies(
        TextFormat? lf, string text, string copy, float x, float y, int color, int anchor, Vector2[] offsets, int moreRings, bool markup)
    {
        // The format is applied once for all copies. DrawOne passes null instead, or place and
        // anchor would be changed again with each copy.
        var scope = BeginText(lf, ref x, ref y, ref anchor);
        int usual = color_;
        bool buttons = TextLayout.buttonVisible_;
        try
        {
            SetColor(color);
            if (offsets == outlineOffsets_)
                TextLayout.buttonVisible_ = false;
            // Text that is a picture has its outline in it.
            if (FontTextureBold_ = offsets == outlineOffsets_ && font_.useFontTexture_)
                DrawOne(copy, x, y);
            for (int ring = 1; ring <= moreRings + 1 && !FontTextureBold_; ring++)
            {
                // Rings are spread evenly up to the full width: width 3 with two more rings gives
                // 1, 2 and 3, which makes 24 copies for an outline. Diagonal copies lie further
                // out, as their offsets are not shortened.
                float distance = outlineWidth_ * ring / (moreRings + 1);
                foreach (var offset in offsets)
                    DrawOne(copy, x + (offset.X * distance), y + (offset.Y * distance));
            }
            // Put back before the text itself is drawn, which needs the usual colour and its
            // buttons; the finally block repeats it for the case that a copy throws.
            FontTextureBold_ = false;
            TextLayout.buttonVisible_ = buttons;
            SetColor(usual);
            DrawOne(text, x, y);
        }
        finally
        {
            FontTextureBold_ = false;
            TextLayout.buttonVisible_ = buttons;
            SetColor(usual);
            EndText(scope);
        }

        void DrawOne(string one, float left, float top)
        {
            if (markup)
                DrawString2(null, one, left, top, anchor);
            else
                DrawString(null, one, left, top, anchor);
        }
    }

    /// <summary>Draws a text that shrinks to a width; a negative width reaches to the left. Returns the width drawn.</summary>
    public float DrawText(TextFormat? lf, string? str, float x, float y, float width, int anchor)
    {
        string text = str ?? "null";
        // BeginBox may add a vertical anchor and the format may replace it. The steps below go by
        // what the caller asked for, so a text without a vertical anchor keeps y as the top of its
        // box.
        int given = anchor;
        var scope = BeginBox(lf, ref x, ref y, ref width, ref anchor);
        try
        {
            int height = font_.GetHeight();
            if ((given & LowerAnchors) != 0 && font_.StringWidth(text) > width)
            {
                // Tried out on a spare font, so font_ keeps its size. The search only finds the
                // height of the box: a text of height 20 that fits at 16 gets a box of 16, placed
                // by that height. It stops at 3 even if the text is still too wide.
                drawTextFont_.Copy(font_);
                int size = height;
                while (size >= 4 && drawTextFont_.StringWidth(text) > width)
                    drawTextFont_.SetSize(--size, false);
                height = Math.Max(3, size);
            }
            if ((given & ANCHOR_MIDDLE) != 0)
            {
                // The box itself has been moved by its height, so the anchor is taken out and does
                // not act a second time in the layout.
                anchor &= ~ANCHOR_MIDDLE;
                y -= height * 0.5f;
            }
            else if ((given & ANCHOR_BOTTOM) != 0)
            {
                anchor &= ~ANCHOR_BOTTOM;
                y -= height;
            }
            var (left, _, right) = TextLayout.DrawCached(null, this, text, x, y, width, height, color_, lineSpacing_, anchor, false);
            return right - left;
        }
        finally
        {
            EndText(scope);
        }
    }

    public float DrawTextBold(TextFormat? lf, string? str, float x, float y, float width, int color, int anchor)
        => DrawTextCopies(lf, str, x, y, width, color, anchor, outlineOffsets_);

    public float DrawTextShadow(TextFormat? lf, string? str, float x, float y, float width, int color, int anchor)
        => DrawTextCopies(lf, str, x, y, width, color, anchor, shadowOffsets_);

    float DrawTextCopies(TextFormat? lf, string? str, float x, float y, float width, int color, int anchor, Vector2[] offsets)
    {
        string text = str ?? "null";
        int given = anchor;
        var scope = BeginBox(lf, ref x, ref y, ref width, ref anchor);
        bool pictographs = TextLayout.pictographVisible_;
        try
        {
            int height = font_.GetHeight();
            // The box is moved by the caller's anchor and has the font's full height, so the
            // anchor can stay in place for the layout. An odd height is halved downwards, 15 to 7.
            y -= (given & ANCHOR_MIDDLE) != 0 ? height / 2 : (given & ANCHOR_BOTTOM) != 0 ? height : 0;
            // Copies leave the pictographs out; only the text on top shows them, if they were
            // visible before.
            TextLayout.pictographVisible_ = false;
            for (int ring = 1; ring <= outlineQuality_ + 1; ring++)
            {
                float distance = outlineWidth_ * ring / (outlineQuality_ + 1);
                foreach (var offset in offsets)
                    TextLayout.Draw(
                        this, text, x + (offset.X * distance), y + (offset.Y * distance), width, height, color, lineSpacing_, anchor, false);
            }
            TextLayout.pictographVisible_ = pictographs;
            return TextLayout.Draw(this, text, x, y, width, height, color_, lineSpacing_, anchor, false).Width();
        }
        finally
        {
            TextLayout.pictographVisible_ = pictographs;
            EndText(scope);
        }
    }

    TextScope BeginBox(TextFormat? lf, ref float x, ref float y, ref float width, ref int anchor)
    {
        if ((anchor & ANCHOR_VERTICAL) == 0)
            anchor |= ANCHOR_MIDDLE;
        if (width < 0)
        {
            // The box keeps its right edge: x 100 with width -40 becomes x 60 with width 40. This
            // comes before BeginText, as the format works on the final left edge.
            x += width;
            width = -width;
        }
        return BeginText(lf, ref x, ref y, ref anchor);
    }

    /// <summary>The width that <see cref="DrawText(string?, float, float, float, int)"/> needs at most.</summary>
    public float TextWidth(TextFormat? lf, string? str, float width)
    {
        string text = str ?? "null";
        // Place and anchor are only there for BeginText, which is called for the font size that a
        // draw would use.
        float x = 0, y = 0;
        int anchor = TopLeft;
        var scope = BeginText(lf, ref x, ref y, ref anchor);
        try
        {
            float result = StringWidthF(text);
            if (result <= Math.Abs(width))
                return result;
            using var font = new Font(font_);
            // Works on a copy that is disposed afterwards. Sizes are measured down to 4, so a very
            // long text can still return more than the given width.
            for (int size = font.GetHeight(); size > 3; font.SetSize(--size, false))
            {
                result = font.StringWidth(text);
                if (result <= Math.Abs(width))
                    break;
            }
            return result;
        }
        finally
        {
            EndText(scope);
        }
    }
}
