using System.Numerics;

namespace Town;

/// <summary>Numbers, keeps and destroys the entities of one world and tells the live subsets what changes.</summary>
public class EntityManager(int componentTypesCount)
{
    const int UsualComponents = 12;

    readonly Dictionary<long, Entity> entities_ = [];
    readonly Dictionary<IFilter, Subset> subsets_ = [];
    readonly List<Subset> subsetList_ = [];

    // For each component type, a bit for every subset that its coming and going concerns; and for the subsets that hear of replaced components.
    readonly ulong[]?[] concerned_ = new ulong[componentTypesCount][];
    ulong[]? hearsChanges_;
    readonly Stack<IComponent?[]> slots_ = [];
    /// <summary>The subsets, of the first 64, that an entity may join by losing a component.</summary>
    ulong gainsByLoss_;

    readonly Stack<Entity> spare_ = [];
    List<Entity> gone_ = [], rested_ = [];
    ComponentListeners? listeners_;
    long createdEntitesNum_;
    List<Entity>? serializationEntities_;

    public int componentTypesCount { get; } = componentTypesCount;
    public int entitiesCount => entities_.Count;
    public int subsetsCount => subsets_.Count;
    public IReadOnlyCollection<Entity> Entities => entities_.Values;

    protected virtual Entity? Create(int type, long id) => type == EntityType.Base ? new BaseEntity(id, this) : null;

    protected virtual void OnBeforeSerialize() { }

    protected virtual void OnAfterDeserialize() { }

    public Entity CreateEntity(int type, bool isDraft)
    {
        long id = isDraft ? Entity.DraftId : createdEntitesNum_++;
        var entity = type == EntityType.Base && spare_.TryPop(out var spare) ? spare.BeginAgain(id) : Create(type, id) ?? throw Undefined(type);
        AddEntity(entity);
        return entity;
    }

    static VeltaException Undefined(int type)
    {
        var text = $"Entity type ({type}) is undefined.";
        return new VeltaException(text, text, null);
    }

    void AddEntity(Entity entity)
    {
        if (!entity.isDraft)
            entities_.Add(entity.id, entity);
        entity.TellManager(listeners_ ??= new(OnEntityComponentAdded, OnEntityComponentRemoved, OnEntityComponentChanged));
    }

    public void DestroyEntity(Entity entity)
    {
        entity.RemoveAll();
        entity.DisposeEvents();
        entities_.Remove(entity.id);
        entity.ReleaseSlots();
        // Some filters match what holds nothing.
        if (entity.IsPassing && entity.SubsetMask == 0)
            gone_.Add(entity);
        // Whoever destroys it once more must not hand it in twice.
        entity.EndPassing();
    }

    /// <summary>Called before each frame's first step: what went before the last frame is in no list of the systems any more.</summary>
    internal void ReleaseGone()
    {
        foreach (var entity in rested_)
            spare_.Push(entity);
        rested_.Clear();
        (gone_, rested_) = (rested_, gone_);
    }

    /// <summary>Room for the components of nearly every entity. Effects come and go all the time, so the places are used again.</summary>
    internal IComponent?[] TakeSlots() => slots_.TryPop(out var slots) ? slots : new IComponent?[UsualComponents];

    internal void ReturnSlots(IComponent?[] slots) => slots_.Push(slots);

    /// <summary>The entities are walked while they are destroyed: pass a copy, never a table or a subset.</summary>
    public void DestroyEntities(IEnumerable<Entity> entities, Entity? exclude)
    {
        foreach (var entity in entities)
            if (entity != exclude)
                entity.Destroy();
    }

    public void DestroyAllEntities()
    {
        DestroyEntities(entities_.Values.ToArray(), null);
        entities_.Clear();
    }

    public Entity GetEntity(long id) => entities_[id];

    public Entity? GetEntitySafety(long id) => entities_.GetValueOrDefault(id);

    /// <summary>The live set of entities that match; the same one for equal filters.</summary>
    public Subset GetSubSet(IFilter filter)
    {
        if (subsets_.TryGetValue(filter, out var subset))
            return subset;
        subset = new Subset(filter, subsetList_.Count, this);
        if (subset.Number < 64 && filter is not Filter { ForbidsNothing: true })
            gainsByLoss_ |= 1ul << subset.Number;
        foreach (var entity in entities_.Values)
            subset.Add(entity);
        subsets_.Add(filter, subset);
        subsetList_.Add(subset);
        Concern(subset, (filter as Filter)?.DecidingTypes ?? ulong.MaxValue);
        return subset;
    }

    /// <summary>A subset with a listener for additions hears of every component that a member gets or loses.</summary>
    internal void HearAdditions(Subset subset) => Concern(subset, ulong.MaxValue);

    internal void HearChanges(Subset subset) => Mark(ref hearsChanges_, subset.Number);

    void Concern(Subset subset, ulong componentTypes)
    {
        for (var type = 0; type < concerned_.Length; type++)
            if ((componentTypes >> type & 1) != 0)
                Mark(ref concerned_[type], subset.Number);
    }

