/*
 * Tests rectangles against the camera or the view, and draws the map's sprites from the entries
 * that GetZSortObjects delivers. Each entry is an int array read through the ZSOP fields, in which
 * -1 stands for a value not set, to be taken from the sprite part instead. DrawZSortObject first
 * sets the depth on the mesh manager, then finds part and image, pushes the states the entry asks
 * for, draws, and removes them again. The highest depth layer met is kept in maxDepthLayer_.
 */
namespace Town;

/// <summary>What of the map is in view, and the drawing of its sorted sprites.</summary>
public sealed partial class AppData
{
    /// <summary>
    /// A depth is split into a layer and a rest within it: 320,000 becomes layer 2 and depth
    /// 20,000.
    /// </summary>
    const int DepthsPerLayer = 150_000;

    readonly int[] getBRectSeb_tmp = new int[4];
    readonly Matrix matrix_ = new();

    /// <summary>
    /// No position gives 0, which is also the packed form of the point 0, 0; a caller who must tell
    /// them apart has to check for null first.
    /// </summary>
    public long PositionComponentToScreenPos(PositionComponent? position, bool offsetsByCamera) =>
        position == null ? 0 : TopViewToScreenPos(position.x, position.y, position.z, offsetsByCamera);

    /// <summary>Whether the camera sees a rectangle of the map; a size of −1 stands for one cell.</summary>
    public bool CheckHitRect(int x, int y, int w, int h) => VeltaMath.CheckHitRect(x, y, w == -1 ? CellStep : w, h == -1 ? CellStep : h,
        frmGame_!.camX_, frmGame_.camY_, frmGame_.GetGameWidth(), frmGame_.GetGameHeight());

    /// <summary>The same for a rectangle of the view, in map pixels: a small zoom shows more of them.</summary>
    public bool IsInOffscreen(int x, int y, int width, int height) => VeltaMath.CheckHitRect(x, y, width, height,
        TownView.VIEW_X, TownView.VIEW_Y, frmGame_!.GetGameWidth(), frmGame_.GetGameHeight());

    /// <summary>
    /// The result is x, y, width and height in one shared array that the next call overwrites, so
    /// copy what must last longer.
    /// </summary>
    public int[] GetBRectSeb(Seb seb, int x, int y, int frame)
    {
        var bounds = seb.GetBoundingRect(frame);
        Put(getBRectSeb_tmp, x + bounds.X, y + bounds.Y);
        getBRectSeb_tmp[2] = bounds.Width;
        getBRectSeb_tmp[3] = bounds.Height;
        return getBRectSeb_tmp;
    }

    public void DrawZSortObjects(Graphics g, int type)
    {
        foreach (int[] entry in GetZSortObjects(type))
            DrawZSortObject(g, entry);
    }

    void DrawZSortObject(Graphics g, int[] entry)
    {
        // Negative depths are raised to 0, as they would otherwise give a negative rest.
        int depth = Math.Max(0, entry[ZSOP_DEPTH]), layer = depth / DepthsPerLayer;
        var meshes = g.GetMeshManager();
        meshes.CurrentDepthLayer = layer;
        meshes.SetDepth(depth % DepthsPerLayer, false);
        maxDepthLayer_ = Math.Max(maxDepthLayer_, layer);

        var res = GetResourceManager(entry[ZSOP_RES]);
        // The cast to uint covers both ends in one comparison: a layer of -1 becomes a huge number
        // and fails like one that is too high.
        if (SpritePart.FindSeb(res, entry[ZSOP_SEB]) is not { } seb || (uint)entry[ZSOP_LAYER] >= (uint)seb.GetLayersNum()
            || seb.GetSprite(entry[ZSOP_FRAME], entry[ZSOP_LAYER]) is not { } part || part[Seb.SP_TEX_ID] == -1)
        {
            return;
        }
        // The entry's image counts only if its id is set and the folder is one of those in
        // TakesOtherImages. It comes from the folder in ZSOP_IMG_RES, or from the sprite's own
        // folder when that is -1.
        var image = entry[ZSOP_ID] != -1 && TakesOtherImages(entry[ZSOP_RES])
            ? SpritePart.FindImage(entry[ZSOP_IMG_RES] == -1 ? res : GetResourceManager(entry[ZSOP_IMG_RES]), entry[ZSOP_ID])
            : SpritePart.FindImage(res, part[Seb.SP_TEX_ID]);
        if (image == null)
        {
            Lib.Log($"res : {entry[ZSOP_RES]}, texId : {part[Seb.SP_TEX_ID]}");
            return;
        }

        int alpha = entry[ZSOP_ALPHA], angle = entry[ZSOP_ANGLE];
        // Pictures that are half clear are tinted, too: by night building sites would shine like day.
        bool tinted = entry[ZSOP_COLOR] != -1;
        if (tinted)
            g.PushBlendMode(Graphics.BLEND_LIGHT, entry[ZSOP_COLOR]);
        // The two factors add up to 255: an alpha of 100 weighs the picture with 100 and what lies
        // behind it with 155.
        if (alpha < 255)
            g.PushRenderMode(Graphics.OP_ADD, alpha, 255 - alpha);
        // The part is drawn at the entry's position plus its offset, so the negated offset is the
        // entry's position seen from the part's corner. The sprite thus turns about the entry's
        // point and not about its own corner.
        if (angle != 0)
            g.PushMatrix(matrix_.SetRotate(angle, -part[Seb.SP_TRANS_X], -part[Seb.SP_TRANS_Y]));
        if (part[Seb.SP_REVERS_U] != 0)
            g.SetFlipMode(Graphics.FLIP_HORIZONTAL);

        // Target size and source rectangle can be overridden one by one: an entry that sets only
        // ZSOP_W stretches the width and keeps the height.
        int w = Own(ZSOP_W, Seb.SP_W), h = Own(ZSOP_H, Seb.SP_H);
        int sx = Own(ZSOP_SX, Seb.SP_U), sy = Own(ZSOP_SY, Seb.SP_V), sw = Own(ZSOP_SW, Seb.SP_W), sh = Own(ZSOP_SH, Seb.SP_H);
        int x = entry[ZSOP_X] + part[Seb.SP_TRANS_X], y = entry[ZSOP_Y] + part[Seb.SP_TRANS_Y];
        if (w == sw && h == sh)
            g.DrawImage(image, x, y, sx, sy, sw, sh);
        else
            g.DrawScaledImage(image, x, y, w, h, sx, sy, sw, sh);

        // The states come off in the reverse order of the pushes, under the same conditions; a
        // return between push and pop would leave them on for the next entries.
        g.SetFlipMode(Graphics.FLIP_NONE);
        if (angle != 0)
            g.PopMatrix();
        if (alpha < 255)
            g.PopRenderMode();
        if (tinted)
            g.PopBlendMode();

        int Own(int field, int record) => entry[field] == -1 ? part[record] : entry[field];
    }

    /// <summary>Folders whose sprites are drawn with an image chosen by the entry.</summary>
    static bool TakesOtherImages(int res) => res is RSRES_GAME or RSRES_CHIP or RSRES_CHARA or RSRES_NATURE or RSRES_GAUGE or RSRES_ANIMAL or RSRES_BUILDING
        or RSRES_BUILD_NIGHT or RSRES_CHIP_NIGHT or RSRES_VEHICLE or RSRES_TREASURE or RSRES_EFFECT or RSRES_CHARA2 or >= RSRES_EV_MAP_EDO and <= RSRES_EV_MAP_PRIMITIVE;
}
