/*
 * Builds what is shown on or above the map for a while: pictures, effects, shadows, clouds, birds,
 * buttons and speech balloons. Public overloads work out position or text and pass them to a
 * private method that attaches the components. What is to vanish by itself gets AddGarbage with a
 * number of frames, while a shadow is tied to its owner by AddDestoryTogether. Steps that read
 * other components, such as CreateShadow and updateDispInfo, come after these have been added.
 */
namespace Town;

public sealed partial class World
{
    /// <summary>
    /// The position is the cell times the step of the map, so the world must have its map.
    /// </summary>
    public Entity CreateSebImage(int xi, int yi, int res, int sebId, int sebFrame, int sebLayer, int texId, int addDepth, int deleteTime,
        bool uiDepth, bool draft)
        => CreateSebImage(draft, xi * Map.stepX, yi * Map.stepZ, xi, yi, res, sebId, sebFrame, sebLayer, texId, addDepth, deleteTime, uiDepth);

    /// <summary>
    /// Position and cell are given separately and are not checked against each other, so the
    /// picture may stand anywhere within or outside its cell. The y here becomes z in space.
    /// </summary>
    public Entity CreateSebImage2(float x, float y, int xi, int yi, int res, int sebId, int sebFrame, int sebLayer, int texId, int addDepth,
        int deleteTime, bool uiDepth)
        => CreateSebImage(false, x, y, xi, yi, res, sebId, sebFrame, sebLayer, texId, addDepth, deleteTime, uiDepth);

    /// <summary>
    /// The depth is counted in tens: an addDepth of 3 gives 10 * (3 + 10) = 130, and with uiDepth
    /// 10 * (3 + 999999) = 10000020, far over the objects of the map.
    /// </summary>
    Entity CreateSebImage(bool draft, float x, float z, int xi, int yi, int res, int sebId, int sebFrame, int sebLayer, int texId, int addDepth,
        int deleteTime, bool uiDepth)
    {
        var e = CreateEntity(draft)
            .AddPosition(x, 0, z, null)
            .AddSeb(res, sebId, sebFrame, sebLayer)
            .AddCell(xi, yi, null, null)
            .AddSpeed(0, 0, 0, null)
            .AddDepth(0, 10 * (addDepth + (uiDepth ? SkyDepth : 10)));
        // With -1 no image component is added at all, and the entity has just its seb.
        if (texId != -1)
            AddImage(e, texId);
        // With -1 the entity has no end of its own and stays until something else removes it.
        if (deleteTime != -1)
            e.AddGarbage(deleteTime);
        return e;
    }

    public Entity CreateEffect(float x, float y, float z, int type, int value, int res, int sebId, bool depth, bool loop, int maxFrame,
        int value2, int valueType, int frame, int wait, Entity? posParent, int imgId)
    {
        var e = CreateEntity()
            .AddEffect(type, value, depth, frame, maxFrame, value2, valueType, wait, posParent)
            .AddPosition(x, y, z, null)
            .AddSeb(res, sebId, 0, -1);
        AddAnimation(e);
        // Without depth the effect gets neither a cell nor a depth component, so code that handles
        // effects must not count on them. Only with depth is the map needed.
        if (depth)
            e.AddCell(Numeric.ToInt(x) / Map.stepX, Numeric.ToInt(z) / Map.stepZ, null, null).AddDepth(0, 300);
        // A looping effect has no end of its own. Others last for the wait as well: a maxFrame of
        // 30 and a wait of 10 make 40 frames.
        if (!loop)
            e.AddGarbage(maxFrame + wait);
        return imgId != -1 ? AddImage(e, imgId, res) : e;
    }

