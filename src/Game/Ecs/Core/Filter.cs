/*
 * Describes which entities a subset holds, by the component types they have. The static And, Or
 * and Nor start a new filter and the interface methods of the same names extend it, each keeping
 * the list and a bit mask of it. Matches works on the masks alone, while the lists serve equality,
 * hashing and text. EntityManager uses filters as dictionary keys, so equal ones share a subset.
 */
namespace Town;

public interface IFilter
{
    /// <summary>
    /// EntityManager has an implementation other than Filter asked again for every component type
    /// that comes or goes, since it cannot know which ones decide.
    /// </summary>
    bool Matches(Entity entity);
}

public interface IComponentFilter : IFilter
{
    IComponentFilter And(params int[] componentTypes);
    IComponentFilter Or(params int[] componentTypes);
    IComponentFilter Nor(params int[] componentTypes);
}

/// <summary>Chooses entities by their components: all of, any of, none of. Its lists must not change once it is in use.</summary>
public sealed class Filter : IComponentFilter
{
    int[]? andComponentTypes_;
    int[]? orComponentTypes_;
    int[]? norComponentTypes_;
    ulong all_;
    ulong any_;
    ulong none_;
    /// <summary>
    /// -1 means not yet computed. And, Or and Nor do not reset it, so the chain must be complete
    /// before the first lookup.
    /// </summary>
    int hashCode_ = -1;

    public static IComponentFilter And(params int[] componentTypes) => ((IComponentFilter)new Filter()).And(componentTypes);

    public static IComponentFilter Or(params int[] componentTypes) => ((IComponentFilter)new Filter()).Or(componentTypes);

    public static IComponentFilter Nor(params int[] componentTypes) => ((IComponentFilter)new Filter()).Nor(componentTypes);

    /// <summary>
    /// Replaces an earlier And list instead of adding to it: And(1).And(3) asks for 3 only. Or and
    /// Nor do the same with theirs.
    /// </summary>
    IComponentFilter IComponentFilter.And(params int[] componentTypes)
    {
        andComponentTypes_ = componentTypes;
        all_ = Mask(componentTypes);
        return this;
    }

    IComponentFilter IComponentFilter.Or(params int[] componentTypes)
    {
        orComponentTypes_ = componentTypes;
        any_ = Mask(componentTypes);
        return this;
    }

    IComponentFilter IComponentFilter.Nor(params int[] componentTypes)
    {
        norComponentTypes_ = componentTypes;
        none_ = Mask(componentTypes);
        return this;
    }

    /// <summary>
    /// Types 1 and 3 give 2 | 8 = 10. A shift of a ulong uses six bits of its count, so types must
    /// lie between 0 and 63.
    /// </summary>
    static ulong Mask(int[] componentTypes)
    {
        var mask = 0ul;
        foreach (var componentType in componentTypes)
            mask |= 1ul << componentType;
        return mask;
    }

    /// <summary>
    /// The component types whose coming or going can make an entity match or not. Where nothing must be held, the first component of any type
    /// brings an entity in.
    /// </summary>
    internal ulong DecidingTypes => (all_ | any_) == 0 ? ulong.MaxValue : all_ | any_ | none_;

    /// <summary>No entity comes to match by losing a component.</summary>
    internal bool ForbidsNothing => none_ == 0;

    public bool Matches(Entity entity)
    {
        var held = entity.ComponentMask;
        // For And(1, 3).Nor(2) the masks are 10 and 4: an entity holding 1 and 3 has 10 and
        // matches, one that also holds 2 has 14 and fails. An empty Or mask demands nothing, hence
        // its own test.
        return (held & all_) == all_ && (any_ == 0 || (held & any_) != 0) && (held & none_) == 0;
    }

    public override int GetHashCode()
        => hashCode_ != -1 ? hashCode_ : hashCode_ = Hash(andComponentTypes_) ^ Hash(orComponentTypes_) ^ Hash(norComponentTypes_);

    /// <summary>
    /// The sum does not depend on order and different lists may share it, so Equals still compares
    /// the lists.
    /// </summary>
    static int Hash(int[]? componentTypes)
    {
        if (componentTypes == null)
            return 0;
        if (componentTypes.Length > 32)
            Log.Println("Filter.GetComponentTypesArrayHashCode: コンポーネントの種類数が 32 を超えています。計算結果がおかしくなるかもしれません。");
        var sum = 0;
        foreach (var componentType in componentTypes)
            sum += 1 << componentType;
        return sum;
    }

    public override bool Equals(object? obj)
        => obj is Filter other && GetHashCode() == other.GetHashCode() && Same(andComponentTypes_, other.andComponentTypes_)
            && Same(orComponentTypes_, other.orComponentTypes_) && Same(norComponentTypes_, other.norComponentTypes_);

    /// <summary>
    /// Order counts: And(1, 3) and And(3, 1) match the same entities but are unequal and get
    /// separate subsets. A missing list also differs from an empty one.
    /// </summary>
    static bool Same(int[]? a, int[]? b) => a == b || (a != null && b != null && a.AsSpan().SequenceEqual(b));

    public override string ToString()
        => string.Join('.', new[] { Name("And", andComponentTypes_), Name("Or", orComponentTypes_), Name("Nor", norComponentTypes_) }.Where(text => text != null));

    static string? Name(string kind, int[]? componentTypes) => componentTypes == null ? null : $"{kind}({string.Join(", ", componentTypes)})";
}
