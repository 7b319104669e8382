namespace Town;

/// <summary>Buildings that stand together as a special district.</summary>
/// <param name="dataId">The kind of district.</param>
/// <param name="buildings">The members, each with its kind and its top left cell.</param>
public readonly record struct CombinationNode(int dataId, int[][] buildings);
