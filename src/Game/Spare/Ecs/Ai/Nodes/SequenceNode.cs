/*
 * Has UpdateChildren go on past Success: children that have succeeded are skipped, and Running or
 * Failure ends the step. Without children it succeeds.
 */
namespace Town;

/// <summary>Does its children one after another, until one fails.</summary>
public sealed class SequenceNode(string name, params BehaviorNode[] children) : CompositeNode(name, children)
{
    public SequenceNode(params BehaviorNode[] children) : this("Sequence", children) { }

    public override BehaviorNodeStatus Update(Entity entity) => UpdateChildren(entity, BehaviorNodeStatus.Success);

    public override int GetNodeType() => NodeTypes.Sequence;

    public override string GetPropertiesText() => "Sequence";
}