    static void Mark(ref ulong[]? subsets, int number)
    {
        if (subsets == null || number / 64 >= subsets.Length)
            Array.Resize(ref subsets, number / 64 + 1);
        subsets[number / 64] |= 1ul << number;
    }

    /// <summary>The next marked subset from a number on; −1 when there is none.</summary>
    static int Next(ulong[]? subsets, int number)
    {
        for (var word = number / 64; word < subsets?.Length; word++, number = word * 64)
            if (subsets[word] >> number is var rest and not 0)
                return number + BitOperations.TrailingZeroCount(rest);
        return -1;
    }

    void OnEntityComponentAdded(Entity entity, int componentType, IComponent component)
    {
        // The marks are read anew at each step: a subscriber may ask for a new subset meanwhile.
        for (var i = Next(concerned_[componentType], 0); i >= 0; i = Next(concerned_[componentType], i + 1))
            if (!subsetList_[i].Add(entity, componentType, component))
                subsetList_[i].Remove(entity, componentType, component);
    }

    void OnEntityComponentRemoved(Entity entity, int componentType, IComponent component)
    {
        // Thousands of lights go out at once: only the subsets that hold the entity, or whose filter forbids something, are asked.
        for (var i = Next(concerned_[componentType], 0); i >= 0; i = Next(concerned_[componentType], i + 1))
            if ((i >= 64 || ((entity.SubsetMask | gainsByLoss_) >> i & 1) != 0) && !subsetList_[i].Add(entity, componentType, component))
                subsetList_[i].Remove(entity, componentType, component);
    }

    void OnEntityComponentChanged(Entity entity, int componentType, IComponent oldComponent, IComponent newComponent)
    {
        for (var i = Next(hearsChanges_, 0); i >= 0; i = Next(hearsChanges_, i + 1))
            subsetList_[i].ChangeComponent(entity, componentType, oldComponent, newComponent);
    }

    /// <summary>Chooses what the next save writes: everything but marked entities and the tiles of closed areas.</summary>
    public void UpdateSerializationEntities()
    {
        serializationEntities_ ??= new(entities_.Count);
        serializationEntities_.Clear();
        foreach (var entity in entities_.Values)
        {
            entity.IsLeftOut = !IsSaved(entity);
            if (!entity.IsLeftOut)
                serializationEntities_.Add(entity);
        }
    }

    static bool IsSaved(Entity entity)
    {
        if (entity.Check(Entity.FLAG_NOT_SERIALIZE))
            return false;
        return !entity.hasMapChip || !IsWild(entity);
    }

    /// <summary>Whether it stands on land that isn't the town's yet.</summary>
    internal static bool IsWild(Entity entity) => IsInClosedArea(entity) || (entity.cell?.parent is { } parent && IsInClosedArea(parent));

    static bool IsInClosedArea(Entity entity)
        => entity.areaGroup is { } area && GroupAreaData.GetDataForGroupId(area.groupId) is { isOpen: false };

    public void Serialize(OutputStream stream)
    {
        OnBeforeSerialize();
        if (serializationEntities_ == null)
        {
            Log.Info("[EntityManager] シリアライズ前に UpdateSerializationEntities を呼び出してください。");
            VeltaPlugin.ShowToast(Language.LT("[EntityManager] シリアライズ前に UpdateSerializationEntities が呼ばれていません。\nセーブに失敗します。"), 0);
            throw new InvalidOperationException("The entities to save have not been chosen.");
        }
        StreamUtil.WriteLong(stream, createdEntitesNum_);
        StreamUtil.WriteInt(stream, serializationEntities_.Count);
        foreach (var entity in serializationEntities_)
        {
            StreamUtil.WriteByte(stream, entity.type);
            entity.Serialize(stream);
        }
        foreach (var entity in serializationEntities_)
        {
            entity.OnBeforeSerialize();
            entity.SerializeComponents(stream);
        }
    }

    // The least that an entity takes: its type, header and component record.
    const int SmallestEntity = 15;

    public void Deserialize(InputStream stream)
    {
        createdEntitesNum_ = StreamUtil.ReadLong(stream);
        var count = StreamUtil.ReadInt(stream);
        if (count < 0 || count > stream.Available() / SmallestEntity)
            throw new EOFException($"{count} entities are more than the save holds.");
        var entities = new Entity[count];
        for (var i = 0; i < count; i++)
        {
            var type = StreamUtil.ReadByte(stream);
            entities[i] = Create(type, 0) ?? throw Undefined(type);
            entities[i].Deserialize(stream);
            AddEntity(entities[i]);
        }
        // Components refer to entities by number, so all of these exist first.
        foreach (var entity in entities)
            entity.DeserializeComponents(stream);
        foreach (var entity in entities)
            entity.OnDeserializedComponents();
        StandingChips.Forget();
        OnAfterDeserialize();
    }

    public void PrintSubsets()
    {
        foreach (var subset in subsetList_)
            Log.Println(subset.ToString());
    }
}
