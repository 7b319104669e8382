/*
 * Builds the map itself and what stands still on it: tiles, buildings, furniture, plants, walls,
 * barriers and doors. Most methods multiply the cell by the given step to get the position, then
 * add seb, cell, depth and picture, and an animation if asked. The constants and small helpers at
 * the top also serve the factories for figures and effects. Depth values are chosen against each
 * other, so a change to one must be weighed against the rest.
 */
namespace Town;

// Each kind of object has its fixed components. They are added in this order, since systems hear of every one.
public sealed partial class World
{
    /// <summary>
    /// Fills the last four arguments of AddImage when no part of the picture is picked out.
    /// </summary>
    const int WholeImage = -1;
    const int NoResource = -1;
    const int ResCharaId = 10;
    const int ResAnimalId = 17;
    const int ResVehicleId = 22;
    const int ResGameId = 6;
    /// <summary>
    /// Used to get from a position to a cell where the map is not asked for its step.
    /// </summary>
    const int CellUnits = 24;

    /// <summary>Over everything that stands on the map.</summary>
    const int SkyDepth = 999_999;
    const int SkyExtra = 999_989;

    /// <summary>
    /// Throws instead of giving null, so a factory that needs the step fails at once when the map
    /// is not set.
    /// </summary>
    MapComponent Map => map ?? throw new InvalidOperationException("The world has no map yet.");

    Entity CreateEntity(bool isDraft = false) => CreateEntity(EntityType.Base, isDraft);

    static Entity AddImage(Entity e, int texId, int resId = NoResource) => e.AddImage(texId, resId, WholeImage, WholeImage, WholeImage, WholeImage);

    static Entity AddAnimation(Entity e, int speed = 1) => e.AddAnimation(speed, 0, -1, false, false);

    public Entity CreateCamera() => CreateEntity().AddPosition(0, 0, 0, null);

    /// <summary>
    /// The rows come first: the array is made by height, then width. Without mapChips it starts
    /// with null in every place.
    /// </summary>
    public Entity CreateMap(int width, int height, int sizeW, int sizeH, int stepX, int stepZ, Entity?[][]? mapChips)
        => CreateEntity().AddMap(width, height, sizeW, sizeH, stepX, stepZ, mapChips ?? Lib.CreateDoubleArray<Entity?>(height, width, null));

    /// <summary>A tile. Its own animation must be one that all tiles of the kind share.</summary>
    public Entity CreateMapChip(int xi, int yi, float y, int res, int sebId, int sebLayer, int frame, int texId, int stepX, int stepZ,
        bool animation, int dataId, int extraDepth)
    {
        // The one factory here that asks for the MapChip entity type; the others use Base. An
        // extraDepth of -10 becomes a depth of -100.
        var e = CreateEntity(MyEntityType.MapChip, false)
            .AddPosition(xi * stepX, y, yi * stepZ, null)
            .AddSeb(res, sebId, frame, sebLayer)
            .AddCell(xi, yi, null, null)
            .AddDepth(0, extraDepth * 10)
            .AddMapChip(dataId);
        AddImage(e, texId);
        // The animation argument alone is not enough: a tile whose data lacks the flag stays
        // still.
        if (animation && Data.mapChipData[dataId].Check(MapChipData.FLAG_SYNC_ANIMATION))
            e.AddSyncAnimation();
        return e;
    }

    /// <param name="night">The lit picture of a building, which works as none itself.</param>
    public Entity CreateBuilding(int xi, int yi, float y, int res, int sebId, int sebLayer, int texId, int stepX, int stepZ, bool animation,
        int dataId, int dir, bool night)
    {
        // The real building gets a parameter set made for its dataId, the lit picture the
        // NightParameters of the data.
        var data = Data.mapChipData[dataId];
        var e = CreateEntity();
        if (night)
            e.MakePassing();
        e.AddPosition(xi * stepX, y, yi * stepZ, null)
            .AddSeb(res, sebId, 0, sebLayer)
            .AddCell(xi, yi, null, null)
            .AddDepth(0, 100)
            .AddMapChip(dataId)
            .AddParameter(night ? data.NightParameters : Param.CreateBuildingParamSet(dataId))
            .AddDirection(dir);
        if (!night)
            e.AddBuilding();
        // Not tied to night, so the lit picture of a plant counts as nature, too.
        if (data.type == MapChipData.TYPE_PLANT)
            e.AddNature();
        // A building that turns has four pictures, two from img and two from revImage, all of the
        // same resource; texId is then not used.
        if (data.rotation == MapChipData.ROTATION_4_WAY)
            e.AddImage([data.img, data.img, data.revImage, data.revImage], [res, res, res, res], null, null, null, null);
        else
            AddImage(e, texId, res);
        return animation ? AddAnimation(e) : e;
    }

