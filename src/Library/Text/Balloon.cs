/*
 * Holds what a balloon says and how it looks, for the drawing code to read. Init with a text sets
 * a balloon up afresh, so an object can be reused, and Init with another balloon takes over its
 * settings. The SetSpace overloads reserve room around the text and choose what fills it, sprites,
 * a callback or both. Clip and masks are kept in the caller's coordinates and converted only when
 * the balloon is drawn.
 */
namespace VeltaLibrary;

/// <summary>
/// Called after the text is drawn; y is the top of the text line before the shift for small fonts,
/// and the rectangles are the reserved spaces at its sides.
/// </summary>
public delegate void BalloonRender(Graphics g, float y, RectangleF left, RectangleF right);

/// <summary>
/// The frame is the count before the current draw adds to it, so the first draw after Init with a
/// text passes 0.
/// </summary>
public delegate void BalloonRender2(Graphics g, float y, RectangleF left, RectangleF right, int frame);

/// <summary>A speech balloon: one line in a frame whose tail points at the speaker.</summary>
public sealed partial class Balloon
{
    public enum Colors
    {
        Blue = COLOR_BLUE,
        Red = COLOR_RED,
        Black = COLOR_BLACK,
        Shadow = COLOR_SHADOW,
    }

    public const int COLOR_BLUE = -15972869;
    public const int COLOR_RED = -51144;
    public const int COLOR_BLACK = -14803426;
    public const int COLOR_SHADOW = -5460820;

    string text_ = "";
    bool isTail_;
    int leftSpace_;
    int rightSpace_;
    int topSpace_;
    int bottomSpace_;
    /// <summary>
    /// Decides whether clip_ counts; Init with a text clears only this flag and leaves the old
    /// edges in place.
    /// </summary>
    bool isClip_;
    int shadowColor_;
    bool isShadow_;
    Seb? leftSpaceSeb_;
    int leftSpaceSebFrame_;
    Seb? rightSpaceSeb_;
    int rightSpaceSebFrame_;
    /// <summary>
    /// At most one of the two callbacks is set, as each public SetSpace clears the other.
    /// </summary>
    BalloonRender? render_;
    BalloonRender2? render2_;
    /// <summary>
    /// Stored as edges, not as sizes, and applied in the order of adding. Masks pile up until Init
    /// clears them.
    /// </summary>
    readonly List<Rectangle> maskList_ = [];
    readonly RectangleF clip_ = new();
    readonly RectangleF leftSpaceRect_ = new();
    readonly RectangleF rightSpaceRect_ = new();

    /// <summary>The light in which it was queued, to be drawn later.</summary>
    int light_ = Graphics.WHITE;

    /// <summary>A further factor while an image that holds the balloon is shown.</summary>
    public float scale2_ = 1;

    public Balloon(string text, int color) => Init(text, color);

    public Balloon(Balloon balloon) => Init(balloon);

    public int TextColor { get; set; }
    /// <summary>
    /// Must not be 0, since drawing divides by it.
    /// </summary>
    public float Scale { get; set; }
    public Seb? Seb { get; set; }
    public int FontSize { get; set; }

    /// <summary>The text shrinks to this width; 0 for any.</summary>
    public int WidthMax { get; set; }

    /// <summary>Counts the draws.</summary>
    public int Frame { get; set; }

    public string Text
    {
        get => text_;
        // Draw and the copying Init send text that has been through here back again, so LT has to
        // cope with its own results.
        set => text_ = Language.LT(value, "");
    }

    public void Init(string text, int color)
    {
        Text = text;
        shadowColor_ = COLOR_SHADOW;
        // The cast picks an overload, as a bare null would fit both callback types. The call also
        // removes sprites and callbacks of an earlier use.
        SetSpace(0, 0, 0, 0, (BalloonRender?)null);
        isClip_ = false;
        isShadow_ = isTail_ = true;
        TextColor = color;
        Scale = scale2_ = 1;
        Seb = Veltalib.Balloon;
        FontSize = 9;
        Frame = 0;
        maskList_.Clear();
    }

