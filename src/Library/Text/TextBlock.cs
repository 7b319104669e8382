/*
 * Draws and measures one piece of a laid-out text. Draw sets up the position, switches two
 * Language settings off, hands over to DrawPictograph, DrawButton or DrawText, and puts everything
 * back. DrawText adds emphasis dots or ruby in a smaller font. The block relies on its parent for
 * the animation counter, the line spacing and a font buffer, and Blink must be called to advance
 * the blinking that DrawText reads.
 */
namespace VeltaLibrary;

public sealed partial class TextLayout
{
    /// <summary>A run of characters of one font and colour, or one inline picture or button.</summary>
    public sealed class TextBlock
    {
        /// <summary>
        /// Font height at which one unit of a picture's offset is one unit on screen; at height 24
        /// an offset of 3 moves by 6.
        /// </summary>
        const float ReferenceSize = 12f;

        public readonly Font font_ = new();
        public string text_ = "";
        public float x_;
        public float y_;
        public float width_;
        public bool isButton_;
        public bool isPictograph_;
        /// <summary>
        /// For a picture: key, frame, wait, x and y. For a button: the two numbers passed to
        /// DrawButtons.
        /// </summary>
        public string[] pictographParam_ = [];
        public int start_ = -1;
        public int length_;
        public int borderColor_ = -1;
        public bool isBold_;
        public bool isEmphasis_;
        public List<TextRuby>? textRubies_;

        readonly TextLayout parent_;
        readonly int color_;
        readonly int blink_;
        /// <summary>
        /// Runs from 0 to 2 * blink_ - 1; the text shows in the first half and hides in the second.
        /// With blink_ 10 it shows at 0 to 9 and hides at 10 to 19.
        /// </summary>
        int blinkCnt_;

        public TextBlock(TextLayout parent, Font font, int color, float x, float y, int blink)
        {
            parent_ = parent;
            font_.Copy(font);
            color_ = color;
            x_ = x;
            y_ = y;
            blink_ = blink;
        }

        /// <summary>One character of ruby; x is its centre.</summary>
        public readonly record struct TextRuby(string Text, float X, float Y);

        /// <summary>
        /// A picture or button counts as one character, so a text that appears letter by letter
        /// spends one step on it.
        /// </summary>
        public int CharacterCount => isButton_ || isPictograph_ ? 1 : text_.Length;

        internal void Blink()
        {
            if (blink_ > 0)
                blinkCnt_ = (blinkCnt_ + 1) % (2 * blink_);
        }

        /// <summary>Draws at most <paramref name="len"/> characters and answers how many there were to draw.</summary>
        public int Draw(Graphics g, float x, float y, float boxY, float boxH, int len)
        {
            if (len <= 0)
                return 0;
            // With a local matrix the block's place goes into the matrix, and left and top become
            // 0 so that it is not added twice.
            var local = g.CheckLocalMatrix();
            var (left, top) = (x_, y_);
            if (local)
            {
                g.PushMatrix(Matrix.TranslateTemporary(x_, y_));
                (left, top) = (0, 0);
            }
            // Both settings are static and outlive this call, so the finally block must put them
            // back even when drawing throws.
            var (translate, convert) = (Language.InternalTranslateEnable, Language.UnicodeToChanakyaEnable);
            Language.InternalTranslateEnable = Language.UnicodeToChanakyaEnable = false;
            try
            {
                if (isPictograph_)
                    DrawPictograph(g, left + x, top + y, boxY, boxH);
                else if (isButton_)
                    DrawButton(g, left + x, top + y);
                else if (text_.Length > 0)
                    DrawText(g, left + x, top + y, y_ + y, boxY, boxH, len);
                // Hidden content counts as well: a text in its dark blink phase still uses up its
                // characters.
                return Math.Min(len, CharacterCount);
            }
            finally
            {
                (Language.InternalTranslateEnable, Language.UnicodeToChanakyaEnable) = (translate, convert);
                if (local)
                    g.PopMatrix();
            }
        }

        void DrawPictograph(Graphics g, float x, float y, float boxY, float boxH)
        {
            if (GetPictograph(pictographParam_[0]) is not { } picture || !pictographVisible_)
                return;
            // Without frames the remainder below would divide by zero.
            var count = picture.Seb.GetFrameCount();
            if (count == 0)
                return;
            var frame = ReadPart(pictographParam_, 1, picture.Frame);
            // The wait written in the text does not pass through Pictograph.Set, so the lower
            // limit of 1 is applied again before the division.
            var wait = Math.Max(1, ReadPart(pictographParam_, 2, picture.Wait));
            // With draw_ 35, wait 10 and 2 frames, 35 / 10 is 3 and 3 % 2 picks frame 1. A fixed
            // frame past the end shows the last one.
            frame = frame < 0 ? parent_.draw_ / wait % count : Math.Min(frame, count - 1);
            var unit = font_.GetHeight() / ReferenceSize;
            x += unit * ReadPart(pictographParam_, 3, picture.X);
            y += unit * (ReadPart(pictographParam_, 4, picture.Y) + (SitsLower() ? 1 : 0));
            // A box height of -1 turns clipping off. Otherwise the picture is skipped only when
            // its scaled bounds lie wholly above or below the box.
            if (boxH != -1)
            {
                var box = picture.Seb.GetBoundingRect(frame);
                if (y + (box.Y + box.Height) * unit < boxY || y + box.Y * unit > boxY + boxH)
                    return;
            }
            picture.Seb.DrawInline(g, x, y, frame, unit, picture);
        }

