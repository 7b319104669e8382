namespace VeltaLibrary;

// Cells become drawing calls. Runs for every sprite of every frame: no allocation.
public sealed partial class Seb
{
    const int Opaque = unchecked((int)0xFF000000);

    /// <summary>Moves all cells while an anchored draw runs.</summary>
    (float X, float Y) offset_;

    bool hasLoggedImage_;

    Dictionary<int, Image>? OwnCustomImages => Resource?.CustomImages;

    public void SetOffset(float x, float y) => offset_ = (x, y);

    public void ClearOffset() => offset_ = default;

    /// <summary>Draws the current frame, which moves on by itself where that is switched on.</summary>
    public void Draw(Graphics g, float x, float y) => Draw(g, x, y, img, OwnCustomImages, -1);

    /// <param name="lineNo">One layer, or -1 for all.</param>
    public void Draw(Graphics g, float x, float y, Image?[]? img, int lineNo) => Draw(g, x, y, img, null, lineNo);

    /// <param name="customImages">Images that take the place of those of the same number.</param>
    public void Draw(Graphics g, float x, float y, Image?[]? img, Dictionary<int, Image>? customImages, int lineNo)
    {
        PushThisFrameRender(this);
        _draw(g, x, y, img, customImages, currentFrame_, lineNo);
    }

    /// <summary>Draws a frame; numbers beyond the last one start over.</summary>
    /// <param name="layer">One layer, or -1 for all.</param>
    public void Draw(Graphics g, float x, float y, int frame, int layer) =>
        _draw(g, x, y, img, OwnCustomImages, WrapFrame(frame), layer);

    public void DrawFrame(Graphics g, float x, float y, Image?[]? img, int frame, int lineNo) => _draw(g, x, y, img, null, frame, lineNo);

    public void DrawFrame(Graphics g, float x, float y, Image?[]? img, Dictionary<int, Image>? customImages, int frame, int lineNo) =>
        _draw(g, x, y, img, customImages, frame, lineNo);

    public void _draw(Graphics g, float x, float y, Image?[]? img, int frame, int lineNo) => _draw(g, x, y, img, null, frame, lineNo);

    public void _draw(Graphics g, float x, float y, Image?[]? img, Dictionary<int, Image>? customImages, int frame, int lineNo)
    {
        if (lineNo != -1)
        {
            Draw(g, x, y, img, customImages, GetSpriteLocal(frame, lineNo));
            return;
        }
        for (int layer = 0; layer < layerHeads_.Length; layer++)
            Draw(g, x, y, img, customImages, GetSpriteLocal(frame, layer));
    }

    public void Draw(Graphics g, float x, float y, Image?[]? img, int[]? sp) => Draw(g, x, y, img, null, sp);

    /// <summary>Draws one cell.</summary>
    public void Draw(Graphics g, float x, float y, Image?[]? img, Dictionary<int, Image>? customImages, int[]? sp)
    {
        if (sp == null || sp[SP_TEX_ID] is < 0 and not (TEXID_FRECT or TEXID_RECT or TEXID_LINE))
            return;
        float dx = offset_.X + sp[SP_TRANS_X], dy = offset_.Y + sp[SP_TRANS_Y];
        bool isLocal = g.CheckLocalMatrix();
        if (isLocal)
            g.PushMatrix(Matrix.TranslateTemporary(dx, dy));
        else
            (x, y) = (x + dx, y + dy);
        bool isBlended = PushCellMode(g, sp);
        try
        {
            DrawCell(g, x, y, img, customImages, sp);
        }
        finally
        {
            if (isBlended)
                g.PopRenderMode();
            if (isLocal)
                g.PopMatrix();
        }
    }

    void DrawCell(Graphics g, float x, float y, Image?[]? img, Dictionary<int, Image>? customImages, int[] sp)
    {
        int width = sp[SP_W], height = sp[SP_H];
        switch (sp[SP_TEX_ID])
        {
            case TEXID_LINE:
                g.SetColor(sp[SP_COLOR] | Opaque);
                g.DrawLine(x, y, x + width, y + height, 1);
                return;
            case TEXID_RECT:
                g.SetColor(sp[SP_COLOR] | Opaque);
                g.DrawRect(x, y, width, height);
                return;
            case TEXID_FRECT:
                g.SetColor(sp[SP_COLOR] | Opaque);
                g.FillRect(x, y, width, height);
                return;
        }
        if (FindImage(img, customImages, sp[SP_TEX_ID]) is not { } image)
            return;
        int flip = sp[SP_REVERS_U] + (2 * sp[SP_REVERS_V]);
        if (flip == 0)
        {
            g.DrawImage(image, x, y, sp[SP_U], sp[SP_V], width, height);
            return;
        }
        g.SetFlipMode(flip);
        try
        {
            g.DrawImage(image, x, y, sp[SP_U], sp[SP_V], width, height);
        }
        finally
        {
            g.SetFlipMode(Graphics.FLIP_NONE);
        }
    }

