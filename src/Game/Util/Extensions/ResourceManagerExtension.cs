/*
 * Draws sprites from a resource folder, either one layer with its image's running animation or a
 * whole set of layers at a plain scale. DrawSebEx goes through DrawSebImg, which picks the layer
 * and image, asks for the animation's transform and then draws at natural size or stretches.
 * DrawScaledSeb walks the layers itself and applies no animation. Scales are whole percentages,
 * and a missing set or sprite part draws nothing.
 */
namespace Town;

/// <summary>Sprites of a folder, scaled, anchored and with the animation that the folder's list gives their images.</summary>
public static partial class ResourceManagerExtension
{
    public const int TopLeft = Graphics.ANCHOR_LEFT | Graphics.ANCHOR_TOP;

    /// <summary>
    /// As a layer number it makes DrawSebImg draw nothing, before the set is even looked up.
    /// </summary>
    const int NoLayer = int.MaxValue;

    /// <summary>The set's current frame for −1.</summary>
    internal static int FrameOf(Seb seb, int frame) => SpritePart.Wrap(seb, frame == -1 ? seb.GetCurFrame() : frame);

    /// <summary>One layer (the first for −1) with its image's animation.</summary>
    public static void DrawSebImg(this ResourceManager res, Graphics g, int x, int y, int sebId, int frame, int imgId, int layer, int scale, int anchor)
    {
        layer = layer == -1 ? 0 : layer;
        if (layer == NoLayer || SpritePart.FindSeb(res, sebId) is not { } seb || layer >= seb.GetLayersNum()
            || seb.GetSprite(FrameOf(seb, frame), layer) is not { } part || part[Seb.SP_TEX_ID] < 0)
        {
            return;
        }
        // −1 keeps the part's own texture. Another id swaps the picture and its animation, while
        // size and offsets still come from the part.
        imgId = imgId == -1 ? part[Seb.SP_TEX_ID] : imgId;
        var image = SpritePart.FindImage(res, imgId);
        var transform = res.UpdateImageAnimation(imgId);
        int scaleX = transform?.scaleX ?? 100, scaleY = transform?.scaleY ?? 100;
        int w = part[Seb.SP_W], h = part[Seb.SP_H], dx = part[Seb.SP_TRANS_X], dy = part[Seb.SP_TRANS_Y];
        // At natural size the part is drawn unstretched. The vertical anchor counts the height
        // less dy: with h 40, dy 10 and the bottom anchor, y moves up by 30.
        if (scale == 100 && scaleX == 100 && scaleY == 100)
        {
            SpritePart.Draw(g, image, part, x - HorizontalShare(anchor, w), y - VerticalShare(anchor, h - dy));
            return;
        }

        // The caller's scale comes first, then the animation's, each cut to whole pixels: w 33 at
        // scale 50 gives 16, and scaleX 120 makes that 19.
        int width = scaleX * (scale * w / 100) / 100, height = scaleY * (scale * h / 100) / 100;
        // A caller's scale alone skips this shift, so the sprite then grows from its anchor point.
        if (scaleX != 100 || scaleY != 100)
        {
            // The image grows and shrinks about its middle.
            x += (w - width) / 2;
            y += (h - height) / 2;
        }
        // The animation's offset shrinks and grows with the sprite: an offset of 10 at scale 50
        // and scaleX 120 becomes 5, then 6.
        x += scaleX * (scale * (transform?.x ?? 0) / 100) / 100;
        y += scaleY * (scale * (transform?.y ?? 0) / 100) / 100;
        int offsetY = SpritePart.ScaleOffset(dy, height, h);
        SpritePart.Stretch(g, image, part, x + SpritePart.ScaleOffset(dx, width, w) - HorizontalShare(anchor, width),
            y + offsetY - VerticalShare(anchor, height - offsetY), width, height);
    }

    /// <summary>
    /// How far left of the given point the drawing starts. The centre wins when both bits are set,
    /// and an odd width rounds down: 33 gives 16.
    /// </summary>
    static int HorizontalShare(int anchor, int width) =>
        (anchor & Graphics.ANCHOR_CENTER) != 0 ? width / 2 : (anchor & Graphics.ANCHOR_RIGHT) != 0 ? width : 0;

    static int VerticalShare(int anchor, int height) =>
        (anchor & Graphics.ANCHOR_MIDDLE) != 0 ? height / 2 : (anchor & Graphics.ANCHOR_BOTTOM) != 0 ? height : 0;

    /// <summary>
    /// Passes −1 for image and layer, so only the set's first layer is drawn, with its own texture.
    /// </summary>
    public static void DrawSebEx(this ResourceManager res, Graphics g, int x, int y, int sebId, int frame, int scale = 100, int anchor = TopLeft) =>
        res.DrawSebImg(g, x, y, sebId, frame, -1, -1, scale, anchor);

    /// <summary>All layers (−1) or one. Only the middle anchors count; they centre every layer on the point.</summary>
    public static void DrawScaledSeb(this ResourceManager res, Graphics g, int x, int y, int sebId, int frame, int layer, int scale, int imgId, int anchor)
    {
        if (SpritePart.FindSeb(res, sebId) is not { } seb)
            return;
        // Unlike FrameOf, this does not turn −1 into the set's current frame.
        frame = SpritePart.Wrap(seb, frame);
        for (int i = 0; i < seb.GetLayersNum(); i++)
        {
            if (layer != -1 && layer != i || seb.GetSprite(frame, i) is not { } part || part[Seb.SP_TEX_ID] < 0)
                continue;
            // Each layer uses its own width: 50 at scale 150 is 75, so it starts 37 to the left of
            // x.
            int left = (anchor & Graphics.ANCHOR_CENTER) != 0 ? x - part[Seb.SP_W] * scale / 100 / 2 : x;
            int top = (anchor & Graphics.ANCHOR_MIDDLE) != 0 ? y - part[Seb.SP_H] * scale / 100 / 2 : y;
            SpritePart.DrawScaled(g, SpritePart.FindImage(res, imgId == -1 ? part[Seb.SP_TEX_ID] : imgId), part, left, top, scale);
        }
    }

    public static void DrawScaledSeb(this ResourceManager res, Graphics g, int x, int y, int sebId, int scale) =>
        res.DrawScaledSeb(g, x, y, sebId, 0, -1, scale, -1, TopLeft);

    /// <summary>
    /// With one int fewer the call binds to the overload above, where the last number is also the
    /// scale but the frame is 0.
    /// </summary>
    public static void DrawScaledSeb(this ResourceManager res, Graphics g, int x, int y, int sebId, int frame, int scale) =>
        res.DrawScaledSeb(g, x, y, sebId, frame, -1, scale, -1, TopLeft);

    public static int DrawNum(this ResourceManager res, Graphics? g, long value, int x, int y, int seb, int anchor = TopLeft, int padding = 0, int scale = 100, int animeFrame = -1, bool sign = false) =>
        res.DrawNum(g, NumberTexts.Of(value), x, y, seb, anchor, padding, scale, animeFrame, sign);

    /// <summary>
    /// DrawNumImage takes the sprite set before the position and the padding before the anchor.
    /// These are all ints, so the compiler would not notice a swap.
    /// </summary>
    public static int DrawNum(this ResourceManager res, Graphics? g, string value, int x, int y, int seb, int anchor = TopLeft, int padding = 0, int scale = 100, int animeFrame = -1, bool sign = false) =>
        AppData.GetInstance().DrawNumImage(g, res, value, seb, x, y, padding, anchor, 0, 0, sign, scale, animeFrame);
}
