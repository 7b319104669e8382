namespace Town;

/// <summary>Told when the player has paid: true when it was in the asked currency, false when in diamonds instead.</summary>
public delegate void PaidCostMethod(bool paidDirectly);