    /// <summary>Draws a frame as a picture inside a text.</summary>
    /// <param name="unit">What one pixel of the animation measures.</param>
    public void DrawInline(Graphics g, float x, float y, int frame, float unit, Pictograph picture)
    {
        for (int layer = 0; layer < layerHeads_.Length; layer++)
        {
            if (GetSpriteLocal(frame, layer) is not { } sp || sp[SP_TEX_ID] < 0
                || FindImage(img, OwnCustomImages, sp[SP_TEX_ID]) is not { } image)
            {
                continue;
            }
            int width = Numeric.ToInt((unit * sp[SP_W]) + 0.01f), height = Numeric.ToInt((unit * sp[SP_H]) + 0.01f);
            if (picture.Scale != 100)
                (width, height) = (width * picture.Scale / 100, height * picture.Scale / 100);
            bool isBlended = PushCellMode(g, sp);
            bool isTinted = sp[SP_BLEND] == 0 && picture.EnableColor;
            if (isTinted)
                g.PushBlendMode(Graphics.BLEND_LIGHT, g.GetColor());
            bool isTransformed = !picture.Transform.IsIdentity();
            if (isTransformed)
                g.PushMatrix(picture.Transform);
            try
            {
                g.DrawScaledImage(
                    image, x + (unit * sp[SP_TRANS_X]), y + (unit * sp[SP_TRANS_Y]), width, height, sp[SP_U], sp[SP_V], sp[SP_W], sp[SP_H]);
            }
            finally
            {
                if (isTransformed)
                    g.PopMatrix();
                if (isTinted)
                    g.PopBlendMode();
                if (isBlended)
                    g.PopRenderMode();
            }
        }
    }

    /// <summary>The colour of a cell's pixel, counted from the cell's corner; clear where there is no picture.</summary>
    public int GetPixel(int frame, int layer, int x, int y) =>
        GetSpriteLocal(frame, layer) is { } sp && FindImage(img, OwnCustomImages, sp[SP_TEX_ID]) is { } image
            ? image.GetARGBPixel(sp[SP_U] + x, sp[SP_V] + y)
            : 0;

    /// <summary>The colour of a cell's first pixel; black where there is no picture.</summary>
    public int GetTextureColor(int frame, int layer) =>
        GetSpriteLocal(frame, layer) is { } sp && FindImage(img, OwnCustomImages, sp[SP_TEX_ID]) is { } image
            ? image.GetARGBPixel(sp[SP_U], sp[SP_V])
            : Opaque;

    /// <summary>Brings a frame number into the animation and keeps whether it is mirrored.</summary>
    int WrapFrame(int frame) => maxFrame_ > 0 ? frame - (maxFrame_ * (frame % MirrorFrame / maxFrame_)) : frame;

    /// <summary>Sets how a cell mixes with what lies below it.</summary>
    static bool PushCellMode(Graphics g, int[] sp)
    {
        int blend = sp[SP_BLEND];
        if (blend is < 1 or > 3)
            return false;
        int ratio = sp[SP_COLOR] >>> 24, current = g.GetRenderModeSrcRatio();
        if (g.GetRenderModeOperator() == Graphics.OP_REPL && current != 255)
            ratio = current * ratio < 65280 ? current * ratio / 255 : 255;
        g.PushRenderMode(blend == 3 ? Graphics.OP_SUB : Graphics.OP_ADD, ratio, blend == 1 ? 255 - ratio : 255);
        return true;
    }

    Image? FindImage(Image?[]? img, Dictionary<int, Image>? customImages, int texId)
    {
        if (customImages is { Count: > 0 } && customImages.TryGetValue(texId, out var custom) && !custom.IsDisposed)
            return custom;
        if (texId < 0 || img == null)
            return null;
        if (texId < img.Length)
            return img == Resource?.img ? Resource.GetImage(texId) : img[texId];

        // Once is enough: it would come again in every frame.
        if (!hasLoggedImage_)
            Log.Info($"{name_} のテクスチャIDが画像配列の範囲外を指しています。{texId}/{img.Length}");
        hasLoggedImage_ = true;
        return null;
    }
}
