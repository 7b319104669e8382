/*
 * Paints a balloon about its point, or queues it when the Graphics writes no texts itself. Draw
 * enlarges the system, picks a font size and calls DrawHere, which measures the balloon, moves it
 * inside the borders, cuts it by clip and masks, and then paints frame, text and side spaces.
 * Place turns borders, clip and masks, given in outer coordinates, into the system whose origin is
 * the point. The fields extent_ and cut_ are scratch objects refilled for each painting, so one
 * balloon must not be drawn by two threads at once.
 */
namespace VeltaLibrary;

public sealed partial class Balloon
{
    const int UsualFontSize = 9;
    const int SmallestFontSize = 5;

    static readonly Matrix identity_ = new();
    /// <summary>
    /// Scratch shared between balloons: its content lasts only until the next mask or queued
    /// balloon overwrites it.
    /// </summary>
    static readonly RectangleF Draw_tmp = new();

    /// <summary>
    /// NaN switches off each edge by itself. Setting even one edge also stops the use of templates,
    /// see DrawFromTemplate.
    /// </summary>
    static float borderLeft_ = float.NaN;
    static float borderRight_ = float.NaN;
    static float borderTop_ = float.NaN;
    static float borderBottom_ = float.NaN;

    /// <summary>
    /// The part of the balloon that is still visible, in local units divided by Scale; clip and
    /// masks shrink it. In the same units, cut_ holds the area that may be painted.
    /// </summary>
    readonly RectangleF extent_ = new();
    readonly RectangleF cut_ = new();
    Font? fontBuf_;

    /// <summary>Balloons stay within these edges of the screen; NaN for none.</summary>
    public static void SetBorder(float left, float right, float top, float bottom) =>
        (borderLeft_, borderRight_, borderTop_, borderBottom_) = (left, right, top, bottom);

    /// <summary>
    /// The lower limit wins when the limits cross: Clamp(5, 10, 3) gives 10.
    /// </summary>
    public static float Clamp(float val, float min, float max) => Math.Max(Math.Min(val, max), min);
    public static float ClampMin(float val, float min) => Math.Max(val, min);
    public static float ClampMax(float val, float max) => Math.Min(val, max);

    /// <summary>Draws the balloon above a point that its tail shows.</summary>
    public void Draw(Graphics g, float x, float y) => Draw(g, x, y, identity_);

    /// <param name="matrix">Leads from the borders, the clip and the masks to the point's own system.</param>
    public void Draw(Graphics g, float x, float y, Matrix matrix)
    {
        if (!g.WritesTexts)
        {
            Queue(g, x, y);
            return;
        }
        // The setter sends the text through Language.LT again, so this must come before the text
        // is measured.
        Text = text_;
        float scale = Scale * scale2_;
        // BeginLocalCoordination takes x and y by reference and may change them, while Place needs
        // the point as the caller gave it.
        var (anchorX, anchorY) = (x, y);
        g.PushMatrix(Matrix.ScaleTemporary(scale, scale, 0, 0));
        g.BeginLocalCoordination(ref x, ref y);
        fontBuf_ ??= new();
        int size = ChooseFontSize(g, scale);
        g.PushFont(size);
        if (light_ != Graphics.WHITE)
            g.PushBlendMode(Graphics.BLEND_LIGHT, light_);
        try
        {
            DrawHere(g, size, new Place(anchorX, anchorY, Scale, scale2_, matrix));
        }
        finally
        {
            // Undone in the reverse order of the pushes, and also when a caller's render callback
            // throws.
            if (light_ != Graphics.WHITE)
                g.PopBlendMode();
            g.PopFont();
            g.EndLocalCoordination();
            g.PopMatrix();
        }
        Frame++;
    }

