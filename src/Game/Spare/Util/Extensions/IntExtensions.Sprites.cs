/*
 * Draws a frame of a sprite, either with another image in place of its own or at a given scale.
 * DrawSebScale is DrawSebScaleLine with −1 for the layer.
 */
namespace Town;

/// <summary>Plain frames of sprites.</summary>
public static partial class IntExtensions
{
    /// <summary>All layers (−1) or one, all from the same image.</summary>
    public static void DrawSebImg(this ResourceManager res, Graphics g, int x, int y, int seb, int img, int frame, int lineNo)
    {
        if (SpritePart.FindSeb(res, seb) is not { } sprite)
            return;
        frame = SpritePart.Wrap(sprite, frame);
        // Each layer brings its own part, but the pixels come from the image that img names. A
        // layer whose own image number is negative is left out, although that number is not used
        // for the drawing.
        for (int i = 0; i < sprite.GetLayersNum(); i++)
            if ((lineNo == -1 || lineNo == i) && sprite.GetSprite(frame, i) is { } part && part[Seb.SP_TEX_ID] >= 0)
                SpritePart.Draw(g, SpritePart.FindImage(res, img), part, x, y);
    }

    public static void DrawSebScale(this ResourceManager res, Graphics g, int x, int y, int seb, int frame, int scale) =>
        res.DrawSebScaleLine(g, x, y, seb, frame, -1, scale);

    public static void DrawSebScaleLine(this ResourceManager res, Graphics g, int x, int y, int seb, int frame, int layer, int scale) =>
        res.DrawScaledSeb(g, x, y, seb, frame, layer, scale, -1, ResourceManagerExtension.TopLeft);
}
