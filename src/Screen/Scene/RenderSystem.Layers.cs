namespace Town;

public sealed partial class RenderSystem
{
    // In the lists of images: the layer is not drawn.
    const int Hidden = -2;

    /// <summary>One entity on its way to the lists.</summary>
    ref struct Figure
    {
        public Entity Entity;
        public Seb Sprite;
        public int Frame;
        public ImageComponent? Image;
        public ModifyAnimationComponent? Motion;

        /// <summary>The cells of a building that is drawn column by column.</summary>
        public MapChipRectComponent? Columns;

        public int List;
        public int X, Y;
        public int Depth;
        public int Alpha, Tint;
        public int Costume;

        /// <summary>How far in front a faint copy is drawn, which shows through houses; 0 for none.</summary>
        public int GlimpseDepth;
        public int GlimpseAlpha;
    }

    void AddLayers(ref Figure figure, int[] layers)
    {
        int count = layers.Length;
        if (figure.Costume != -1 && count == 1 && layers[0] is -1 or 0)
        {
            layers = costumeLayers_;
            count = layers.Length;
            layers[1] = figure.Sprite.GetLayersNum() - 1;
        }
        else if (count == 1 && layers[0] == -1)
        {
            layers = displayLayers_;
            count = Math.Min(MaxLayers, figure.Sprite.GetLayersNum());
        }
        int frame = SpritePart.Wrap(figure.Sprite, figure.Frame);
        for (int i = 0; i < count; i++)
            if (layers[i] != -1 && figure.Sprite.GetSprite(frame, layers[i]) is { } part)
                AddLayer(ref figure, layers[i], part);
    }

    void AddLayer(ref Figure figure, int layer, int[] part)
    {
        bool dressed = figure.Costume != -1 && layer == 0;
        if (dressed)
            game_.ConvertChangeClothesSeb(part);
        int u = part[Seb.SP_U], v = part[Seb.SP_V], w = part[Seb.SP_W], h = part[Seb.SP_H];
        int image = -1, folder = -1;
        if (figure.Image is { } images)
        {
            image = Choose(images.texIds, layer, -1);
            folder = Choose(images.resIds, layer, -1);
            if (image == Hidden || folder == Hidden)
                return;
            if (folder == AppData.RSRES_CHARA)
                folder = game_.GetHumanAtlasRes(part);
            u = Choose(images.texUList, layer, u);
            v = Choose(images.texVList, layer, v);
            w = Choose(images.texWList, layer, w);
            h = Choose(images.texHList, layer, h);
        }

        int x = figure.X, y = figure.Y, drawnW = w, drawnH = h, angle = 0;
        if (figure.Motion is { } motion)
        {
            drawnW = Numeric.ToInt(motion.scaleX * w);
            drawnH = Numeric.ToInt(motion.scaleY * h);
            angle = motion.angle;
            x += Numeric.ToInt(motion.x) + ((motion.anchor & Graphics.ANCHOR_CENTER) != 0 ? (w - drawnW) / 2 : 0);
            y += Numeric.ToInt(motion.y) + h - drawnH - ((motion.anchor & Graphics.ANCHOR_MIDDLE) != 0 ? (h - drawnH) / 2 : 0);
        }

        if (figure.Columns != null)
        {
            AddColumns(ref figure, layer, part, image, folder, x, y, h, drawnH, angle);
            return;
        }
        if (dressed)
            (image, folder) = (figure.Costume, dressedTown_!.GetResourceId());
        var seb = figure.Entity.seb;
        game_.InsertZSortObject(image, seb.res, figure.Depth + layer, seb.id, figure.Frame, x + viewX_, y + viewY_, drawnW, drawnH, u, v, w, h, layer,
            figure.Alpha, figure.Tint, angle, folder, figure.List);
        if (figure.GlimpseDepth != 0)
            game_.InsertZSortObject(image, seb.res, figure.Depth + figure.GlimpseDepth, seb.id, figure.Frame, x + viewX_, y + viewY_, drawnW, drawnH, u, v, w, h, layer,
                figure.GlimpseAlpha, figure.Tint, angle, folder, figure.List);
    }

    /// <summary>
    /// Cuts a building into columns as wide as half a cell, each as deep as the cell that it stands on: so people pass behind one wing
    /// and before the other.
    /// </summary>
    void AddColumns(ref Figure figure, int layer, int[] part, int image, int folder, int x, int y, int h, int drawnH, int angle)
    {
        var seb = figure.Entity.seb;
        int step = map_.stepX, width = figure.Columns!.width, columns = width + figure.Columns.height;
        bool mirrored = part[Seb.SP_REVERS_U] == 1;
        for (int column = 0; column < columns; column++)
        {
            int left = x + step * column;
            if (!VeltaMath.CheckHitRect(left + part[Seb.SP_TRANS_X], y + part[Seb.SP_TRANS_Y], step, drawnH, camX_, camY_, width_, height_))
                continue;
            int cellsBehind = column < width ? width - 1 - column : map_.width * (column - width);
            int source = part[Seb.SP_U] + step * (mirrored ? columns - 1 - column : column);
            game_.InsertZSortObject(image, seb.res, figure.Depth + layer - DepthsPerCell * cellsBehind, seb.id, figure.Frame, left + viewX_, y + viewY_, step, drawnH,
                source, part[Seb.SP_V], step, h, layer, figure.Alpha, figure.Tint, angle, folder, figure.List);
        }
    }

    /// <summary>The entry of a list with one entry for all layers or one for each; −1 there stands for the layer's own.</summary>
    static int Choose(int[] list, int layer, int own)
    {
        int entry = list.Length == 1 ? list[0] : layer < list.Length ? list[layer] : -1;
        return entry == -1 ? own : entry;
    }
}
