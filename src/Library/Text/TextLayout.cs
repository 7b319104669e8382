/*
 * Turns marked-up text into positioned blocks that fit a box. SetText exchanges registered words,
 * translates the text, isolates its page breaks and calls LayOut, which makes the blocks, shrinks
 * the font if asked to, counts the characters and places the rubies. The setters for font, colour,
 * size and spacing only store their values and do not lay out again, so call them before SetText.
 * The measuring getters read the blocks of the last layout. Pictographs and replacement words are
 * static and shared by all layouts.
 */
using System.Text.RegularExpressions;

namespace VeltaLibrary;

/// <summary>A text with mark-up, laid out in a box: runs of equal font and colour, wrapped, aligned and shrunk until they fit.</summary>
public sealed partial class TextLayout : IDisposable
{
    /// <summary>
    /// Full alpha in the top byte; or-ing it into a colour makes that colour opaque. The value
    /// exceeds int.MaxValue, hence the unchecked cast.
    /// </summary>
    const int Black = unchecked((int)0xFF000000);
    const int TopLeft = Graphics.ANCHOR_LEFT | Graphics.ANCHOR_TOP;
    const int SmallestFont = 2;

    static readonly Dictionary<string, Pictograph> pictographList_ = [];
    static readonly Dictionary<string, string> replaceTable_ = [];

    internal TextBlock[] textBlocks_ = [];
    Font font_;
    int color_;
    string text_ = "";
    /// <summary>
    /// Hash as handed to SetText. The one-argument overload takes it after word replacement but
    /// before translation, so it need not match text_.
    /// </summary>
    int textHashCode_;
    int length_;
    float width_;
    float height_;
    int lineSpace_;
    int anchor_;
    float textWidth_;
    bool format_;
    readonly bool autoScale_;
    float scaleRatio_;
    bool multiLine_;
    bool localizeFontEnable_;
    /// <summary>
    /// True once font_ has been converted by TakePixelSize, so that a second SetText does not scale
    /// it again. Setting a font or a font size clears it.
    /// </summary>
    bool adjustFontSize_;
    bool overArea_;
    int requestFontSize_ = -1;

    public TextLayout() : this(!Language.Japanese(), true)
    {
    }

    public TextLayout(bool autoScale, bool localizeFontEnable)
    {
        Init();
        autoScale_ = autoScale;
        localizeFontEnable_ = localizeFontEnable;
    }

    [MemberNotNull(nameof(font_))]
    public void Init()
    {
        font_ = new Font();
        color_ = Black;
        text_ = "";
        textHashCode_ = 0;
        beginTime_ = 0;
        timeOffset_ = 0;
        pos_ = 0;
        // A side that is not positive sets no limit: ShrinkToFit then leaves the font alone.
        width_ = height_ = -1;
        speed_ = 1000;
        anchor_ = TopLeft;
        textWidth_ = 0;
        format_ = false;
        multiLine_ = true;
        lineSpace_ = Graphics.GetLineSpace();
        scaleRatio_ = Font.ScreenRatio;
    }

    public void Dispose()
    {
        textBlocks_ = [];
        font_.Dispose();
        text_ = "";
    }

    public void SetText(string? text)
    {
        var replaced = Replace(text ?? "", null);
        SetText(replaced, replaced.GetHashCode(StringComparison.Ordinal));
    }

    /// <summary>
    /// Takes the text as it is, without the word replacement of the other overload, and stores the
    /// hash unchecked.
    /// </summary>
    public void SetText(string text, int hashCode)
    {
        Language.TranslateConsoleText(text, out text);
        text_ = IsolatePageBreaks(text);
        textHashCode_ = hashCode;
        pos_ = 0;
        beginTime_ = 0;
        timeOffset_ = 0;
        TakePixelSize(font_);
        requestFontSize_ = -1;
        LayOut();
    }

    /// <summary>Makes the blocks in the size asked for, or in the largest one that fits, and leaves the font as it was.</summary>
    void LayOut()
    {
        // The first pass uses the size asked for, because ShrinkToFit judges the finished blocks.
        MakeBlocks();
        // Shrink changes font_ in place. This copy is put back at the end, so the next text starts
        // from the size asked for and not from the shrunken one.
        var asked = new Font();
        asked.Copy(font_);
        if (autoScale_)
            ShrinkToFit();
        length_ = 0;
        foreach (var block in textBlocks_)
            length_ += block.CharacterCount;
        PlaceRubies();
        font_ = asked;
    }

