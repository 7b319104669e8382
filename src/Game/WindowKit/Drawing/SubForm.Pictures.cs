namespace Town;

/// <summary>Pictures of buildings, people and currencies, and plain texts.</summary>
public partial class SubForm
{
    /// <summary>From a plant's picture on the map to the one for windows, where no plant stands bare in the snow.</summary>
    public const int InBloom = 500;

    /// <summary>Among the buildings only the thousand-year cherry has one.</summary>
    static int FindBloom(ResourceManager? res, MapChipData chip) =>
        chip.GetResource() == AppData.RSRES_NATURE || chip.GetResource() == AppData.RSRES_BUILDING && SpritePart.FindSeb(res, chip.seb + InBloom) != null ? InBloom : 0;

    /// <summary>The picture of a building, made smaller when it is wider than its place.</summary>
    /// <param name="flip">The door is on the other side. A building that can be turned is turned, so that its signs can be read; any other is mirrored.</param>
    public void DrawWidthFitMapchipImage(Graphics g, int x, int y, int mapchipId, int widthSize, int anchor, bool flip, int dir, int heightSize = int.MaxValue)
    {
        if (SpritePart.At(Data.mapChipData, mapchipId) is not { } chip || apdat_.GetResourceManager(chip.GetResource()) is not { } res)
            return;
        int bloom = FindBloom(res, chip);
        if (SpritePart.FindImage(res, chip.img + bloom) is not { } image || SpritePart.FindSeb(res, chip.seb + bloom) is not { } seb || seb.GetSprite(0, dir) is not { } part)
            return;
        int left = 0;
        if (flip && seb.GetSprite(0, MapSystem.GetDirSebLayer(Direction.RIGHT)) is { } turned)
            (part, left, flip) = (turned, turned[Seb.SP_U], false);
        int ownW = part[Seb.SP_W], ownH = part[Seb.SP_H];
        widthSize = (int)Math.Min(widthSize, (long)heightSize * ownW / Math.Max(ownH, 1));
        int w = Math.Min(widthSize, ownW), h = widthSize < ownW ? (int)(widthSize / (double)ownW * ownH) : ownH;
        if ((anchor & Graphics.ANCHOR_CENTER) != 0)
            x += flip ? (w / 2) - ownW : -(w / 2);
        else if ((anchor & Graphics.ANCHOR_RIGHT) != 0)
            x -= flip ? ownW : w;
        if ((anchor & Graphics.ANCHOR_MIDDLE) != 0)
            y -= h / 2;
        else if ((anchor & Graphics.ANCHOR_BOTTOM) != 0)
            y -= h;
        if (flip)
            g.SetFlipMode(Graphics.FLIP_HORIZONTAL);
        g.DrawScaledImage(image, x, y, w, h, left, 0, ownW, ownH);
        if (flip)
            g.SetFlipMode(Graphics.FLIP_NONE);
    }

    /// <summary>A building as it stands on the map, seen from a direction.</summary>
    public static void DrawScaledChipModel(Graphics g, MapChipData? model, int x, int y, int scale, int dir)
    {
        if (model == null)
            return;
        dir &= 3;
        var res = AppData.GetInstance().GetResourceManager(model.GetResource());
        int bloom = FindBloom(res, model);
        res?.DrawSebImg(g, x, y, model.seb + bloom, 0, dir < 2 ? model.img + bloom : model.revImage, dir, scale, LeftTop);
    }

    /// <summary>Two people at the sides of something. The right one is drawn by the sprite after <paramref name="sebId"/>.</summary>
    /// <param name="padding">From one to the other.</param>
    public void DrawSideCharas(Graphics g, int x, int y, int padding, int sebId, int frame, int imgId) => DrawSideCharas(g, x, y, padding, sebId, frame, imgId, imgId);

    public void DrawSideCharas(Graphics g, int x, int y, int padding, int sebId, int frame, int imgId1, int imgId2)
    {
        apdat_.DrawChara(g, x - (padding / 2), y, sebId, frame, imgId1, 100);
        apdat_.DrawChara(g, x + (padding / 2), y, sebId + 1, frame, imgId2, 100);
    }

    public void DrawSeb(Graphics g, int x, int y, int res, int seb) => apdat_.GetResourceManager(res)?.DrawSeb(g, x, y, seb);

    public void DrawCurrencyIcon(Graphics g, int currency, int x, int y, int anchor) =>
        apdat_.DrawSebAnchor(g, x, y, AppData.RSRES_COM, AppData.CURRENCY_ICONS[currency], anchor);

    public void DrawString(Graphics g, string str, int x, int y, int anchor) => g.DrawString(str, x, y, anchor);

    public void DrawString(Graphics g, string str, int x, int y, int anchor, int color)
    {
        g.SetColor(color);
        g.DrawString(str, x, y, anchor);
    }

    /// <summary>Fitted into a box.</summary>
    public void DrawString(Graphics g, string str, int x, int y, int w, int h, int anchor) => Lib.DrawString2(g, str, x, y, w, h, anchor);

    public void DrawString(Graphics g, string str, int x, int y, int w, int h, int anchor, int color)
    {
        g.SetColor(color);
        Lib.DrawString2(g, str, x, y, w, h, anchor);
    }
}
