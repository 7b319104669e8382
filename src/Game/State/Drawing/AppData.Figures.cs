/*
 * Draws figures from the loaded resource folders: sprites by folder number, animals, residents,
 * talk portraits and vehicles. The usual path is to find the Seb by its id, wrap the frame into
 * its range, fetch the part of a layer, pick an image for it and hand both to SpritePart. A
 * missing Seb or part draws nothing. DrawVehicle is built from two DrawSeb calls, the vehicle
 * first and the person over it. DrawAnimal goes through DrawFigurePart, which DrawHuman uses as
 * well, so a change there moves animals and residents alike.
 */
namespace Town;

/// <summary>Sprites by folder number, animals, portraits and vehicles.</summary>
public sealed partial class AppData
{
    const int OwnImages = 150; // sprites name the animal's or resident's own image by a number below this

    /// <summary>
    /// A layer of -1 draws all layers in ascending order, so later ones cover earlier ones. An
    /// imgId of -1 takes the image named by each part; any other value replaces the image of all
    /// the parts drawn. Parts whose image number is -1 are empty and are skipped even when imgId is
    /// given.
    /// </summary>
    public void DrawSeb(Graphics g, int x, int y, int res, int sebId, int frame, int imgId, int layer)
    {
        if (GetResourceManager(res) is not { } folder)
        {
            Lib.Log("none ResourceManager" + SpritePart.At(RSFILENAMESS[RS_RESOURCE], res));
            return;
        }
        if (SpritePart.FindSeb(folder, sebId) is not { } seb)
            return;
        frame = SpritePart.Wrap(seb, frame);
        for (int i = 0; i < seb.GetLayersNum(); i++)
            if ((layer == -1 || layer == i) && seb.GetSprite(frame, i) is { } part && part[Seb.SP_TEX_ID] != -1)
                SpritePart.Draw(g, SpritePart.FindImage(folder, imgId != -1 ? imgId : part[Seb.SP_TEX_ID]), part, x, y);
    }

    public void DrawScaledSeb(Graphics g, int x, int y, int res, int sebId, int frame, int scale, int layer, int imgId) =>
        GetResourceManager(res)?.DrawScaledSeb(g, x, y, sebId, frame, layer, scale, imgId, ResourceManagerExtension.TopLeft);

    public void DrawSebAnchor(Graphics g, int x, int y, int res, int sebId, int anchor) => DrawSebAnchor(g, x, y, res, sebId, 0, anchor, -1);

    public void DrawSebAnchor(Graphics g, int x, int y, int res, int sebId, int frame, int anchor, int layer) =>
        GetResourceManager(res)?.DrawSebAnchor(g, x, y, sebId, frame, layer, anchor);

    public void DrawAnimal(Graphics g, int x, int y, int sebId, int frame, AnimalData animal, int scale) => DrawAnimal(g, x, y, sebId, frame, animal.img, scale);

    public void DrawAnimal(Graphics g, int x, int y, int sebId, int frame, int imgId, int scale)
    {
        if (SpritePart.FindSeb(resAnimal_, sebId) is not { } seb)
            return;
        frame = SpritePart.Wrap(seb, frame);
        // Numbers below OwnImages give way to the caller's image, the rest are looked up as they
        // are: a part with 149 is drawn with imgId, a part with 150 with image 150 of the animal
        // folder.
        for (int i = 0; i < seb.GetLayersNum(); i++)
            if (seb.GetSprite(frame, i) is { } part && part[Seb.SP_TEX_ID] != -1)
                DrawFigurePart(g, SpritePart.FindImage(resAnimal_, part[Seb.SP_TEX_ID] < OwnImages ? imgId : part[Seb.SP_TEX_ID]), part, x, y, sebId, scale);
    }

