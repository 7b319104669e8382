/*
 * Draws a resident layer by layer from one Seb of the character folder. For each layer DrawHuman
 * reads the part's image number, which either names an image or is a negative marker for a
 * rotation, a gadget or a treasure, then chooses folder and image and passes them to
 * DrawFigurePart. In net mode an event town can replace the body image with a costume and fixes
 * the mood. Rotations stay on the matrix stack for the layers that follow and are taken off after
 * the loop.
 */
namespace Town;

/// <summary>Residents, put together from body, mood, costume and what they hold.</summary>
public sealed partial class AppData
{
    public const int EMOTION_TYPE_NORMAL = 0;
    public const int EMOTION_TYPE_ENJOY = 1;
    public const int EMOTION_TYPE_SURPRISE = 2;
    public const int EMOTION_TYPE_NORMAL2 = 3;

    const int GadgetLayer = -100;
    const int TreasureLayer = -200;
    /// <summary>
    /// Numbers from here downwards are rotations, with the angle in the last three digits: -1090
    /// gives 1090 % 1000 = 90. This test has to come before the others, as such a part has no image
    /// to draw.
    /// </summary>
    const int FirstRotation = -1000;
    const int UnknownChara = 2;

    /// <summary>Sprites whose layers are all parts of one body, not one mood each.</summary>
    static bool ShowsAllLayers(int sebId) => sebId is 52 || HasExtraLayer(sebId);

    /// <summary>Sprites whose last layer belongs to costumes.</summary>
    static bool HasExtraLayer(int sebId) => sebId is 36 or 40 or 44 or 48 or 72 or 29 or 28 or 32 or 68;

    /// <summary>
    /// A charaId without an entry falls back to the character at UnknownChara, so a resident is
    /// drawn all the same.
    /// </summary>
    public void DrawHuman(Graphics g, int x, int y, int sebId, int frame, int charaId, int emotion, int scale, int gadgetId, int treasureId, int dispLayer, bool imgOrigin) =>
        DrawHuman(g, x, y, sebId, frame, SpritePart.At(Data.charaData, charaId) ?? Data.charaData[UnknownChara], emotion, scale, gadgetId, treasureId, dispLayer, imgOrigin);

    public void DrawHuman(Graphics g, int x, int y, int sebId, int frame, CharaData chara, int emotion, int scale, int gadgetId, int treasureId, int dispLayer, bool imgOrigin)
    {
        if (SpritePart.FindSeb(resChara_, sebId) is not { } seb)
            return;
        int own = chara.GetImage(imgOrigin), costume = -1;
        var town = NetTownSystem.nowEvent;
        if (town != null && TownView.IsNetMode() && town.GetEventSetting() is { res.Length: >= 2 })
        {
            // A result of 0 or less means no costume, and the resident keeps the own image. The
            // mood is set to layer 3 in either case, whatever the caller asked for.
            costume = EventMapClothesData.GetChangeClothes(town.id, chara);
            emotion = EMOTION_TYPE_NORMAL2;
        }

        frame = SpritePart.Wrap(seb, frame);
        int layers = seb.GetLayersNum(), rotations = 0;
        bool dressed = false;
        for (int layer = 0; layer < layers; layer++)
        {
            if (seb.GetSprite(frame, layer) is not { } part || part[Seb.SP_TEX_ID] is -1)
                continue;
            int number = part[Seb.SP_TEX_ID];
            if (number <= FirstRotation)
            {
                // The rotation turns about the middle of the part's width, 10 above its lower
                // edge. It is pushed before dispLayer is checked, so a single displayed layer is
                // still turned by the markers before it.
                g.PushMatrix(Matrix.RotateTemporary(-number % 1000, part[Seb.SP_W] / 2, part[Seb.SP_H] - 10));
                rotations++;
                continue;
            }
            // Without a costume the last layer of the sprites in HasExtraLayer is left out, even
            // if dispLayer asks for it.
            if (dispLayer != -1 && dispLayer != layer || costume <= 0 && layer == layers - 1 && HasExtraLayer(sebId))
                continue;

            var folder = GetResourceManager(GetHumanAtlasRes(part));
            Image? image;
            // Gadget and treasure come first because they show in every mood. Of the other layers,
            // layer 0 is drawn always and a higher one only if its index equals the mood: mood 2
            // draws layers 0 and 2.
            if (number == GadgetLayer)
                image = SpritePart.FindImage(folder, gadgetId);
            else if (number == TreasureLayer)
                image = SpritePart.FindImage(resTreasure_, treasureId);
            else if (layer > 0 && layer != emotion && !ShowsAllLayers(sebId))
                continue;
            else
                image = SpritePart.FindImage(folder, number < OwnImages ? own : number);

            // Only the first part with an own image is dressed; later ones keep the resident's
            // image.
            if (number is >= 0 and < OwnImages && !dressed)
            {
                dressed = true;
                if (costume > 0)
                {
                    image = SpritePart.FindImage(GetResourceManager(town!.GetResourceId()), costume);
                    ConvertChangeClothesSeb(part);
                }
            }
            DrawFigurePart(g, image, part, x, y, sebId, scale);
        }
        // One pop for each push, or the caller's later drawing would be turned too.
        for (; rotations > 0; rotations--)
            g.PopMatrix();
    }

    /// <summary>Large figures outside the common columns lie in the second folder.</summary>
    public int GetHumanAtlasRes(int[] sprite) =>
        sprite[Seb.SP_W] == 36 && sprite[Seb.SP_H] == 45 && sprite[Seb.SP_U] is < 144 or > 431 ? RSRES_CHARA2 : RSRES_CHARA;

    /// <summary>Costumes have only the two main columns.</summary>
    public void ConvertChangeClothesSeb(int[] sprite)
    {
        // Column 324 must be tested first, since it is also above 143 and would otherwise end at
        // 0. Columns up to 143 stay as they are. The array passed in is changed itself.
        if (sprite[Seb.SP_U] == 324)
            sprite[Seb.SP_U] = 144;
        else if (sprite[Seb.SP_U] > 143)
            sprite[Seb.SP_U] = 0;
    }
}
