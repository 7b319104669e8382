/*
 * Gives entities their place in the town: position, speed, cell, map chip, direction, territory,
 * construction and the like. An Add… method fills a component from the pool and passes it to Add,
 * which leaves the entity as it is if the type is already held. The map and the nature mark are
 * single static objects instead, shared by their holders and kept out of the pool. Position,
 * speed, cell, map chip, its rect and direction are stored properties that BaseEntity.Tell keeps
 * in step; the others are looked up on each read.
 */
namespace Town;

public abstract partial class Entity
{
    /// <summary>
    /// Emptied by Tell when the component is removed, so it is null whenever no position is held.
    /// </summary>
    public PositionComponent position { get; private protected set; } = null!;
    public bool hasPosition => Contains(ComponentType.Position);

    public Entity AddPosition(float x, float y, float z, Entity? parent)
    {
        var component = Take<PositionComponent>();
        component.x = x;
        component.y = y;
        component.z = z;
        // The offsets are no arguments, so they are zeroed here; a reused component would
        // otherwise be drawn shifted by its last holder's values.
        component.drawOffsetX = component.drawOffsetY = component.drawOffsetZ = 0;
        component.parent = parent;
        return Add(ComponentType.Position, component);
    }

    public Entity RemovePosition() => RemoveToPool<PositionComponent>(ComponentType.Position);

    public SpeedComponent speed { get; private protected set; } = null!;
    public bool hasSpeed => Contains(ComponentType.Speed);

    public Entity AddSpeed(float vx, float vy, float vz, Entity? parent)
    {
        var component = Take<SpeedComponent>();
        component.vx = vx;
        component.vy = vy;
        component.vz = vz;
        // Written even when null, so that a reused component lets go of its former parent.
        component.parent = parent;
        return Add(ComponentType.Speed, component);
    }

    public Entity RemoveSpeed() => RemoveToPool<SpeedComponent>(ComponentType.Speed);

    public CellComponent cell { get; private protected set; } = null!;
    public bool hasCell => Contains(ComponentType.Cell);

    public Entity AddCell(int xi, int yi, Entity? parent, IBspObject? bspObject)
    {
        var component = Take<CellComponent>();
        component.xi = xi;
        component.yi = yi;
        component.parent = parent;
        // Only a list that exists and is empty is used again. Null gives a new list, and so does a
        // list with three children: that one is left unchanged, since something else may still
        // hold it.
        if (component.children is not { Count: 0 })
            component.children = [];
        component.bspObject = bspObject;
        return Add(ComponentType.Cell, component);
    }

    /// <summary>Moves the entity to another cell, so that those who watch cells hear of it.</summary>
    public Entity ChangeCell(int xi, int yi, Entity? parent, List<Entity> children)
    {
        // A second component is filled rather than the held one edited, because Change passes both
        // to the listeners, and the old one must still show the cell that was left.
        var component = Take<CellComponent>();
        component.xi = xi;
        component.yi = yi;
        component.parent = parent;
        component.children = children;
        component.bspObject = null;
        // Must be read before Change, which puts the new component into the property. The entity
        // has to hold a cell already: without one, old is null and the lines after Change fail.
        var old = cell;
        Change(ComponentType.Cell, component);
        // The caller may have passed this same list on as the new children. If it stayed on the
        // spare component and were empty, AddCell would use it again and two cells would share one
        // list.
        old.children = null!;
        // Comes last, when the listeners are done with the old component, since from here on
        // another entity may take it.
        ComponentPool<CellComponent>.Put(old);
        return this;
    }

    public Entity RemoveCell() => RemoveToPool<CellComponent>(ComponentType.Cell);

    public DirtyComponent dirty => Get<DirtyComponent>(ComponentType.Dirty);

    /// <summary>
    /// A mere mark with no values to set. While it is held, a second call changes nothing and tells
    /// no listener.
    /// </summary>
    public Entity AddDirty() => Add(ComponentType.Dirty, Take<DirtyComponent>());

    public Entity RemoveDirty() => RemoveToPool<DirtyComponent>(ComponentType.Dirty);

    public MapChipComponent mapChip { get; private protected set; } = null!;
    public bool hasMapChip => Contains(ComponentType.MapChip);

    public Entity AddMapChip(int dataId)
    {
        var component = Take<MapChipComponent>();
        component.dataId = dataId;
        return Add(ComponentType.MapChip, component);
    }

    public Entity RemoveMapChip() => RemoveToPool<MapChipComponent>(ComponentType.MapChip);

    public MapComponent map => Get<MapComponent>(ComponentType.Map);

    /// <summary>There is one map: every holder shares it and sees the last values.</summary>
    public Entity AddMap(int width, int height, int sizeW, int sizeH, int stepX, int stepZ, Entity?[][] mapChips)
    {
        // The values are written before Add looks at the entity. A call on an entity that already
        // holds the map therefore still changes it for all holders, but no listener hears of it.
        mapComponent_.width = width;
        mapComponent_.height = height;
        mapComponent_.sizeW = sizeW;
        mapComponent_.sizeH = sizeH;
        mapComponent_.stepX = stepX;
        mapComponent_.stepZ = stepZ;
        mapComponent_.mapChips = mapChips;
        return Add(ComponentType.Map, mapComponent_);
    }

    /// <summary>
    /// Plain Remove, because the shared map must not enter the pool, where it would be handed out
    /// as somebody's own. Its values stay as they were last set.
    /// </summary>
    public Entity RemoveMap() => Remove(ComponentType.Map);

    public DirectionComponent direction { get; private protected set; } = null!;
    public bool hasDirection => Contains(ComponentType.Direction);