    public Entity CreateMoveEffectObject(int startXi, int startYi, int endXi, int endYi, int res, int sebId, int sebFrame, int maxFrame)
    {
        var e = CreateEntity()
            .AddMoveEffectObject(MoveEffectObjectComponent.EFFECT_TYPE_CONSTRUCTION, MoveEffectObjectComponent.MOVE_TYPE_PARABOLA,
                new(startXi, startYi), new(endXi, endYi), maxFrame)
            .AddPosition(startXi * Map.stepX, 0, startYi * Map.stepZ, null)
            .AddSeb(res, sebId, sebFrame, -1)
            .AddCell(startXi, startYi, null, null)
            .AddDepth(0, 999_899)
            .AddSpeed(0, 0, 0, null);
        // Comes last, since the shadow reads the position, cell and depth that were added above.
        e.moveEffectObject.shadow = CreateShadow(e, 0, 0, 0, true);
        return e;
    }

    /// <summary>Goes along with its owner and ends with it.</summary>
    public Entity CreateShadow(Entity preant, float offsetX, float offsetZ, int size, bool draft)
    {
        // The owner needs its position, cell and depth by now. The shadow starts with the owner's
        // values and has the owner as parent of its position; an owner's extra of 100 becomes 100
        // * 10 + 100 = 1100.
        var e = CreateEntity(draft)
            .AddPosition(preant.position.x, preant.position.y, preant.position.z, preant)
            .AddSeb(ResCharaId, 100, size, -1)
            .AddCell(preant.cell.xi, preant.cell.yi, null, null)
            .AddDepth(preant.depth.depth, preant.depth.extra * 10 + 100)
            .AddDestoryTogether(preant)
            .AddSpeed(0, 0, 0, null);
        // Set on the finished component, as AddPosition takes no offsets. The position itself
        // stays that of the owner.
        e.position.drawOffsetX = offsetX;
        e.position.drawOffsetY = 0;
        e.position.drawOffsetZ = offsetZ;
        return e;
    }

    /// <summary>
    /// The speed is the way divided by the lifetime, so the cloud arrives as its time ends: 1000
    /// units in 2000 frames make 0.5 a frame. The cast to float comes before the division, or whole
    /// division would make such a speed 0.
    /// </summary>
    public Entity CreateCloud(int stx, int sty, int edx, int edy)
    {
        int frames = 2000 + AppData.Random(500);
        var e = CreateEntity().AddPosition(stx, 0, sty, null).AddSeb(7, 83, 0, -1);
        e.AddScaleRect(e);
        return e.AddCell(stx / CellUnits, sty / CellUnits, null, null)
            .AddDepth(SkyDepth, SkyExtra)
            .AddSpeed((float)(edx - stx) / frames, 0, (float)(edy - sty) / frames, null)
            .AddGarbage(frames);
    }

    public Entity CreateBird(int stx, int sty, float spdx, float spdy, int number)
    {
        int kind = AppData.Random(3);
        // The seb stays the same for all kinds and just the picture changes: kind 1 takes image
        // 94.
        var e = CreateWanderer(true, 93, 93 + kind, stx, sty, spdx, spdy);
        // A draft like the bird itself. CreateWanderer has already given the bird the position,
        // cell and depth that the shadow reads.
        CreateShadow(e, 0, 50, 1, true);
        return e;
    }

    /// <summary>
    /// Unlike a bird it is no draft and casts no shadow. Its stay is kept by a gauge that has the
    /// figure itself as target.
    /// </summary>
    public Entity CreateHappeningChara(int imgId, int stx, int sty, float spdx, float spdy, int stayTime)
    {
        var e = CreateWanderer(false, 187, imgId, stx, sty, spdx, spdy);
        return e.AddGauge(GaugeComponent.TYPE_HAPPENIG_CHARA_TIME, 0, 0, stayTime, e, -1);
    }

    /// <summary>
    /// Cells are counted with CellUnits, not with the step of the map, so this works before the
    /// world has a map. The speed given is that of the start; the random walk is added beside it.
    /// </summary>
    Entity CreateWanderer(bool draft, int sebId, int imgId, int stx, int sty, float spdx, float spdy)
    {
        var e = CreateEntity(draft)
            .AddPosition(stx, 0, sty, null)
            .AddSeb(ResGameId, sebId, 0, -1)
            .AddCell(stx / CellUnits, sty / CellUnits, null, null);
        AddAnimation(e, 4).AddDepth(SkyDepth, SkyExtra).AddDirection(Direction.UP).AddRandomWalk(400, false, null);
        return AddImage(e, imgId, ResGameId).AddSpeed(spdx, 0, spdy, null);
    }

