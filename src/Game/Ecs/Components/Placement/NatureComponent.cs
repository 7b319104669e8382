namespace Town;

/// <summary>Marks trees and other plants.</summary>
public sealed class NatureComponent : IComponent;