    /// <summary>Two sprites of people lean to the other side when they are mirrored and scaled.</summary>
    static void DrawFigurePart(Graphics g, Image? image, int[] part, int x, int y, int sebId, int scale)
    {
        // The special placement needs all three: a scale other than 100, a mirrored part, and
        // sprite 28 or 29.
        if (scale == 100 || part[Seb.SP_REVERS_U] == 0 || sebId is not (28 or 29))
        {
            SpritePart.DrawScaled(g, image, part, x, y, scale);
            return;
        }
        // The products are formed before the division, so that integer rounding comes last: w = 36
        // at scale 50 gives 1800 / 100 = 18. The left edge below still moves back by the full,
        // unscaled w.
        int w = part[Seb.SP_W], h = part[Seb.SP_H], width = scale * w / 100, height = scale * h / 100;
        SpritePart.Stretch(g, image, part, x - SpritePart.ScaleOffset(part[Seb.SP_TRANS_X], width, w) - w,
            y + SpritePart.ScaleOffset(part[Seb.SP_TRANS_Y], height, h), width, height);
    }

    public void DrawChara(Graphics g, int x, int y, int sebId, int frame, CharaData chara, int scale) => DrawChara(g, x, y, sebId, frame, chara.img, scale);

    public void DrawChara(Graphics g, int x, int y, int sebId, int frame, int imgId, int scale)
    {
        if (SpritePart.FindSeb(resCom_, sebId) is { } seb && seb.GetSprite(SpritePart.Wrap(seb, frame), 0) is { } part)
            SpritePart.DrawScaled(g, SpritePart.FindImage(resCom_, imgId), part, x, y, scale);
    }

    /// <summary>The portrait's cell of a sheet of equal cells.</summary>
    public void DrawTalkChara(Graphics g, int x, int y, int dataId, int scale)
    {
        if (SpritePart.At(Data.talkCharaData, dataId) is not { } talker || GetResourceManager(talker.res) is not { } res
            || SpritePart.FindSeb(res, talker.seb)?.GetSprite(0, 0) is not { } part || SpritePart.FindImage(res, part[Seb.SP_TEX_ID]) is not { } image)
        {
            return;
        }
        // The cells are counted along the rows. With cells 48 wide on a sheet 192 wide, imgNum 5
        // gives 240 mod 192 = 48 for the column and 5 / 4 = 1 for the row, so U is 48 and V is one
        // cell height.
        int width = part[Seb.SP_W];
        part[Seb.SP_U] = Numeric.Mod(talker.imgNum * width, image.GetWidth());
        part[Seb.SP_V] = Numeric.Div(talker.imgNum, Numeric.Div(image.GetWidth(), width)) * part[Seb.SP_H];
        SpritePart.Draw(g, image, part, x, y);
    }

    public void DrawVehicle(Graphics g, int x, int y, int frame, int dir, VehicleData vehicle, CharaData? chara, int scale)
    {
        // Frame 0 is the parked vehicle.
        int frames = Math.Max((SpritePart.FindSeb(resVehicle_, vehicle.seb)?.GetMaxFrame() ?? 0) - 1, 1);
        // The modulo runs over the moving frames only and the 1 added steps over the parked one:
        // with a maximum of 5 there are 4 moving frames, and frame 4 becomes 4 % 4 + 1 = 1. The
        // lower bound of 1 above keeps the modulo from dividing by zero when the Seb is missing.
        DrawSeb(g, x, y, RSRES_VEHICLE, vehicle.seb, frame % frames + 1, vehicle.img, dir);
        if (chara == null || vehicle.dispType == VehicleData.DISP_TYPE_NONE)
            return;

        // Directions 0 and 1 add posX, the others subtract it. Vehicle sprites 0 and 1 need a
        // further vertical shift, each in one of these two groups only.
        bool away = dir is 0 or 1;
        int shift = !away && vehicle.seb == 0 ? -5 : away && vehicle.seb == 1 ? 7 : 0;
        int layer = vehicle.dispType == VehicleData.DISP_TYPE_FULL ? 0 : 3;
        // The person's sprite ids follow the direction, from dir + 4. Only DISP_TYPE_FACE is
        // animated; the other types stay at frame 0. DISP_TYPE_FULL shows layer 0, the rest layer
        // 3.
        DrawSeb(g, away ? x + vehicle.posX : x - vehicle.posX, y - vehicle.posY + shift, RSRES_CHARA, dir + 4,
            vehicle.dispType == VehicleData.DISP_TYPE_FACE ? frame : 0, chara.img, layer);
    }
}
