namespace Town;

/// <summary>One layer of a sprite's frame, drawn by its record: where it lies in the image, how large it is and how it hangs on the sprite's point.</summary>
static class SpritePart
{
    /// <summary>The frame shown for any number; the animation starts anew at its end.</summary>
    public static int Wrap(Seb seb, int frame) => seb.GetMaxFrame() is > 0 and var frames ? frame % frames : frame;

    public static T? At<T>(T?[]? list, int index) where T : class => list != null && (uint)index < (uint)list.Length ? list[index] : null;

    public static Seb? FindSeb(ResourceManager? res, int seb) => At(res?.seb, seb);

    public static Image? FindImage(ResourceManager? res, int image) => At(res?.img, image);

    /// <summary>Draws at the part's own size.</summary>
    public static void Draw(Graphics g, Image? image, int[] part, int x, int y)
    {
        if (image == null)
            return;
        bool mirrored = part[Seb.SP_REVERS_U] != 0;
        if (mirrored)
            g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
        g.DrawImage(image, x + part[Seb.SP_TRANS_X], y + part[Seb.SP_TRANS_Y], part[Seb.SP_U], part[Seb.SP_V], part[Seb.SP_W], part[Seb.SP_H]);
        if (mirrored)
            g.SetFlipMode(Graphics.FLIP_NONE);
    }

    /// <summary>Stretches the part over a rectangle; its offset is the caller's affair.</summary>
    public static void Stretch(Graphics g, Image? image, int[] part, int x, int y, int width, int height)
    {
        if (image == null)
            return;
        bool mirrored = part[Seb.SP_REVERS_U] != 0;
        if (mirrored)
            g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
        g.DrawScaledImage(image, x, y, width, height, part[Seb.SP_U], part[Seb.SP_V], part[Seb.SP_W], part[Seb.SP_H]);
        if (mirrored)
            g.SetFlipMode(Graphics.FLIP_NONE);
    }

    /// <summary>Draws the part and its offset at a percentage. The offset follows the whole pixels that the size really got.</summary>
    public static void DrawScaled(Graphics g, Image? image, int[] part, int x, int y, int scale)
    {
        if (scale == 100)
        {
            Draw(g, image, part, x, y);
            return;
        }
        int width = part[Seb.SP_W] * scale / 100, height = part[Seb.SP_H] * scale / 100;
        Stretch(g, image, part, x + ScaleOffset(part[Seb.SP_TRANS_X], width, part[Seb.SP_W]), y + ScaleOffset(part[Seb.SP_TRANS_Y], height, part[Seb.SP_H]), width, height);
    }

    public static int ScaleOffset(int offset, int drawn, int natural) => offset * Numeric.Div(drawn * 100, natural) / 100;
}