        static bool SitsLower()
        {
            var code = Language.GetLanguageCode();
            return !(code.StartsWith("ja", StringComparison.OrdinalIgnoreCase) || code.StartsWith("ko", StringComparison.OrdinalIgnoreCase)
                || code.StartsWith("zh", StringComparison.OrdinalIgnoreCase));
        }

        void DrawButton(Graphics g, float x, float y)
        {
            if (!buttonVisible_)
                return;
            float size = font_.GetHeight();
            // The setting is static, so it is saved here and put back in the finally block,
            // together with one pop for each of the two matrices.
            var autoCancel = Veltalib.AutoCancelJoystick;
            Veltalib.AutoCancelJoystick = false;
            g.PushMatrix(Matrix.TranslateTemporary(1, 0));
            g.PushMatrix(Matrix.ScaleTemporary(0.25f * size / ReferenceSize, 0.25f * size / ReferenceSize, 0, 0));
            try
            {
                Veltalib.DrawButtons(g, (int)x, (int)y, ReadPart(pictographParam_, 0, 0), ReadPart(pictographParam_, 1, 0), true, true);
            }
            finally
            {
                g.PopMatrix();
                g.PopMatrix();
                Veltalib.AutoCancelJoystick = autoCancel;
            }
        }

        void DrawText(Graphics g, float x, float y, float lineY, float boxY, float boxH, int len)
        {
            if (blink_ > 0 && blinkCnt_ >= blink_)
                return;
            var size = font_.GetHeight();
            // Compares lineY, which includes y_ in either case, because y lacks it when the matrix
            // carries the block's place.
            if (boxH != -1 && (lineY > boxY + boxH || lineY + size < boxY))
                return;
            var text = len < text_.Length ? text_[..len] : text_;
            g.SetColor(color_);
            // Bold needs a colour that has all bits of Black set; otherwise the text is drawn the
            // normal way.
            if (isBold_ && (color_ & Black) == Black)
                DrawStringBold(g, font_, text, x, y, borderColor_);
            else
                font_.Draw(g, text, x, y);

            // Emphasis wins: a block with both shows no ruby. Ruby places are relative to the
            // layout, so x_ and y_ are taken off again to get the layout's origin.
            if (isEmphasis_)
                DrawEmphasis(g, text, x, y);
            else if (textRubies_ is { Count: > 0 })
                DrawRubies(g, text, x - x_, y - y_, x);
        }

        static void DrawStringBold(Graphics g, Font font, string text, float x, float y, int color)
        {
            g.PushFont(font);
            try
            {
                g.DrawStringBold(text, x, y, color);
            }
            finally
            {
                g.PopFont();
            }
        }

        void DrawEmphasis(Graphics g, string text, float x, float y)
        {
            const string dot = "・";
            var small = GetScaledFont(GetEmphasisFontScale());
            float size = small.GetHeight();
            // With a line spacing the dots sit in the middle of the gap: spacing 10 and size 6
            // lift them by 6 + 2 - 1 = 7, no spacing by 5.
            y -= parent_.lineSpace_ == 0 ? size - 1 : size + (parent_.lineSpace_ - size) * 0.5f - 1;
            var dotWidth = small.StringWidth(dot);
            // Goes through the shown part only, so dots appear together with their letters. Each
            // is centred: a letter 12 wide and a dot 6 wide give a shift of 3.
            foreach (var letter in text)
            {
                var width = font_.StringWidth(letter.ToString());
                small.Draw(g, dot, x + width * 0.5f - dotWidth * 0.5f, y);
                x += width;
            }
        }

        void DrawRubies(Graphics g, string text, float dx, float dy, float left)
        {
            var small = GetScaledFont(GetRubyFontScale());
            float size = small.GetHeight();
            var offset = parent_.lineSpace_ == 0 ? -0.25f : (parent_.lineSpace_ - size) * 0.5f - 0.25f;
            // While the text is still appearing, a ruby shows once its left edge lies within the
            // width drawn so far; a complete text sets no limit.
            var shown = text.Length < text_.Length ? left + font_.StringWidth(text) : float.MaxValue;
            foreach (var ruby in textRubies_!)
            {
                var x = ruby.X + dx - small.StringWidth(ruby.Text) / 2;
                if (x < shown)
                    small.Draw(g, ruby.Text, x, ruby.Y + dy - size - offset);
            }
        }

        /// <summary>
        /// Answers the parent's one buffer, which the next call overwrites, so use the font before
        /// asking for another.
        /// </summary>
        Font GetScaledFont(int percent)
        {
            var font = parent_.fontBuf_;
            font.Copy(font_);
            font.SetSize(font_.GetHeight() * percent / 100, false);
            return font;
        }

        /// <summary>How many of <paramref name="len"/> characters the block uses, and their width.</summary>
        internal (int Used, int Width) StringWidth(int len)
        {
            if (len <= 0)
                return (0, 0);
            if (isButton_)
                return (1, 12);
            // A hidden picture takes no width but still uses up one character, in step with Draw.
            if (isPictograph_)
                return (1, pictographVisible_ ? (int)width_ : 0);
            var used = Math.Min(len, text_.Length);
            // Measured with the conversion off because Draw draws with it off; otherwise width and
            // picture could differ.
            var convert = Language.UnicodeToChanakyaEnable;
            Language.UnicodeToChanakyaEnable = false;
            var width = font_.StringWidth(text_[..used]);
            Language.UnicodeToChanakyaEnable = convert;
            return (used, width);
        }
    }
}
