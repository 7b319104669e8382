namespace Town;

/// <summary>A record without a table.</summary>
public class GroundData : BaseData;
