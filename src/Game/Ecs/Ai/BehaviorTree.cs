namespace Town;

/// <summary>How an entity decides what to do. One tree serves all entities that act by it.</summary>
public partial class BehaviorTree;