    /// <summary>
    /// The second coordinate goes into y and z stays 0, while things on the ground put theirs into
    /// z. There is no cell and no depth.
    /// </summary>
    public Entity CreateButton(float x, float y, int res, int sebId, int frame, int id, int value, bool dynamic, bool autoDestroy, int scale,
        string? text, int textOffsetX, int textOffsetY)
        => CreateEntity()
            .AddPosition(x, y, 0, null)
            .AddSeb(res, sebId, frame, -1)
            .AddButton(id, value, dynamic, autoDestroy, scale, text, textOffsetX, textOffsetY);

    /// <summary>A speech balloon; it stands where its target stands, whatever the cell.</summary>
    public Entity CreateFukidashi(Entity target, int fukiType, int maxFrame, int x, int y, int xi, int yi, int fukidashiId,
        string? fukidashiStr, int wait, int iconType, int iconValue)
    {
        // The type is an index into the table of offsets, so one outside it throws before an
        // entity is made.
        int[] offset = FukidashiComponent.DEFUALT_OFFSET[fukiType];
        var e = CreateEntity()
            .AddFukidashi(fukidashiId, fukidashiStr, fukiType, offset[0], offset[1], target, maxFrame, AppData.ColorBlue, 0, 0, wait, iconType, iconValue)
            .AddPosition(x, 0, y, null)
            .AddSeb(-1, 3, 0, -1);
        // Gets the whole entity, so it must stay behind the calls that add text, position and seb.
        FukidashiSystem.updateDispInfo(e);
        return e.MakePassing();
    }

    /// <summary>
    /// For a message known by its id; the text stays empty.
    /// </summary>
    public Entity CreateFukidashi(Entity target, int fukiType, int fukidashiId, int maxFrame, int wait, int iconType, int iconValue)
        => CreateFukidashi(target, fukiType, fukidashiId, "", maxFrame, wait, iconType, iconValue);

    /// <summary>
    /// For a text of one's own; the id is then 0.
    /// </summary>
    public Entity CreateFukidashi(Entity target, int fukiType, string fukiText, int maxFrame, int wait, int iconType, int iconValue)
        => CreateFukidashi(target, fukiType, 0, fukiText, maxFrame, wait, iconType, iconValue);

    /// <summary>
    /// The balloon's place is the target's position plus the offset of its type: an offset of 5 and
    /// a target at x 100 give 105. The second offset goes with z. The target needs a position by
    /// now.
    /// </summary>
    Entity CreateFukidashi(Entity target, int fukiType, int fukidashiId, string text, int maxFrame, int wait, int iconType, int iconValue)
    {
        int[] offset = FukidashiComponent.DEFUALT_OFFSET[fukiType];
        return CreateFukidashi(target, fukiType, maxFrame, offset[0] + Numeric.ToInt(target.position.x), offset[1] + Numeric.ToInt(target.position.z),
            0, 0, fukidashiId, text, wait, iconType, iconValue);
    }

    /// <summary>
    /// Uses the balloon component with a fixed type, without id, wait or icon. Unlike a balloon it
    /// belongs to a cell and has a depth, so it is placed among the things of the map.
    /// </summary>
    public Entity CreateTextImage(Entity target, int x, int y, int xi, int yi, int offsetX, int offsetY, int maxFrame, int res, int sebId,
        int sebFrame, string text, int textColor, int fontOffsetX, int fontOffsetY)
    {
        var e = CreateEntity()
            .AddFukidashi(-1, text, FukidashiComponent.TYPE_MAPCHIP, offsetX, offsetY, target, maxFrame, textColor, fontOffsetX, fontOffsetY, 0, -1, -1)
            .AddPosition(x, 0, y, null)
            .AddSeb(res, sebId, sebFrame, -1)
            .AddCell(xi, yi, null, null)
            .AddDepth(0, 100_010);
        FukidashiSystem.updateDispInfo(e);
        return e;
    }
}