    /// <summary>
    /// The direction goes into the last argument of AddSeb, where a building has its layer, and no
    /// direction component is added.
    /// </summary>
    public Entity CreateFurniture(int xi, int yi, float y, int res, int sebId, int texId, int stepX, int stepZ, bool animation, int dataId, int dir)
    {
        var e = CreateEntity().AddPosition(xi * stepX, y, yi * stepZ, null).AddSeb(res, sebId, 0, dir).AddCell(xi, yi, null, null);
        AddImage(e, texId).AddDepth(0, 100).AddMapChip(dataId);
        return animation ? AddAnimation(e) : e;
    }

    public Entity CreateNature(int xi, int yi, float y, int res, int sebId, int texId, int stepX, int stepZ, bool animation)
    {
        var e = CreateEntity().AddPosition(xi * stepX, y, yi * stepZ, null).AddSeb(res, sebId, 0, -1).AddCell(xi, yi, null, null);
        AddImage(e, texId).AddDepth(0, 150);
        return animation ? AddAnimation(e) : e;
    }

    public Entity CreateWall(int xi, int yi, float y, int res, int sebId, int texId, int stepX, int stepZ, int dir)
    {
        const int resRail = 21;
        var e = CreateEntity().AddPosition(xi * stepX, y, yi * stepZ, null).AddSeb(res, sebId, 0, dir).AddCell(xi, yi, null, null);
        // Depth is 50 for a wall at the back and 250 for one in front, on either side of the 100
        // of buildings and furniture. A rail adds 10, which makes 60 or 260.
        return AddImage(e, texId).AddDepth(0, 50 + (IsFront(dir) ? 200 : 0) + (res == resRail ? 10 : 0)).AddDirection(dir);
    }

    static bool IsFront(int dir) => dir is Direction.RIGHT or Direction.DOWN;

    public Entity CreateBarrier(int xi, int yi, float y, int res, int sebId, int frame, int texId, int stepX, int stepZ)
    {
        var e = CreateEntity().AddPosition(xi * stepX, y, yi * stepZ, null).AddSeb(res, sebId, frame, -1).AddCell(xi, yi, null, null);
        return AddImage(e, texId).AddDepth(0, 50);
    }

    public Entity CreateEntranceDoor(int xi, int yi, float y, int res, int sebId, int frame, int texId, int stepX, int stepZ, int dir)
    {
        var e = CreateEntity().AddPosition(xi * stepX, y, yi * stepZ, null).AddSeb(res, sebId, frame, -1).AddCell(xi, yi, null, null);
        // In front 260, which is 10 more than a plain front wall; at the back 50, the same as a
        // wall there.
        return AddImage(e, texId).AddDepth(0, IsFront(dir) ? 260 : 50).AddDirection(dir);
    }

    /// <summary>Ground for a moment; none when the tables have no land.</summary>
    public Entity? CreateDummyGround(int xi, int yi, int frameToDestroy)
    {
        // Takes the first land in the table. Empty entries are passed over by the null check in
        // the condition.
        if (Array.Find(Data.mapChipData, chip => chip?.type == MapChipData.TYPE_LAND) is not { } land)
            return null;
        // The height is taken off the level, so land of height 1 lies at y 0. The extraDepth of
        // -10 puts it below tiles that have 0.
        return CreateMapChip(xi, yi, 1 - land.height, land.GetResource(), land.seb, 0, 0, land.img, Map.stepX, Map.stepZ, false, land.id_, -10)
            .AddGarbage(frameToDestroy);
    }
}
