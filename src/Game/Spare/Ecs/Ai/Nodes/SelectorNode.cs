namespace Town;

/// <summary>Does the first of its children that can be done.</summary>
public sealed class SelectorNode(string name, params BehaviorNode[] children) : CompositeNode(name, children)
{
    public SelectorNode(params BehaviorNode[] children) : this("Selector", children) { }

    public override BehaviorNodeStatus Update(Entity entity) => UpdateChildren(entity, BehaviorNodeStatus.Failure);

    public override int GetNodeType() => NodeTypes.Selector;

    public override string GetPropertiesText() => "Selector";
}