    /// <summary>
    /// Steps down from FontSize until the text fits. From 9 it tries 9, 8, 7 and 6, then returns 5
    /// without measuring. A WidthMax of 0 or less, or a FontSize of 5 or less, leaves the size as
    /// it is.
    /// </summary>
    int ChooseFontSize(Graphics g, float scale)
    {
        if (WidthMax <= 0 || FontSize <= SmallestFontSize)
            return FontSize;
        var font = g.GetFont(fontBuf_);
        for (int size = FontSize; size > SmallestFontSize; size--)
        {
            font.SetSize(size, true);
            if (font.StringWidth(text_) <= scale * WidthMax)
                return size;
        }
        return SmallestFontSize;
    }

    void DrawHere(Graphics g, int size, in Place place)
    {
        var font = g.GetFont(fontBuf_);
        int textWidth = font.StringWidth(text_);
        // Made even and a little narrower than the text, which may reach into the frame's sides: a
        // width of 40 gives 36, 41 gives 38, and 3 or less gives 0.
        int inner = Math.Max(0, (textWidth - 3) / 2 * 2);
        var frame = new FrameMeasure(Seb);
        int width = inner + frame.Left + frame.Right + leftSpace_ + rightSpace_;
        // Only sizes above the usual one add height: 12 adds 3, while 7 adds nothing.
        int height = topSpace_ + bottomSpace_ + Math.Max(0, size - UsualFontSize) + frame.Top + frame.Bottom;

        // The point is the origin, so a balloon of 50 by 20 starts at -26, -22 and ends 2 above
        // the point, where the tail fills the gap.
        float left = -(width / 2) - 1, top = -height - 2;
        // Borders move the balloon and don't resize it. Right and bottom are applied last, so they
        // win when it is larger than the space between two edges.
        if (!float.IsNaN(borderLeft_))
            left = Math.Max(left, place.MapX(borderLeft_));
        if (!float.IsNaN(borderRight_))
            left = Math.Min(left, place.MapX(borderRight_) - width);
        if (!float.IsNaN(borderTop_))
            top = Math.Max(top, place.MapY(borderTop_));
        if (!float.IsNaN(borderBottom_))
            top = Math.Min(top, place.MapY(borderBottom_) - height);

        float unit = Scale;
        extent_.Set(left / unit, top / unit, (left + width) / unit, (top + height + (isTail_ ? 2 : 0)) / unit);
        // The margin of 200 lets things stick out of the frame; clip and masks then take away what
        // they must.
        cut_.Set(extent_.left - 200, extent_.top - 200, extent_.right + 200, extent_.bottom + 200);
        if (isClip_)
            CutToClip(place);
        foreach (var mask in maskList_)
        {
            var area = Draw_tmp;
            area.Set(place.MapX(mask.left), place.MapY(mask.top), place.MapX(mask.right), place.MapY(mask.bottom));
            // A hidden balloon leaves here, before the clip is pushed, so there is nothing to pop.
            // Draw still counts the frame.
            if (!CutToMask(extent_, cut_, area))
                return;
        }

        g.ClipRect(cut_.left * unit, cut_.top * unit, (cut_.right - cut_.left) * unit, (cut_.bottom - cut_.top) * unit, true);
        try
        {
            if (Seb != null && !DrawFromTemplate(g, left, top, width, height))
            {
                DrawFrame(g, Seb, left, top, width, height);
                if (isTail_)
                    DrawTail(g, Seb, -5, left, top, width, height);
            }
            // Half of what the text exceeds the inner width by. Shifting the text left by it keeps
            // the text centred: 40 against 36 gives 2.
            float slack = (textWidth - inner) * 0.5f;
            float line = top + 4 + topSpace_;
            // Smaller text is lowered by half the missing size to stay in the middle of the line:
            // size 5 moves down by 2.
            DrawText(g, left + frame.Left + leftSpace_ - slack, size < 10 ? line + ((UsualFontSize - size) * 0.5f) : line);
            DrawSpaces(g, left + frame.Left - slack, left + width - frame.Right - rightSpace_ + slack, line, font.GetHeight(), top + frame.Top - 4, top + height - frame.Bottom + 5);
        }
        finally
        {
            g.PopClip();
        }
    }

