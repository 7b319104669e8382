/*
 * Fills areas with copies of an image, given directly or found through an image or seb ID. The
 * lookups run in a chain, and nothing is drawn when one of them yields null.
 */
namespace Town;

public static partial class ResourceManagerExtension
{
    public static void DrawRepeatImage(this ResourceManager res, Graphics g, Image image, int x, int y, int width, int height) =>
        Lib.DrawRepeatImage(g, image, x, y, width, height);

    public static void DrawRepeatImageW(this ResourceManager res, Graphics g, Image image, int x, int y, int width, int sy, int maxHeight) =>
        Lib.DrawRepeatImageW(g, image, x, y, width, sy, maxHeight);

    public static void DrawRepeatSeb(this ResourceManager res, Graphics g, int sebId, int frame, int x, int y, int width, int height)
    {
        // The part supplies only its image here; its offset and source rectangle take no part.
        if (SpritePart.FindSeb(res, sebId) is { } seb && seb.GetSprite(SpritePart.Wrap(seb, frame), 0) is { } part
            && SpritePart.FindImage(res, part[Seb.SP_TEX_ID]) is { } image)
        {
            Lib.DrawRepeatImage(g, image, x, y, width, height);
        }
    }

    /// <summary>A column of copies with gaps between them; the last one is cut.</summary>
    public static void DrawRepeatImageH(this ResourceManager res, Graphics g, int imgId, int x, int y, int height, int sx, int sy, int sw, int sh, int margin)
    {
        // A step of zero or less would never use up the height, and the loop wouldn't end. A
        // negative margin is fine while the step stays positive.
        if (SpritePart.FindImage(res, imgId) is not { } image || sh + margin <= 0)
            return;
        // One margin comes off first: with height 40, sh 20 and margin 5, a full copy is followed
        // by one of 10.
        for (height -= margin; height > 0; height -= sh + margin, y += sh + margin)
            g.DrawImage(image, x, y, sx, sy, sw, Math.Min(sh, height));
    }

    public static void DrawRepeatSebH(this ResourceManager res, Graphics g, int sebId, int x, int y, int height, int sx, int margin)
    {
        if (SpritePart.FindSeb(res, sebId)?.GetSprite(0, 0) is { } part)
            res.DrawRepeatImageH(g, part[Seb.SP_TEX_ID], x + part[Seb.SP_TRANS_X], y + part[Seb.SP_TRANS_Y], height, sx, part[Seb.SP_V], part[Seb.SP_W], part[Seb.SP_H], margin);
    }
}
