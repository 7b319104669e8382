namespace Town;

/// <summary>Brings visitors into the town: booked arrivals appear one by one at the town's ports.</summary>
public partial class TourismSystem
{
    /// <summary>Books the visitors of a season. False when nobody comes.</summary>
    public bool CreateTourismCustomer(bool rush) => throw new NotImplementedException();

    /// <summary>Books visitors of a net town.</summary>
    public bool AppearTourismCustomer(int evnetSetting, Vector2D<int>? apperPos, int wait) => throw new NotImplementedException();
}
