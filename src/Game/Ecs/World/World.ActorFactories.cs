/*
 * Builds the moving figures of the town: people, animals, vehicles, event enemies and train cars.
 * Each method makes an entity and chains the Add calls that give it place, picture, depth, speed
 * and direction, then what marks its kind. Animals and vehicles belong to a human, who must
 * already have the components that are read here. The helpers for images and animations and the
 * resource constants are shared with the other factories of the world.
 */
namespace Town;

public sealed partial class World
{
    /// <summary>
    /// The cell follows from the position by whole division: x 50 and z 30 give cell 2, 1.
    /// </summary>
    static Entity AddCellOf(Entity e, float x, float z) => e.AddCell(Numeric.ToInt(x) / CellUnits, Numeric.ToInt(z) / CellUnits, null, null);

    /// <param name="isDraft">For windows: no subset sees the person.</param>
    /// <param name="img">-1 for the character's own picture.</param>
    public Entity CreateHuman(int id, float x, float y, float z, int dir, bool isResident, bool isDraft, int img)
    {
        int image = img == -1 ? Data.charaData[id].img : img;
        int[] images = SharedList.Of(image), folders = SharedList.Of(ResCharaId);
        // A draft is constructed directly with DraftId and does not go through CreateEntity.
        var e = isDraft ? new BaseEntity(Entity.DraftId, world.entityManager_) : CreateEntity();
        e.AddPosition(x, y, z, null).AddSeb(ResCharaId, 0, 0, 0);
        AddCellOf(e, x, z).AddDepth(0, 110).AddImage(images, folders, null, null, null, null).AddSpeed(0, 0, 0, null);
        return AddAnimation(e)
            .AddDirection(dir)
            .AddHuman(id, folders, images, folders, images, null)
            .AddParameter(Param.CreateHumanParamSet(id, isResident));
    }

    public Entity CreateAnimal(int dataId, float x, float y, float z, int dir, Entity human)
    {
        var e = CreateEntity().AddPosition(x, y, z, null).AddSeb(ResAnimalId, 4, 0, 0);
        AddCellOf(e, x, z).AddDepth(0, 100).AddImage(SharedList.Of(Data.animalData[dataId].img), ResAnimalId).AddSpeed(0, 0, 0, null);
        AddAnimation(e).AddDirection(Direction.UP).AddMonster(dataId, human).AddFollow(human);
        // Must follow AddFollow, which brings the tracks. Every track starts at the animal's own
        // place with the human's direction, so none is left at its default.
        Array.Fill(e.follow.tracks, new FollowComponent.Track { pos = new Vector3(x, y, z), dir = human.direction.dir });
        return e;
    }

    public Entity CreateVehicle(List<int[]> list, int dataId, Entity human)
    {
        var data = Data.vehicleData[dataId];
        // The vehicle starts at the origin of the human's cell, not at the human's exact position:
        // with a stepX of 24, cell 3 gives x 72.
        int xi = human.cell.xi, yi = human.cell.yi;
        var e = CreateEntity()
            .AddPosition(xi * Map.stepX, 0, yi * Map.stepZ, null)
            .AddVehicle(dataId, list, human, 0)
            .AddSeb(ResVehicleId, data.seb, 0, -1)
            .AddCell(xi, yi, null, null)
            .AddDepth(0, 100);
        return AddImage(e, data.img, ResVehicleId)
            .AddModifyAnimation(ModifyAnimationComponent.Type.Bound, 0, 0, 0, 1, 1, 0, 0, 30, 2, false)
            .AddSpeed(0, 0, 0, null)
            .AddAnimation(1, 1, -1, false, true)
            .AddDirection(human.direction.dir);
    }

    public Entity CreateEventEnemy(int id, float x, float y, float z)
    {
        // The resource in the table is an index of its own kind and is turned into a manager id
        // before AddSeb gets it.
        var data = Data.eventMapObstructData[id];
        var e = CreateEntity(true)
            .AddPosition(x, y, z, null)
            .AddSeb(AppData.GetInstance().GetResourceManagerID(data.res), data.objSeb, 0, 0);
        AddCellOf(e, x, z).AddDepth(0, 110);
        AddImage(e, data.objImg).AddSpeed(0, 0, 0, null);
        return AddAnimation(e).AddDirection(Direction.UP).AddEventEnemy(id);
    }

    /// <summary>A car of a train. Trains are not saved: they start anew.</summary>
    public Entity CreateTrain(int x, int y, int z, int dir, float speed, int index)
    {
        // The y of a map direction is z in space, so the offset's y scales the third value of the
        // speed.
        var e = CreateEntity()
            .AddTrain(index, TrainComponent.STATE_RUN, 0)
            .AddPosition(x, y, z, null)
            .AddSpeed(0, 0, speed * Direction.OFFSETS[dir].y, null)
            .AddSeb(ResVehicleId, 2, 0, dir);
        // The position is divided by the step of the map, so the world needs its map before a
        // train can be made.
        AddImage(e, 27, ResVehicleId)
            .AddCell(x / Map.stepX, z / Map.stepZ, null, null)
            .AddDepth(0, 100)
            .AddDirection(dir)
            .AddColor(255, 255, 255, 255)
            .On(Entity.FLAG_NOT_SERIALIZE);
        return e;
    }
}
