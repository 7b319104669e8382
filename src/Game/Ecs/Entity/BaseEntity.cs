/*
 * Keeps an entity's components in a packed array, with a 64-bit mask that says which types are
 * held. A component's place is the number of held types below its own, so array and mask must
 * change together, and the slots past the count stay null. Add, Remove and Change first update
 * array and mask, then the fast fields through Tell, and call the listener hook last, so that it
 * finds the entity in its new state. Arrays are borrowed from the entity manager and go back
 * through ReleaseSlots.
 */
using System.Numerics;
using System.Text;

namespace Town;

public static class EntityType
{
    public const int Base = 0;
}

/// <summary>An entity that can hold components of every type.</summary>
public sealed class BaseEntity : Entity
{
    /// <summary>Those that are held, in the order of their types: most of the types are never held by the same entity.</summary>
    IComponent?[] components_;

    public BaseEntity(long id, EntityManager entityManager) : base(id, entityManager) => components_ = entityManager.TakeSlots();

    /// <summary>For a component record that stands alone; never registered.</summary>
    public BaseEntity(EntityManager entityManager) : base(0, entityManager) => components_ = [];

    public override int type => EntityType.Base;

    public override Entity Add(int componentType, IComponent? component)
    {
        // The first component of a type stays: a second one is ignored, and Change is the way to
        // replace it.
        if (component == null || Contains(componentType))
            return this;
        Insert(componentType, component);
        Tell(componentType, component);
        OnAddComponent(componentType, component);
        return this;
    }

    public override Entity Remove(int componentType)
    {
        if (GetComponent(componentType) is not { } component)
            return this;
        int place = PlaceOf(componentType);
        // Closes the gap: with three held and place 1 removed, one component moves from place 2 to
        // 1 and slot 2 is cleared. Count is read from the mask, so the bit may go only afterwards.
        Array.Copy(components_, place + 1, components_, place, Count - place - 1);
        components_[Count - 1] = null;
        ComponentMask &= ~(1ul << componentType);
        Tell(componentType, null);
        OnRemoveComponent(componentType, component);
        return this;
    }

    public override Entity Change(int componentType, IComponent newComponent)
    {
        // A type not yet held is added instead, so listeners hear of an addition and not of a
        // change.
        if (GetComponent(componentType) is not { } old)
            return Add(componentType, newComponent);
        components_[PlaceOf(componentType)] = newComponent;
        Tell(componentType, newComponent);
        OnChangeComponent(componentType, old, newComponent);
        return this;
    }

    int Count => BitOperations.PopCount(ComponentMask);

    /// <summary>
    /// Counts the held types below this one. With types 0, 4 and 9 held the mask is 529; for type
    /// 4, 529 &amp; 15 leaves 1, so the place is 1. For a type not held it is the place to insert
    /// at.
    /// </summary>
    int PlaceOf(int componentType) => BitOperations.PopCount(ComponentMask & ((1ul << componentType) - 1));

    void Insert(int componentType, IComponent component)
    {
        if (components_.Length == 0)
            components_ = entityManager_.TakeSlots();
        int count = Count, place = PlaceOf(componentType);
        if (count == components_.Length)
            Array.Resize(ref components_, count * 2);
        Array.Copy(components_, place, components_, place + 1, count - place);
        components_[place] = component;
        ComponentMask |= 1ul << componentType;
    }

    /// <summary>Notes a new or removed component. Those that every step asks for thousands of times are also kept in fields of the entity.</summary>
    void Tell(int componentType, IComponent? component)
    {
        // A type whose property is stored rather than looked up needs its case here, or that
        // property stays null. On removal the null passes through the cast and empties the field.
        switch (componentType)
        {
            case ComponentType.Position: position = (PositionComponent)component!; break;
            case ComponentType.Speed: speed = (SpeedComponent)component!; break;
            case ComponentType.Cell: cell = (CellComponent)component!; break;
            case ComponentType.MapChip: mapChip = (MapChipComponent)component!; break;
            case ComponentType.MapChipRect: mapChipRect = (MapChipRectComponent)component!; break;
            case ComponentType.Direction: direction = (DirectionComponent)component!; break;
            case ComponentType.Human: human = (HumanComponent)component!; break;
            case ComponentType.Parameter: parameter = (ParameterComponent)component!; break;
            case ComponentType.Seb: seb = (SebComponent)component!; break;
            case ComponentType.Image: image = (ImageComponent)component!; break;
            case ComponentType.Animation: animation = (AnimationComponent)component!; break;
        }
    }

    /// <summary>Nothing is held any more: the next entity takes the array.</summary>
    internal override void ReleaseSlots()
    {
        // An array in use is not handed back, nor is the empty one, so a second call does nothing.
        if (ComponentMask != 0 || components_.Length == 0)
            return;
        entityManager_.ReturnSlots(components_);
        components_ = [];
    }

    public override Entity RemoveAll()
    {
        for (var i = 0; ComponentMask >> i != 0; i++)
            if (GetComponent(i) is { } component)
            {
                Remove(i);
                if (IsPassing || !component.IsReadLater)
                    component.Recycle();
            }
        return this;
    }

    /// <summary>
    /// The test comes first because PlaceOf of a missing type points at another component or past
    /// the last.
    /// </summary>
    public override IComponent? GetComponent(int componentType) => Contains(componentType) ? components_[PlaceOf(componentType)] : null;

    public override void CopyComponents(Entity clone, Entity entity)
    {
        // The types held here choose what is passed on; the components come from clone and are
        // handed over as they are, not duplicated.
        for (var i = 0; i < entityManager_.componentTypesCount; i++)
            if (Contains(i))
                entity.Add(i, clone.GetComponent(i));
    }

    public override void SerializeComponents(OutputStream stream)
    {
        // Writes the type count, then a flag for each type number, with the data after each true
        // flag. With 42 types and only type 0 held: 42, true, its data, then false 41 times.
        int count = components_.Length == 0 ? 0 : entityManager_.componentTypesCount;
        StreamUtil.WriteByte(stream, count);
        for (var i = 0; i < count; i++)
        {
            var component = GetComponent(i);
            StreamUtil.WriteBoolean(stream, component != null);
            if (component == null)
                continue;
            component.OnBeforeSerialize();
            component.Serialize(stream);
            component.SerializeExtra(stream);
        }
    }

    public override void DeserializeComponents(InputStream stream)
    {
        var count = StreamUtil.ReadByte(stream);
        // Must run before the mask is cleared: with an empty mask, ReleaseSlots would give back an
        // array that still holds components.
        ReleaseSlots();
        components_ = entityManager_.TakeSlots();
        ComponentMask = 0;
        for (var i = 0; i < count; i++)
        {
            if (!StreamUtil.ReadBoolean(stream))
                continue;
            var component = ComponentFactory.Create(i) ?? throw new VeltaException($"Component type ({i}) is undefined. {this}");
            component.Deserialize(stream);
            component.DeserializeExtra(stream);
            Add(i, component);
        }
    }

    public override void OnDeserializedComponents()
    {
        foreach (var component in components_)
            component?.OnDeserialized();
    }

    public override string ToString()
    {
        var text = new StringBuilder($"BaseEntity id : {id}");
        foreach (var component in components_)
            if (component != null)
                text.Append('\n').Append(EntityUtil.Describe(component));
        return text.ToString();
    }
}