    void CutToClip(in Place place)
    {
        float left = place.MapX(clip_.left), right = place.MapX(clip_.right);
        float top = place.MapY(clip_.top), bottom = place.MapY(clip_.bottom);
        // The far edge is cut first and the near edge is then held at or before it, so a clip that
        // misses the balloon leaves an empty area and not a negative one.
        cut_.right = Math.Min(cut_.right, right);
        cut_.left = Math.Min(cut_.right, Math.Max(cut_.left, left));
        cut_.bottom = Math.Min(cut_.bottom, bottom);
        cut_.top = Math.Min(cut_.bottom, Math.Max(cut_.top, top));
        extent_.right = Math.Min(extent_.right, cut_.right);
        extent_.left = Math.Max(extent_.left, cut_.left);
        extent_.top = Math.Max(extent_.top, cut_.top);
        extent_.bottom = Math.Min(extent_.bottom, cut_.bottom);
    }

    /// <summary>Cuts a balloon and what may be drawn of it along one side of a mask; false when no such cut frees the mask.</summary>
    internal static bool CutToMask(RectangleF extent, RectangleF cut, RectangleF mask)
    {
        // Both rectangles are changed in place, so each mask works on what the earlier ones left.
        if (VeltaMath.CheckHitRect(extent.left, extent.top, extent.Width(), extent.Height(), mask.left, mask.top, mask.Width(), mask.Height()))
        {
            bool left = mask.left <= extent.left && extent.left <= mask.right;
            bool right = mask.left <= extent.right && extent.right <= mask.right;
            bool top = mask.top <= extent.top && extent.top <= mask.bottom;
            bool bottom = mask.top <= extent.bottom && extent.bottom <= mask.bottom;
            int covered = (left ? 1 : 0) + (right ? 1 : 0) + (top ? 1 : 0);
            // A cut works only if the mask covers exactly three of the four edges. A balloon at 10
            // to 50 by 20 to 40 under a mask at 0 to 60 by 10 to 30 keeps only its bottom edge
            // free, so its top becomes 30. Four covered edges, or two, hide it.
            if (covered != (bottom ? 2 : 3))
                return false;
            if (!bottom)
                extent.top = cut.top = mask.bottom;
            else if (!top)
                extent.bottom = cut.bottom = mask.top;
            else if (!left)
                extent.right = cut.right = mask.left;
            else
                extent.left = cut.left = mask.right;
            return true;
        }
        bool before = mask.right < extent.left, after = extent.right < mask.left;
        bool above = mask.bottom < extent.top, below = extent.bottom < mask.top;
        // Without an overlap, only the margin could enter the mask. It is trimmed when the mask
        // lies straight to one side; a mask placed diagonally changes nothing.
        if ((before ? 1 : 0) + (after ? 1 : 0) + (above ? 1 : 0) + (below ? 1 : 0) != 1)
            return true;
        if (before && cut.left < mask.right)
            cut.left = mask.right;
        else if (after && mask.left < cut.right)
            cut.right = mask.left;
        else if (above && cut.top < mask.bottom)
            cut.top = mask.bottom;
        else if (below && mask.top < cut.bottom)
            cut.bottom = mask.top;
        return true;
    }

    void DrawText(Graphics g, float x, float y)
    {
        if (isShadow_)
        {
            // The flag is shared by the whole text layout, so the old value is restored even if
            // writing fails.
            bool pictographs = TextLayout.pictographVisible_;
            TextLayout.pictographVisible_ = false;
            try
            {
                g.SetColor(shadowColor_);
                // Colour tags would override the shadow's colour.
                string plain = TextLayout.RemoveColorTag(text_);
                Write(plain, y + 0.5f);
                if (!VeltaPlugin.IsWeakDrawDevice())
                    Write(plain, y + 0.25f);
            }
            finally
            {
                TextLayout.pictographVisible_ = pictographs;
            }
        }
        g.SetColor(TextColor);
        Write(text_, y);

        void Write(string text, float top)
        {
            if (text.Contains('<'))
                g.DrawString2(text, x, top);
            else
                g.DrawString(text, x, top);
        }
    }