    public Entity AddDirection(int dir)
    {
        var component = Take<DirectionComponent>();
        component.dir = dir;
        return Add(ComponentType.Direction, component);
    }

    public Entity RemoveDirection() => RemoveToPool<DirectionComponent>(ComponentType.Direction);

    public MapChipRectComponent mapChipRect { get; private protected set; } = null!;
    public bool hasMapChipRect => Contains(ComponentType.MapChipRect);

    public Entity AddMapChipRect(int xi, int yi, int width, int height)
    {
        var component = Take<MapChipRectComponent>();
        component.xi = xi;
        component.yi = yi;
        component.width = width;
        component.height = height;
        return Add(ComponentType.MapChipRect, component);
    }

    public Entity RemoveMapChipRect() => RemoveToPool<MapChipRectComponent>(ComponentType.MapChipRect);

    public TerritoryComponent territory => Get<TerritoryComponent>(ComponentType.Territory);
    public bool hasTerritory => Contains(ComponentType.Territory);

    public Entity AddTerritory(List<int>? mapChipDataIds)
    {
        var component = Take<TerritoryComponent>();
        // Null becomes a new empty list, so readers need no test. A given list is kept itself, and
        // later changes by the caller show up here.
        component.mapChipDataIds = mapChipDataIds ?? [];
        return Add(ComponentType.Territory, component);
    }

    public Entity RemoveTerritory() => RemoveToPool<TerritoryComponent>(ComponentType.Territory);

    public ConstructionComponent construction => Get<ConstructionComponent>(ComponentType.Construction);
    public bool hasConstruction => Contains(ComponentType.Construction);

    /// <param name="endValue">The seconds or points that the building takes.</param>
    public Entity AddConstruction(int mapChipDataId, int dir, List<Vector2D<int>> range, List<int> oldMapChipDataIds, int buildType,
        long startValue, long endValue, int sebId, int sebRes, int sebFrame, int sebLayer, int overrideUnitWidht, int overrideUnitHeight,
        bool gradeUp, int passingValue)
    {
        var component = Take<ConstructionComponent>();
        component.mapChipDataId = mapChipDataId;
        component.dir = dir;
        // This list and the next are kept as passed, not copied, so the caller should not go on to
        // use them for something else.
        component.range = range;
        component.oldMapChipDataIds = oldMapChipDataIds;
        component.buildType = buildType;
        // Work starts at frame 0, also when the component served an earlier building site.
        component.prodctionFrame = 0;
        component.passingValue = passingValue;
        component.startValue = startValue;
        // The argument is a length, but the field holds the point at which the work ends: a start
        // of 1000 and a length of 300 give 1300. Both must be in the same unit.
        component.endValue = startValue + endValue;
        component.sebId = sebId;
        component.sebRes = sebRes;
        component.sebFrame = sebFrame;
        component.sebLayer = sebLayer;
        component.overrideUnitWidth = overrideUnitWidht;
        component.overrideUnitHeight = overrideUnitHeight;
        component.gradeUp = gradeUp;
        return Add(ComponentType.Construction, component);
    }

    public Entity RemoveConstruction() => RemoveToPool<ConstructionComponent>(ComponentType.Construction);

    public WithDestroyComponent WithDestroy => Get<WithDestroyComponent>(ComponentType.WithDestroy);
    public bool hasDestoryTogether => Contains(ComponentType.WithDestroy);

    /// <summary>
    /// Kept under the type number WithDestroy and read through the property of that name, although
    /// the methods are named otherwise.
    /// </summary>
    public Entity AddDestoryTogether(Entity? parent)
    {
        var component = Take<WithDestroyComponent>();
        component.parent = parent;
        return Add(ComponentType.WithDestroy, component);
    }

    public Entity RemoveDestoryTogether() => RemoveToPool<WithDestroyComponent>(ComponentType.WithDestroy);

    public AreaGroupComponent areaGroup => Get<AreaGroupComponent>(ComponentType.AreaGroup);
    public bool hasAreaGroup => Contains(ComponentType.AreaGroup);

    public Entity AddAreaGroup(int groupId)
    {
        var component = Take<AreaGroupComponent>();
        component.groupId = groupId;
        return Add(ComponentType.AreaGroup, component);
    }

    public Entity RemoveAreaGroup() => RemoveToPool<AreaGroupComponent>(ComponentType.AreaGroup);

    public NatureComponent nature => Get<NatureComponent>(ComponentType.Nature);
    public bool hasNature => Contains(ComponentType.Nature);
    /// <summary>
    /// One object serves all holders, so nothing that belongs to a single entity may be stored in
    /// it. Only the type being held carries meaning.
    /// </summary>
    public Entity AddNature() => Add(ComponentType.Nature, natureComponent_);
    /// <summary>
    /// Does without the pool, as the shared object must not be given out as a spare.
    /// </summary>
    public Entity RemoveNature() => Remove(ComponentType.Nature);

    public OwnerPlayerComponent ownerPlayer => Get<OwnerPlayerComponent>(ComponentType.OwnerPlayer);
    public bool hasOwnerPlayer => Contains(ComponentType.OwnerPlayer);

    /// <summary>
    /// The three values are overwritten together, so a reused component keeps nothing of the former
    /// owner among them.
    /// </summary>
    public Entity AddOwnerPlayer(string friendid, string name, int area)
    {
        var component = Take<OwnerPlayerComponent>();
        component.friendId = friendid;
        component.name = name;
        component.areaNum = area;
        return Add(ComponentType.OwnerPlayer, component);
    }

    public Entity RemoveOwnerPlayer() => RemoveToPool<OwnerPlayerComponent>(ComponentType.OwnerPlayer);
}