    /// <summary>
    /// Divides the height twice by a scale in percent: height 40 at scale 200 becomes 20, then 10.
    /// Single-line text keeps its size.
    /// </summary>
    void TakePixelSize(Font font)
    {
        if (adjustFontSize_ || !multiLine_)
            return;
        font.SetSize(font.GetHeight() * 100 / Font.requestFontScale_ * 100 / Font.requestFontScale_, false);
        adjustFontSize_ = true;
    }

    void ShrinkToFit()
    {
        if (multiLine_)
        {
            if (height_ <= 0)
                return;
            // One pixel too much is tolerated: in a box of 50 a text of 51 stays, one of 52
            // shrinks.
            while (height_ + 1 < GetHeight() && Shrink())
            {
            }
            // A text that is still too high raises the box to its own height, and the box stays
            // raised for later texts.
            height_ = Math.Max(height_, GetHeight());
        }
        else if (width_ > 0)
        {
            while (IsTooWide(textWidth_) && Shrink())
            {
            }
        }
    }

    /// <summary>
    /// Goes one size down and remakes the blocks. The result tells whether another step is allowed:
    /// from 3 it sets 2 and returns true, from 2 it sets 1 and returns false, which ends the loop
    /// of ShrinkToFit.
    /// </summary>
    bool Shrink()
    {
        var size = font_.GetHeight();
        if (size < SmallestFont)
            return false;
        font_.SetSize(size - 1, false);
        MakeBlocks();
        return size > SmallestFont;
    }

    /// <summary>Puts every page break on a line of its own.</summary>
    static string IsolatePageBreaks(string text)
    {
        if (!text.Contains("<ff>", StringComparison.OrdinalIgnoreCase))
            return text;
        // Empty pages vanish, and with them leading, trailing and doubled breaks. "A", two page
        // breaks and "B" become A, br, ff, br, B.
        var pages = text.Split(["<ff>", "<FF>"], StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < pages.Length; i++)
        {
            // A line break that already stands beside the page break is not doubled.
            if (i > 0 && !pages[i].StartsWith("<br>", StringComparison.OrdinalIgnoreCase) && !pages[i].StartsWith('\n'))
                pages[i] = "<br>" + pages[i];
            if (i < pages.Length - 1 && !pages[i].EndsWith("<br>", StringComparison.OrdinalIgnoreCase) && !pages[i].EndsWith('\n'))
                pages[i] += "<br>";
        }
        // Joining with the lower-case form also normalises upper-case breaks, which FindTag would
        // not recognise.
        return string.Join("<ff>", pages);
    }

    /// <summary>Fills the placeholders and exchanges the registered words.</summary>
    public static string Replace(string text, string? args)
    {
        // Placeholders come first, so registered words inside the filled-in arguments are
        // exchanged as well.
        text = StringUtil.Replace(text, args);
        foreach (var (from, to) in replaceTable_)
            text = StringUtil.Replace(text, from, to);
        return text;
    }

    /// <summary>
    /// Registering a word again overwrites its replacement. Texts already set keep the old one.
    /// </summary>
    public static void SetReplaceWord(string from, string to) => replaceTable_[from] = to;

    public void SetColor(int color) => color_ = color;

    public int GetColor() => color_;

    public void SetAnchor(int anchor) => anchor_ = anchor;

    public int GetAnchor() => anchor_;

    public void SetLineSpace(int lineSpace) => lineSpace_ = lineSpace;

    public int GetLineSpace() => lineSpace_;

    public void SetSize(float width, float height)
    {
        width_ = width;
        height_ = height;
    }

    public void SetTextFormat(bool enable) => format_ = enable;

    public void SetLocalizeFontEnable(bool enable) => localizeFontEnable_ = enable;

    public void SetGraphicsScale(float scaleRatio) => scaleRatio_ = scaleRatio;

    public string GetText() => text_;

    /// <summary>
    /// Fetch it anew after SetText: each layout ends by putting another Font object into font_.
    /// </summary>
    public Font GetFont() => font_;

    public void SetFontSize(int size)
    {
        adjustFontSize_ = false;
        font_.SetSize(size, true);
    }

    public void SetFont(Font font)
    {
        adjustFontSize_ = false;
        font_ = new Font(font);
    }