    void DrawSpaces(Graphics g, float left, float right, float line, int fontHeight, float top, float bottom)
    {
        DrawIcon(leftSpaceSeb_, leftSpaceSebFrame_, left);
        DrawIcon(rightSpaceSeb_, rightSpaceSebFrame_, right + 1);
        if (render_ == null && render2_ == null)
            return;
        // These rectangles are reused at the next draw, so a callback must not keep them.
        leftSpaceRect_.Set(left, top, left + leftSpace_, bottom);
        rightSpaceRect_.Set(right, top, right + rightSpace_, bottom);
        if (render2_ != null)
            render2_(g, line, leftSpaceRect_, rightSpaceRect_, Frame);
        else
            render_!(g, line, leftSpaceRect_, rightSpaceRect_);

        void DrawIcon(Seb? seb, int frame, float x)
        {
            if (seb == null)
                return;
            var box = seb.GetBoundingRect(frame);
            // Subtracting the box's offset puts the visible part of the sprite at x, centred on
            // the line: a height of 16 against a font of 12 starts 2 above it.
            seb.DrawFrame(g, x - box.X, line - box.Y + ((fontHeight - box.Height) * 0.5f), seb.Resource?.img, frame, -1);
        }
    }

    /// <summary>An image shows its balloons sharp: they are drawn when it appears on the screen.</summary>
    void Queue(Graphics g, float x, float y)
    {
        if (g.render_ == null)
            return;
        var box = g.GetTransRectGUI(0, 0, 60, 20, Draw_tmp);
        // The smaller of both enlargements counts: a box of 120 by 30 gives 2 and 1.5, hence 1.5.
        float ratio = Math.Min(box.Width() / 60, box.Height() / 20);
        int density = g.offscreen_?.useDensity_ ?? 1;
        var copy = g.render_.QueueBalloon(this, density * x, density * y, g.offscreen_);
        copy.Scale *= ratio;
        // The blend mode of this moment is gone when the balloon is painted later, so Draw pushes
        // it again from light_.
        copy.light_ = g.GetBlendMode() == Graphics.BLEND_LIGHT ? g.GetBlendColor() : Graphics.WHITE;
        if (g.IsClipEnable())
        {
            if (g.GetClip() is { } clip)
                copy.SetClip(clip[0], clip[1], clip[2], clip[3]);
        }
        else if (g.GetImageClip() is { } clip)
        {
            copy.SetClip(Numeric.ToInt(clip[0]), Numeric.ToInt(clip[1]), Numeric.ToInt(clip[2]), Numeric.ToInt(clip[3]));
        }
        Frame++;
    }

    /// <summary>Leads from the caller's system to the one about the balloon's point.</summary>
    readonly struct Place(float x, float y, float scale, float scale2, Matrix matrix)
    {
        public float MapX(float value)
        {
            // The other coordinate enters as 0, so the result fits matrices that scale and move
            // but do not turn or shear.
            float px = value, py = 0;
            matrix.MapPoints(ref px, ref py);
            // With a Scale of 2, a scale2 of 1, the identity matrix and a point at 100, the value
            // 140 gives 35 - 25 = 10. Scale must not be 0.
            return (px / scale / scale) - (x / scale / scale / scale2);
        }

        public float MapY(float value)
        {
            float px = 0, py = value;
            matrix.MapPoints(ref px, ref py);
            return (py / scale / scale) - (y / scale / scale / scale2);
        }
    }

    readonly struct FrameMeasure
    {
        public readonly int Left;
        public readonly int Right;
        public readonly int Top;
        public readonly int Bottom;

        public FrameMeasure(Seb? seb)
        {
            // Without a Seb all four sizes stay 0, and the balloon is text and spaces only.
            if (seb == null)
                return;
            var corner = seb.GetBoundingRect(0);
            (Left, Top) = (corner.Width, corner.Height);
            Right = seb.GetBoundingRect(2).Width;
            Bottom = seb.GetBoundingRect(6).Height;
        }
    }
}
