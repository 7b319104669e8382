/*
 * Numbers that GetNodeType answers to tell the kinds of nodes apart.
 */
namespace Town;

public static class NodeTypes
{
    public const int Action = 0;
    public const int Decorator = 1;
    public const int Selector = 2;
    public const int Sequence = 3;
}
