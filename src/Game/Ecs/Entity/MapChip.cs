/*
 * Keeps the components of a map tile in a member for each type, with ComponentMask in step, so
 * that the base class answers Contains from the mask alone. Add, Remove and Change store through
 * SetComponent first and call the base class's notifiers afterwards, so listeners already see the
 * new state. RemoveAll, CopyComponents and loading go through Add and Remove and therefore notify
 * as well. Saving writes a bit mask followed by the components it names; loading reads them back
 * in the same order and then derives the position from the cell.
 */
using System.Text;

namespace Town;

public static class MyEntityType
{
    public const int MapChip = 1;
}

/// <summary>A tile of the map. There are thousands of them, so it keeps just the components that a tile can hold.</summary>
public sealed class MapChip : EntityLite
{
    // In the order in which they are removed, copied and told.
    static readonly int[] types_ = [ComponentType.MapChip, ComponentType.Position, ComponentType.Cell, ComponentType.Depth, ComponentType.Seb, ComponentType.Image, ComponentType.Color, ComponentType.Parameter, ComponentType.SyncAnimation, ComponentType.Garbage, ComponentType.ModifyAnimation, ComponentType.MapChipRect, ComponentType.Invisible, ComponentType.Direction, ComponentType.AreaGroup, ComponentType.Construction, ComponentType.OwnerPlayer];

    // In the order of the bits of the saved mask. Position, colour and the animation mark are made anew.
    static readonly int[] savedTypes_ =
    [
        ComponentType.MapChip, ComponentType.Cell, ComponentType.Seb, ComponentType.Image, ComponentType.Parameter, ComponentType.Garbage,
        ComponentType.ModifyAnimation, ComponentType.MapChipRect, ComponentType.Invisible, ComponentType.Depth, ComponentType.Direction,
        ComponentType.AreaGroup, ComponentType.Construction, ComponentType.OwnerPlayer,
    ];

    const int CellSize = 24;
    const int SyncAnimationFlag = 256;

    /// <summary>
    /// Write these through SetComponent only: a direct write leaves ComponentMask behind, and
    /// Contains, Add and copying go by the mask. The remaining types are stored in inherited
    /// members.
    /// </summary>
    DepthComponent? depth_;
    ColorComponent? color_;
    SyncAnimationComponent? syncAnimation_;
    GarbageComponent? garbage_;
    ModifyAnimationComponent? modifyAnimation_;
    InvisibleComponent? invisible_;
    AreaGroupComponent? areaGroup_;
    ConstructionComponent? construction_;
    OwnerPlayerComponent? ownerPlayer_;

    public MapChip(long id, EntityManager entityManager) : base(id, entityManager) { }

    /// <summary>
    /// The id is 0 until Reuse or Deserialize sets another.
    /// </summary>
    public MapChip(EntityManager entityManager) : base(entityManager) { }

    public override int type => MyEntityType.MapChip;

    public override IComponent? GetComponent(int componentType) => componentType switch
    {
        ComponentType.MapChip => mapChip,
        ComponentType.Position => position,
        ComponentType.Cell => cell,
        ComponentType.Depth => depth_,
        ComponentType.Seb => seb,
        ComponentType.Image => image,
        ComponentType.Color => color_,
        ComponentType.Parameter => parameter,
        ComponentType.SyncAnimation => syncAnimation_,
        ComponentType.Garbage => garbage_,
        ComponentType.ModifyAnimation => modifyAnimation_,
        ComponentType.MapChipRect => mapChipRect,
        ComponentType.Invisible => invisible_,
        ComponentType.Direction => direction,
        ComponentType.AreaGroup => areaGroup_,
        ComponentType.Construction => construction_,
        ComponentType.OwnerPlayer => ownerPlayer_,
        _ => null,
    };

