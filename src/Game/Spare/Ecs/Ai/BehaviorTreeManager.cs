namespace Town;

/// <summary>The trees by their names.</summary>
public sealed class BehaviorTreeManager
{
    readonly Dictionary<string, BehaviorTree> behaviorTrees_ = [];

    public static BehaviorTreeManager instance { get; } = new();

    /// <summary>The first tree of a name stays.</summary>
    public bool Add(BehaviorTree tree) => behaviorTrees_.TryAdd(tree.name, tree);

    public BehaviorTree? Get(string name) => behaviorTrees_.GetValueOrDefault(name);
}
