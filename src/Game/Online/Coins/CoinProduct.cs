namespace Town;

/// <summary>A product of the shop that brings diamonds.</summary>
public sealed record CoinProduct(int Id, string? OrderId, bool Expires);