    /// <summary>
    /// A component of the wrong class throws at the cast, before the member or the mask has
    /// changed.
    /// </summary>
    public override bool SetComponent(int componentType, IComponent? component)
    {
        switch (componentType)
        {
            case ComponentType.MapChip: mapChip = (MapChipComponent)component!; break;
            case ComponentType.Position: position = (PositionComponent)component!; break;
            case ComponentType.Cell: cell = (CellComponent)component!; break;
            case ComponentType.Depth: depth_ = (DepthComponent?)component; break;
            case ComponentType.Seb: seb = (SebComponent)component!; break;
            case ComponentType.Image: image = (ImageComponent)component!; break;
            case ComponentType.Color: color_ = (ColorComponent?)component; break;
            case ComponentType.Parameter: parameter = (ParameterComponent)component!; break;
            case ComponentType.SyncAnimation: syncAnimation_ = (SyncAnimationComponent?)component; break;
            case ComponentType.Garbage: garbage_ = (GarbageComponent?)component; break;
            case ComponentType.ModifyAnimation: modifyAnimation_ = (ModifyAnimationComponent?)component; break;
            case ComponentType.MapChipRect: mapChipRect = (MapChipRectComponent)component!; break;
            case ComponentType.Invisible: invisible_ = (InvisibleComponent?)component; break;
            case ComponentType.Direction: direction = (DirectionComponent)component!; break;
            case ComponentType.AreaGroup: areaGroup_ = (AreaGroupComponent?)component; break;
            case ComponentType.Construction: construction_ = (ConstructionComponent?)component; break;
            case ComponentType.OwnerPlayer: ownerPlayer_ = (OwnerPlayerComponent?)component; break;
            default:
                // Leaves before the mask is touched, so Contains stays false for this type and Add
                // notifies nobody.
                if (Config.DEBUG && component != null)
                    Log.Println($"ecs.MapChip: {component.GetType().Name}は未対応です。");
                return false;
        }
        // Type 3 sets or clears bit 3, which is 8. The 1 must be a ulong, as an int shift would
        // wrap round from type 32 on.
        ComponentMask = component != null ? ComponentMask | 1ul << componentType : ComponentMask & ~(1ul << componentType);
        return true;
    }

    public override Entity Add(int componentType, IComponent? component)
    {
        // The first component of a type wins: a second one is dropped without a notice, and Change
        // is the way to replace it.
        if (component != null && !Contains(componentType) && SetComponent(componentType, component))
            OnAddComponent(componentType, component);
        return this;
    }

    public override Entity Remove(int componentType)
    {
        // Fetched before the member is cleared, because listeners are handed the component that
        // went. A type that is not held does nothing.
        if (GetComponent(componentType) is { } component)
        {
            SetComponent(componentType, null);
            OnRemoveComponent(componentType, component);
        }
        return this;
    }

    public override Entity Change(int componentType, IComponent newComponent)
    {
        // With nothing to replace this counts as an addition, so listeners hear Added and not
        // Changed.
        if (GetComponent(componentType) is not { } old)
            return Add(componentType, newComponent);
        SetComponent(componentType, newComponent);
        OnChangeComponent(componentType, old, newComponent);
        return this;
    }

    public override Entity RemoveAll()
    {
        foreach (var componentType in types_)
            Remove(componentType);
        return this;
    }

    /// <summary>
    /// Despite its name, clone is the source and entity receives, as Clone passes them. The mask
    /// tested is that of this tile, so it has to be the source itself. Both then hold the same
    /// component objects, and types the receiver already has are kept.
    /// </summary>
    public override void CopyComponents(Entity clone, Entity entity)
    {
        foreach (var componentType in types_)
            if (Contains(componentType))
                entity.Add(componentType, clone.GetComponent(componentType));
    }

    public override void SerializeComponents(OutputStream stream)
    {
        StreamUtil.WriteBoolean(stream, true);
        var mask = 0;
        // Bits follow positions in savedTypes_, not component type numbers: a tile with only a map
        // chip, a cell and an image gives 1 + 2 + 8 = 11. Reordering the table would misread
        // existing saves, and the 16 bits written leave room for two more types after these 14.
        for (var bit = 0; bit < savedTypes_.Length; bit++)
            if (Contains(savedTypes_[bit]))
                mask |= 1 << bit;
        StreamUtil.WriteShort(stream, mask);
        foreach (var componentType in savedTypes_)
            if (GetComponent(componentType) is { } component)
                EntityUtil.SerializeComponent(stream, componentType, component);
    }

    public override void DeserializeComponents(InputStream stream)
    {
        if (!StreamUtil.ReadBoolean(stream))
            return;
        var mask = StreamUtil.ReadUnsignedShort(stream);
        // Must run in the order of saving, since the components follow each other in the stream.
        // Each is read even if Add then drops it, which keeps the stream aligned.
        for (var bit = 0; bit < savedTypes_.Length; bit++)
            if ((mask >> bit & 1) != 0)
                Add(savedTypes_[bit], EntityUtil.DeserializeComponent(stream));
        // Comes after the loop because it needs the loaded cell: xi 3 and yi 2 give x 72 and z 48,
        // and no cell gives 0 and 0.
        Add(ComponentType.Position, new PositionComponent { x = (cell?.xi ?? 0) * CellSize, z = (cell?.yi ?? 0) * CellSize });
        // The mark is not saved, so it is derived again from the data of the chip.
        if (mapChip?.data is { } data && data.Check(SyncAnimationFlag))
            AddSyncAnimation();
    }

    public override string ToString()
    {
        var text = new StringBuilder($"EntityLite (MapChip) id : {id}");
        foreach (var componentType in types_)
            if (componentType != ComponentType.SyncAnimation && GetComponent(componentType) is { } component)
                text.Append('\n').Append(EntityUtil.Describe(component));
        return text.ToString();
    }
}