    /// <summary>
    /// Rounds up all but a tiny fraction: 10.5 gives 11, 10.05 gives 10.
    /// </summary>
    public int GetTextWidth() => (int)(textWidth_ + 0.9f);

    public float GetTextWidthF() => textWidth_;

    /// <summary>
    /// The lowest bottom edge of the blocks that hold text, rounded like the width; 0 without any.
    /// </summary>
    public int GetHeight()
    {
        var bottom = 0f;
        foreach (var block in textBlocks_)
            if (block.text_.Length > 0)
                bottom = Math.Max(bottom, block.y_ + block.font_.GetHeight());
        return (int)(0.9f + bottom);
    }

    /// <summary>
    /// With blocks this is the height of the first one, shrinking included. Without blocks, the
    /// same scaling is tried on a copy of the font.
    /// </summary>
    public int GetLineHeight()
    {
        if (textBlocks_.Length > 0)
            return textBlocks_[0].font_.GetHeight();
        var font = new Font();
        font.Copy(font_);
        // TakePixelSize sets the flag although only the copy was converted. Without the restore,
        // font_ itself would never be converted.
        var adjusted = adjustFontSize_;
        TakePixelSize(font);
        adjustFontSize_ = adjusted;
        if (localizeFontEnable_ && font.IsNeedLocalizeScale())
            font.SetSize(font.GetLocalizeScale(), true);
        font.AdjustFontSize(scaleRatio_);
        return font.GetHeight();
    }

    public int GetLineStep() => GetLineHeight() + lineSpace_;

    /// <summary>Cuts the box to whole lines.</summary>
    public void AdjustSize()
    {
        var step = GetLineStep();
        // The last line needs no space below it, so one is added before dividing and taken off
        // after. Line height 20, space 4 and height 100 give 104 / 24, so 4 lines and a height of
        // 92.
        if (step > 0)
            height_ = step * (int)((height_ + lineSpace_) / step) - lineSpace_;
    }

    public int GetRenderingFontSize() => textBlocks_.Length > 0 ? textBlocks_[0].font_.GetHeight() : -1;

    public int GetRenderingRequestFontSize() => textBlocks_.Length > 0 ? requestFontSize_ : -1;

    public int GetRenderingWidth() => (int)width_;

    public int GetRenderingHeight() => (int)height_;

    public float GetRenderingWidthF() => width_;

    public float GetRenderingHeightF() => height_;

    public static Pictograph AddPictograph(string key, Seb seb, int frame, int wait, int x, int y, int margin, int scale, bool enableColor)
    {
        if (!pictographList_.TryGetValue(key, out var pictograph))
            return pictographList_[key] = new Pictograph(key, seb, frame, wait, x, y, margin, scale, enableColor);
        // A known key keeps its object and changes it in place, so whoever holds the pictograph
        // sees the new picture.
        pictograph.Seb = seb;
        pictograph.Set(frame, wait, x, y, margin, scale, enableColor);
        return pictograph;
    }

    public static Pictograph? GetPictograph(string key) => pictographList_.GetValueOrDefault(key);

    public static void RemovePictograph(string key) => pictographList_.Remove(key);

    public static void ClearPictographs() => pictographList_.Clear();

    [return: NotNullIfNotNull(nameof(text))]
    public static string? RemoveTag(string? text) => text == null ? null : AnyTag().Replace(text, "");

    [return: NotNullIfNotNull(nameof(text))]
    public static string? RemovePositionTag(string? text) => text == null ? null : PositionTag().Replace(text, "");

    [return: NotNullIfNotNull(nameof(text))]
    public static string? RemoveColorTag(string? text) => text == null || !text.Contains('<') ? text : ColorTag().Replace(text, "");

    /// <summary>
    /// Covers only the names listed here; ruby, em, btn, kr and ff tags stay in the text. A br is
    /// removed without leaving a line break.
    /// </summary>
    [GeneratedRegex(@"</?(co|si|st|bl|po|pic|bo|br)(=[a-zA-Z0-9\-\+,]+)?>")]
    private static partial Regex AnyTag();

    [GeneratedRegex("<(po=[a-zA-Z0-9]+|/po)>")]
    private static partial Regex PositionTag();

    /// <summary>
    /// The comma lets both colour forms through, co=ff0000 as well as co=255,0,0.
    /// </summary>
    [GeneratedRegex("<(co=[a-zA-Z0-9,]+|/co)>")]
    private static partial Regex ColorTag();
}