    public void Init(Balloon from)
    {
        Text = from.text_;
        (TextColor, shadowColor_, isShadow_, isTail_) = (from.TextColor, from.shadowColor_, from.isShadow_, from.isTail_);
        (Scale, scale2_) = (from.Scale, from.scale2_);
        (leftSpaceSeb_, leftSpaceSebFrame_, rightSpaceSeb_, rightSpaceSebFrame_) =
            (from.leftSpaceSeb_, from.leftSpaceSebFrame_, from.rightSpaceSeb_, from.rightSpaceSebFrame_);
        (leftSpace_, rightSpace_, topSpace_, bottomSpace_) = (from.leftSpace_, from.rightSpace_, from.topSpace_, from.bottomSpace_);
        (render_, render2_, isClip_) = (from.render_, from.render2_, from.isClip_);
        (Seb, FontSize, Frame) = (from.Seb, from.FontSize, from.Frame);
        // Edges and masks go into this balloon's own objects, so later changes to the source's
        // don't reach it.
        clip_.Set(from.clip_);
        maskList_.Clear();
        foreach (var mask in from.maskList_)
            maskList_.Add(new Rectangle(mask));
    }

    /// <summary>Keeps the balloon off an area: it is cut along one side of it, or hidden.</summary>
    public void AddMask(float x, float y, float width, float height) =>
        maskList_.Add(new Rectangle(Numeric.ToInt(x), Numeric.ToInt(y), Numeric.ToInt(x + width), Numeric.ToInt(y + height)));

    public void SetClip(float x, float y, float width, float height)
    {
        // Turned into edges: x 10 with width 30 becomes 10 to 40. A second call replaces the
        // first.
        clip_.Set(x, y, x + width, y + height);
        isClip_ = true;
    }

    /// <summary>Leaves room around the text, which the caller fills.</summary>
    public void SetSpace(int left, int right, int top, int bottom, BalloonRender? render)
    {
        SetSpace(left, right, top, bottom);
        (render_, render2_) = (render, null);
    }

    public void SetSpace(int left, int right, int top, int bottom, BalloonRender2? render)
    {
        SetSpace(left, right, top, bottom);
        (render_, render2_) = (null, render);
    }

    /// <summary>
    /// Sprites and callback can be combined: the sprites are drawn first, then the callback gets
    /// the same spaces.
    /// </summary>
    public void SetSpace(Seb? leftSeb, int leftFrame, Seb? rightSeb, int rightFrame, int top, int bottom, BalloonRender? render)
    {
        SetSpace(leftSeb, leftFrame, rightSeb, rightFrame, top, bottom);
        (render_, render2_) = (render, null);
    }

    public void SetSpace(Seb? leftSeb, int leftFrame, Seb? rightSeb, int rightFrame, int top, int bottom, BalloonRender2? render)
    {
        SetSpace(leftSeb, leftFrame, rightSeb, rightFrame, top, bottom);
        (render_, render2_) = (null, render);
    }

    void SetSpace(int left, int right, int top, int bottom)
    {
        (leftSpace_, rightSpace_, topSpace_, bottomSpace_) = (left, right, top, bottom);
        (leftSpaceSeb_, rightSpaceSeb_) = (null, null);
    }

    void SetSpace(Seb? leftSeb, int leftFrame, Seb? rightSeb, int rightFrame, int top, int bottom)
    {
        // This call clears both sprites, so they have to be assigned after it.
        SetSpace(WidthOf(leftSeb, leftFrame), WidthOf(rightSeb, rightFrame), top, bottom);
        (leftSpaceSeb_, leftSpaceSebFrame_, rightSpaceSeb_, rightSpaceSebFrame_) = (leftSeb, leftFrame, rightSeb, rightFrame);

        // The extra 1 is the gap between sprite and text: a sprite 12 wide reserves 13. Without a
        // sprite no room is kept.
        static int WidthOf(Seb? seb, int frame) => seb == null ? 0 : seb.GetBoundingRect(frame).Width + 1;
    }

    /// <summary>
    /// Without a tail the balloon is put together from its parts, as templates include one.
    /// </summary>
    public void SetTail(bool show) => isTail_ = show;

    public void SetShadow(bool show, int color) => (isShadow_, shadowColor_) = (show, color);
}
